// The five demon bosses, whom players of several servers hunt. Each signs up for one of them, and may look at all.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Pve/Bosses/BossBars.h"
#include "Classes/GameMain/Pve/Bosses/BossLines.h"
#include "Classes/GameMain/Pve/Bosses/bosses.h"
#include "Classes/GameMain/kit/Items/Purse.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "protocol/citywar.h"
#include "stage/Skeleton.h"

namespace {

using Record = STRUCT_NCS_ACTIVITY_CROSS_MONSTER_INFO_RESPONSE;

constexpr int firstBoss = 160001, bossCount = 5;
// True for 160001 to 160005. A joined id of 0 fails it, which is how isJoin tells that he has not
// signed up.
constexpr bool isBoss(int id) { return id >= firstBoss && id < firstBoss + bossCount; }

// Compared directly with the bossState the server sends, so the values 1 to 6 and their order are
// fixed.
enum Phase { Before = 1, SignUp, Preparation, Fight, Over, Killed };

}    // namespace

// Two copies of the state feed the drawing. hall_ has the records of all bosses and decides the
// phase and what is shown of the selected one; mine_ is a copy of his own boss's record, from
// which his counts, settings and revival are read. A hall reply replaces both once he has joined,
// an info reply refreshes mine_ and its twin in hall_. Replies that change this state redraw
// everything through updateUI.
class PetBoss_MainPanel : public Screen<PetBoss_MainPanel> {
public:
    static void describe(Spec& s) {
        s.clickEach("petboss%dBtnClick", 1, bossCount, &Self::select)
            .click("baomingBtn", &Self::baomingBtn)
            .click("AutoBtn", &Self::AutoBtn, "Auto")
            .click("guwuBtnClick", &Self::guwuBtnClick, "guwuBtn")
            .click("tiaozhanBtn", &Self::tiaozhanBtn, "miChallenge")
            .click("miReliveBtnClick", &Self::miReliveBtnClick)
            .click("duihuanClick", &Self::duihuanClick)
            .click("helpClick", &Self::helpClick)
            .click("BackBtn", &Self::BackBtn)
            .click("todayRankBtn", &Self::showRankType, {}, OfPlayers)
            .click("totalRankBtn", &Self::showRankType, {}, OfGuilds)
            .reply(&Self::hallCame)
            .reply(&Self::infoCame)
            .reply(&Self::joined)
            .reply(&Self::fought)
            .reply(&Self::revived)
            .reply(&Self::autoSet)
            .reply(&Self::autoCancelled)
            .reply(&Self::inspired)
            .hear(roleChanged, &Self::updateSelfRoleInfo)
            .hear(roleValueChanged, &Self::updateSelfRoleInfo)
            .hear(demonBossChanged, &Self::bossChanged);
    }
    ~PetBoss_MainPanel() override;
    void show(int returnState);

private:
    enum RankKind { OfPlayers, OfGuilds };

    void loaded() override;
    void requestAllInfo(bool wait);
    void requestInfo(bool wait);

    // ---- What it knows
    const Record& recordOf(int bossId) const;
    const Record& selected() const { return recordOf(selectedBossId_); }
    int phase() const;
    // phase() gives Over for an empty hall too, so without the first test a panel still waiting
    // for its data would count as paused.
    bool isPause() const { return !hall_.bosses.empty() && phase() == Over; }    // until lords can sign up again
    bool isJoin() const { return isBoss(hall_.joinedBossId); }
    bool isMine() const { return isJoin() && selectedBossId_ == mine_.bossId; }
    BossCheers cheers() const;
    int64_t secondsLeft() const;

    // ---- How it draws itself
    void updateUI();
    void showSelected();
    void showMyFight();
    void showBonus();
    void setAvatar();
    void updateGuaJi();
    void showRankType(int kind);
    void updateSelfRoleInfo();

    // ---- The clock
    void tick();
    void tellTime();
    void poll();
    void restartPoll();

    void select(int number);
    void baomingBtn();
    void baomingCallback();
    void AutoBtn();
    void guwuBtnClick();
    void tiaozhanBtn();
    // The request to revive is not sent here but from the callback handed to pay.
    void miReliveBtnClick() { pay({.kind = bosses::Relive, .amount = bosses::relivePrice}, {this, &Self::fuhuoCallback}); }
    void fuhuoCallback();
    void duihuanClick() { mainScene().enterExchangeLayer(2100014); }
    void helpClick() { mainScene().enterPetBossHelp(); }
    void BackBtn();

