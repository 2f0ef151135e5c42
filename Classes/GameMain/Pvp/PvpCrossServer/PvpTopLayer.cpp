// The final ladder: its first three, and below them one floor of four lords, which turns with a swipe. On Sunday night it closes,
// and the champion takes its place.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/finalladder.h"
#include "Classes/GameMain/kit/Items/sources.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/FinalLadderRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "stage/Timeline.h"

// Draws the final ladder from the data kept in RoleLadders and turns taps and swipes into screens,
// requests or fights. PvpTopLayer shows the first three and holds one floor, which fills four
// cards. A turn writes the floor into the model and passes it on; the floor is drawn from there,
// or the server is asked when it is missing. Timers run beside this: the floor has its cards count
// down their waits, and the layer's tick picks the view for the phase. Turning goes through the
// floor's isReady.
static const STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_RESPONSE& ladderNow() { return role<RoleLadders>().finalLadder; }

// What every lord is asked before he is challenged. The last two depend on where he stands.
static bool mayChallenge() {
    // Toasts the reason itself, so the callers just return on false.
    if (role<RoleLadders>().finalFightsLeft > 0) return true;
    toast("PVP_TOP_TIMES_NOT_ENOUGTH");
    return false;
}

// Checks nothing itself: both callers have ruled out the player's own card, a running wait and too
// low a floor before they come here.
static void challenge(const CrossFinalEnemyInfo& lord) {
    role<RoleLadders>().finalTarget = lord;
    mainScene().enterPvpTopChallenge(lord.player, lord.zoneId);
}

// Once nobody fights any more, a tap only tells about him.
static bool showsDetails(const CrossFinalEnemyInfo& lord) {
    // True means that the tap has been dealt with and no fight may follow. In the other phases
    // nothing is sent.
    if (finalLadder::CheckTopPeakState() != finalLadder::Worship) return false;
    calls::askForCrossPlayer(lord.zoneId, lord.player.roleId, 1);
    return true;
}

// ---- One lord of a floor

class PvpTopEnemy : public Screen<PvpTopEnemy> {
public:
    static void describe(Spec& s) { s.click("menuCallbackEnemy", &Self::menuCallbackEnemy, "miEnemy").timelines("shuaxin"); }
    void setData(const CrossFinalEnemyInfo&, int floor);
    void playUpdateAnimation();
    void showWait();

private:
    void menuCallbackEnemy();

    // A copy, so that the clock and a tap work on the lord who was drawn, even when the model has
    // been filled anew meanwhile.
    CrossFinalEnemyInfo lord_;
    int floor_ = 0;
    BIND(Node, NodeQ1, NodeKing1, NodeTitle, nodeInfo, NodeCD)
    BIND(Label, lblFightPoint, lblLV, level_txt, lblSvrName, RoleCD, lblRank)
};
SCREEN(PvpTopEnemy)

void PvpTopEnemy::setData(const CrossFinalEnemyInfo& lord, int floor) {
    lord_ = lord;
    floor_ = floor;
    lblLV->setString(lord.player.name);
    level_txt->setString("Lv. %d", lord.player.level);
    lblFightPoint->setString("%d", lord.player.power);
    lblRank->setString(textOf("PVP_TOP_RANK", lord.player.rank));
    crossServer::showZone(*lblSvrName, lord.zoneId);
    showRoleSpineByHeadId(NodeQ1.get(), NodeKing1.get(), lord.player.headId);
    showTitleById(*NodeTitle, lord.player.titleId);
    // Drawn at once, or the wait of the card's former lord would stand there until the next tick
    // of the floor.
    showWait();
}

void PvpTopEnemy::playUpdateAnimation() {
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run("shuaxin");
}

// Called by setData and then each second by the floor's tick. The wait is worked out anew each
// time rather than counted down here.
void PvpTopEnemy::showWait() {
    const int seconds = finalLadder::secondsToWait(lord_);
    RoleCD->setString(clockText(seconds));
    NodeCD->setVisible(seconds > 0);
}

