// The battlefield of a city. Its holders build towers there, both sides take their places, and then all troops march at once,
// round by round. Above it stands how far the battle is; below, the player's own troop and its siege engine.
#include "Classes/GameMain/Guild/SiegeBattle/SiegeMap.h"
#include "Classes/GameMain/Guild/SiegeBattle/pickers.h"
#include "Classes/GameMain/Guild/SiegeBattle/siegebattle.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleSiege.h"
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/GameMain/kit/CoveringPage.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/CityFightAssist.h"
#include "Classes/public/SiegeRules.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "Classes/public/names/Page.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"
#include "protocol/citywarreport.h"

#include <deque>

using citywar::Phase;

namespace {

// Kinds are numbered from 1 up to this. The names in pictureOf and the numbered nodes of the
// layout have to keep step with it.
constexpr int engineKinds = 4;

// Why a button does nothing now: ids of the error table.
enum Refusal {
    EnginesOnlyInOrders = 208,
    LineUpOnlyInOrders = 240,
    NoEnginesHere = 242,
    NoProvisionsInStock = 243,
    CarriesEnough = 244,
    ProvisionsOnlyInOrders = 245,
};

// Engine must be from 1 to engineKinds; 2 with state "R" gives
// UI/city/AttackMechine/Siegelord__AM_chongcheR.png. The result points into one static string that
// the next call overwrites, so use it before asking for another.
const char* pictureOf(int engine, const char* state) {
    static constexpr const char* names[] = {"caoche", "chongche", "toushiche", "yunti"};
    static std::string file;
    file = format("UI/city/AttackMechine/Siegelord__AM_%s%s.png", names[engine - 1], state);
    return file.c_str();
}

}    // namespace

// Keeps one SiegeState and draws everything from it. An entry reply goes through show, which
// replaces the whole record; after that each handler changes the record first and then redraws the
// parts that depend on it. Taps mostly just send requests, and the record changes when the reply
// has passed. A tick each second keeps the clock, ends the building time and notices when the page
// has been away too long to trust its record.
class Siegelord_Defense_Info : public Screen<Siegelord_Defense_Info, CoveringPage<Covers::BarAndMenu>> {
public:
    static void describe(Spec&);
    void show(const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE&);
    const SiegeState& siege() const { return siege_; }
    void showStronghold(const CFamilyCityFightCityAtlasInfo&);
    void celebrate(int atlasId, const AtlasBuildingStatus&);

private:
    void loaded() override;
    void registerWithTouchDispatcher() override { stage::touches().add(this, beforeAll, false); }
    bool ccTouchBegan(stage::Touch&) override;

    // ---- How it draws itself
    void refresh();
    void showHeader();
    void centre(int atlasId);    // the map on it
    void showPhase();
    void showBuilding();
    void showTroop();
    void showEngines();
    void showTips();
    void showBanner(int kind);
    void tick();
    void nextNotice();

    // ---- Taps
    void tapStronghold(int atlasId);
    void leave() { returnToWarMap(); }
    void help() { mainScene().enterSiegelordHelp(0); }
    void FightBtnClick();
    void chengfangBtnClick();
    void finishBtnClick();
    void peopleBtnClick() { people->setVisible(true); }
    void buchongBtnClick();
    void zhenrongBtnClick();
    void gongchengcheBtnClick();
    void togglePicker();
    void pickEngine(int engine);
    void outBtn();

    // ---- What the server and other screens say
    void phaseBegan();
    void catchUp();
    void moveConfirmed();
    void resourcesChanged();
    void engineCarried(const STRUCT_NCS_FAMILY_CITY_FIGHT_CARRY_WEAPON_RESPONSE&);
    void provisionsTaken(const STRUCT_NCS_FAMILY_CITY_FIGHT_ADD_CARRY_LIANGCAO_RESPONSE&);
    void buildingBegan(const STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_START_RESPONSE&);
    void built(const STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_RESPONSE&, const STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_REQUEST&);
    void removed(const STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_ATLAS_RESPONSE&,
                 const STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_ATLAS_REQUEST&);
    void buildingEnded(const STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_END_RESPONSE&);
    void moveChosen(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_RESPONSE&,
                    const STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_REQUEST&);
    void placesChanged(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROLEPLACE_DATA&);
    void troopsMove(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MOVE_TARGET&);
    void fightCame(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS&);
    void roundCost(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROUND_RESOURCE_COST&);
    void relived(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_RELIVE&);
    void sidesChanged(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_OCCUPY_CHANGE_LIST&);
    // Queued here and shown one at a time by nextNotice, since several can arrive together.
    void noticeCame(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_MOVE& r) { notices_.push_back(r); }
    void fightsBegan(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_ATLAS_LIST&);
    void decided(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_RESULT&);

