/*
 * Runs a city fight for both modes, told apart by mode_: placing heroes, asking the server to
 * start, fighting, and reporting the result. open() sets the city and brings back the saved team.
 * While the state is Placing, touches drag and swap towers; startGameCallback() moves it to
 * Starting, and the server's reply either begins the fight or returns to Placing. fightEnd() sends
 * the result, and the reply to that decides between won() and lost(). Teams, tactics and records
 * live in the player model, so they outlast the scene.
 */
#include "Classes/GameMain/Pve/CityFight/NewPveFightScene.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/Pve/CityFight/results.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/Battles.h"
#include "Classes/GameMain/scene/messages/Fight.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"
#include "base/Whole.h"
#include "stage/Director.h"

// ================================================================ Setting up

stage::Scene* NewPveFightScene::open(const City& city) {
    constexpr int noCampaign = 9999, onlyLevel = 1;
    game.toweredHeroes = [](bool) { return getToweredHeroId(); };
    city_ = city;
    // Remembered so that startGameCallback() notices when a new season has begun while heroes were
    // being placed.
    seasonEnd_ = seasonEnd(mode_);
    stage::Scene* scene = PveFightScene::open(city.battleFile, noCampaign, onlyLevel, city.name);
    Role::self()->dismiss();
    // Last, because it needs city_ for the record and for the fight points.
    buildSavedTeam();
    return scene;
}

// What comes back refers to the stored record: won() writes new stars and seconds through it.
CityRecord NewPveFightScene::record() const { return recordToChange(mode_, city_.id); }

// Of the city that the player model names: the panel is made before the scene has one.
static PanelRules::Energy energyOf(const CityMode& mode) {
    constexpr int moreAtStart = 4, mostInstead = 5;
    PanelRules::Energy energy;
    // Bonuses for the start add up, so 20 and 30 give 50. For the maximum the last tactic in the
    // list counts, so 120 followed by 150 leaves 150. Ids without a tactic are passed over.
    for (const int id : recordToChange(mode, foughtCity(mode)).tactics) {
        const CityFightTactic* tactic = mode.tactic(id);
        if (tactic && tactic->kind == moreAtStart) energy.atStart += tactic->value;
        if (tactic && tactic->kind == mostInstead) energy.most = tactic->value;
    }
    return energy;
}

PanelRules NewPveFightScene::panelRules() {
    // The panel doesn't leave or replay by itself: it hands the wish to ask(), which puts the
    // question first.
    const auto asks = [](NewPveFightScene* scene, PanelRules::WayOut way) { scene->ask(way); };
    return {.energy = energyOf(mode_), .warBooks = false, .asks = {this, asks}};
}

void NewPveFightScene::initMenu() {
    PveFightScene::initMenu();
    panel().CirclePoint->setVisible(false);    // the cards are those of the bag
}

// ================================================================ Starting over, and leaving

constexpr ConsumeTipsType replayNew{52}, leaveNew{53}, replayDaily{60}, leaveDaily{61};
static const ConsumeKinds questions{{.kind = replayNew, .group = "CityFightQuestions.Replay"},
                                    {.kind = leaveNew, .group = "CityFightQuestions.GiveUp"},
                                    {.kind = replayDaily, .group = "CityFightQuestions.Replay"},
                                    {.kind = leaveDaily, .group = "CityFightQuestions.GiveUp"}};

void NewPveFightScene::ask(int wayOut) {
    const bool leaves = wayOut == PanelRules::Leave;
    // Whatever isn't Leave counts as a replay. In the daily mode leaving gives kind 61, in the
    // other one replaying gives 52.
    const ConsumeTipsType kind = mode_.daily ? leaves ? leaveDaily : replayDaily : leaves ? leaveNew : replayNew;
    const auto go = [leaves](PveRoleSkillLayer* panel, bool) { leaves ? panel->exitGame() : panel->replay(); };
    payOver(*this, {.kind = kind}, {&panel(), go});
}