void PvpTopEnemy::menuCallbackEnemy() {
    // Floors 1 and 2 are closed to a player who stands below floor 5: from floor 6 a lord on floor
    // 2 is refused, from floor 5 he may be challenged, and floor 3 is open to both.
    constexpr int nearTheTop = 5, lastOfTheTop = 2;
    if (finalLadder::isOwn(lord_)) return mainScene().enterPvpTopUpdataTeam();
    // The order matters: showsDetails comes first, so that in the worship phase a tap opens the
    // details and says nothing of fights used up.
    if (showsDetails(lord_) || !mayChallenge()) return;
    if (finalLadder::secondsToWait(lord_) > 0) toast("PVP_TOP_CD");
    else if (floor_ <= lastOfTheTop && ladderNow().ownFloor > nearTheTop) toast("PVP_OUT_CANCHALLENGE");
    else challenge(lord_);
}

// ---- A floor

struct PvpTopCloud : Screen<PvpTopCloud> {};
SCREEN(PvpTopCloud)

class PvpTopLayerCCB : public Screen<PvpTopLayerCCB> {
public:
    static void describe(Spec& s) { s.hear(dayChanged, &Self::showTimes).timelines("jiantou"); }
    void setData(int floor);    // what isn't known yet is asked for
    void refreshTimes(bool worship);
    void showAnimation() { runTimeline(*this, "jiantou"); }
    bool isReady() const { return ready_; }    // all cards are there, and the next floor may come

private:
    void loaded() override;
    void askFor(int floor);
    void showTimes() { Times->setString("%d", role<RoleLadders>().finalFightsLeft); }
    void tick();
    void reveal();

    // revealed_ is the index of the next card to play its animation, and equals the number of
    // cards once all have had their turn.
    int floor_ = 1, revealed_ = 0;
    bool ready_ = false;
    BIND(Label, Times, timesleft_txt, clean_txt)
    BoundList<PvpTopEnemy> enemies{*this, "enemy%d", 1, 4};
    // Runs parallel to enemies: index 0 is "enemy1" there and "myCCB1" here, and both belong to
    // the same seat.
    BoundList<Node> ownMarks{*this, "myCCB%d", 1, 4};
};
SCREEN(PvpTopLayerCCB)

void PvpTopLayerCCB::loaded() {
    clean_txt->setVisible(false);
    every(1, &Self::tick);
}

void PvpTopLayerCCB::setData(int floor) {
    // A floor of 0 or less counts as the first.
    floor_ = std::max(floor, 1);
    revealed_ = 0;
    const CrossFinalCengInfo* known = findIn(ladderNow().floors, floor_);
    // When the floor isn't in the model the loop doesn't run at all, and the cards keep what they
    // showed before.
    for (int i = 0; known && i < enemies.size(); ++i) {
        // A floor may have fewer than four lords. With three, index 3 gets a null pointer, and its
        // card and mark are hidden instead of filled.
        const CrossFinalEnemyInfo* lord = size_t(i) < known->enemies.size() ? &known->enemies[size_t(i)] : nullptr;
        enemies[i]->setVisible(lord);
        ownMarks[i]->setVisible(lord && finalLadder::isOwn(*lord));
        if (lord) enemies[i]->setData(*lord, floor_);
    }
    showTimes();
    if (!known) askFor(floor_);
    every(0.2f, &Self::reveal);
}

void PvpTopLayerCCB::askFor(int floor) {
    // No request goes out for a floor beyond the last one, nor for the player's own floor.
    if (floor > ladderNow().highestFloor) toast("PVP_MAX_PAGE");
    else if (floor != ladderNow().ownFloor) mainScene().GetPvpPeakInfo(floor);
}

void PvpTopLayerCCB::refreshTimes(bool worship) {
    Times->setVisible(!worship);
    timesleft_txt->setVisible(!worship);
    clean_txt->setVisible(worship);
}

