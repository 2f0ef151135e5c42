// What a player decides in a round: where his troop marches, what it takes along, and how his heroes stand.
#include "Classes/public/SiegeRules.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "server/answers/Guild/SiegeBattle/siege.h"

namespace server {

namespace {

// Takes what a player decides while the clock stands at Orders. battleOf is the common gate: it
// gives the city whose siege he may act in, or 0. A march writes the troop's target into the
// Siege, which the rounds then carry out, while fodder and engine go into his own stock and
// Armoury and are used up at the reckoning. Both are measured against troop.goal(), so what he may
// take along depends on where his troop goes.
enum Refusal : int32_t {
    EnginesOnlyInOrders = 208,
    LineupOnlyInOrders = 240,
    DefendersHaveNoEngines = 241,
    NoEnginesHere = 242,
    NoFodder = 243,
    CarriesEnough = 244,
    FodderOnlyInOrders = 245,
    NoneHeld = 252,
    TooFar = 747004,
};

}    // namespace

// The battle in which he can give orders now; 0: none.
static int32_t battleOf(const Player& p) {
    // A decided siege counts as none, though other battles may go on under the same clock.
    const int32_t cityId = siegeWith(p.id, p.world);
    return cityId && warClock(p.world).phase == citywar::Orders && !siegeOf(cityId, p.world)->outcome ? cityId : 0;
}

// Tells those of the audience who are on the troop's side; the enemy hears nothing. The target is
// read from the siege, so siege.order must come before this call.
void tellMove(int32_t cityId, int32_t roleId, Answer& a) {
    const Troop& troop = siegeOf(cityId, a.world)->troops.at(roleId);
    const Player* who = a.world.player(roleId);
    for (const Player* p : audienceOf(cityId, a.world))
        if (who && isOnDefendersSide(*p, cityId, a.world) == troop.defends)
            a.to(*p).push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_MOVE{who->name(), troop.target});
}

static void march(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_RESPONSE;
    const int32_t cityId = battleOf(p);
    if (!cityId || cityId != ask.cityId) return a.refuse(Reply{citywar::NotNow});
    Siege& siege = siegeToChange(cityId, a);
    const Troop& troop = siege.troops.at(p.id);
    // A target already set means that his order is given: one march a round. The last test refuses
    // a request made from a place where the troop no longer stands.
    if (troop.fell || troop.target || troop.at != ask.fromAtlasId) return a.refuse(Reply{citywar::NotNow});
    if (!std::ranges::count(ground::roadsFrom(troop.at, siege.great), ask.toAtlasId)) return a.refuse(Reply{TooFar});
    siege.order(p.id, ask.toAtlasId);
    tellMove(cityId, p.id, a);
    a.reply(Reply{});
}

// Stores are there for where he goes, too.
static void load(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_ADD_CARRY_LIANGCAO_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_ADD_CARRY_LIANGCAO_RESPONSE;
    const int32_t cityId = battleOf(p), carried = stockOf(p, citywar::CarriedFodder), stock = stockOf(p, citywar::Fodder);
    if (!cityId) return a.refuse(Reply{FodderOnlyInOrders});
    const auto* depot = CityFightAtlasTableData::getById(siegeOf(cityId, a.world)->troops.at(p.id).goal());
    const int32_t most = siege::deliveryTo(depot ? depot->supplyLimit : 0, carried, stock);
    // An empty stock is answered with NoFodder, a full load or a count below 1 with CarriesEnough.
    if (ask.count < 1 || ask.count > most) return a.refuse(Reply{stock ? CarriesEnough : NoFodder});
    addToStock(p, citywar::Fodder, -ask.count, a);
    addToStock(p, citywar::CarriedFodder, ask.count, a);
    // carried was read before the stock changed: 20 carried and 30 loaded give 50.
    a.reply(Reply{0, carried + ask.count});
}

static void carryEngine(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_CARRY_WEAPON_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_CARRY_WEAPON_RESPONSE;
    const int32_t cityId = battleOf(p);
    if (!cityId) return a.refuse(Reply{EnginesOnlyInOrders});
    const Troop& troop = siegeOf(cityId, a.world)->troops.at(p.id);
    if (troop.defends) return a.refuse(Reply{DefendersHaveNoEngines});
    if (!siege::hasEngines(troop.goal())) return a.refuse(Reply{NoEnginesHere});
    Armoury& armoury = p.kept<Armoury>();
    if (valueIn(armoury.engines, ask.machineId) < 1) return a.refuse(Reply{NoneHeld});
    // Replaces the kind chosen before and takes nothing from the store yet: charge subtracts at
    // the reckoning what the fights have used.
    armoury.carried = ask.machineId;
    a.reply(Reply{0, ask.machineId});
}

// Each round begins with the line-up as it stands then, so only during the orders there is something to send.
static void changeLineup(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_MODIFY_LINEUP_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_MODIFY_LINEUP_RESPONSE;
    const int32_t phase = warClock(a.world).phase;
    // Outside a battle the request is just acknowledged, since battleOf gives 0 there and nothing
    // is sent.
    if (citywar::isBattle(phase) && phase != citywar::Orders) return a.refuse(Reply{LineupOnlyInOrders});
    if (const int32_t cityId = battleOf(p)) sendLineup(p, siegeOf(cityId, a.world)->round, a);
    a.reply(Reply{});
}

ANSWERS(march, load, carryEngine, changeLineup)

}    // namespace server