    int phase() const { return siege_.city.phase; }
    bool isOrders() const { return phase() == Phase::Orders; }
    // buildSecondsLeft works as a flag here: it keeps the value the server sent and isn't counted
    // down. The running time comes from buildEnd_, and setting the field to 0 ends the building.
    bool builds() const { return phase() == Phase::Build && siege_.city.buildSecondsLeft > 0; }
    // The panels that a touch beside them closes. The stronghold's own panel belongs to the map
    // and is handled apart.
    const std::vector<Node*> panels() const { return {&*gongchengqiBtn, &*GongchengqiInfo, &*huiheOver, &*people}; }

    // The lower number is asked first.
    static constexpr int beforeAll = -1000;
    SiegeState siege_;
    // Held by a Ref, as the map exists before show puts it into the scroll view.
    Ref<SiegeMap> map_ = SiegeMap::create();
    std::deque<STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_MOVE> notices_;
    // The tapped stronghold is also the target that moveConfirmed sends, and the one whose details
    // showStronghold accepts. 0 in pickedEngine_ means that none is picked.
    int tappedAtlasId_ = 0, pickedEngine_ = 0;
    int64_t phaseBegan_ = 0, buildEnd_ = 0, lastTick_ = 0;    // server seconds
    // Compared with the current end to see whether another phase came while the page wasn't
    // ticking.
    int64_t phaseEnd_ = 0;                                    // as the last tick knew it
    // Set by ccTouchBegan and read by tapStronghold, so that a tap on a panel doesn't also reach
    // the stronghold beneath it.
    bool touchesPanel_ = false;
    // Once set, phaseBegan ignores further battle phases until show begins another record.
    bool isOver_ = false;    // while other battles may go on
    BIND(NewScrollViewV2, Map)
    BIND(Label, CityName, jieduanname, jieduanname2, RestTime, huihename, zhanli, shiqi, liangcao, Num1, Num2)
    BIND(Sprite, citybigname, gongchengqipic)
    BIND(Node, feizhandou, zhandounode, chengfang, finish, fuhuo, FightBtn, baoming, people, Myteam, onlooker, idle, huiheOver,
         dajieduan, lusucess)
    BIND(Node, gongchengqiBtn, GongchengqiInfo, ownEngine, dianjizhuangbei, noEngines, Change)
    BIND(Label, gongchengqiName, lblwood, lblwood2, lblwood3, WoodNum, WoodNum2, WoodNum3)
    BIND(Label, Rank1, Rank2, Rank3, Rank4, plus1, plus2, plus3, JuntuanNameSelf1, JuntuanNameSelf2)
    BIND(MenuItem, out)
    BIND(GuildFlag, flagL, flagR)
    BIND(Siegelord_Fight_AnimationCampAttack, GongchengAnimation)
    BIND(Siegelord_Fight_Notice, notice)
    BoundList<MenuItemImage> engines{*this, "gongchengqi%d", 1, engineKinds};
    BoundList<Node> carried{*this, "chuzhan%d", 1, engineKinds};
    BoundList<Label> counts{*this, "gongchengqinum%d", 1, engineKinds};
};
SCREEN(Siegelord_Defense_Info)

void Siegelord_Defense_Info::describe(Spec& s) {
    s.click("menuCallbackReturn", &Self::leave)
        .click("menuCallbackHelp", &Self::help)
        .click("FightBtnClick", &Self::FightBtnClick)
        .click("chengfangBtnClick", &Self::chengfangBtnClick)
        .click("finishBtnClick", &Self::finishBtnClick)
        .click("peopleBtnClick", &Self::peopleBtnClick)
        .click("buchongBtnClick", &Self::buchongBtnClick)
        .click("zhenrongBtnClick", &Self::zhenrongBtnClick)
        .click("gongchengcheBtnClick", &Self::gongchengcheBtnClick)
        .click("checkwoBtn", &Self::togglePicker)
        .click("ChangeBtn", &Self::togglePicker)
        .click("outBtn", &Self::outBtn, "out")
        .clickEach("gongchengqi%dClick", 1, engineKinds, &Self::pickEngine)
        .reply(&Self::engineCarried)
        .reply(&Self::provisionsTaken)
        .reply(&Self::buildingBegan)
        .reply(&Self::built)
        .reply(&Self::removed)
        .reply(&Self::buildingEnded)
        .reply(&Self::moveChosen)
        .reply(&Self::placesChanged)
        .reply(&Self::troopsMove)
        .reply(&Self::fightCame)
        .reply(&Self::roundCost)
        .reply(&Self::relived)
        .reply(&Self::sidesChanged)
        .reply(&Self::noticeCame)
        .reply(&Self::fightsBegan)
        .reply(&Self::decided)
        .hear(warPhaseChanged, &Self::phaseBegan)
        .hear(warResourcesChanged, &Self::resourcesChanged)
        .hear(warQuestionConfirmed, &Self::moveConfirmed)
        .timelines("MiddleStart", "LvUpSucess");
}

void GameMainScene::enterSiegelordDefenseInfo(const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE& reply) {
    if (auto* s = page<Siegelord_Defense_Info>()) {
        // Filled before it is made visible, since openSiege hands out the record as soon as the
        // page is visible.
        s->show(reply);
        s->setVisible(true);
        setCurrentLayerState(Page::SiegeDefence);
    }
}