void PvpTopLayerCCB::tick() {
    // Hidden cards are updated too, which does no harm, as their visibility isn't touched.
    for (const auto& enemy : enemies) enemy->showWait();
}

void PvpTopLayerCCB::reveal() {
    // The timer runs on while the floor is missing from the model, so the reveal begins by itself
    // once it is there.
    if (!ladderNow().floors.contains(floor_)) return toast("PVP_TOP_UPDATE_TOOFAST");
    // One card per call: with four cards the calls find 0, 1, 2 and 3 and play one each, and the
    // fifth finds 4, sets ready_ and stops the timer. A hidden card is skipped but still takes its
    // turn.
    ready_ = revealed_ >= enemies.size();
    if (ready_) return stop(&Self::reveal);
    if (enemies[revealed_]->isVisible()) enemies[revealed_]->playUpdateAnimation();
    ++revealed_;
}

class PvpTopBtn : public Screen<PvpTopBtn> {
public:
    static void describe(Spec& s) { s.click("TopRankBtn", &Self::TopRankBtn, "TopRank"); }

private:
    void TopRankBtn() { mainScene().enterPvpTopRankLayer(); }
};
SCREEN(PvpTopBtn)

// ---- The whole ladder

class PvpTopLayer : public Screen<PvpTopLayer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackBack", &Self::menuCallbackBack)
            .click("UpdateTeamBtn", &Self::UpdateTeamBtn)
            .click("BattleLogBtn", &Self::BattleLogBtn)
            .click("ForwardBtn", &Self::goUp)
            .click("TopPositionBtn", &Self::goUp)
            .click("MyPositionBtn", &Self::MyPositionBtn)
            .click("ShopBtnClick", &Self::ShopBtnClick)
            .clickEach("Btn%dClick", 1, 3, &Self::challengeTop3)
            .click("OnTipBtnClick", &Self::OnTipBtnClick)
            .hear(pvpReplayLeft, &Self::reFreshData)
            .hear(finalLadderMoved, &Self::reFreshData)
            .hear(finalLadderLogged, &Self::markLog)
            .hear(finalLadderAnnounced, &Self::showOpen);
    }
    void setData();

    BIND(PvpTopLayerCCB, contianer)

private:
    void loaded() override;
    void registerWithTouchDispatcher() override { stage::touches().add(this, 0, true); }
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;

    void showTop(int place);
    void tick();
    void showTimeLeft();
    void showWorship();
    void turnTo(int floor);
    bool mayTurn();
    // Asks for the floor on show, not for the player's own, so that news from the ladder doesn't
    // carry him off the floor he is looking at.
    void reFreshData() { mainScene().GetPvpPeakInfo(page_); }
    void markLog();
    void showOpen();
    void challengeTop3(int place);
    void menuCallbackBack() { mainScene().enterContestPvpChooseLayer(); }
    void UpdateTeamBtn();
    void BattleLogBtn();
    void goUp();
    void MyPositionBtn();
    void ShopBtnClick();
    void OnTipBtnClick() { mainScene().enterPvpPeakHelp(); }

    // The same floor as finalLadder.floor in the model: setData reads it from there, and turnTo
    // writes both.
    int page_ = 1;
    // Set when a touch begins and cleared by the first turn it tries, so one touch can't run
    // through several floors.
    bool armed_ = false;
    Point touched_;
    BIND(Node, title_bg1, title_bg2, tips, changed_img)
    BIND(Label, EndTime, OpenCD, UnopenCD, end_txt)
    BoundList<Node> lords{*this, "node%d", 1, 3}, NodeQ{*this, "NodeQ%d", 1, 3}, NodeKing{*this, "NodeKing%d", 1, 3},
        NodeTitle{*this, "NodeTitle%d", 1, 3}, selfNode{*this, "selfNode%d", 1, 3};
    BoundList<Label> Name{*this, "Name%d", 1, 3}, Svr{*this, "Svr%d", 1, 3}, ResistAttack{*this, "ResistAttack%d", 1, 3},
        power{*this, "power%d", 1, 3};
    // Bound one by one, because names such as "lv_1st" don't fit the numbered pattern of a
    // BoundList.
    Bound<Label> level[3] = {{*this, "lv_1st"}, {*this, "lv_2nd"}, {*this, "lv_3rd"}};
    Bound<Node> coolDown[3] = {{*this, "CD_1st_img"}, {*this, "CD_2nd_img"}, {*this, "CD_3rd_img"}};
    Bound<Label> coolDownText[3] = {{*this, "CD_1st"}, {*this, "CD_2nd"}, {*this, "CD_3rd"}};
};
SCREEN(PvpTopLayer)