    void hallCame(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_RESPONSE&);
    void infoCame(const Record&);
    void joined(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_RESPONSE&);
    void fought(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_RESPONSE&);
    void revived(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_REBORN_RESPONSE&);
    void autoSet(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_SET_AUTO_FIGHT_RESPONSE&);
    void autoCancelled(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_CANCEL_AUTO_FIGHT_RESPONSE&);
    void inspired(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GUWU_RESPONSE&);
    void bossChanged(const STRUCT_NS_ACTIVITY_CROSS_MONSTER_BTN_SHOW&);

    // shownFigure_ holds the id of the boss drawn last, not the number of a figure; 0 means none
    // yet.
    int selectedBossId_ = firstBoss, returnState_ = 0, rankKind_ = OfPlayers, shownFigure_ = 0;
    STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_RESPONSE hall_;
    Record mine_;    // of his boss; before he has one, only its seconds mean anything
    // The server's second at which mine_.phaseSeconds was last set. The two belong together:
    // changing one without the other shifts the countdown.
    int64_t timeBase_ = 0;
    // endReached_ lets tick ask for the hall just once when time has run out. reliveRunning_
    // remembers whether the last tick still had to wait, so that the end of the wait can be
    // noticed.
    bool endReached_ = false, reliveRunning_ = false;

    BossBars bars_{*this};
    OwnBossLine ownLine_{*this};
    BIND(Node, avatar, battleing, battleUi, jisha, miIn, Auto, guwuBtn, nodePeriod, nodeBeginCount, nodeBeginCount2)
    BIND(Node, nodeChallenge, nodeRelive, Tips1, myranknode, powerNode, NodeMY, NodeAssosiation, NullTip)
    BIND(Label, HeroName, lblBeginCount, lblBeginCount2, lblReliveTime, lblreliveCostGold, monsterlv, zhanlijiachengName)
    Purse purse_{*this};
    BIND(Label, lblMagicStone)
    BIND(MenuBiaoQian, biaoqian)
    BIND(NewScrollViewV2, rankList)
    BoundList<MenuItem> choices_{*this, "petboss%d", 1, bossCount};
};
SCREEN(PetBoss_MainPanel)

void GameMainScene::enterPetBossMainLayer(GameMainLayerState returnState) {
    if (!serverAllows(Module::DemonBoss) || !functionOpen(Building::DemonBoss)) return;
    if (auto* s = page<PetBoss_MainPanel>()) {
        int& kept = role<RoleScreens>().petBossReturn;
        // With -1 the caller names no way back, so the one kept in the role stays. It outlives the
        // panel there.
        if (returnState != -1) kept = returnState;
        s->setVisible(true);
        s->show(kept);
        setCurrentLayerState(Page::DemonBoss);
        showBar(true);
    }
}

static int figureOf(int bossId) {
    const HeroTableData* hero = HeroTableData::getById(bossId);
    return hero ? hero->figure : 0;
}

void PetBoss_MainPanel::loaded() {
    bars_.make();
    every(1, &Self::tick);
}

PetBoss_MainPanel::~PetBoss_MainPanel() {
    for (int id = firstBoss; isBoss(id); ++id) SpineMaker::ErasePreLoad(figureOf(id));
}

// Draws first with what is known, on a new panel the empty records, and then asks for the hall,
// whose reply draws again.
void PetBoss_MainPanel::show(int returnState) {
    returnState_ = returnState;
    mainScene().showMenu(true);
    for (int id = firstBoss; isBoss(id); ++id)
        if (figureOf(id)) SpineMaker::InsertPreLoad(figureOf(id));
    updateSelfRoleInfo();
    updateUI();
    requestAllInfo(true);
}

void PetBoss_MainPanel::requestAllInfo(bool wait) {
    request(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_REQUEST{},
            {.wait = wait, .once = true, .log = "SendData NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA Error!"});
}

// Only his own boss is asked for. A hidden panel sends nothing, and as the reply is what restarts
// the poll, polling rests until show fetches the hall again.
void PetBoss_MainPanel::requestInfo(bool wait) {
    if (isVisible())
        request(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_INFO_REQUEST{hall_.joinedBossId},
                {.wait = wait, .log = "SendData NCS_ACTIVITY_CROSS_MONSTER_INFO Error!"});
}