// The pointer leads into the page itself: it shows later changes at once and mustn't be kept
// beyond the page's life.
const SiegeState* openSiege() {
    const auto* s = mainScene().live<Siegelord_Defense_Info>();
    return s && s->isVisible() ? &s->siege() : nullptr;
}

void Siegelord_Defense_Info::loaded() {
    setTouchEnabled(true);
    // The cast gives the list one element type; notice is bound as a class of its own, the others
    // as Node.
    for (Node* hidden : {&*lusucess, &*dajieduan, static_cast<Node*>(&*notice), &*huiheOver, &*people}) hidden->setVisible(false);
    every(1, &Self::tick);
    every(3, &Self::nextNotice);
}

// ---- How it draws itself

void Siegelord_Defense_Info::show(const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE& reply) {
    // This also runs on a page already in use, when catchUp asks for the city again. Whatever the
    // former record left behind has to be reset here.
    siege_ = {reply};
    isOver_ = false;
    notices_.clear();
    pickedEngine_ = 0;
    // Without a fresh lastTick_, the tick inside refresh would count the time since the last visit
    // as an absence and could ask for the city once more.
    phaseBegan_ = lastTick_ = TimeOffSetManager::getServerUTCSecond();
    // A duration becomes a moment: 90 seconds left at 1000 gives 1090, which stays right however
    // irregular the ticks are.
    buildEnd_ = phaseBegan_ + reply.buildSecondsLeft;
    phaseEnd_ = war().cityFightPhaseEndTime;
    // askForStronghold and askToMove send this id, also from other screens, so it has to follow
    // the city shown.
    war().siegeCityId = reply.cityId;
    for (Node* panel : panels()) panel->setVisible(false);
    map_->enter(siege_, {this, &Self::tapStronghold});
    Map->setContainer(map_.get());
    Map->setDirection(ScrollView::Both);
    showHeader();
    refresh();
    map_->march(siege_, int(war().cityFightPhaseEndTime - phaseBegan_));
    // Before the battle the view starts at the gate, during it at the player's troop.
    centre(citywar::isBattle(phase()) ? siege_.city.atlasId : strongholds::gate);
}

void Siegelord_Defense_Info::centre(int atlasId) {
    const SiegeStronghold* stronghold = map_->stronghold(atlasId);
    // An onlooker has stronghold 0, for which there is nothing to centre on; the view then stays
    // as it was.
    if (!stronghold) return;
    const Size view = Map->getViewSize(), size = stronghold->getContentSize();
    Map->setContentOffsetNew({(view.width - size.width) / 2 - stronghold->getPositionX(),
                              (view.height - size.height) / 2 - stronghold->getPositionY()});
}

void Siegelord_Defense_Info::showHeader() {
    const auto* row = CityFightCityTableData::getById(siege_.city.cityId);
    // Decided once per entry, not in refresh. That is enough because phaseBegan leaves the map
    // when Orders begins without a battle before it, so a page laid out for the preparations never
    // has to turn into the battle's.
    const bool inBattle = phase() >= Phase::Orders;
    feizhandou->setVisible(!inBattle);
    zhandounode->setVisible(inBattle);
    CityName->setString(row ? row->name : "");
    if (row && !row->namePicture.empty()) citybigname->initWithFile(row->namePicture);
    flagL->show(siege_.city.flagWordA, siege_.city.guildExpA);
    flagR->show(siege_.city.flagWordB, siege_.city.guildExpB);
    JuntuanNameSelf1->setString(siege_.city.guildNameA);
    JuntuanNameSelf2->setString(siege_.city.guildNameB);
}

void Siegelord_Defense_Info::refresh() {
    map_->refresh(siege_);
    showPhase();
    showBuilding();
    showTroop();
    showEngines();
    // Last, because it may leave the map or ask for the city anew instead of just setting the
    // clock.
    tick();
}

void Siegelord_Defense_Info::showPhase() {
    const bool inBattle = citywar::isBattle(phase());
    const int round = siege_.city.round;
    // The text is chosen by the phase's number: phase 3 reads SIEGELORD_CITY_HUIHE_WENZI_3. Phase
    // 0 has no text.
    jieduanname->setString(phase() ? textOf(format("SIEGELORD_CITY_HUIHE_WENZI_%d", phase())) : "");
    jieduanname2->setString(jieduanname->getString());
    huihename->setString("%d", round);
    RestTime->setVisible(phase() != Phase::Over);
    baoming->setVisible(phase() == Phase::SignUp);
    Myteam->setVisible(inBattle && siege_.hasTroop());
    onlooker->setVisible(inBattle && !siege_.hasTroop());
    fuhuo->setVisible(inBattle && !siege_.isAlive());
    // In round 1 there is no finished round to look up until its reckoning; from round 2 on there
    // is always the one before.
    FightBtn->setVisible(inBattle && (round > 1 || phase() == Phase::Reckoning));
    GongchengAnimation->setVisible(inBattle);
}

