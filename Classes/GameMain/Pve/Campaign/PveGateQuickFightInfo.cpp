// Sweeps: what is mastered is won again without a battle, and each fight's booty becomes a row of a list. Gates and dungeons are
// asked for fight by fight, and so are the enemies of a plunder; the three cities of a raid come in one reply.
#include "Classes/Core/net/CrashFuncTracer.h"
#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/Core/role/RoleRaid.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Pve/Campaign/GatePanel.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/Gifts/newLevel.h"
#include "Classes/GameMain/kit/Results/SweepRows.h"
#include "Classes/GameMain/kit/Results/booty.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/DungeonRules.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "platform/Analytics.h"
#include "protocol/campaign.h"
#include "protocol/dungeon.h"

// Runs a series of sweeps and lists each fight's booty as a row. start resets the run; then gates
// and dungeons go round from sendFight through ask to the reply and addFightResult until the
// wanted number is done, plunders go round through sendQuickPvp and runPvpFight, and a raid's
// cities are dealt out by a timer from one reply. All of them finish in endRun, which adds the
// closing rows and brings the buttons back. The shared state is run, whose due field says which
// reply is awaited. The pace is in seconds.
constexpr float pace = 0.5f;

// In a hunt the player has come from an item's sources, and can go back there.
enum class QuickFightType { HuntNormal, TributeElite, Normal, Elite, TreasureCity, Activity, PropsElite, Plunder };

static int huntedTribute() { return role<RoleScreens>().farmedTributeItem; }

// A hunted tribute takes precedence over a hunted item. Both give HuntNormal for a normal gate;
// only the elite types differ.
static QuickFightType typeOfGateSweep(bool elite) {
    using enum QuickFightType;
    if (huntedTribute() > 0) return elite ? TributeElite : HuntNormal;
    if (role<RoleScreens>().farmedItem > 0) return elite ? PropsElite : HuntNormal;
    return elite ? Elite : Normal;
}

// How many of the hunted tribute a run has brought.
class PveGateQuickFightInfoCCB1 : public Screen<PveGateQuickFightInfoCCB1> {
public:
    void show(const ItemTableData& tribute, int gained) {
        item1Name->setString(tribute.name);
        Num->setString("%d", gained);
        initItemIconWithID(*item, tribute.id);
        lblTitle->setString(textOf("BEN_CI_SAO_DANG"));
    }

private:
    BIND(Label, Num, item1Name, lblTitle)
    BIND(Sprite, item)
};
SCREEN(PveGateQuickFightInfoCCB1)

class PveGateQuickFightInfo : public Screen<PveGateQuickFightInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("close", &Self::closeFight, "btnclose")
            .click("returnClick", &Self::returnClick, "return")
            .click("pve_1_Click", &Self::sweepOnce, "pve_1")
            .click("PveElite_1_Click", &Self::sweepOnce, "PveElite_1")
            .click("payTribute_1_Click", &Self::sweepOnce, "payTribute_1")
            .click("pve_3_Click", &Self::sweepTwice, "pve_3")
            .click("payTribute_3_Click", &Self::sweepTwice, "payTribute_3")
            .click("PveElite_10_Click", &Self::sweepAll, "PveElite_10")
            .click("payTribute_10_Click", &Self::sweepAll, "payTribute_10")
            .reply(&Self::gateSwept)
            .reply(&Self::dungeonSwept)
            .reply(&Self::plundered);
    }
    void runFight(int campaign, int gate, int fights, bool elite, int dungeon);
    void runPvpFight(const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE&);
    void setPveCitydata(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_Saodang_RESPONSE&);
    // True only while a reply is awaited. In the pause between two fights due is 0, so this is
    // false then, even though the run isn't over.
    bool isPlundering() const { return isVisible() && type == QuickFightType::Plunder && run.due; }