void NewPveFightScene::startAnew() {
    // Both restarts replace this scene with a new one, so counters, flags and towers begin afresh.
    if (mode_.daily) mainScene().restartFightPveGame();
    else mainScene().restartNewPveGame();
}

// ================================================================ Towers

int NewPveFightScene::pointsWithoutTactics(int heroId) const { return RoleAssist::calculateFightPoint_hero_By_Id(heroId); }

// One tactic helps. Only the first kinds are classes of heroes: the others change the lord's energy and skills.
int NewPveFightScene::fightPointOf(int heroId) const {
    constexpr int lastClass = 3;
    const HeroTableData* hero = HeroTableData::getById(heroId);
    // A virtual call: in the daily fight these points have the weather in them already.
    const int points = pointsWithoutTactics(heroId);
    // The first tactic that fits ends the search. With 2000 points and a value of 25 the factor is
    // 1.25, and the hero gets 2500. Since kinds above 3 are ruled out, a hero of class 6 gets
    // nothing here.
    for (const int id : record().tactics)
        if (const CityFightTactic* tactic = mode_.tactic(id);
            tactic && hero && tactic->kind <= lastClass && tactic->kind == hero->battleClass)
            return toInt(float(points) * ((float(tactic->value) + 100) / 100));
    return points;
}

std::string NewPveFightScene::formKey(int heroId) const {
    // Separate keys let a hero keep one form in the daily fight and another in the other mode.
    return mode_.daily ? Role::getFightPveTowerStateKey(heroId) : Role::getNewPveTowerStateKey(heroId);
}

Tower* NewPveFightScene::hire(int heroId, int slot, int form, bool rises) {
    const int weather = mode_.daily ? weatherOf(city_.id) : 0;
    Tower* tower = buildTower(towerOfCityFight(heroId, fightPointOf(heroId), form, weather), slot, rises);
    // Stored only once the tower stands. placeHero() reads it to bring the hero back in the form
    // he had last.
    if (tower) userDefaults().setInt(formKey(heroId), form);
    return tower;
}

void NewPveFightScene::buildSavedTeam() {
    // A saved team may name heroes who no longer belong to this city's record; those are left out,
    // as are slots with hero 0.
    const std::vector<int32_t> hired = record().heroes;
    // Generic because the two modes keep their teams in different types.
    const auto build = [&](const auto& team) {
        for (const auto& [slot, saved] : team)
            if (saved.heroId && std::ranges::count(hired, saved.heroId)) hire(saved.heroId, slot, saved.towerState, false);
    };
    const RoleCityFight& fights = role<RoleCityFight>();
    if (mode_.daily) build(valueIn(fights.fightPve.cities, city_.id).team);
    else build(valueIn(fights.newPve.gates, city_.id).team);
}

void NewPveFightScene::transformTower(int slot) {
    const Tower* tower = getTower(slot);
    if (!tower) return;
    // The form is 0 or 1, so 1 - state switches it. The same hero is hired again on his slot,
    // which also works out his points anew.
    hire(tower->getHeroId(), slot, 1 - tower->getState(), true);
    Sound::playSound("Sound/jianzhao.ogg");
}

std::vector<int> NewPveFightScene::getToweredHeroId() {
    std::vector<int> placed;
    // Static, because open() hands it out as a hook that can be called at any time. With another
    // scene running the list is empty.
    if (const auto* scene = dynamic_cast<NewPveFightScene*>(running()))
        for (const auto& [slot, tower] : scene->towers()) placed.push_back(tower->getHeroId());
    return placed;
}

std::vector<FreeHero> NewPveFightScene::freeHeroes(int battleClass) const {
    const Role& player = *Role::self();
    std::vector<FreeHero> free;
    for (const int id :
         mode_.daily ? player.getFightPveIdleHeroArrayByType(battleClass) : player.getNewPveIdleHeroArrayByType(battleClass))
        free.push_back({.heroId = id, .fightPoint = fightPointOf(id)});
    return free;
}