void Siegelord_Defense_Info::showBuilding() {
    // A defender in the Build phase sees either the button that starts building or the one that
    // finishes it, depending on builds(). Others see the idle node, except during sign-up and
    // battle.
    const bool mayBuild = phase() == Phase::Build && siege_.defends();
    chengfang->setVisible(mayBuild && !builds());
    finish->setVisible(mayBuild && builds());
    idle->setVisible(!mayBuild && phase() != Phase::SignUp && !citywar::isBattle(phase()));
}

void Siegelord_Defense_Info::showTroop() {
    // A player without a rank keeps the fighting strength last shown, and his limit reads 0.
    const auto* rank = ownMilitaryRank();
    if (rank)
        zhanli->setString("%d", CityFightAssist::calcCityFightSoldierFightPoint(Role::self()->bag,
                                                                                float(siege_.city.carriedLiangcao), rank->id, 1));
    shiqi->setString("%d/%d", siege_.city.carriedLiangcao, siege::mostCarried);
    liangcao->setString("%d/%d", warStock(citywar::Fodder), rank ? rank->points : 0);
}

void Siegelord_Defense_Info::showEngines() {
    const int own = siege_.city.carriedMachine;
    for (int i = 0; i < engineKinds; ++i) {
        // The lists count from 0, the kinds from 1.
        const int kind = i + 1;
        counts[i]->setString("%d", valueIn(siege_.city.machineCounts, kind));
        carried[i]->setVisible(kind == own);
        // The carried engine gets "R" even when it is also the picked one; a picked one that isn't
        // carried gets "G", the rest the plain picture.
        engines[i]->setNormalImage(Sprite::create(pictureOf(kind, kind == own ? "R" : kind == pickedEngine_ ? "G" : "")));
    }
    // No row means that nothing is carried: the picture, name and change button go, and the prompt
    // node takes their place.
    const auto* row = CityFightMachineTableData::getById(own);
    ownEngine->setVisible(!siege_.defends());
    dianjizhuangbei->setVisible(!row);
    noEngines->setVisible(siege_.defends());
    Change->setVisible(row);
    gongchengqipic->setVisible(row);
    Rank1->setVisible(row);
    if (row) {
        gongchengqipic->initWithFile(pictureOf(own, ""));
        Rank1->setString(row->name);
    }
    // The labels aren't paired by number: the second line is Rank4 with plus2, the third Rank3
    // with plus3.
    const BonusLine lines[] = {{&*Rank2, &*plus1}, {&*Rank4, &*plus2}, {&*Rank3, &*plus3}};
    showBonuses(lines, row ? bonusesOf(*row) : std::vector<WarBonus>());
    showTips();
}

void Siegelord_Defense_Info::showTips() {
    // Fills the tips or hides them, but doesn't open them; that is left to pickEngine. With
    // pickedEngine_ back at 0 there is no row, which is how engineCarried closes them.
    const auto* row = CityFightMachineTableData::getById(pickedEngine_);
    if (!row) return GongchengqiInfo->setVisible(false);
    gongchengqiName->setString(row->name);
    const BonusLine lines[] = {{&*lblwood, &*WoodNum}, {&*lblwood2, &*WoodNum2}, {&*lblwood3, &*WoodNum3}};
    showBonuses(lines, bonusesOf(*row));
    // Taking it out makes sense just for an engine that is in stock and not already carried.
    out->setVisible(valueIn(siege_.city.machineCounts, pickedEngine_) > 0 && pickedEngine_ != siege_.city.carriedMachine);
}

void Siegelord_Defense_Info::showBanner(int kind) { GongchengAnimation->show(kind); }

// Fights have no set end: there the time counts up.
void Siegelord_Defense_Info::tick() {
    const int64_t now = TimeOffSetManager::getServerUTCSecond();
    // The exchange stores the new time and gives back the old one. Ticks at 100 and 101 are 1
    // apart; coming back at 160 gives 60, which counts as away.
    const bool wasAway = now - std::exchange(lastTick_, now) > 2;
    const int64_t lastEnd = std::exchange(phaseEnd_, war().cityFightPhaseEndTime);
    // Both are needed: a long absence within one phase has missed no change of phase, and a new
    // end without an absence is announced through phaseBegan.
    if (wasAway && phaseEnd_ != lastEnd) return catchUp();
    // The next phase may be announced a little late. With the end at 1000 and now at 1003 the
    // clock shows 0, not -3.
    int rest = int(std::max<int64_t>(war().cityFightPhaseEndTime - now, 0));
    if (builds()) {
        // The holder's building time replaces the phase's rest while he builds.
        rest = int(buildEnd_ - now);
        if (rest < 0) {
            // Cleared before leaving, so that builds() is false and a later tick doesn't leave a
            // second time.
            siege_.city.buildSecondsLeft = 0;
            return leave();
        }
    }
    // Counted from when this page learned of the phase, so whoever enters in the middle starts at
    // 0.
    if (phase() == Phase::Moves || phase() == Phase::RoadFights || phase() == Phase::Sieges) rest = int(now - phaseBegan_);
    // 3599 is still written as minutes, 3600 already as a clock time.
    RestTime->setString(rest < 3600 ? minutesText(rest) : clockText(rest));
    map_->tellTime(rest);
}

