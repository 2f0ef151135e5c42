// What the server says about a raid: first stored, then shown. After a fight this also decides what the player sees next.
#include "Classes/GameMain/Pvp/TreasureFight/treasureraid.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "protocol/strongesttreasure.h"

// ---- Rules

raid::State& raidState() { return role<RoleRaid>().treasureFightInfo; }

std::string nameOfStage(int cityId, int stage) {
    // An unknown city or a stage past the end gives an empty name. A negative stage is caught too,
    // as the cast turns it into a huge number.
    const TreasureCityTableData* city = TreasureCityTableData::getById(cityId);
    return city && size_t(stage) < city->stageNames.size() ? city->stageNames[size_t(stage)] : "";
}

int tokensHeld() { return Role::self()->GetItemCountByItemId(raid::token); }

int cityWithoutOpponent() {
    const std::vector<int> cities = raid::citiesOf(raidState().zhangId);
    // Only the main stages of the swept cities count, and a negative opponent means that none is
    // drawn. With opponents 7, -1 and -1 the answer is the second city; 0 says that none is
    // missing.
    for (size_t i = 0; i < std::min<size_t>(raid::sweptCities, cities.size()); ++i)
        if (raid::stageOf(raidState(), cities[i], raid::mainStage).opponent < 0) return cities[i];
    return 0;
}

// Nothing is checked here: callers first make sure that the city belongs to the current raid,
// through isHere or citiesOf.
static raid::Stage& stageAt(int cityId, int stage) { return raidState().zhang.cities[cityId].stages[stage]; }
static bool isHere(int cityId) { return raid::placeOf(raidState(), cityId) >= 0; }

// ---- Stored

static void storeMap(const STRUCT_NCS_ROLE_TREASURE_FIGHT_INFO_RESPONSE& r) {
    if (!raid::citiesOf(r.zhangId).empty()) raidState() = r;    // else refused
}
static void storeReset(const STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_RESPONSE& r) { storeMap(r.info); }

static void storeOpponent(const STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_RESPONSE& r) {
    // The reply names a city but may come after a change of map, so a city outside the current
    // raid is ignored.
    if (r.result != 0 || !isHere(r.cityId)) return;
    raidState().zhang.refreshCount = r.refreshCount;
    stageAt(r.cityId, r.stage).opponent = r.opponent;
}

static void storeBuff(const STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_BUFF_RESPONSE& r) {
    if (r.result != 0) return;
    const std::vector<int> cities = raid::citiesOf(raidState().zhangId);
    if (!r.sweep && isHere(r.cityId)) stageAt(r.cityId, r.stage).buffChoice = r.buffChoice;
    // A sweep's reply carries one choice for each swept city, in the order of the cities. A list
    // of another length is dropped as a whole.
    if (!r.sweep || r.buffChoices.size() != raid::sweptCities || cities.size() < raid::sweptCities) return;
    for (size_t i = 0; i < raid::sweptCities; ++i) stageAt(cities[i], raid::mainStage).buffChoice = r.buffChoices[i];
}

static void storeWin(int cityId, int stage, const std::vector<int32_t>& buffs) {
    raid::Stage& won = stageAt(cityId, stage);
    // A won stage counts as fought too; the sweep needs this, as it comes here without passing
    // through storeFight.
    won.fought = won.conquered = true;
    won.buffOptions = buffs;
}

static void storeFight(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE& r) {
    if (r.result != 0 || !isHere(r.cityId)) return;
    role<RoleRaid>().treasureFightStart = r;
    // Set after a defeat as well: this is what lets menuCallbackStart retry the stage without a
    // token.
    stageAt(r.cityId, r.stage).fought = true;
    if (r.fight.isWin) storeWin(r.cityId, r.stage, r.buffOptions);
}

static void storeSweep(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_Saodang_RESPONSE& r) {
    const std::vector<int> cities = raid::citiesOf(raidState().zhangId);
    if (r.result != 0 || cities.size() < raid::sweptCities) return;
    for (size_t i = 0; i < raid::sweptCities; ++i) storeWin(cities[i], raid::mainStage, r.buffOptions[i]);
}
static const ModelRows stored{storeMap, storeReset, storeOpponent, storeBuff, storeFight, storeSweep};

// ---- Shown

bool clearsRaidMap(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE& r) {
    return r.fight.isWin && raid::isLastCity(r.zhangId, r.cityId);
}

void watchRaidFight(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE& r) {
    // The flag is written for each fight, so a later one that doesn't finish the map clears it
    // again.
    role<RoleRaid>().cityJustPassed = clearsRaidMap(r);
    // The former result is cleared before the new one is set, and startPvp comes last because it
    // needs that result.
    Role::self()->resetPvp();
    Role::self()->setPvpResult(r.fight, 0, 0);
    mainScene().startPvp();
}

static void showMap(const STRUCT_NCS_ROLE_TREASURE_FIGHT_INFO_RESPONSE& r) {
    // The same test as in storeMap: a map that was refused there must not open the page over the
    // old state.
    if (!raid::citiesOf(r.zhangId).empty()) mainScene().enterPvpCityFightLayer();
}

static void showReset(const STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_RESPONSE& r) {
    if (raid::citiesOf(r.info.zhangId).empty()) return;
    redrawRaidMap();
    toast("DUOBAO_CHONGZHI_CHENGGONG");
}

// A sweep needs an opponent in each of its cities, and draws one after the other.
static void showOpponent(const STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_RESPONSE& r) {
    if (r.result != 0) return;
    if (!r.sweep) return mainScene().enterPvpCityFightChoose(r.cityId, r.stage);
    // Without an opponent in the reply the chain stops here; otherwise the same city would be
    // asked for again and again.
    if (r.stage != raid::mainStage || r.opponent < 0) return;
    // The opponent is already stored, so this finds the next gap. With three empty cities it asks
    // for the second and the third, and after the third reply it gets 0 and the sweep begins.
    if (const int city = cityWithoutOpponent())
        mainScene().NCAskDuoBaoChangeHero(raidState().zhangId, city, raid::mainStage, true);
    else sweepRaidMap();
}

static void showBuff(const STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_BUFF_RESPONSE& r) {
    // Only a single choice has a stage to refill. The totals are drawn again in either case, as
    // the buffs feed into them.
    if (r.result == 0 && !r.sweep) refillRaidStage(r.cityId, r.stage);
    refreshRaidTotals();
}

static void showFight(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE& r) {
    if (r.result != 0) return;
    redrawRaidMap();
    // The next pop-up is opened before the fight is watched or skipped: the end of the raid after
    // the last city, otherwise the same stage, won or lost.
    if (clearsRaidMap(r)) mainScene().enterPvpCityResert();
    else mainScene().enterPvpCityFightChoose(r.cityId, r.stage);

    if (!role<RoleRaid>().skipsFights()) return watchRaidFight(r);
    // The reply is captured by value, because the callback may run when this handler has returned
    // and its reference is no longer valid.
    showTreasures(treasuresToShow(r.fight), {&mainScene(), [r](GameMainScene* scene) { scene->enterSkipTreasureFight(r); }});
}

static void showSweep(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_Saodang_RESPONSE& r) {
    if (r.result != 0) return;
    redrawRaidMap();
    mainScene().runPvpCityQuickFight(r);
}

static void showStrongest(const STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE& r) { mainScene().openPvpCityChooseLayer(r); }

// These rows count on the storing ones above having run for the same reply: they redraw from
// raidState(), not from the reply alone.
static const SceneRows shown{showMap, showReset, showOpponent, showBuff, showFight, showSweep, showStrongest};
