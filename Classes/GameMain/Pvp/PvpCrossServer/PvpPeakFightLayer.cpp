// The score fights: three lords of other servers, of whom one is weaker than the player, one his equal and one stronger. Whoever
// has beaten all three meets new ones.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/names/Page.h"
#include "base/CountOn.h"
#include "protocol/role.h"
#include "stage/Timeline.h"

// Runs the page of the score fights around one shared record, which this function hands out by
// reference. Replies from the server are stored there by noteState and noteFights, and the page,
// the reward checks and the purchase callback read or change the same record. A fight-info reply
// with result 0 opens the page, whose setData fills the texts and deals the opponents out to three
// cells. A tap on a cell opens the challenge, and its callback marks that cell as defeated. Once
// the three cells count as defeated, meetNewOnes asks for others, and refreshed deals them in one
// after another.
static STRUCT_NS_PVPCS_SCORE_AND_RANK& stateNow() { return role<RoleLadders>().scoreFights; }

// ---- Rewards for victories

static bool isTaken(const PvpCrossSvrWuxunTableData& row) {
    return std::ranges::count(role<RoleLadders>().scoreRewardsTaken, row.id);
}

static bool rewardsLeft() {
    // Looks at what is taken and not at the wins: it stays true while a reward is still out of
    // reach. An empty table gives false, because all_of holds for an empty range.
    return !std::ranges::all_of(PvpCrossSvrWuxunTableData::dataMap, [](const auto& entry) { return isTaken(*entry.second); });
}

// Says whether a reward can be taken right now, and drives the dot on the rewards button.
static bool rewardWaits() {
    // The key of the table is the number of wins needed. With 5 wins an untaken reward for 3
    // counts, one for 10 does not.
    for (const auto& [wins, row] : PvpCrossSvrWuxunTableData::dataMap)
        if (wins <= stateNow().wins && !isTaken(*row)) return true;
    return false;
}

// ---- An opponent

class PvpPeakFightEnemy : public Screen<PvpPeakFightEnemy> {
public:
    static void describe(Spec& s) { s.click("menuCallbackEnemy", &Self::menuCallbackEnemy, "miEnemy").timelines("shuaxin"); }
    void setData(const PVPCSPlayerInfo&);
    void setDataWithAnimation(const PVPCSPlayerInfo&, float delay);
    // A hidden cell counts as defeated. If the server sends two opponents, the empty third cell
    // must not keep meetNewOnes from asking for new ones.
    bool isDefeated() const { return !isVisible() || enemy_.defeated; }

private:
    void appear();
    void showDefeat();
    void menuCallbackEnemy();
    void fightResultCallback(int roleId, int zoneId, bool won);

    // The opponent on show, and the one who waits for his delay to pass. Until appear() runs, taps
    // and isDefeated() still go by the former.
    PVPCSPlayerInfo enemy_, next_;
    BIND(BitmapLabel, lblFightPoint)
    BIND(Label, lblName, lblSvrName, lblScore, lblWuxun, pvpplayerlv)
    BIND(Sprite, spIcon)
    BIND(Node, NodeDefeat)
};
SCREEN(PvpPeakFightEnemy)

void PvpPeakFightEnemy::setData(const PVPCSPlayerInfo& enemy) {
    enemy_ = enemy;
    lblFightPoint->setString("%d", enemy.enemy.power);
    lblName->setString(textOr("LEVEL_FORMAT", "%d级", enemy.enemy.level) + " " + enemy.enemy.name);
    pvpplayerlv->setString("%d", enemy.enemy.level);
    lblSvrName->setString(enemy.serverName);
    lblScore->setString("%d", enemy.score);
    lblWuxun->setString("%d", enemy.merit);
    showHeadById(*spIcon, enemy.enemy.headId, enemy.enemy.headFrameId);
    // Reads enemy_, so it must follow the assignment above. It also clears the grey left by a
    // beaten opponent who stood in this cell before.
    showDefeat();
}

void PvpPeakFightEnemy::showDefeat() {
    NodeDefeat->setVisible(enemy_.defeated);
    setGreyWithChildren(*spIcon, enemy_.defeated);
}

// The new data is only put aside here, so the cell keeps showing the old opponent until its turn
// comes.
void PvpPeakFightEnemy::setDataWithAnimation(const PVPCSPlayerInfo& enemy, float delay) {
    next_ = enemy;
    later(delay, &Self::appear);
}

void PvpPeakFightEnemy::appear() {
    // Filled before the timeline runs, so that the animation brings in the new opponent. Without a
    // timeline the data still changes and the sound still plays.
    setData(next_);
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run("shuaxin");
    Sound::playSound("Sound/pvppeakrefresh_one.ogg");
}