// ---- What it knows

const Record& PetBoss_MainPanel::recordOf(int bossId) const {
    static const Record none;
    const auto found = std::ranges::find(hall_.bosses, bossId, &Record::bossId);
    return found == hall_.bosses.end() ? none : *found;
}

// The first boss who has begun decides.
int PetBoss_MainPanel::phase() const {
    // With the states Before, Killed, Fight the second boss decides and the result is Fight: a
    // killed boss does not end the event for the others. If all are Before, or there are none, the
    // result is Over.
    for (const Record& boss : hall_.bosses)
        if (boss.bossState != Before) return boss.bossState == Killed ? int(Fight) : boss.bossState;
    return Over;
}

BossCheers PetBoss_MainPanel::cheers() const {
    return {mine_.selfInspireCount, mine_.guildInspireCount, mine_.guildInspireTotal};
}

int64_t PetBoss_MainPanel::secondsLeft() const {
    // With base 1000, 600 seconds and a server time of 1200, 400 are left. It goes below 0 after
    // the end, which tick uses to notice it; tellTime cuts that off.
    return timeBase_ + mine_.phaseSeconds - TimeOffSetManager::getServerUTCSecond();
}

// ---- How it draws itself

void PetBoss_MainPanel::updateUI() {
    // All parts that depend on the state are hidden first, so the steps below need only turn on
    // what applies. A new part of that sort belongs in this list, or it would stay on after a
    // change of phase. Only showRankType turns myranknode on again.
    for (const auto* part : {&miIn, &Auto, &battleing, &battleUi, &guwuBtn, &myranknode, &nodeChallenge, &nodeRelive,
                             &nodeBeginCount, &nodeBeginCount2, &nodePeriod, &powerNode, &jisha})
        (*part)->setVisible(false);
    Tips1->setVisible(true);
    showSelected();
    setAvatar();
    biaoqian->defaultSelect(rankKind_, true);
    updateGuaJi();
    tellTime();
}

void PetBoss_MainPanel::showSelected() {
    const int now = phase();
    // The choices count from 0: boss 160003 is choice 2.
    showChoice(choices_, selectedBossId_ - firstBoss);
    HeroName->setString(selected().bossInfo.name);
    monsterlv->setString("%d", selected().bossInfo.level);
    nodePeriod->setVisible(now == SignUp);
    // The pause shares its countdown with the preparation, while the fight has one of its own.
    nodeBeginCount->setVisible(now == Preparation || isPause());
    nodeBeginCount2->setVisible(now == Fight);
    miIn->setVisible(now == SignUp && !isJoin());
    Auto->setVisible((now == SignUp || now == Preparation) && isMine());
    guwuBtn->setVisible(now == Preparation && isMine());
    // Only for the preparation; in the fight showMyFight brings the bonus.
    if (now == Preparation && isMine()) showBonus();
    if (now != Fight) return;
    // phase() reports Fight for a killed boss as well, so the selected boss's own state has to be
    // asked.
    const bool killed = selected().bossState == Killed;
    jisha->setVisible(killed);
    // Three outcomes in the fight: a killed boss shows only jisha, his own living boss the whole
    // battle, and another's living boss only battleing.
    if (!killed && isMine()) showMyFight();
    else battleing->setVisible(!killed);
}

void PetBoss_MainPanel::showMyFight() {
    const ACTIVITY_MOSHEN_ROLEINFO& boss = selected().bossInfo;
    // Taken from mine_, whose seconds tick counts down between replies; the twin in hall_ stands
    // still.
    const bool dead = mine_.reliveSeconds >= 1;
    Tips1->setVisible(false);
    battleUi->setVisible(true);
    nodeChallenge->setVisible(!dead);
    nodeRelive->setVisible(dead);
    lblreliveCostGold->setString("%d", bosses::relivePrice);
    bars_.show({boss.barHp, boss.barHpMax, boss.barsLeft, bosses::demonBoss.allBars(boss.addHpCount)});
    showBonus();
}