constexpr int classes[] = {6, 3, 2, 1, 0};    // the rare ones get the first slots

bool NewPveFightScene::isAllHeroAssigned() const {
    return std::ranges::all_of(classes, [this](int battleClass) { return freeHeroes(battleClass).empty(); });
}

void NewPveFightScene::showNewTowerUI(int slot, Point at) {
    // Once the start has been asked for, the team is fixed and no choice opens.
    if (state() == FightState::Placing) PveFightScene::showNewTowerUI(slot, at);
}

bool NewPveFightScene::placeHero(const FreeHero& chosen, int slot) {
    const std::vector<int> placed = getToweredHeroId();
    // A hero can stand on one slot only, so one who is already placed is refused.
    if (state() != FightState::Placing || std::ranges::count(placed, chosen.heroId)) return false;
    return hire(chosen.heroId, slot, userDefaults().getInt(formKey(chosen.heroId)), true);
}

void NewPveFightScene::quickBuildTowers() {
    if (state() != FightState::Placing) return;
    // Ends a drag first: the hero on the finger has left his slot and would otherwise be dropped
    // onto the field after it has been filled.
    endDrag();
    const size_t before = towers().size();
    const auto next = [this]() -> std::optional<FreeHero> {
        // The first class with a free hero decides, and points count only within it: a hero of
        // class 6 with 900 goes before one of class 3 with 1500.
        for (const int battleClass : classes)
            if (const std::vector<FreeHero> free = freeHeroes(battleClass); !free.empty())
                return *std::ranges::max_element(free, {}, &FreeHero::fightPoint);
        return {};
    };
    for (const auto& [slot, place] : slots())
        if (const std::optional<FreeHero> hero = place.tower ? std::nullopt : next()) placeHero(*hero, slot);
    // The number from before tells the two failures apart: no slot was empty, or there were empty
    // slots but no hero for them.
    if (before == slots().size()) toast("PVE_QUICK_BUILD_TOWER_NO_AVAILABLE_POS");
    else if (towers().size() == before) toast("PVE_QUICK_BUILD_TOWER_NO_AVAILABLE_HERO");
}

// ================================================================ The finger that places

bool NewPveFightScene::ccTouchBegan(stage::Touch& touch) {
    if (state() != FightState::Placing) return PveFightScene::ccTouchBegan(touch);
    // One finger at a time: a second would overwrite the slot and hero of the first.
    if (drag_.finger) return false;
    drag_ = {.finger = touch.id, .slot = getClickTower(convertToNodeSpace(touch.location))};
    openTowerPanel(drag_.slot);
    return true;
}

void NewPveFightScene::ccTouchMoved(stage::Touch& touch) {
    if (state() != FightState::Placing || drag_.finger != touch.id) return PveFightScene::ccTouchMoved(touch);
    // Once heroId is set the hero has been lifted, and later moves only carry his shadow.
    const Tower* tower = drag_.heroId ? nullptr : getTower(drag_.slot);
    if (tower && !isClick(length(touch.location - touch.start))) {
        // Hero and form are read before removeTower(), which takes the tower they come from. The
        // shadow is only for show, so it gets 0 points.
        drag_.heroId = tower->getHeroId();
        drag_.form = tower->getState();
        drag_.shadow = Tower::create(towerOfCityFight(drag_.heroId, 0, drag_.form), {});
        addChild(drag_.shadow.get(), FightZ::ui);
        removeTower(drag_.slot);
        hideGreenCircle(0, true);
    }
    if (drag_.shadow) drag_.shadow->setPosition(convertToNodeSpace(touch.location));
}

