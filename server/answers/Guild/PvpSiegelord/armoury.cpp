// Siege engines: each member builds his own, and gets part of the material back for those that he scraps.
#include "Classes/public/SiegeRules.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "server/answers/Guild/SiegeBattle/siege.h"

#include <numeric>

namespace server {

namespace {

// Refusals that are sent from here alone. The ones shared with the rest of the war come from
// citywar.
enum Refusal : int32_t { BuiltEnough = 251, NoneHeld = 252, TooDear = 265, ShedFull = 747008 };

}    // namespace

// Nothing resets the count at midnight. A count that was stored on another day simply reads as 0.
static int32_t builtToday(const Armoury& his) { return his.day == today() ? his.built : 0; }
// Kinds that were scrapped down to zero keep their entry in the map and add nothing to the sum.
static int32_t allEngines(const Armoury& his) {
    return std::accumulate(his.engines.begin(), his.engines.end(), 0,
                           [](int32_t sum, const auto& entry) { return sum + entry.second; });
}

// Building and scrapping both walk this list, so what is refunded is reckoned from the same three
// costs that were paid.
static std::array<std::pair<int32_t, int32_t>, 3> costOf(const CityFightMachineTableData& engine) {
    return {{{citywar::Wood, engine.woodCost}, {citywar::Iron, engine.ironCost}, {citywar::Stone, engine.stoneCost}}};
}

static void look(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_WEAPONHOUSE_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_WEAPONHOUSE_RESPONSE;
    if (!guildOf(p)) return a.refuse(Reply{.result = citywar::NoGuild});
    const Armoury& his = std::as_const(p).kept<Armoury>();
    a.reply(Reply{.machineCounts = his.engines, .builtCount = builtToday(his)});
}

static void build(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_RESPONSE;
    const auto* engine = CityFightMachineTableData::getById(ask.machineId);
    const Guild* guild = guildOf(p);
    Armoury& his = p.kept<Armoury>();
    if (!guild) return a.refuse(Reply{citywar::NoGuild});
    if (!engine || ask.count < 1) return a.refuse(Reply{citywar::NotNow});
    // Subtracting from the limit, rather than adding to the request, keeps a huge count from
    // overflowing. If the limit were 10 and 7 were built today, asking for 4 is refused, as 4 > 3.
    if (ask.count > siege::enginesADay - builtToday(his)) return a.refuse(Reply{BuiltEnough});
    if (ask.count > siege::mostEngines - allEngines(his)) return a.refuse(Reply{ShedFull});
    for (const auto& [resource, cost] : costOf(*engine)) {
        if (stockOf(p, resource) < cost * ask.count) return a.refuse(Reply{TooDear});
        addToStock(p, resource, -cost * ask.count, a);
    }
    // The old count must be read before the day is overwritten. With 5 built yesterday and 2 now,
    // this gives 0 + 2; were the day set first, yesterday's 5 would count as well and give 7.
    his.built = builtToday(his) + ask.count;
    his.day = today();
    // The first engine of a kind creates its entry, starting from 0.
    his.engines[ask.machineId] += ask.count;
    didInWar(*guild, WarDeed::BuildEngine, ask.count, a);
    a.reply(Reply{0, ask.machineId, ask.count});
}

static void scrap(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_WEAPON_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_WEAPON_RESPONSE;
    const auto* engine = CityFightMachineTableData::getById(ask.machineId);
    Armoury& his = p.kept<Armoury>();
    int32_t* held = findIn(his.engines, ask.machineId);
    // Only the kind that his troop carries is locked, and only while a battle phase runs and
    // siegeWith finds something for him. Other kinds can be scrapped at any time.
    const bool isOut = his.carried == ask.machineId && citywar::isBattle(warClock(a.world).phase) && siegeWith(p.id, a.world);
    if (isOut) return a.refuse(Reply{citywar::NotNow});    // its fights may have used it up already
    // A kind that he never had gives a null pointer, and one that he used up gives 0, which the
    // last test refuses because the count is at least 1.
    if (!engine || !held || ask.count < 1 || ask.count > *held) return a.refuse(Reply{NoneHeld});
    *held -= ask.count;
    // With the last engine of the carried kind gone, the troop must stop naming it; 0 stands for
    // none.
    if (*held == 0 && his.carried == ask.machineId) his.carried = 0;
    for (const auto& [resource, cost] : costOf(*engine)) addToStock(p, resource, siege::refundOf(cost, ask.count), a);
    a.reply(Reply{0, ask.machineId, ask.count});
}

ANSWERS(look, build, scrap)

}    // namespace server