void PetBoss_MainPanel::showBonus() {
    // With the automatic fight on, the number of inspirations set for it counts, not those made so
    // far.
    const int own = mine_.autoFight ? mine_.autoSelfInspire : mine_.selfInspireCount;
    powerNode->setVisible(true);
    zhanlijiachengName->setString("%d", bosses::bonusOf(bosses::demonBoss, {.own = own, .guildTotal = mine_.guildInspireTotal}));
}

void PetBoss_MainPanel::setAvatar() {
    // The exchange stores the new boss and compares the old one in a single step. updateUI runs at
    // each reply, and without this the figure would be built anew every time.
    if (std::exchange(shownFigure_, selectedBossId_) == selectedBossId_) return;
    avatar->removeAllChildren();
    if (Node* figure = SpineMaker::createSpine(figureOf(selectedBossId_))) avatar->addChild(figure);
}

void PetBoss_MainPanel::updateGuaJi() {
    // Runs with each redraw, so leaving the fight closes the notices. During it, the notice of the
    // automatic fight is opened as long as his boss is alive.
    if (phase() != Fight) return bosses::closeNotices();
    if (isJoin() && mine_.autoFight && mine_.bossState != Killed) mainScene().enterPetBossAutoFight();
}

static BossLine lineOf(const ACTIVITY_CROSSMONSTER_DAMAGE_RANKINFO& r) {
    // Players come from several servers, so the role id alone is not enough and the zone must
    // match too. An id of 0 is an empty line and not his.
    const bool own = r.roleId && r.roleId == Role::self()->roleId && r.serverId == Servers::ownZone();
    // Whoever did damage gets a share of at least 1, so a share rounded down to 0 does not look
    // like no damage.
    return {r.rank, r.name, r.guildName, r.damage, r.damage > 0 ? std::max(r.damageShare, 1) : r.damageShare, own};
}
static BossLine guildLineOf(const ACTIVITY_CROSSMONSTER_DAMAGE_ARMY_RANKINFO& r) {
    const bool own = r.guildId && r.guildId == role<RoleGuild>().guild.common.guildId && r.serverId == Servers::ownZone();
    return {r.rank, r.guildName, "", r.damage, r.damageShare, own, true};
}

// Shows the ranks of the selected boss, his own line included, whether or not he signed up for
// that one.
void PetBoss_MainPanel::showRankType(int kind) {
    const Record& boss = selected();
    // Remembered so that updateUI selects the same tab again after each reply.
    rankKind_ = kind;
    myranknode->setVisible(true);
    NodeMY->setVisible(kind == OfPlayers);
    NodeAssosiation->setVisible(kind == OfGuilds);
    const BossLine own = kind == OfGuilds ? guildLineOf(boss.ownGuildRank) : lineOf(boss.ownRoleRank);
    ownLine_.show(own, bosses::shareText(own.share));
    std::vector<BossLine> lines;
    if (kind == OfGuilds) std::ranges::transform(boss.guildRanks, std::back_inserter(lines), guildLineOf);
    else std::ranges::transform(boss.roleRanks, std::back_inserter(lines), lineOf);
    fillList<MonsterRankInfo>(*rankList, lines, &MonsterRankInfo::setData);
    NullTip->setVisible(lines.empty());
}

void PetBoss_MainPanel::updateSelfRoleInfo() {
    // The same item with which duihuanClick opens the exchange.
    constexpr int tooth = 2100014;
    purse_.show();
    lblMagicStone->setString("%d", Role::self()->GetItemCountByItemId(tooth));
}

// ---- The clock

void PetBoss_MainPanel::tick() {
    const int now = phase();
    // Only these phases have a countdown on show.
    if (now != Preparation && now != Fight && !isPause()) return;
    tellTime();
    if (now != Fight) return;
    // The flag is exchanged only when time is below 0, as && stops before it otherwise. So the
    // hall is asked for once, and hallCame clears the flag for the next phase.
    if (secondsLeft() < 0 && !std::exchange(endReached_, true)) requestAllInfo(false);
    // Counts on by itself between two polls; the next info reply overwrites it.
    if (mine_.reliveSeconds > 0) --mine_.reliveSeconds;
    const int rest = mine_.reliveSeconds;
    // 75 seconds give 1 and 15.
    lblReliveTime->setString(rest ? textOf("MOSHEN_RELIVE_TIME_COUNTDOWN_FORMAT", rest / 60 % 60, rest % 60) : "0");
    // True just on the tick where a running wait reaches 0: at 2 the first tick leaves 1 and sets
    // the flag, the second leaves 0 and redraws, which puts the challenge in place of the revival.
    if (std::exchange(reliveRunning_, rest > 0) && rest == 0) updateUI();
}