void NewPveFightScene::ccTouchEnded(stage::Touch& touch) {
    if (state() != FightState::Placing || drag_.finger != touch.id) return PveFightScene::ccTouchEnded(touch);
    const int slot = getClickTower(convertToNodeSpace(touch.location));
    // Worked out before endDrag(), which empties drag_. A hero who was lifted and put back on his
    // own slot is no tap.
    const bool tapsSlot = slot > 0 && slot == drag_.slot && !drag_.heroId;
    if (drag_.heroId) drop(slot);
    endDrag();
    if (tapsSlot && getTower(slot)) Sound::playSound("Sound/clicktower.ogg");    // his panel is open
    else if (tapsSlot) buildNewTowerProgress(slot);
}

void NewPveFightScene::ccTouchCancelled(stage::Touch& touch) {
    if (drag_.finger == touch.id) endDrag();
    else PveFightScene::ccTouchCancelled(touch);
}

// Beside a slot he goes. Whom he finds on one takes his.
void NewPveFightScene::drop(int slot) {
    if (slot < 1) return;
    // Dragged from slot 3 to slot 5, a hero sends the one on 5 to 3 before he takes 5 himself; the
    // other way round the one on 5 would be overwritten unread. His own slot has been empty since
    // he was lifted, so there he is simply hired again.
    if (const Tower* other = getTower(slot)) hire(other->getHeroId(), drag_.slot, other->getState(), true);
    hire(drag_.heroId, slot, drag_.form, true);
}

void NewPveFightScene::endDrag() {
    constexpr float panelStays = 3;
    if (drag_.shadow) drag_.shadow->removeFromParent();
    // Frees the finger for the next touch. A lifted hero who wasn't dropped on a slot stays off
    // the field.
    drag_ = {};
    hideGreenCircle(panelStays, false);
}

// ================================================================ The start

template<class Team> Team NewPveFightScene::teamAs() const {
    Team team;
    // Start request, result and saved record each have their own team type but take the same pairs
    // of hero and form, by slot.
    for (const auto& [slot, tower] : towers()) team[slot] = {tower->getHeroId(), uint8_t(tower->getState())};
    return team;
}

void NewPveFightScene::startGameCallback() {
    if (state() != FightState::Placing) return;
    if (offline_) {
        showReconnect(true);
        return toast("PVE_NEW_OFF_LINE");
    }
    // The second test catches a fight that is open again, but in another season than the one the
    // scene was opened in.
    if (!isCityFightOpen(mode_) || seasonEnd(mode_) != seasonEnd_) return toast("WALKMALL_CLOSED");
    if (mode_.daily && Role::self()->GetRoleValue(mode_.energy) < 1) return toast("FIGHT_PVE_NO_JINGLI");
    if (towers().empty()) return toast("CANT_START_PVE_WITHOUT_TOWER");
    endDrag();
    // Set before sending, so that a second tap or a late touch can't change the team that the
    // server is being told.
    state_ = FightState::Starting;
    asksToStart_ = true;
    sendStart();
}

void NewPveFightScene::sendStart() {
    if (mode_.daily) {
        using Start = STRUCT_NCS_ROLE_FIGHT_PVE_START_REQUEST;
        request(Start{city_.id, teamAs<decltype(Start::team)>()},
                {.wait = true, .log = "SendData NCS_ROLE_FIGHT_PVE_START Error!"});
    } else {
        using Start = STRUCT_NCS_ROLE_NEW_PVE_START_REQUEST;
        request(Start{city_.id, teamAs<decltype(Start::team)>()},
                {.wait = true, .log = "SendData NCS_ROLE_NEW_PVE_START Error!"});
    }
}