private:
    void loaded() override { setOperatorState(); }
    void open(QuickFightType);
    void start(int fights);
    template<class Request> void ask(const Request&, const Ask&, uint32_t reply);
    void sendFight();
    void sendQuickPvp();
    void autoPveCityQuick();
    void watchAnswer();
    void endRun();
    void checkIsUpgrade();
    void showButtons(bool over);
    void canClose() { showButtons(true); }

    void closeFight();
    void returnClick();
    bool affords(int fights);
    bool hasAttempt();
    bool hasChallenge();
    void sweepOnce();
    // The buttons with a 3 in their names lead here too, and ask for two fights.
    void sweepTwice();
    void sweepAll();

    bool gateSwept(const STRUCT_NCS_PVE_RESULT_RESPONSE&);
    bool dungeonSwept(const STRUCT_NCS_ACTIVITY_PVE_RESULT_RESPONSE&);
    bool plundered(const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE&);
    bool takeReply(uint32_t id);
    void addFightResult(int result, const std::vector<FightBooties>&);

    QuickFightType type{};
    ActivityType dungeon_{0};
    int campaignId = 0, levelIndex = 0;
    // levelledUp is kept outside Run because closeFight needs it after the run is over.
    bool isElite = false, levelledUp = false;
    // Replaced as a whole by start, so nothing carries over from one run to the next. due is 0
    // whenever no reply is awaited.
    struct Run {
        // The two AtStart values are snapshots that endRun compares with the role to find a new
        // level and the tribute gained.
        int wanted = 0, done = 0, levelAtStart = 0, huntedAtStart = 0;
        uint32_t due = 0;                            // the reply that it waits for
        int64_t qqBonus = 0, gameCenterBonus = 0;    // each lets the end linger
        std::vector<PVPFightInfo> cities;
    } run;
    BIND(NewScrollViewV2, ScrollView)
    BIND(Node, saodang, lueduo, btnclose, timesleft, pve_1, pve_3, PveElite_1, PveElite_10, payTribute_1, payTribute_3,
         payTribute_10)
    Bound<Node> goBack{*this, "return"};
    BIND(Label, lblChance)
};
SCREEN(PveGateQuickFightInfo)

// ---- How it opens

void GameMainScene::runPveQuickFight(int campaign, int gate, int times, bool elite, int dungeon) {
    if (auto* s = pop<PveGateQuickFightInfo>(2, 1003)) s->runFight(campaign, gate, times, elite, dungeon);
}

void GameMainScene::runPvpQuickFight(const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE& reply) {
    const CrashFuncTracer trace("GameMainScene::runPvpQuickFight");
    auto* s = live<PveGateQuickFightInfo>();
    // A list that waits for this reply takes it as its next fight; otherwise one is opened and the
    // reply begins a new run.
    if (!s || !s->isPlundering()) s = pop<PveGateQuickFightInfo>(2, 1030);
    if (s) s->runPvpFight(reply);
}

void GameMainScene::runPvpCityQuickFight(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_Saodang_RESPONSE& reply) {
    const CrashFuncTracer trace("GameMainScene::runPvpCityQuickFight");
    if (auto* s = pop<PveGateQuickFightInfo>(2, 1030)) s->setPveCitydata(reply);
}

void PveGateQuickFightInfo::open(QuickFightType kind) {
    type = kind;
    m_bPopAction = kind != QuickFightType::Plunder && kind != QuickFightType::TreasureCity;
    setVisible(true);
    lueduo->setVisible(kind == QuickFightType::Plunder);
    saodang->setVisible(kind != QuickFightType::Plunder);
}

void PveGateQuickFightInfo::runFight(int campaign, int gate, int fights, bool elite, int dungeon) {
    campaignId = campaign;
    levelIndex = gate;
    isElite = elite;
    dungeon_ = ActivityType{dungeon};
    // A dungeon id above 0 decides the type before any hunt is looked at; callers pass -1 for
    // gates.
    open(dungeon > 0 ? QuickFightType::Activity : typeOfGateSweep(elite));
    start(fights);
}

// ---- A run

void PveGateQuickFightInfo::start(int fights) {
    // Drops what the former run may have left scheduled, such as the delayed canClose, which would
    // bring the buttons back in the middle of this one.
    unscheduleAll();
    run = {.wanted = fights,
           .levelAtStart = Role::self()->GetRoleValue(RV_LEVEL),
           .huntedAtStart = Role::self()->GetItemCountByItemId(huntedTribute())};
    ScrollView->clearItem();
    showButtons(false);
    // A plunder schedules nothing here, because the reply of its first fight is already at hand.
    if (type == QuickFightType::TreasureCity) every(pace, &Self::autoPveCityQuick);
    else if (type != QuickFightType::Plunder) later(pace, &Self::sendFight);
}

// The awaited reply is named separately because a plunder is answered by a message of another
// type; for gates and dungeons request and reply share one id.
template<class Request> void PveGateQuickFightInfo::ask(const Request& record, const Ask& how, uint32_t reply) {
    run.due = reply;
    request(record, how);
    every(pace, &Self::watchAnswer);
}