// Phases that begin while a replay hides the page aren't heard here. Its own phase doesn't tell: a whole round may have passed,
// or the next phase begun just as he came back.
void Siegelord_Defense_Info::catchUp() {
    // Outside a battle, or after this one is decided, the new phase alone is enough and phaseBegan
    // deals with it.
    if (isOver_ || !citywar::isBattle(war().cityFightPhase)) return phaseBegan();
    // In a running battle troops and towers may have changed unseen. The reply comes back through
    // showCity to show, which replaces the record whole.
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_REQUEST{siege_.city.cityId}, {.wait = true, .once = true});
}

void Siegelord_Defense_Info::nextNotice() {
    // Notices wait for Orders. As phaseBegan empties the queue when Orders begins, those shown
    // arrived after that.
    if (!isOrders() || notices_.empty()) return;
    notice->show(siege_, notices_.front());
    notices_.pop_front();
}

// ---- What each tap does

// Comes before every button: a touch beside the open panels closes them.
bool Siegelord_Defense_Info::ccTouchBegan(stage::Touch& touch) {
    // Both the map's panel and the stronghold last tapped may be null.
    const auto isHit = [&](const Node* panel) { return panel && panel->isShown() && panel->isUnder(touch.location); };
    const SiegeStronghold* tapped = map_->stronghold(tappedAtlasId_);
    // Has to be found out before anything closes, since a hidden panel can't be hit any more.
    touchesPanel_ = std::ranges::any_of(panels(), isHit) || isHit(map_->panel());
    // Touches on the tapped stronghold or on Myteam close nothing. A button that toggles a panel
    // would otherwise find it already closed and open it again.
    if (touchesPanel_ || isHit(tapped) || isHit(&*Myteam)) return false;
    for (Node* panel : panels()) panel->setVisible(false);
    // The Ref keeps the panel alive until its removal is done.
    if (const Ref<Siegelord_Fight_MoreInfo> panel = map_->panel()) panel->removeFromParent();
    // Never claims the touch, so the button or stronghold under it still gets it.
    return false;
}

void Siegelord_Defense_Info::tapStronghold(int atlasId) {
    const CFamilyCityFightCityAtlasInfo* stronghold = siege_.at(atlasId);
    // ccTouchBegan has run for this same touch and knows whether it fell on a panel.
    if (!stronghold || touchesPanel_) return;
    // Stored before asking: showStronghold drops an answer for any other stronghold.
    tappedAtlasId_ = atlasId;
    // The panel opens when the answer comes, not here.
    if (isOrders()) return askForStronghold(atlasId, AskFor::Panel);
    if (phase() == Phase::SignUp || phase() == Phase::LineUp) {
        // Before the battle a side may look into the strongholds on its own ground, not into the
        // other's.
        if (strongholds::isOwnGround(atlasId, siege_.city.side)) askForStronghold(atlasId, AskFor::Details);
        else toast("SIEGELORD_CITY_JUDIAN_OTHERS");
        return;
    }
    if (phase() != Phase::Build || !siege_.defends()) return toast("SIEGELORD_CITY_JUDIAN_LATER");
    if (!builds()) return toast("SIEGELORD_CITY_JIANZAO_BEGIN");
    // Type 0 is a free spot and offers what can be built. A tower offers its own picker, and any
    // other type can't be changed.
    if (stronghold->type == 0) map_->openPicker(makeBuildPicker(siege_, atlasId), atlasId);
    else if (strongholds::isBuilt(stronghold->type)) map_->openPicker(makeTowerPicker(siege_.city.cityId, atlasId), atlasId);
    else toast("SIEGELORD_CITY_JIANZAO_NEVER");
}

void Siegelord_Defense_Info::FightBtnClick() {
    const int now = siege_.city.round;
    // The running round has no full log before its reckoning. In round 4 this asks for 3 during
    // Orders and for 4 at Reckoning; round 1 stays 1. With logFromFirstRound set, the request
    // names round 1 instead.
    const int last = phase() != Phase::Reckoning && now > 1 ? now - 1 : now;
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_REQUEST{siege_.city.cityId, siege_.city.logFromFirstRound ? 1 : last});
}

void Siegelord_Defense_Info::chengfangBtnClick() {
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_START_REQUEST{siege_.city.cityId}, {.once = true});
}

void Siegelord_Defense_Info::finishBtnClick() {
    // Finishing by hand needs every spot built on. When the time runs out, tick ends the building
    // without asking this.
    if (siege_.hasFreeSpot()) return toast("SIEGELORD_CITY_JIANZAO_NO");
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_END_REQUEST{siege_.city.cityId}, {.once = true});
}