void PetBoss_MainPanel::tellTime() {
    const int64_t left = std::max<int64_t>(secondsLeft(), 0);
    // 400 seconds read "06:40". Both labels are set, as showSelected decides which of them is
    // seen.
    for (const auto* label : {&lblBeginCount, &lblBeginCount2}) (*label)->setString("%02d:%02d", left / 60 % 60, left % 60);
}

void PetBoss_MainPanel::restartPoll() {
    // Drops the waiting poll first, so several replies in a row leave one timer and not one each.
    stop(&Self::poll);
    later(10, &Self::poll);
}

void PetBoss_MainPanel::poll() {
    const int now = phase();
    // After a request the timer is set again by infoCame, not here. In the other phases, or before
    // he has joined, the poll only renews itself.
    if (isJoin() && (now == SignUp || now == Preparation || now == Fight)) requestInfo(false);
    else later(10, &Self::poll);
}

// ---- What each tap does

void PetBoss_MainPanel::select(int number) {
    // The buttons count from 1: number 3 selects 160003.
    selectedBossId_ = firstBoss + number - 1;
    // Nothing is asked for, since hall_ already has the records of all the bosses.
    updateUI();
}

void PetBoss_MainPanel::baomingBtn() {
    // The name goes to pay along with the kind of payment; the request to join follows from
    // baomingCallback.
    pay({.kind = bosses::SignUp, .data = selected().bossInfo.name}, {this, &Self::baomingCallback});
}