// A failed send, an unreadable reply, a silent server and a cut line all end the wait without a fight.
void PveGateQuickFightInfo::watchAnswer() {
    // A reply that was taken has set due to 0, so the timer then does nothing. If due is still set
    // but the pump no longer waits for it, the run ends with the rows it has.
    if (run.due && !MessagePump::GetInstance()->awaited.isDue(run.due)) endRun();
}

void PveGateQuickFightInfo::sendFight() {
    if (type == QuickFightType::Activity) {
        const STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST sweep{
            .dungeon = dungeon_, .campaignId = uint16_t(campaignId), .stars = 3, .sweep = true};
        ask(sweep, {.log = "SendData NCS_ACTIVITY_PVE_RESULT Error!"}, sweep.message_id_);
        return;
    }
    STRUCT_NCS_PVE_RESULT_REQUEST sweep{
        .campaignId = uint16_t(campaignId), .gate = uint8_t(levelIndex), .stars = 3, .elite = isElite, .sweep = true};
    // Computed from the record, so it must follow the filling of the fields; a field changed
    // afterwards would no longer match it.
    sweep.digest = generatePveMd5(sweep);
    ask(sweep, {.wait = true, .log = "FightInfo SendData NCS_PVE_RESULT Error!"}, sweep.message_id_);
}

void PveGateQuickFightInfo::endRun() {
    // True for dungeons as well as for gates and hunts.
    const bool ofGates = type != QuickFightType::Plunder && type != QuickFightType::TreasureCity;
    run.due = 0;
    // Otherwise the watch would go on ticking after the run.
    stop(&Self::watchAnswer);
    if (const ItemTableData* tribute = ofGates ? ItemTableData::getById(huntedTribute()) : nullptr) {
        auto* sum = PveGateQuickFightInfoCCB1::getOneInstance();
        // Counts what the run added: 4 owned at the start and 7 now show 3.
        sum->show(*tribute, Role::self()->GetItemCountByItemId(tribute->id) - run.huntedAtStart);
        appendSweepRow(*ScrollView, sum);
    }
    auto* end = PveGateEndCCB::createInstance();
    end->showPlunder(type == QuickFightType::Plunder);
    end->tapped = {this, &Self::closeFight};
    appendSweepRow(*ScrollView, end);

    // A raid can be closed at once. Other runs wait half a second, plus half a second for each
    // kind of bonus received: with both it is 0.5 * 3 = 1.5 seconds.
    if (type == QuickFightType::TreasureCity) canClose();
    else later(pace * float(1 + (run.qqBonus > 0) + (run.gameCenterBonus > 0)), &Self::canClose);

    if (type == QuickFightType::Plunder) {
        role<RoleContest>().quickPlunderDone = true;
        Sound::playSound("Sound/lueduoend.ogg");
    } else if (type == QuickFightType::Activity) {
        mainScene().refreshActivityDaLvLayer(dungeon_);
    } else if (ofGates) {
        checkIsUpgrade();
    }
}

void PveGateQuickFightInfo::checkIsUpgrade() {
    if (Role::self()->GetRoleValue(RV_LEVEL) <= run.levelAtStart) return;
    // Remembered until closeFight, which then checks once what the new level opens.
    levelledUp = true;
    noteLevelBeforeRewards(run.levelAtStart);
    calls::showLevelUpOver(*this, {this, &Self::closeFight});
}

// ---- A raid's cities

void PveGateQuickFightInfo::setPveCitydata(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_Saodang_RESPONSE& reply) {
    open(QuickFightType::TreasureCity);
    start(int(std::size(reply.fights)));
    // Has to follow start, which empties run. The first tick comes only after a pause, so the
    // cities are in place by then.
    run.cities.assign(std::begin(reply.fights), std::end(reply.fights));
}

static std::string nameOfRaidedCity(size_t place) {
    const TreasureFightTableData* map = TreasureFightTableData::getById(role<RoleRaid>().treasureFightInfo.zhangId);
    // The raid's map may have fewer cities than the reply has fights, or be unknown; the name is
    // then left empty.
    const auto* city = map && place < map->cities.size() ? TreasureCityTableData::getById(map->cities[place]) : nullptr;
    return city && !city->stageNames.empty() ? city->stageNames.front() : "";
}