void Siegelord_Defense_Info::buchongBtnClick() {
    if (!isOrders()) return toastError(ProvisionsOnlyInOrders);
    if (!ownMilitaryRank()) return;
    const int carriedNow = siege_.city.carriedLiangcao, stock = warStock(citywar::Fodder);
    if (carriedNow >= siege::mostCarried) return toastError(CarriesEnough);
    // The supply limit is that of the stronghold he is heading for once he has chosen a move,
    // otherwise of the one he stands on.
    const auto* depot = CityFightAtlasTableData::getById(siege_.goal());
    if (!depot) return;
    if (stock <= 0) return toastError(NoProvisionsInStock);
    mainScene().enterSiegelordFightingSetFodderPlus(siege_.city.atlasId, siege::deliveryTo(depot->supplyLimit, carriedNow, stock),
                                                    carriedNow, stock);
}

void Siegelord_Defense_Info::zhenrongBtnClick() {
    if (isOrders()) mainScene().enterSiegelordFightingSetZhenrongSet();
    else toastError(LineUpOnlyInOrders);
}

void Siegelord_Defense_Info::gongchengcheBtnClick() {
    // Depends on the place and not on the phase, so the picker can be opened for a look;
    // pickEngine and outBtn check for Orders themselves.
    if (!siege::hasEngines(siege_.goal())) return toastError(NoEnginesHere);
    GongchengqiInfo->setVisible(false);
    gongchengqiBtn->setVisible(!gongchengqiBtn->isVisible());
}

void Siegelord_Defense_Info::togglePicker() {
    if (!isOrders()) return toastError(EnginesOnlyInOrders);
    GongchengqiInfo->setVisible(false);
    gongchengqiBtn->setVisible(!gongchengqiBtn->isVisible());
}

void Siegelord_Defense_Info::pickEngine(int engine) {
    if (!isOrders()) return toastError(EnginesOnlyInOrders);
    // A second tap on the same engine closes its tips. The engine stays picked, and so does its
    // picture.
    const bool closes = pickedEngine_ == engine && GongchengqiInfo->isVisible();
    pickedEngine_ = engine;
    // Before showEngines, which goes on to showTips and may hide the tips again if the engine has
    // no row.
    GongchengqiInfo->setVisible(!closes);
    showEngines();
}

void Siegelord_Defense_Info::outBtn() {
    if (!isOrders()) return toastError(EnginesOnlyInOrders);
    // Nothing changes yet; engineCarried sets the carried engine once the server agrees.
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_CARRY_WEAPON_REQUEST{pickedEngine_}, {.wait = true, .once = true});
}

void Siegelord_Defense_Info::moveConfirmed() {
    // The question was about the stronghold tapped last, so that is the target. moveChosen records
    // it when the reply has passed.
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_REQUEST{siege_.city.cityId, siege_.city.atlasId, tappedAtlasId_},
            {.once = true});
}

// ---- What the server says

void Siegelord_Defense_Info::phaseBegan() {
    const int begun = war().cityFightPhase;
    if (begun == phase()) return;    // told again after a cut line
    // Other cities may still fight after this one is decided. Their phases would start this
    // battle's picture again.
    if (isOver_ && citywar::isBattle(begun)) return;
    // Read before beginPhase overwrites the phase.
    const bool wasBattle = citywar::isBattle(phase());
    siege_.beginPhase(begun);
    phaseBegan_ = TimeOffSetManager::getServerUTCSecond();
    // When a battle is already running here, Orders is just the next round and the page stays.
    if (begun >= Phase::Build && begun <= Phase::Orders && !wasBattle) return leave();    // each is for others

    // Its offer to move was made for the phase that has ended.
    if (const Ref<Siegelord_Fight_MoreInfo> panel = map_->panel()) panel->removeFromParent();
    gongchengqiBtn->setVisible(false);
    GongchengqiInfo->setVisible(false);
    if (begun == Phase::Orders) {
        notices_.clear();    // of the last round
        mainScene().resetPopNode(0);
        huiheOver->setVisible(false);
        if (siege_.hasTroop() && siege_.isAlive()) toast("SIEGELORD_CITY_JUDIAN_ONE");
        centre(siege_.city.atlasId);
    }
    const bool fights = begun == Phase::RoadFights || begun == Phase::Sieges;
    using Banner = Siegelord_Fight_AnimationCampAttack;
    // Needs the record after beginPhase: the target is still set in the fighting phases and is
    // cleared at Reckoning. Who stays where he is gets no banner.
    showBanner(siege_.marches() && fights ? Banner::RoadFight : Banner::Nothing);
    refresh();
    // Follows refresh, so that the troops are set going on a map already drawn for this phase.
    map_->march(siege_, int(war().cityFightPhaseEndTime - phaseBegan_));
    if (begun == Phase::Orders || begun == Phase::FirstMarch || begun == Phase::Reckoning) {
        dajieduan->setVisible(true);
        runTimeline(*this, "MiddleStart");
    }
}

void Siegelord_Defense_Info::resourcesChanged() {
    // If the stock has no entry for it, the carried amount stays as it was.
    if (const int* held = findIn(war().cityFightResources, citywar::CarriedFodder)) siege_.city.carriedLiangcao = *held;
    showTroop();
}