// Refused, it can be tried again.
template<class Reply, class Team> void NewPveFightScene::started(const Reply& r, Team& saved) {
    constexpr int noEnergy = 2;    // also after a restart, which costs some again
    // A reply that nobody waits for any more, as after giveUpStart(), is dropped here.
    if (!std::exchange(asksToStart_, false)) return;
    if (r.result != 0) {
        // The server's team replaces the saved one, so the next rebuilding follows the server. The
        // towers on the field stay as they are.
        saved = r.team;
        state_ = FightState::Placing;
        return toast(r.result == noEnergy ? textsOf(mode_).noEnergy : "PVE_NEW_FIGHT_START_ERROR");
    }
    // From now on a replay or a new login on this device's model finds the team that really
    // fought.
    saved = teamAs<Team>();
    Sound::playMusic(city_.boss ? "Sound/pve_boss.ogg" : "Sound/pve_xiaoguan.ogg", true);
    beginStart();
    beginSampling();
}

// ================================================================ The end

void NewPveFightScene::fightEnd(bool win) {
    clearField(win);
    // The grain left is the number of stars. It is set before reportResult(), which sends it.
    stars_ = win ? grain() : 0;
    enablePanelButtons(true);
    // With cheated_ set nothing is sent, and the fight ends as lost at once.
    if (!cheated_) return reportResult();
    lost(textOf("PVE_ERROR_CODE_CHEAT"));
}

template<class Request> Request NewPveFightScene::resultAs() const {
    Request r{city_.id, uint8_t(stars_), teamAs<decltype(Request::team)>()};
    for (const auto& [slot, tower] : towers()) r.powers[tower->getHeroId()] = tower->baseAttack();
    // Must follow the loop, because the digest covers the powers filled in there.
    r.digest = cityfight::digestOf(city_.id, r.granaryLeft, r.powers);
    // Pauses don't count: 95 seconds with 20 of them paused are reported as 75.
    r.seconds = duration_ - panel().pausedSeconds();
    r.flow = getFullSafeLog();
    return r;
}

void NewPveFightScene::reportResult() {
    if (!mode_.daily) return submit(resultAs<STRUCT_NCS_ROLE_NEW_PVE_RESULT_REQUEST>());
    auto result = resultAs<STRUCT_NCS_ROLE_FIGHT_PVE_RESULT_REQUEST>();
    result.maxSkillDamage = panel().bestSkillCDamage();
    submit(result);
}

// This mode's reply names no opened city, so 0 stands in; the overload is picked by the type of
// the reply.
static int openedBy(const STRUCT_NCS_ROLE_NEW_PVE_RESULT_RESPONSE&) { return 0; }
static int openedBy(const STRUCT_NCS_ROLE_FIGHT_PVE_RESULT_RESPONSE& r) { return r.city; }

template<class Reply> void NewPveFightScene::ended(const Reply& r) {
    constexpr int seasonOver = -1;
    // A result is sent again after a reconnect, so two replies may come; the second finds nobody
    // waiting.
    if (!awaitsResult()) return;
    if (r.stars > 0 && r.result == 0) return won({r.stars, r.seconds, r.oldStars, r.oldSeconds}, openedBy(r));
    // A result of 0 without stars is an ordinary defeat and needs no explanation.
    lost(r.result == 0 ? "" : textOf(r.result == seasonOver ? "PVE_NEW_TIME_OFF" : "PVE_ERROR_CODE_CHEAT"));
}

// After a lost reply and a new login the record has this victory in it already: only the reply knows the one before.
void NewPveFightScene::won(const CityVictory& victory, int openedCity) {
    showResult(makeCityWon(victory, {this, &PveFightScene::onBackGame}), true);
    const CityRecord best = record();
    RoleCityFight& fights = role<RoleCityFight>();
    const bool first = victory.oldStars == 0;
    // A victory that isn't better leaves the record alone, as does one that the record already
    // holds.
    if (cityfight::isBetter(victory.stars, victory.seconds, best)) {
        best.stars = victory.stars;
        best.bestSeconds = victory.seconds;
    }
    if (mode_.daily) fights.fightPveLastGate = first ? openedCity : -1;
    // Only a first victory carries over to the next city, if there is one, and only after best has
    // its new values.
    if (first && mode_.city(fights.fightPve.chapterId, city_.id + 1))
        cityfight::carryOn(mode_, best, recordToChange(mode_, city_.id + 1));
}