void PveGateQuickFightInfo::autoPveCityQuick() {
    // done serves as the index of the next city and moves on at once. With three cities, ticks one
    // to three each add a row and the fourth ends the run.
    const auto place = size_t(run.done++);
    if (place >= run.cities.size()) {
        stop(&Self::autoPveCityQuick);
        endRun();
        return;
    }
    auto* row = PveGateQuickFightInfoCCB::createInstance();
    row->showCity(nameOfRaidedCity(place), withExtraBooties(run.cities[place].booties, run.cities[place].extraBooties));
    row->playeAnimation(SweepRowEntry::Effect);
    appendSweepRow(*ScrollView, row);
}

// ---- A plunder of several enemies. Whoever began it has asked for the first.

void PveGateQuickFightInfo::runPvpFight(const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE& reply) {
    // The first reply finds no run waiting and starts one, taking the number of fights from the
    // role. Later replies skip this and add to the same list.
    if (!isPlundering()) {
        open(QuickFightType::Plunder);
        start(role<RoleContest>().quickPlunderCount);
    }
    // Cleared before anything else is decided, so the watch can't end the run during the pause
    // before the next request.
    run.due = 0;
    mainScene().hideWaittingLayer();
    if (!reply.success) {
        toast("QUICK_PVP_FAILED");
        // One failed fight ends the whole series; the rows so far stay in the list.
        endRun();
        return;
    }
    auto* row = PveGateQuickFightInfoCCB::createInstance();
    row->showPlunder(++run.done, reply.fight.booties);
    row->playeAnimation(SweepRowEntry::Effect);
    appendSweepRow(*ScrollView, row);
    role<RoleContest>().quickPlunderDone = false;
    // The reply just shown counts as well: with 5 wanted, the first leaves four to be asked for.
    if (run.done < run.wanted) later(pace, &Self::sendQuickPvp);
    else endRun();
}

void PveGateQuickFightInfo::sendQuickPvp() {
    // A reference, so the erase below shortens the role's own list.
    std::vector<int>& targets = role<RoleContest>().quickPlunderTargets;
    if (targets.empty()) {
        toast("QUICK_PVP_FAILED");
        endRun();
        return;
    }
    ask(STRUCT_NCS_ROLE_LUEDUO_FIVE{targets.front()}, {.wait = true, .log = "SendData STRUCT_NCS_ROLE_LUEDUO_FIVE Error!"},
        STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE::message_id_);
    role<RolePvp>().quickPvpFlag = true;
    // The enemy leaves the list once asked for, whatever the reply says, so the next round takes
    // the one after him.
    targets.erase(targets.begin());
}

// ---- How it draws itself

void PveGateQuickFightInfo::showButtons(bool over) {
    using enum QuickFightType;
    // A button shows only when the run is over and its list names the current type. While a run
    // goes on all of them are hidden, so no second run can be started from here.
    const auto offer = [&](Node& button, std::initializer_list<QuickFightType> types) {
        button.setVisible(over && std::ranges::count(types, type));
    };
    btnclose->setVisible(over);
    offer(*pve_1, {Normal});
    offer(*pve_3, {Normal});
    offer(*PveElite_1, {Elite, Activity});
    offer(*PveElite_10, {Elite});
    offer(*timesleft, {Elite});
    offer(*goBack, {HuntNormal, TributeElite, PropsElite});
    offer(*payTribute_1, {HuntNormal, TributeElite, PropsElite});
    offer(*payTribute_3, {HuntNormal});
    offer(*payTribute_10, {PropsElite});
    lblChance->setString("%d", eliteFightsLeft(campaignId));
}

// ---- What each tap does

void PveGateQuickFightInfo::closeFight() {
    // Stops the pending request and the watch, so a list closed early doesn't ask for another
    // fight.
    unscheduleAll();
    dismiss();
    mainScene().onPveQuickFightEnd();
    // Reads and clears the flag in one step, so closing again doesn't repeat the check.
    if (std::exchange(levelledUp, false)) mainScene().checkLevelOpenAction();
}

void PveGateQuickFightInfo::returnClick() {
    closeFight();
    RoleScreens& screens = role<RoleScreens>();
    // Ends the hunt: later sweeps get the plain types again.
    screens.farmedItem = screens.farmedTributeItem = 0;
    // Without a source screen the way back is the tribute screen; with one, returnTarget decides,
    // and if that isn't set either the list just closes.
    if (screens.sourceScreen < 1) mainScene().enterPayTributeLayer();
    else if (screens.returnTarget > 0) mainScene().returnEnterLayer(screens.returnTarget);
}