void Siegelord_Defense_Info::engineCarried(const STRUCT_NCS_FAMILY_CITY_FIGHT_CARRY_WEAPON_RESPONSE& r) {
    if (!passed(r.result)) return;
    siege_.city.carriedMachine = r.machineId;
    // Leaves no engine picked, so the redraw below hides the tips.
    pickedEngine_ = 0;
    showEngines();
}

void Siegelord_Defense_Info::provisionsTaken(const STRUCT_NCS_FAMILY_CITY_FIGHT_ADD_CARRY_LIANGCAO_RESPONSE& r) {
    if (!passed(r.result)) return;
    siege_.city.carriedLiangcao = r.carried;
    showTroop();
}

void Siegelord_Defense_Info::buildingBegan(const STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_START_RESPONSE& r) {
    if (!passed(r.result)) return;
    siege_.city.buildSecondsLeft = r.buildSecondsLeft;
    // Set before the tick below: builds() is true from here on, and an end left from earlier would
    // make tick leave at once.
    buildEnd_ = TimeOffSetManager::getServerUTCSecond() + r.buildSecondsLeft;
    showBuilding();
    tick();
}

void Siegelord_Defense_Info::built(const STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_RESPONSE& r,
                                   const STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_REQUEST& asked) {
    // This result has a text with a gap for the building's name, so it is handled before passed()
    // could show it unfilled.
    constexpr int noMoreOfThem = 219;
    const auto* building = strongholds::buildingOf(asked.status.type, 1);
    if (r.result == noMoreOfThem) {
        if (building) StringManager::PopString(format(StringManager::getErrorCodeDec(r.result), building->name));
        return;
    }
    if (!passed(r.result)) return;
    // Closed on success alone; after a refusal the player can pick something else.
    map_->closePicker();
    // What was built is known from the request. A new tower starts at level 1.
    siege_.build(asked.atlasId, asked.status.type, 1);
    map_->refresh(siege_);
}

void Siegelord_Defense_Info::removed(const STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_ATLAS_RESPONSE& r,
                                     const STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_ATLAS_REQUEST& asked) {
    if (!passed(r.result)) return;
    // Type 0 makes it a free spot again, which finishBtnClick then counts.
    siege_.build(asked.atlasId, 0, 0);
    map_->refresh(siege_);
}

void Siegelord_Defense_Info::buildingEnded(const STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_END_RESPONSE& r) {
    if (!passed(r.result)) return;
    // The same end as when the time runs out in tick: the flag goes first, then the page.
    siege_.city.buildSecondsLeft = 0;
    leave();
}

void Siegelord_Defense_Info::moveChosen(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_RESPONSE& r,
                                        const STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_REQUEST& asked) {
    if (!passed(r.result)) return;
    // The target is taken from the request. Once it is set, mayMoveTo refuses every further move
    // this round.
    siege_.city.moveTargetId = asked.toAtlasId;
    toast("SIEGELORD_CITY_JUDIAN_END");
    refresh();
}

void Siegelord_Defense_Info::placesChanged(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROLEPLACE_DATA& r) {
    siege_.take(r);
    RoleSiege& mine = role<RoleSiege>();
    // The troop picked in the line-up has come to a new slot. askToMove sends the picked place as
    // its starting point, so it has to follow.
    if (r.placeB.roleId && r.placeB.roleId == mine.pickedRole.roleId) {
        mine.pickedAtlasId = r.placeB.atlasId;
        mine.pickedSlot = r.placeB.placeIndex;
    }
    map_->refresh(siege_);
    // After the record has changed, so that listeners who read it through openSiege see the new
    // places.
    broadcast(siegePlacesChanged);
}

void Siegelord_Defense_Info::troopsMove(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MOVE_TARGET& r) {
    siege_.take(r);
    map_->refresh(siege_);
    // The push can come in the middle of a phase, so the rest is reckoned from now and not from
    // the phase's start.
    map_->march(siege_, int(war().cityFightPhaseEndTime - TimeOffSetManager::getServerUTCSecond()));
    if (phase() == Phase::Moves && siege_.marches()) showBanner(Siegelord_Fight_AnimationCampAttack::March);
}

void Siegelord_Defense_Info::fightCame(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS& r) {
    showBanner(Siegelord_Fight_AnimationCampAttack::Clash);
    mainScene().enterSiegelordFightiongSetFight(r);
}

void Siegelord_Defense_Info::roundCost(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROUND_RESOURCE_COST& r) {
    siege_.take(r);
    resourcesChanged();
    // The cost may have used up the last engine of the carried kind, in which case the troop now
    // carries none.
    showEngines();
    people->setVisible(false);    // it stands in the same place
    huiheOver->setVisible(true);
    Num1->setString("%d", r.liangcaoCost);
    Num2->setString("%d", r.machineCost);
}

void Siegelord_Defense_Info::relived(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_RELIVE& r) {
    siege_.take(r);
    // Whether he is alive affects the troop's nodes, the markers and the allowed moves, so
    // everything is drawn again.
    refresh();
}