// A ladder that is up already is only filled anew, so that dialogs over it stay.
void GameMainScene::enterPvpPeakFight() {
    PvpTopLayer* s = shownScreen<PvpTopLayer>();
    // Must be noted before s is replaced by the new page. The arrows play for a newly opened
    // ladder, not for one that is filled anew.
    const bool isNew = !s;
    if (!s) s = page<PvpTopLayer>();
    if (!s) return;
    s->setVisible(true);
    s->setData();
    if (isNew) s->contianer->showAnimation();
}

void PvpTopLayer::loaded() {
    tips->setVisible(false);
    bob(*changed_img);
    setTouchEnabled(true);
}

// ---- How it draws itself

void PvpTopLayer::setData() {
    const auto& ladder = ladderNow();
    OpenCD->setVisible(ladder.broadcast);
    UnopenCD->setVisible(!ladder.broadcast);
    for (int place = 0; place < lords.size(); ++place) showTop(place);
    changed_img->setVisible(!ladder.changedHeroes.empty());
    page_ = std::max(ladder.floor, 1);
    contianer->setData(page_);
    every(1, &Self::tick);
    // Comes last, because in the worship phase it overrules the OpenCD and UnopenCD set above. It
    // also spares the player a second with old times.
    tick();
}

void PvpTopLayer::showTop(int place) {
    const auto& top = ladderNow().topThree;
    lords[place]->setVisible(size_t(place) < top.size());
    // Leaves before top is indexed: with fewer than three lords the remaining places are hidden
    // and keep their old texts.
    if (size_t(place) >= top.size()) return;
    const auto& [lord, challenges] = top[size_t(place)];
    // Ranks count from 1 and places from 0, so the first place is marked for rank 1.
    selfNode[place]->setVisible(ladderNow().ownRank == place + 1);
    showRoleSpineByHeadId(NodeQ[place].get(), NodeKing[place].get(), lord.player.headId);
    showTitleById(*NodeTitle[place], lord.player.titleId);
    Name[place]->setString(lord.player.name);
    ResistAttack[place]->setString(textOf("PVP_CHALLENGE_TIMES", challenges));
    crossServer::showZone(*Svr[place], lord.zoneId);
    level[place]->setString("Lv. %d", lord.player.level);
    power[place]->setString("%d", lord.player.power);
}

// Somebody may have taken his place.
void PvpTopLayer::markLog() {
    constexpr float moment = 0.1f;    // or when he is back from a replay
    // Stays until the player opens the battle log.
    tips->setVisible(true);
    later(moment, &Self::reFreshData);
}

void PvpTopLayer::showOpen() {
    // Changes only the labels. The next setData goes by the model's broadcast flag again.
    UnopenCD->setVisible(false);
    OpenCD->setVisible(true);
}

// ---- The clock