void PvpPeakFightEnemy::menuCallbackEnemy() {
    // A beaten opponent cannot be challenged again. The callback brings the outcome back to this
    // very cell.
    if (!enemy_.defeated)
        mainScene().enterPvpPeakChallenge(enemy_.enemy, enemy_.zoneId, {this, &Self::fightResultCallback}, stateNow().challenges);
}

// Marks the cell and no more. Asking for new opponents is left to the layer, which does so on
// scoreFightWon or pvpReplayLeft.
void PvpPeakFightEnemy::fightResultCallback(int roleId, int, bool won) {
    if (roleId != enemy_.enemy.roleId) return;    // somebody else stands here by now
    // A lost fight leaves the opponent standing, so he can be challenged again.
    enemy_.defeated = won;
    showDefeat();
}

// ---- All three

class PvpPeakFightLayer : public Screen<PvpPeakFightLayer> {
public:
    // scoreFightWon and pvpReplayLeft both lead to meetNewOnes, which checks the cells itself;
    // hearing either while an opponent still stands does nothing.
    static void describe(Spec& s) {
        s.click("menuCallbackRefresh", &Self::menuCallbackRefresh)
            .click("menuCallbackBuyCount", &Self::menuCallbackBuyCount)
            .click("menuCallbackRank", &Self::menuCallbackRank)
            .click("menuCallbackReword", &Self::menuCallbackReword)
            .click("menuCallbackPreview", &Self::menuCallbackPreview)
            .click("menuCallbackShop", &Self::menuCallbackShop)
            .click("addDemondClick", &Self::addDemondClick)
            .click("helpClick", &Self::helpClick)
            .click("menuCallbackBack", &Self::menuCallbackBack)
            .dot("ccbRewardTip", &rewardWaits)
            .hear(roleValueChanged, &Self::purseChanged)
            .hear(scoreFightWon, &Self::meetNewOnes)
            .hear(pvpReplayLeft, &Self::meetNewOnes)
            .reply(&Self::refreshed)
            .reply(&Self::rankingCame)
            .reply(&Self::RefeshRankInfo);
    }
    void setData(const STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE&);

private:
    void showState();
    void showHero();
    void RefreshRoleInfo();
    void setEnemy(std::vector<PVPCSPlayerInfo>, bool animated);
    void updateTime();

    void menuCallbackRefresh();
    void askForNewOnes() { request(STRUCT_NCS_ROLE_PVPCS_REFRESH_ENEMY_REQUEST{}, {.wait = true, .once = true}); }
    void meetNewOnes();
    void menuCallbackBuyCount();
    void onBuyTimesCallback(int bought);
    void menuCallbackRank() { request(STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_REQUEST{}, {.wait = true}); }
    void menuCallbackReword();
    void menuCallbackPreview() { mainScene().enterPvpPeakPreviewLayer(stateNow().ownRank); }
    void menuCallbackShop();
    void addDemondClick() { openMall(MallTab::Recharge); }
    void helpClick() { mainScene().enterPvpPeakHelp(); }
    void menuCallbackBack() { mainScene().enterMainPage(); }

    void purseChanged(const std::optional<STRUCT_NS_ROLE_VALUE>&);
    void refreshed(const STRUCT_NCS_ROLE_PVPCS_REFRESH_ENEMY_RESPONSE&);
    void rankingCame(const STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_RESPONSE&);
    // The message itself is not read: noteState stores it, and showState draws from the stored
    // state.
    void RefeshRankInfo(const STRUCT_NS_PVPCS_SCORE_AND_RANK&) { showState(); }

    BIND(BitmapLabel, lblFightPoint)
    BIND(Label, RoleName, lblCount, lblFreeCount, lblMyRank, lblMyScore, lblWuXun, YuanBao, lblTime)
    BIND(Node, nodeFreeCount, nodeBuyPrice, NodeRoleSpine)
    BIND(PvpPeakFightEnemy, ccbEnemy1, ccbEnemy2, ccbEnemy3)
};
SCREEN(PvpPeakFightLayer)

void GameMainScene::enterPvpPeakFightLayer(const STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE& reply) {
    if (auto* s = page<PvpPeakFightLayer>()) {
        setCurrentLayerState(Page::ScoreFights);
        s->setVisible(true);
        s->setData(reply);
        showBar(false);
    }
}

// ---- How it draws itself