void Siegelord_Defense_Info::sidesChanged(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_OCCUPY_CHANGE_LIST& r) {
    siege_.take(r);
    map_->refresh(siege_);
}

void Siegelord_Defense_Info::fightsBegan(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_ATLAS_LIST& r) {
    siege_.take(r);
    map_->refresh(siege_);
}

static void showOutcome(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_RESULT& r) {
    // Copies won, as the window may open after the message itself is gone.
    showWhenFree(2, [won = r.won] { mainScene().enterSiegelordWin(won); });
}

void Siegelord_Defense_Info::decided(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_RESULT& r) {
    if (r.cityId != siege_.city.cityId) return;
    // From here on phaseBegan skips battle phases and catchUp no longer asks for the city.
    isOver_ = true;
    showOutcome(r);
}

void Siegelord_Defense_Info::celebrate(int atlasId, const AtlasBuildingStatus& tower) {
    // The new level comes from the caller, so the record is brought up to date before the map is
    // drawn.
    siege_.build(atlasId, tower.type, tower.level);
    map_->refresh(siege_);
    lusucess->setVisible(true);
    runTimeline(*this, "LvUpSucess");    // which ends by hiding it
}
void showUpgrade(int atlasId, const AtlasBuildingStatus& tower) {
    // A page that is hidden but alive is updated too, and has the right tower when it is seen
    // again.
    if (auto* s = mainScene().live<Siegelord_Defense_Info>()) s->celebrate(atlasId, tower);
}

void Siegelord_Defense_Info::showStronghold(const CFamilyCityFightCityAtlasInfo& a) {
    // Answers can arrive after another stronghold was tapped; the late one is dropped. The panel
    // offers a move if the rules allow it at this moment.
    if (a.atlasId == tappedAtlasId_) map_->showPanel(a, siege_.mayMoveTo(a.atlasId));
}

static void enterCity(const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE& r) {
    if (r.result != 0) return;
    war().cityFightPhase = r.phase;
    // Turns the remaining seconds into a moment in server time. show reads it for the march and
    // the clock, so it has to be stored before the page is shown.
    war().cityFightPhaseEndTime = TimeOffSetManager::getServerUTCSecond() + r.secondsLeft;
}
static const ModelRows stored{enterCity};

static void showCity(const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE& r) {
    if (passed(r.result)) mainScene().enterSiegelordDefenseInfo(r);
}

static void showStronghold(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_RESPONSE& r) {
    if (!passed(r.result)) return;
    const RoleSiege& mine = role<RoleSiege>();
    // The type sent with the question decides which screen gets the answer, as one message serves
    // all three.
    switch (AskFor{r.askType}) {
        case AskFor::Details:
            if (war().cityFightPhase == Phase::Orders) mainScene().enterSiegelordDefenseLvUpInfoByFight(r);
            else mainScene().enterSiegelordDefenseLvUpInfo(r);
            break;
        case AskFor::Places:
            mainScene().enterSiegelordDenfenseMainCity(r.atlas.roleList, mine.pickedAtlasId, r.atlas.atlasId, mine.pickedSlot);
            break;
        case AskFor::Panel:
            // Needs the page in view; if the player has gone elsewhere the answer is dropped.
            if (auto* s = shownScreen<Siegelord_Defense_Info>()) s->showStronghold(r.atlas);
            break;
    }
}

static const SceneRows shown{showCity, showStronghold};

// Whoever has left the map hears how the battle ended. The rest he sees when he comes back: the map is sent whole then.
template<class Change> static void onTheMap(const Change&) {}
// showOutcome is the one row here that does something; decided calls it as well when the page
// itself takes the result.
static const SceneRows elsewhere{showOutcome,
                                 onTheMap<STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_MOVE>,
                                 onTheMap<STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS>,
                                 onTheMap<STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROUND_RESOURCE_COST>,
                                 onTheMap<STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_RELIVE>,
                                 onTheMap<STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_OCCUPY_CHANGE_LIST>,
                                 onTheMap<STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_ATLAS_LIST>,
                                 onTheMap<STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MOVE_TARGET>};

// The city is the one last shown by the map, so other screens can ask without knowing it.
// showStronghold receives the answer.
void askForStronghold(int atlasId, AskFor what) {
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_REQUEST{war().siegeCityId, atlasId, int(what)});
}
void returnToStronghold() { askForStronghold(role<RoleSiege>().viewedAtlasId, AskFor::Details); }

// The first place is where the picked troop stands now, the second where it shall go, along with
// whoever stands there. Nothing is changed here: the record and the picked place follow when
// placesChanged hears the push.
void askToMove(int city, int atlas, int place, int standsThere) {
    const RoleSiege& mine = role<RoleSiege>();
    mainScene().request(
        STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_REQUEST{
            {.roleId = mine.pickedRole.roleId,
             .cityId = war().siegeCityId,
             .atlasId = mine.pickedAtlasId,
             .placeIndex = mine.pickedSlot},
            {.roleId = standsThere, .cityId = city, .atlasId = atlas, .placeIndex = place}},
        {.once = true});
}