void NewPveFightScene::lost(const std::string& refusal) {
    showResult(makeCityLost({this, &PveFightScene::onBackGame}, refusal), false);
}

// ================================================================ With the server

// False for another message. One that can't be read is gone, too.
template<class R, class F> static bool take(const NetworkMsg& message, F use, const Callback<>& unreadable) {
    // True means that the message is used up, readable or not, which ends the chain of || in
    // onMessage().
    if (message.id != R::message_id_) return false;
    if (R r; message.read(r)) use(r);
    else unreadable();
    return true;
}

bool NewPveFightScene::onMessage(NetworkMsg& message) {
    RoleCityFight& fights = role<RoleCityFight>();
    // An unreadable reply to a start goes back to placing; an unreadable one to a result keeps
    // waiting, as the fight is already over.
    const Callback<> wait{this, &NewPveFightScene::waitOn}, placeAgain{this, &NewPveFightScene::giveUpStart};
    const auto end = [this](const auto& r) { ended(r); };
    return take<STRUCT_NCS_ROLE_NEW_PVE_START_RESPONSE>(
               message, [&](const auto& r) { started(r, fights.newPve.gates[city_.id].team); }, placeAgain) ||
           take<STRUCT_NCS_ROLE_FIGHT_PVE_START_RESPONSE>(
               message, [&](const auto& r) { started(r, fights.fightPve.cities[city_.id].team); }, placeAgain) ||
           take<STRUCT_NCS_ROLE_NEW_PVE_RESULT_RESPONSE>(message, end, wait) ||
           take<STRUCT_NCS_ROLE_FIGHT_PVE_RESULT_RESPONSE>(message, end, wait) || PveFightScene::onMessage(message);
}

void NewPveFightScene::onLocalMessage(LOCAL_MESSAGE id, const void* payload) {
    PveFightScene::onLocalMessage(id, payload);
    // Only remembered here; fightEnd() acts on it.
    if (id == cheatFound.id) cheated_ = true;
    if (id == protocolForbidden.id && awaitsResult()) lost(textOf("GAME_PROTOCOL_FORBIDDEN"));
}

void NewPveFightScene::giveUpStart() {
    // Does nothing unless a start is pending, so a fight that is under way isn't thrown back to
    // placing.
    if (std::exchange(asksToStart_, false)) state_ = FightState::Placing;
}

// What he had placed stands again, and a start that has got no answer can be tried once more. A result measures its time anew.
void NewPveFightScene::onReconnectCallback() {
    if (awaitsResult()) {
        // The result is sent again without the base's reconnect, since there is no field left to
        // restore.
        offline_ = false;
        stopClock();
        return reportResult();
    }
    PveFightScene::onReconnectCallback();
    // Before the test of the state, so that a scene stuck in Starting gets its team back as well.
    giveUpStart();
    if (state() == FightState::Placing) buildSavedTeam();
}

// ================================================================ The main scene's share

static bool enterNewCity(float fade) {
    // This mode has no chapters of its own and asks for chapter 0. Without such a city the present
    // scene stays.
    const std::optional<City> city = newCities.city(0, role<RoleCityFight>().newPveId);
    if (city) stage::director().replace(stage::create<NewPveFightScene>()->open(*city), fade);
    return bool(city);
}
static const Battle battle{FightKind::NewCityFight, [] { return enterNewCity(0); }, PveFightScene::endForLogOut};

void GameMainScene::startNewPve() {
    constexpr ResourceType pveBattle = 3;
    goToBattle(FightKind::NewCityFight, ResourceLoaderLayer::scene(pveBattle));
}

// A restart fades over half a second, while the entry through battle above cuts straight in.
void GameMainScene::restartNewPveGame() { enterNewCity(0.5f); }