void PvpPeakFightLayer::setData(const STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE& reply) {
    RoleName->setString(Role::self()->name);
    showState();
    RefreshRoleInfo();
    showHero();
    setEnemy(reply.enemies, false);
    // Started before the first direct call, because updateTime stops the timer itself when the
    // time is up. In the other order an expired countdown would leave a timer running until its
    // next turn.
    every(2, &Self::updateTime);
    updateTime();
    // The reply may bring three who are already beaten, or nobody at all; new ones are then asked
    // for at once. It must follow setEnemy, as it looks at the cells.
    meetNewOnes();
}

void PvpPeakFightLayer::showState() {
    const auto& state = stateNow();
    lblMyRank->setString(rankText(state.ownRank));
    lblMyScore->setString("%d", state.ownScore);
    lblFreeCount->setString("%d", state.freeRefreshes);
    lblCount->setString("%d", state.challenges);
    // One of these two is visible at a time: the free refreshes while there are any, otherwise the
    // price.
    nodeFreeCount->setVisible(state.freeRefreshes > 0);
    nodeBuyPrice->setVisible(state.freeRefreshes <= 0);
}

// One of his line-up, by chance.
void PvpPeakFightLayer::showHero() {
    const std::vector<Hero*> heroes = Role::self()->getChosedHeroArray();
    // With an empty line-up there is no index to draw, so the figure is left out.
    if (heroes.empty()) return;
    const HeroTableData* row =
        HeroTableData::getById(heroes[size_t(FunctionInterface::getRand(int(heroes.size())))]->info.itemId);
    // A hero missing from the table, or one without a positive figure, adds nothing to the page.
    if (row && row->figure > 0) addFigure(*NodeRoleSpine, row->figure);
}

void PvpPeakFightLayer::RefreshRoleInfo() {
    const Role& player = *Role::self();
    YuanBao->setString(bigNumber(player.GetRoleValue(RV_YUANBAO)));
    lblFightPoint->setString(bigNumber(player.getFightPoint()));
    lblWuXun->setString("%d", player.GetRoleValue(RV_MERIT));
}

// The strongest stands in the first cell, the others rise from the second on.
void PvpPeakFightLayer::setEnemy(std::vector<PVPCSPlayerInfo> enemies, bool animated) {
    // Sorts its own copy, so the reply stays as it came. Opponents of equal power keep the order
    // in which the server sent them.
    std::ranges::stable_sort(enemies, {}, [](const PVPCSPlayerInfo& lord) { return lord.enemy.power; });
    const float step = 0.2f;
    size_t place = 0;
    // The cells are filled in the order 2, 3, 1. Powers of 300, 100 and 200 put 100 in the second
    // cell, 200 in the third and 300 in the first. With two opponents the first cell is the one
    // that stays empty.
    for (PvpPeakFightEnemy* cell : {&*ccbEnemy2, &*ccbEnemy3, &*ccbEnemy1}) {
        // Set for every cell on each deal, because isDefeated() goes by visibility. Opponents
        // beyond the third are not shown.
        cell->setVisible(place < enemies.size());
        // The delay grows with the place: 0, 0.2 and 0.4, so the weakest appears first and the
        // strongest last.
        if (place < enemies.size() && animated) cell->setDataWithAnimation(enemies[place], step * float(place));
        else if (place < enemies.size()) cell->setData(enemies[place]);
        ++place;
    }
}

void PvpPeakFightLayer::updateTime() {
    const RoleLadders& ladders = role<RoleLadders>();
    // Without a positive number of seconds there is no end to count to, and the label is blanked.
    // The timer goes on, so a value that arrives later is picked up.
    if (ladders.hub.scoreCloseSeconds < 1) return lblTime->setString(" ");
    // The end is hubTime plus the seconds until closing, and the server's clock is taken off it.
    // With 1000, 600 and a clock of 1300, 300 are left.
    const int64_t rest = ladders.hubTime + ladders.hub.scoreCloseSeconds - TimeOffSetManager::getServerUTCSecond();
    lblTime->setString(crossServer::timeLeft(rest));
    // The label has just been set for the last time, so the timer is no longer needed.
    if (rest <= 0) stop(&Self::updateTime);
}

// ---- What each tap does

void PvpPeakFightLayer::menuCallbackRefresh() {
    constexpr int price = 10;
    // A free refresh is enough by itself; the purse is looked at when none is left.
    if (stateNow().freeRefreshes > 0 || holds(RV_YUANBAO, price)) askForNewOnes();
}