void PvpTopLayer::tick() {
    const auto& top = ladderNow().topThree;
    // Bounded by both sizes: there are three sets of labels, but perhaps fewer lords.
    for (size_t place = 0; place < std::size(coolDown) && place < top.size(); ++place) {
        const int seconds = finalLadder::secondsToWait(top[place].enemy);
        coolDown[place]->setVisible(seconds > 0);
        coolDownText[place]->setString(seconds > 0 ? clockText(seconds) : " ");
    }
    const int phase = finalLadder::CheckTopPeakState();
    if (phase == finalLadder::Fights) return showTimeLeft();
    if (phase == finalLadder::Worship) return showWorship();
    if (phase != finalLadder::Over) return;
    // Stopped before the request, so that the last champion isn't asked for again each second. A
    // later setData starts the clock anew.
    stop(&Self::tick);
    mainScene().GetPeakLastChampoin();
}

// Minutes that have begun count; so a whole day reads as none.
void PvpTopLayer::showTimeLeft() {
    title_bg1->setVisible(true);
    title_bg2->setVisible(false);
    contianer->refreshTimes(false);
    // secondsLeft counts from finalLadderTime, so the end stays put while the server's clock moves
    // on. Once it has passed, rest is held at 0.
    const int64_t end = role<RoleLadders>().finalLadderTime + ladderNow().secondsLeft;
    const int64_t rest = std::max<int64_t>(end - TimeOffSetManager::getServerUTCSecond(), 0);
    // Adding 59 rounds up to the next minute. 3661 seconds give 1 hour and (61 + 59) / 60 = 2
    // minutes; 7199 give 1 hour and 60 minutes, which is carried over below to 2 hours and 0.
    int64_t hours = rest / 3600, minutes = (rest % 3600 + 59) / 60;
    if (minutes == 60) {
        minutes = 0;
        if (++hours == 24) hours = 0;
    }
    if (ladderNow().secondsLeft > 0) EndTime->setString(textOf("FAMILY_BONUS_TIME_MINUTE", hours, minutes));
}

void PvpTopLayer::showWorship() {
    constexpr int window = 300;
    for (Node* node : {&*title_bg1, static_cast<Node*>(&*end_txt), static_cast<Node*>(&*EndTime), static_cast<Node*>(&*OpenCD)})
        node->setVisible(false);
    title_bg2->setVisible(true);
    // In this phase UnopenCD carries the countdown, whatever the broadcast flag says.
    UnopenCD->setVisible(true);
    contianer->refreshTimes(true);
    std::tm time{};
    machine->local(TimeOffSetManager::getServerUTCSecond(), time);
    // Counts down from the full hour: at 2 minutes and 30 seconds past, 300 - 120 - 30 leaves 150,
    // shown as 2 and 30. It relies on the phase lying within the first five minutes of an hour.
    const int left = window - 60 * time.tm_min - time.tm_sec;
    UnopenCD->setString(textOf("TOP_PEAK_WORSHIP_TIME", left / 60, left % 60));
}

// ---- Turning the floors

bool PvpTopLayer::mayTurn() {
    if (!contianer->isReady()) toast("PVP_TOP_UPDATE_TOOFAST");
    return contianer->isReady();
}

// The model has the floor on which he is: a ladder that is filled anew stays there.
void PvpTopLayer::turnTo(int floor) {
    page_ = role<RoleLadders>().finalLadder.floor = floor;
    // If the floor isn't known yet, this call also sends for it.
    contianer->setData(floor);
}

bool PvpTopLayer::ccTouchBegan(stage::Touch& touch) {
    touched_ = touch.location;
    armed_ = true;
    return isShown();
}

