/*
 * Answers what the screens ask about the two city fights and takes in what the server says about
 * them. The state of both lies in RoleCityFight, and mode.daily picks the half: fightPve for the
 * daily fight, newPve for the other. Server messages go through two tables of handlers: those in
 * stored write the state, those in shown open screens, show toasts, set hub marks and broadcast.
 * Some messages have a handler in each, so a change to one often concerns the other.
 */
#include "Classes/GameMain/Pve/CityFight/cityfights.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/HubMarks.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/names/HubEntry.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"

// ================================================================ The player's cities

static RoleCityFight& fights() { return role<RoleCityFight>(); }

bool isCityFightOpen(const CityMode& mode) { return mode.daily ? fights().fightPve.open : fights().newPve.open; }
int seasonEnd(const CityMode& mode) { return mode.daily ? fights().fightPve.endTime : fights().newPve.endTime; }
// Not clamped: once the season is over the result is negative.
int secondsLeft(const CityMode& mode) { return int(seasonEnd(mode) - TimeOffSetManager::getServerUTCSecond()); }
int foughtCity(const CityMode& mode) { return mode.daily ? fights().fightPveCityId : fights().newPveId; }
std::vector<City> citiesOf(const CityMode& mode) { return mode.cities(fights().fightPve.chapterId); }
std::optional<City> cityOf(const CityMode& mode, int id) { return mode.city(fights().fightPve.chapterId, id); }

// A template because the two fights keep different record types in their maps; both are turned
// into a CityRecord. Looking up here adds no entry.
template<class Cities> static std::optional<CityRecord> recordIn(Cities& cities, int id) {
    auto* found = findIn(cities, id);
    if (!found) return {};
    return CityRecord(*found);
}
std::optional<CityRecord> recordOf(const CityMode& mode, int city) {
    return mode.daily ? recordIn(fights().fightPve.cities, city) : recordIn(fights().newPve.gates, city);
}
CityRecord recordToChange(const CityMode& mode, int city) {
    // The subscript gives a city without a record an entry, where recordOf answers none. Such an
    // entry has no stars yet, so code that asks whether a city is won must look at the stars and
    // not at the presence of a record.
    return mode.daily ? CityRecord(fights().fightPve.cities[city]) : CityRecord(fights().newPve.gates[city]);
}
int starsOf(const CityMode& mode, int city) {
    const std::optional<CityRecord> record = recordOf(mode, city);
    // A city without a record and one that was never won both give 0.
    return record ? record->stars : 0;
}

// The daily fight keeps one for each chapter.
bool recordAllowsSweep(const CityMode& mode, const City& city) {
    // The stars come from the stored bests, not from the running season as in starsOf. For the
    // daily fight the lookup goes first by city, then by the present chapter, so a good result in
    // another chapter does not count here.
    const int stars = mode.daily ? valueIn(valueIn(fights().fightPve.cities, city.id).best, fights().fightPve.chapterId)
                                 : valueIn(fights().newPve.records, city.id).stars;
    return cityfight::allowsSweep(mode, city, stars);
}

// What the server leaves open is the first one.
int weatherOf(int city) {
    const int weather = valueIn(fights().fightPve.cities, city).weather;
    const auto& all = FightPveTianQiTableData::dataMap;
    // A weather id found in the table is returned as it is; an unknown one gives way to the
    // table's first row. With an empty table there is no first row to read, so the id is passed
    // through unchanged.
    return FightPveTianQiTableData::getById(weather) || all.size() == 0 ? weather : (*all.begin()).first;
}

CityTotal totalOf(const CityMode& mode) {
    CityTotal total;
    // Goes over the cities that are on, not over the records, so a record of a city outside that
    // list adds nothing. Cities with 3, 0 and 2 stars give two cities and five stars; the time of
    // the unwon one is left out as well.
    for (const City& city : citiesOf(mode)) {
        const std::optional<CityRecord> record = recordOf(mode, city.id);
        if (!record || record->stars < 1) continue;
        ++total.cities;
        countOn(total.stars, record->stars);
        countOn(total.seconds, record->bestSeconds);
    }
    return total;
}

// A red dot asks this: it builds no list.
bool cityRewardsWait() {
    const RoleNewPveInfo& own = fights().newPve;
    int stars = 0;
    for (const auto& [id, gate] : own.gates) {
        // A won city whose first reward is still there settles the answer at once. The table row
        // is required too, so that a city unknown to the table cannot keep the dot lit.
        if (gate.stars > 0 && !gate.firstRewardTaken && NewPveGateTableData::getById(id)) return true;
        countOn(stars, std::max(gate.stars, 0));
    }
    // Without a first reward the sum of stars decides: cities with 3 and 2 stars reach an untaken
    // reward at 5, but not one at 6. contains is used because the mere presence of an id means
    // taken, so asking must not add one.
    return firstWhere<NewPveStarRewardTableData>(
        [&](const auto& row) { return row.stars <= stars && !own.starRewards.contains(row.id); });
}