void PvpPeakFightLayer::meetNewOnes() {
    // The one place that decides whether new opponents are due. It relies on the cells and not on
    // the stored state, so the cells must be up to date when it is called.
    if (ccbEnemy1->isDefeated() && ccbEnemy2->isDefeated() && ccbEnemy3->isDefeated()) askForNewOnes();
}

void PvpPeakFightLayer::menuCallbackBuyCount() {
    constexpr BUY_TIME_TYPE scoreFights{0};
    const auto& state = stateNow();
    // purchases is how many more challenges may be bought, so below 1 the dialog is not opened at
    // all.
    if (state.purchases < 1) return toast("PVPCS_SCORE_NO_BUY_COUNT");
    mainScene().enterPvpPeakBuyTimes(state.challenges, state.purchases, {this, &Self::onBuyTimesCallback}, scoreFights);
}

void PvpPeakFightLayer::onBuyTimesCallback(int bought) {
    // What is bought moves from one count to the other: with 5 purchases and 2 challenges, buying
    // 3 leaves 2 and 5. Both are changed in the shared record before showState draws it.
    countOn(stateNow().purchases, -bought);
    countOn(stateNow().challenges, bought);
    showState();
}

void PvpPeakFightLayer::menuCallbackReword() {
    // Uses rewardsLeft and not rewardWaits, so the page of rewards also opens when the next one
    // has not been earned yet.
    if (rewardsLeft()) mainScene().enterPvpPeakRewardLayer(stateNow().wins);
    else toast("PVPCS_REWARD_DONE");
}

void PvpPeakFightLayer::menuCallbackShop() {
    constexpr int meritShop = 6;
    mainScene().enterShopLayer(meritShop);
}

// ---- What each message does

void PvpPeakFightLayer::purseChanged(const std::optional<STRUCT_NS_ROLE_VALUE>& change) {
    constexpr int shown[] = {RV_SILVER, RV_YUANBAO, RV_STAMINA, RV_MERIT};
    // An empty change, or a value outside the list, leaves the texts alone.
    if (change && std::ranges::count(shown, int(change->kind))) RefreshRoleInfo();
}

void PvpPeakFightLayer::refreshed(const STRUCT_NCS_ROLE_PVPCS_REFRESH_ENEMY_RESPONSE& r) {
    constexpr int over = 2;
    // Must stand before passed(), whose table has no entry for 2 and would treat it as a failed
    // operation instead of leaving the closed fights.
    if (r.result == over) return crossServer::leaveClosedScoreFights();
    if (!passed(r.result, {{1, "PVP_TOWER_NO_YUANBAO"}, otherwise("OPERATION_FAILED")})) return;
    // Stored before showState, which switches between the free refreshes and the price by this
    // number.
    stateNow().freeRefreshes = r.freeRefreshes;
    showState();
    setEnemy(r.enemies, true);
}

void PvpPeakFightLayer::rankingCame(const STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_RESPONSE& r) {
    mainScene().enterPvpPeakRankLayer(r);
    // A reply without a rank of the player's own must not overwrite the rank and score already
    // known. The ranking itself has been opened by then in either case.
    if (r.ownRank < 1) return;
    stateNow().ownRank = r.ownRank;
    stateNow().ownScore = r.ownScore;
    showState();
}

static void noteState(const STRUCT_NS_PVPCS_SCORE_AND_RANK& r) {
    constexpr int more = 9999;    // than anybody has: the screens count with these
    stateNow() = r;
    // Keeps both counts between 0 and 9999: -1 becomes 0 and 12000 becomes 9999. It works on the
    // stored copy, as the message is const.
    for (int32_t* count : {&stateNow().challenges, &stateNow().purchases}) *count = std::clamp(*count, 0, more);
}
static void noteFights(const STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE& r) {
    // A refused request leaves the stored state and the list of taken rewards as they were.
    if (r.result != 0) return;
    // Goes through noteState so that the counts in this reply are held to the same range.
    noteState(r.state);
    role<RoleLadders>().scoreRewardsTaken = r.rewardsTaken;
}
static const ModelRows stored{noteState, noteFights};

static void openFights(const STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE& r) {
    constexpr int friday = 5;
    if (r.result == 0) return mainScene().enterPvpPeakFightLayer(r);
    // The weekday changes the wording alone: on Friday the fights are called closed, on other days
    // not open.
    toast(TimeOffSetManager::getWeekday() == friday ? "PVPCS_SCORE_CLOSED" : "PVPCS_SCORE_NOT_OPEN");
    if (mainScene().m_nLayerState != Page::Peak) crossServer::askForHub();    // they ended while he was in the shop
}
static const SceneRows shown{openFights};