void PetBoss_MainPanel::baomingCallback() {
    request(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_REQUEST{selectedBossId_},
            {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT Error!"});
}

void PetBoss_MainPanel::AutoBtn() {
    // The button is also shown during the preparation, but settings can be changed only while
    // players sign up.
    if (phase() != SignUp) return toast("YOU_CAN_NOT_SET_AUTOFIGHT_DURING_ACTIVITY");
    if (isJoin())
        mainScene().enterPetBossAutoSet(mine_.autoFight, mine_.bossId, mine_.autoSelfInspire, mine_.autoGuildInspire,
                                        mine_.autoRelive);
}

void PetBoss_MainPanel::guwuBtnClick() {
    // Whoever has the automatic fight on cannot inspire by hand.
    if (mine_.autoFight) return toast("MOSHEN_GUWU_FAIL_AUTO_FIGHT");
    mainScene().enterPetBossInspire(mine_.bossId, mine_.selfInspireCount, mine_.guildInspireCount, mine_.guildInspireTotal);
}

void PetBoss_MainPanel::tiaozhanBtn() {
    if (phase() == Preparation) return toast("ACTIVITY_START_IN_MINUTES");
    if (phase() == Over) return toast("CSBOSSFIGHT_BOSS_DEAD");
    // Sends the boss he signed up for, not the one selected.
    request(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_REQUEST{mine_.bossId},
            {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_CROSS_MONSTER_FIGHT Error!"});
}

void PetBoss_MainPanel::fuhuoCallback() {
    request(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_REBORN_REQUEST{mine_.bossId},
            {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_CROSS_MONSTER_REBORN Error!"});
}

void PetBoss_MainPanel::BackBtn() {
    enum { ToCity, ToWarCamp };
    // Only these two values lead anywhere; with another one the tap does nothing.
    if (returnState_ == ToCity) return mainScene().enterMainPage();
    if (returnState_ == ToWarCamp)
        request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_REQUEST{},
                {.wait = true, .log = "SendData NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY Error!"});
}

// ---- What each reply does

void PetBoss_MainPanel::hallCame(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_RESPONSE& r) {
    // A refusal leaves hall_ as it was and takes him back to where he came from.
    if (r.result != 0) {
        BackBtn();
        passed(r.result);
        return;
    }
    hall_ = r;
    // Before he has joined, mine_ has no record of its own, so the countdown borrows the first
    // boss's seconds. If he has joined, the copy below replaces them.
    if (!r.bosses.empty()) mine_.phaseSeconds = r.bosses.front().phaseSeconds;
    if (isJoin()) {
        mine_ = recordOf(r.joinedBossId);
        // Each hall reply brings the selection back to his own boss, whichever he was looking at.
        selectedBossId_ = r.joinedBossId;
        restartPoll();
        broadcast(demonBossCheersChanged, cheers());
    }
    endReached_ = false;
    // Set together with the new seconds and before updateUI, whose tellTime already counts from
    // it.
    timeBase_ = TimeOffSetManager::getServerUTCSecond();
    updateUI();
}

void PetBoss_MainPanel::infoCame(const Record& r) {
    if (!passed(r.result)) return;
    mine_ = r;
    // The twin in hall_ has to follow, because phase() and selected() read only from there.
    for (Record& boss : hall_.bosses)
        if (boss.bossId == r.bossId) boss = r;
    restartPoll();
    timeBase_ = TimeOffSetManager::getServerUTCSecond();
    updateUI();
    broadcast(demonBossCheersChanged, cheers());
}

void PetBoss_MainPanel::joined(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_RESPONSE& r) {
    if (!passed(r.result)) return;
    // Comes first, since isJoin and requestInfo both read it. The hall's record then serves for
    // drawing at once, until the info asked for below arrives.
    hall_.joinedBossId = r.bossId;
    mine_ = recordOf(r.bossId);
    restartPoll();
    updateUI();
    requestInfo(false);
}

void PetBoss_MainPanel::fought(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_RESPONSE& r) {
    if (!passed(r.result)) return;
    // Stored before the fight starts, so that it is already in the role when startFight runs.
    role<RoleBosses>().crossMonsterFight = r;
    bosses::startFight(mine_.bossInfo.name, r.fight, r.hero);
}

void PetBoss_MainPanel::revived(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_REBORN_RESPONSE& r) {
    // Changes nothing in mine_; the revival shows when an info reply brings it or tick has counted
    // down.
    if (passed(r.result)) toast("MOSHEN_REBORN_SUCCESS");
}

void PetBoss_MainPanel::autoSet(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_SET_AUTO_FIGHT_RESPONSE& r) {
    if (!passed(r.result)) return;
    toast("SETAUTOFIGHT_SUCCEED");
    // The settings are not taken from this reply: they reach mine_ with the info asked for here.
    requestInfo(true);
}

void PetBoss_MainPanel::autoCancelled(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_CANCEL_AUTO_FIGHT_RESPONSE& r) {
    if (!passed(r.result)) return;
    toast("CANCELAUTOFIGHTRET_SUCCEED", r.refund);
    requestInfo(true);
}

void PetBoss_MainPanel::inspired(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GUWU_RESPONSE& r) {
    if (!passed(r.result)) return;
    // The three counts come with the reply, so the bonus can be redrawn without another request.
    mine_.selfInspireCount = r.selfInspireCount;
    mine_.guildInspireCount = r.guildInspireCount;
    mine_.guildInspireTotal = r.guildInspireTotal;
    toast("MOSHEN_GUWU_SUCCESS");
    updateUI();
    broadcast(demonBossCheersChanged, cheers());
}

void PetBoss_MainPanel::bossChanged(const STRUCT_NS_ACTIVITY_CROSS_MONSTER_BTN_SHOW& r) {
    const auto boss = std::ranges::find(hall_.bosses, r.bossId, &Record::bossId);
    // Stores the new state and ends if it was the same already, so a repeated message does not
    // restart the countdown. The state is kept for any known boss, which matters for phase() and
    // for a later selection.
    if (boss == hall_.bosses.end() || std::exchange(boss->bossState, r.bossState) == r.bossState) return;
    // Others than the selected boss and his own need no redraw now.
    if (r.bossId != selectedBossId_ && !(isJoin() && r.bossId == mine_.bossId)) return;
    // Sign-up, the end and a kill change more than this message tells, so the whole hall is
    // fetched anew.
    if (r.bossState != Preparation && r.bossState != Fight) {
        bosses::closeNotices();
        return requestAllInfo(true);    // in a new round nobody has signed up yet
    }
    constexpr int preparation = 600, fight = 900;
    // The message is read only for boss and state, so the full length is assumed from now on: 600
    // seconds start the countdown at "10:00", 900 at "15:00". The next info reply corrects it.
    mine_.phaseSeconds = r.bossState == Preparation ? preparation : fight;
    timeBase_ = TimeOffSetManager::getServerUTCSecond();
    updateUI();
}