const CityTexts& textsOf(const CityMode& mode) {
    // The order matters: mode.daily is the index, so the daily texts must stay second. The array
    // is static because callers receive a reference to an entry. The strings are lookup keys, so
    // their spelling has to stay as it is, however odd it looks.
    static constexpr CityTexts texts[] = {{.level = "PVE_NEW_HERO_LEVEL",
                                           .noData = "PVE_NEW_DATGA_ERROR",
                                           .time = "PVE_NEW_TIME",
                                           .period = "PVE_NEW_TIME_MONTH_MIN",
                                           .tooDear = "PVE_NEW_FIGHT_COST_NOT_ENOUGH",
                                           .noEnergy = "PVE_NEW_NO_JINGLI",
                                           .noHero = "PVE_NEW_NO_HERO",
                                           .full = "PVE_NEW_FIGHT_HERO_MAX",
                                           .noCost = "PVE_NEW_FIGHT_COST_NOT_ENOUGH",
                                           .there = "PVE_NEW_FIGHTING",
                                           .sameHero = "PVE_NEW_FIGHT_HERO_SAME_TYPE",
                                           .notThere = "PVE_NEW_HERO_UNFIGHT_ERROR_NO",
                                           .tacticRefused = "PVE_NEW_HERO_FIGHT_ERROR_BUFF",
                                           .costSoldOut = "PVE_NEW_COST_BUY_MAX_TIME"},
                                          {.level = "PVE_FIGHT_HERO_LEVEL",
                                           .noData = "PVE_FIGHT_DATGA_ERROR",
                                           .time = "PVE_FIGHT_TIME",
                                           .period = "PVE_FIGHT_TIME_MONTH_MIN",
                                           .tooDear = "PVE_FIGHT_COST_ERROR",
                                           .noEnergy = "FIGHT_PVE_NO_JINGLI",
                                           .noHero = "PVE_FIGHT_NO_HERO",
                                           .full = "PVE_FIGHT_FIGHT_HERO_MAX",
                                           .noCost = "PVE_FIGHT_FIGHT_COST_NOT_ENOUGH",
                                           .there = "PVE_FIGHT_FIGHTING",
                                           .sameHero = "PVE_FIGHT_HERO_SAME_TYPE",
                                           .notThere = "PVE_FIGHT_HERO_UNFIGHT_ERROR_NO",
                                           .tacticRefused = "PVE_FIGHT_HERO_FIGHT_ERROR_BUFF",
                                           .costSoldOut = "PVE_NEW_TWO_COST_BUY_MAX_TIME"}};
    return texts[mode.daily];
}

void chooseCityToFight(const CityMode& mode, int city) {
    // At most one of the three ids is left set, because battle code tells by them which kind of
    // fight is on. Choosing a city of one fight therefore clears the other fight and the campaign.
    fights().newPveId = mode.daily ? 0 : city;
    fights().fightPveCityId = mode.daily ? city : 0;
    // Remembers the city only if it is not yet won: city 7 without stars gives 7, with two stars
    // it gives -1. The stars have to be read now, before the battle can change them. The other
    // fight leaves this value alone.
    if (mode.daily) fights().fightPveLastGate = starsOf(mode, city) > 0 ? -1 : city;
    role<RoleCampaign>().pveCampaignId = 0;
}

void showCityReview(const CityMode& mode, int city) {
    if (mode.daily) mainScene().OpenFightPveRereiw(city);
    else mainScene().OpenNewPveRereiw(city);
}

// ================================================================ What the server says

static void newStateCame(const STRUCT_NS_ROLE_NEW_PVE_PUSH_OPEN& r) { fights().newPve = r.state; }

// Closing does not wipe the daily fight. Only the chapter and the open flag change, so records and
// times of the ended season can still be read. The other fight, above, takes over the whole state
// in either case.
static void dailyStateCame(const STRUCT_NS_ROLE_FIGHT_PVE_PUSH_OPEN& r) {
    RoleFightPveInfo& own = fights().fightPve;
    own.chapterId = r.state.chapterId;
    if (r.state.open) own = r.state;
    else own.open = false;
}

static void previewCame(const STRUCT_NS_ROLE_FIGHT_PVE_PUSH_PREVIEW_REWARD& r) { fights().dailyFightPreview = r; }

static void firstRewardTaken(const STRUCT_NCS_ROLE_NEW_PVE_GET_GATE_FIRST_REWARD_RESPONSE& r,
                             const STRUCT_NCS_ROLE_NEW_PVE_GET_GATE_FIRST_REWARD_REQUEST& asked) {
    // The reply is matched with its request, which names the city. The lookup adds no entry, so a
    // reply for a city without a record changes nothing.
    auto* gate = findIn(fights().newPve.gates, asked.gateId);
    if (r.result == 0 && gate) gate->firstRewardTaken = true;
}
static void starRewardTaken(const STRUCT_NCS_ROLE_NEW_PVE_GET_TOTLE_STAR_REWARD_RESPONSE& r,
                            const STRUCT_NCS_ROLE_NEW_PVE_GET_TOTLE_STAR_REWARD_REQUEST& asked) {
    // Written only on success, since cityRewardsWait takes any entry in this map as a reward
    // already taken.
    if (r.result == 0) fights().newPve.starRewards[asked.rewardId] = true;
}
static const ModelRows stored{newStateCame, dailyStateCame, previewCame, firstRewardTaken, starRewardTaken};

