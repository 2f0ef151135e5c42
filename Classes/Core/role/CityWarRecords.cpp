// What the server says about the war for cities. It stands here for the military rank, which strengthens all heroes.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCityWar.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"
#include "protocol/citywarmap.h"
#include "protocol/citywarreport.h"
#include "protocol/guild.h"

static RoleCityWar& war() { return role<RoleCityWar>(); }

// Turns the seconds left into a moment of server time. A negative number counts as 0, so such a
// phase ends now.
static void enterPhase(int phase, int secondsLeft) {
    war().cityFightPhase = phase;
    war().cityFightPhaseEndTime = TimeOffSetManager::getServerUTCSecond() + std::max(secondsLeft, 0);
}

static void takeDetails(const CFamilyCityFightRoleDetails& details) {
    // The resources are kept twice: stockChanged later updates only cityFightResources, so read
    // amounts from there and not from the details.
    war().cityFightRoleDetails = details;
    war().cityFightResources = details.resources;
    Role::self()->recaluateFightPoint();    // by his rank
}

static void phaseBegan(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TIME_STATUS& r) {
    war().cityFightPhase = r.phase;
    // Here the end is already a moment, not seconds left as in enterPhase.
    war().cityFightPhaseEndTime = r.phaseEndTime;
    // A declared target lasts no longer than the running war.
    if (!citywar::isRunning(r.phase)) war().cityFightDeclaredCityId = 0;
    if (r.phase < citywar::SignUp) war().cityFightSignedCityId = 0;    // it was yesterday's
}

static void stockChanged(const STRUCT_NS_FAMILY_CITY_FIGHT_RESOURCE_UPDATE& r) {
    // A kind that is not among those held gives null and is passed over, not added.
    if (int* held = findIn(war().cityFightResources, r.kind)) *held = r.amount;
    // Among the resources only the experience of the rank bears on the fight points.
    if (r.kind == citywar::RankExperience) Role::self()->recaluateFightPoint();
}

static void mapCame(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE& r) {
    if (r.result != 0) return;
    enterPhase(r.phase, r.secondsLeft);
    takeDetails(r.roleDetails);
    // A negative id means no city, which is 0 here.
    war().cityFightDeclaredCityId = std::max(r.roleDetails.declaredCityId, 0);
    war().cityFightTasks = r.tasks;
    war().cityFightTaskTip = r.taskTip;
    war().cityFightTitleAwardTip = r.titleAwardTip;
}

// Sets the same mark as mapCame does; the later message wins.
static void guildCame(const STRUCT_NS_FAMILY_ASK_FAMILY_DATA& r) { war().cityFightTitleAwardTip = r.rankPay; }

static void campCame(const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_RESPONSE& r) {
    if (r.result != 0) return;
    enterPhase(r.phase, r.secondsLeft);
    takeDetails(r.roleDetails);
}

static void cityCame(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_RESPONSE& r) {
    // Takes the phase alone; the end time known before stays.
    if (r.result == 0) war().cityFightPhase = r.phase;
}

static void declared(const STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_RESPONSE& r) {
    // The reply does not say which city it was, so siegeCityId must still be the city asked for
    // when it arrives.
    if (r.result == 0) war().cityFightDeclaredCityId = war().siegeCityId;
}
static void withdrawn(const STRUCT_NCS_FAMILY_CITY_FIGHT_CANCEL_APPLY_CITY_RESPONSE& r) {
    if (r.result == 0) war().cityFightDeclaredCityId = 0;
}
static void targetChanged(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MEMBER_FAMILY_APPLY& r) {
    war().cityFightDeclaredCityId = std::max(r.cityId, 0);
}
static void signedUp(const STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_RESPONSE& r) {
    if (r.result == 0) war().cityFightSignedCityId = std::max(r.cityId, 0);
}

// An officer may have put him into another city.
static void placesChanged(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROLEPLACE_DATA& r) {
    // The message carries two places and the player may be in either; those of others are ignored.
    for (const CityFightRolePlaceData& place : {r.placeA, r.placeB})
        if (place.roleId == Role::self()->roleId) war().cityFightSignedCityId = place.cityId;
}
// From now on he may watch another battle.
static void battleEnded(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_RESULT& r) {
    // The end of a battle in another city leaves his place as it is.
    if (r.cityId == war().cityFightSignedCityId) war().cityFightSignedCityId = 0;
}
static void governorChanged(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TAISHOU_INFO& r) {
    // Bound by reference, so both branches write the stored id. If he governs city 7 and another
    // takes it, this becomes 0; if another takes city 9, it stays 7.
    int32_t& own = war().cityFightRoleDetails.garrisonCityId;
    if (r.governor.roleId == Role::self()->roleId) own = r.cityId;
    else if (own == r.cityId) own = 0;
}
static const ModelRows stored{phaseBegan, stockChanged,  mapCame,  guildCame,     campCame,    cityCame,       declared,
                              withdrawn,  targetChanged, signedUp, placesChanged, battleEnded, governorChanged};