// The stamina tip takes the place of this list.
bool PveGateQuickFightInfo::affords(int fights) {
    const CampaignLevel* gate = gateOf(campaignId, levelIndex, isElite);
    if (gate && Role::self()->GetRoleValue(RV_STAMINA) >= gate->stamina * fights) return true;
    closeFight();
    mainScene().enterPveNeedHp(staminaInMall);
    return false;
}

bool PveGateQuickFightInfo::hasAttempt() {
    // Normal gates have no limit on attempts.
    if (!isElite || eliteFightsLeft(campaignId) > 0) return true;
    // The list closes only if some VIP level would allow more fights; with -1 it stays open behind
    // the message.
    if (vipForMoreEliteFights() > 0) closeFight();
    tellEliteLimit();
    return false;
}

bool PveGateQuickFightInfo::hasChallenge() {
    // Three cases: above 0 the sweep may start, at exactly 0 another challenge is offered with the
    // list still open, and below 0 the list closes with a toast.
    const int left = dungeonChallengesLeft(dungeon_);
    if (left == 0) calls::offerDungeonChallenge(dungeon_);
    if (left < 0) {
        closeFight();
        toast("ACTIVITY_DA_LEFT_NULL");
    }
    return left > 0;
}

void PveGateQuickFightInfo::sweepOnce() {
    // Stamina is checked first, so a challenge is never offered to a player who couldn't pay for
    // the fight.
    if (affords(1) && (type == QuickFightType::Activity ? hasChallenge() : hasAttempt())) start(1);
}

void PveGateQuickFightInfo::sweepTwice() {
    if (affords(2) && maySweepSeveral()) start(2);
}

void PveGateQuickFightInfo::sweepAll() {
    // Affording one fight is enough to begin; eliteSweepsAffordable then sets how many there are.
    if (hasAttempt() && affords(1)) start(eliteSweepsAffordable(campaignId));
}

// ---- What each reply does

bool PveGateQuickFightInfo::takeReply(uint32_t id) {
    // Lets a reply through only if it is the one awaited. Clearing due means that a second reply
    // with the same id is refused and that the watch stays quiet.
    if (!isVisible() || run.due != id) return false;
    run.due = 0;
    return true;
}

void PveGateQuickFightInfo::addFightResult(int result, const std::vector<FightBooties>& booties) {
    // A result other than accepted ends the run only if it brought no booty; with booty it still
    // counts as a fight and gets its row.
    if (result != ResultAccepted && booties.empty()) {
        toast("SWEEP_REFUSED");
        endRun();
        return;
    }
    auto* row = PveGateQuickFightInfoCCB::createInstance();
    if (type == QuickFightType::Activity) row->showDungeonFight(++run.done, booties);
    else row->showFight(++run.done, booties);
    appendSweepRow(*ScrollView, row);
    if (run.done < run.wanted) later(pace, &Self::sendFight);
    else endRun();
}

static void reportMission(const STRUCT_NCS_PVE_RESULT_RESPONSE& r) {
    // Campaign 3 and gate 5 give Camp03_Lv05_QuickFight, with the gate number as the reply carries
    // it.
    const std::string mission =
        format(r.elite ? "Camp%02d_EliteLv%02d_QuickFight" : "Camp%02d_Lv%02d_QuickFight", r.campaignId, r.gate);
    logInfo("campaign", "TalkingData: %s", mission);
    TDCCMission::onBegin(mission);
    // Without stars the mission is begun but not completed.
    if (r.stars) TDCCMission::onCompleted(mission);
}

bool PveGateQuickFightInfo::gateSwept(const STRUCT_NCS_PVE_RESULT_RESPONSE& r) {
    if (!takeReply(r.message_id_)) return false;
    // The bonuses must be added before addFightResult, which may end the run, and endRun takes its
    // delay from them.
    run.qqBonus += r.value1;
    run.gameCenterBonus += r.value4;
    addFightResult(r.result, r.booties);
    reportMission(r);
    return true;
}

bool PveGateQuickFightInfo::dungeonSwept(const STRUCT_NCS_ACTIVITY_PVE_RESULT_RESPONSE& r) {
    if (!takeReply(r.message_id_)) return false;
    addFightResult(r.result, r.booties);
    return true;
}

bool PveGateQuickFightInfo::plundered(const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE& r) {
    // Only a reply that a running plunder waits for is handled here, so this path never opens a
    // new run.
    if (!isPlundering()) return false;
    runPvpFight(r);
    return true;
}