// ---- What it shows

static void showNewState(const STRUCT_NS_ROLE_NEW_PVE_PUSH_OPEN& r) {
    // The entry is marked as new only while the fight is open and the tips key has not been set on
    // this device.
    const bool isNew = r.state.open && !userDefaults().getBool(Role::getNewPveTipsKey());
    markEntry(HubEntry::NewCities, isNew);
    // The closing toast is only for a player who has a city of this fight chosen; others are not
    // disturbed.
    if (r.state.open) showNewCities();
    else if (fights().newPveId > 0) toast("PVE_NEW_TIME_OFF");
}

static void showDailyState(const STRUCT_NS_ROLE_FIGHT_PVE_PUSH_OPEN& r) {
    UserDefaults& marks = userDefaults();
    // Read before the key is overwritten below. A season is known by its start time: with 1000
    // stored, a push with 1000 is the same season and resets nothing, while 2000 is a new one.
    const bool sameSeason = marks.getInt(Role::getFightPveOpenTimeKey()) == r.state.startTime;
    markEntry(HubEntry::DailyCities, r.state.open && !marks.getBool(Role::getFightPveTipsKey()));
    if (!r.state.open && fights().fightPveCityId > 0) toast("PVE_NEW_TWO_TIME_OFF");
    if (!r.state.open || !sameSeason) {
        // Closing stores -1, so the next opening counts as a new season even if its start time is
        // the same as before. The marks are written before the broadcast, so that listeners find
        // the new values.
        marks.setInt(Role::getFightPveOpenTimeKey(), r.state.open ? r.state.startTime : -1);
        marks.setInt(Role::getFightPveOpenKey(), -1);
        broadcast(citySeasonBegan);
    }
    if (r.state.open) showDailyCities(!sameSeason);
}

static void enterNewMap(const STRUCT_NCS_ROLE_NEW_PVE_REQ_END_LEFT_TIME_RESPONSE& r) {
    mainScene().OpenNewPveFightLayer(r.secondsLeft);
}
static void enterDailyMap(const STRUCT_NCS_ROLE_FIGHT_PVE_REQ_END_LEFT_TIME_RESPONSE& r) {
    mainScene().OpenFightPveFightLayer(r.secondsLeft);
}

static void showHistory(const STRUCT_NS_NEW_PVE_OPENUI& r) {
    constexpr int history = 2;
    // A result other than 0 means that there is no history to show. Replies of another kind are
    // let through without any effect here.
    if (r.result != 0) toast("PVE_NEW_NO_HISTORYRANK");
    else if (r.kind == history) mainScene().enterPveNewRankListHistory();
}

static void showReward(int result, int dropId) {
    // A refused request ends here, so neither the broadcast nor the prompt follows. On success the
    // open screens are told first, then the prompt with the reward is laid over them.
    if (!passed(result, {otherwise("FAMILY_WAR_EXCHANGE_FAIL")})) return;
    broadcast(cityRewardTaken);
    mainScene().enterGiftBagPrompt(drops(dropId), 0, 0);
}
static void showFirstReward(const STRUCT_NCS_ROLE_NEW_PVE_GET_GATE_FIRST_REWARD_RESPONSE& r,
                            const STRUCT_NCS_ROLE_NEW_PVE_GET_GATE_FIRST_REWARD_REQUEST& asked) {
    const NewPveGateTableData* row = NewPveGateTableData::getById(asked.gateId);
    // The reward is looked up by the id in the request. A city missing from the table gives drop
    // id 0 instead of a null access.
    showReward(r.result, row ? row->dropId : 0);
}
static void showStarReward(const STRUCT_NCS_ROLE_NEW_PVE_GET_TOTLE_STAR_REWARD_RESPONSE& r,
                           const STRUCT_NCS_ROLE_NEW_PVE_GET_TOTLE_STAR_REWARD_REQUEST& asked) {
    const NewPveStarRewardTableData* row = NewPveStarRewardTableData::getById(asked.rewardId);
    showReward(r.result, row ? row->dropId : 0);
}

// The mode tells the result screen which fight was swept: 1 for the new one, 2 for the daily one,
// as the two handlers below pass it. citiesSwept is pushed only after a success.
static void showSweep(int result, int mode) {
    if (!passed(result, {otherwise("OPERATION_FAILED")})) return;
    mainScene().enterSweepResult(mode);
    push(citiesSwept);
}
static void showNewSweep(const STRUCT_NCS_NEW_PVE_SWEEP_RESPONSE& r) { showSweep(r.result, 1); }
static void showDailySweep(const STRUCT_NCS_NEW_FIGHT_PVE_SWEEP_RESPONSE& r) { showSweep(r.result, 2); }

// Handlers for the scene. They take what they need from the message itself, its request, the
// static tables and the chosen city.
static const SceneRows shown{showNewState,    showDailyState, enterNewMap,  enterDailyMap, showHistory,
                             showFirstReward, showStarReward, showNewSweep, showDailySweep};