// Each swipe turns one floor: upwards to a lower one.
void PvpTopLayer::ccTouchMoved(stage::Touch& touch) {
    constexpr float least = 5;
    constexpr int seenBelow = 2, seenAbove = 10;
    // Measured from where the touch began, not from the last move, so a slow swipe adds up.
    const float way = touch.location.y - touched_.y;
    // mayTurn stands last because it toasts: a finger that merely trembles mustn't set it off.
    // While the floor isn't ready the touch stays armed and may still turn it later.
    if (!armed_ || std::abs(way) <= least || !mayTurn()) return;
    // Disarmed even if the floor is refused below, so that a swipe brings one toast and not one
    // for each move.
    armed_ = false;
    // A larger number is a lower floor. From own floor 20 he may go down to 22 and up to 10; 23
    // and 9 are refused. Each limit holds only in the direction of the swipe, so the way back
    // stays open.
    const int floor = page_ + (way > 0 ? 1 : -1), own = ladderNow().ownFloor;
    if (floor > ladderNow().highestFloor) toast("PVP_MAX_PAGE");
    else if (floor < 1) toast("PVP_MIN_PAGE");
    else if (way > 0 && floor - own > seenBelow) toast("PVPCS_TOP_PAGE_DOWN");
    else if (way < 0 && own - floor > seenAbove) toast("PVPCS_TOP_PAGE_UP");
    else turnTo(floor);
}

void PvpTopLayer::MyPositionBtn() {
    if (mayTurn()) turnTo(std::max(ladderNow().ownFloor, 1));
}

void PvpTopLayer::goUp() {
    constexpr int seenAbove = 10;
    if (!mayTurn()) return;
    // Ten floors above his own, but not above the first: own floor 15 leads to 5, own floor 8 to
    // 1.
    const int own = ladderNow().ownFloor, goal = std::max(own - seenAbove, 1);
    if (own - page_ == seenAbove) toast("PVPCS_TOP_PAGE_UP");
    else if (page_ == 1 && own != 3) toast("PVP_MIN_PAGE");
    else if (ladderNow().floors.contains(goal)) turnTo(goal);
    else mainScene().GetPvpPeakInfo(-1);
}

// ---- What each tap does

void PvpTopLayer::challengeTop3(int place) {
    constexpr int nearTheTop = 5;
    const auto& top = ladderNow().topThree;
    // place counts from 1, as the buttons do, and is checked before 1 is taken off for the index.
    if (size_t(place) > top.size()) return logInfo("pvp", "top %d not exist", place);
    const CrossFinalEnemyInfo& lord = top[size_t(place) - 1].enemy;
    // Asked before isOwn, unlike on a floor's card: in the worship phase a player among the first
    // three gets his own details here, not his team.
    if (showsDetails(lord)) return;
    if (finalLadder::secondsToWait(lord) > 0) return toast("PVP_TOP_CD");
    if (finalLadder::isOwn(lord)) return mainScene().enterPvpTopUpdataTeam();
    if (!mayChallenge()) return;
    // The first three are open from floor 5 upwards, the same line that guards floors 1 and 2.
    if (ladderNow().ownFloor > nearTheTop) toast("PVP_CHANLLENGE_FIRST");
    else challenge(lord);
}

void PvpTopLayer::UpdateTeamBtn() {
    constexpr int setTheTeam = 5;
    std::string names;
    // Takes the list out of the model and leaves it empty, so the player is told of each change
    // once and the mark doesn't return with the next setData. Ids that the hero table doesn't know
    // are left out.
    for (const int32_t id : std::exchange(role<RoleLadders>().finalLadder.changedHeroes, {}))
        if (const HeroTableData* hero = HeroTableData::getById(id)) names += (names.empty() ? "" : ", ") + hero->name;
    changed_img->setVisible(false);
    // Also the way taken when none of the changed heroes was found in the table.
    if (names.empty()) mainScene().enterPvpTopUpdataTeam();
    else mainScene().enterCommonConsumeTips1(setTheTeam, nullptr, names);
}

void PvpTopLayer::BattleLogBtn() {
    tips->setVisible(false);
    mainScene().request(STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_LOGS_REQUEST{}, {.wait = true});
}

void PvpTopLayer::ShopBtnClick() {
    constexpr int peakShop = 8;
    mainScene().enterShopLayer(peakShop);
    // Set after the shop has been entered, so that this value stands even if entering sets one
    // too.
    role<RoleScreens>().returnTarget = ToPeak;
}
