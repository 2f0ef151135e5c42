/*
 * Keeps the battles over attacked cities and the reports of battles in two stored maps, both keyed
 * by city id. When the build phase begins, the battles are dropped and made anew for attacked
 * cities where a guild of either side has players, and a later sign-up can add one more. Who
 * defends, takes part or hears of a change is worked out anew on each call from the city's
 * attacker and holder, the sign-ups, the watchers and the troops. Lookups for reading give null
 * where there is no entry, but those for changing need the entry to exist.
 */
#include "server/answers/Guild/SiegeBattle/siege.h"

#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/Lookup.h"
#include "server/Orders.h"
#include "server/answers/Guild/PvpSiegelord/governors.h"
#include "server/whoIs.h"

namespace server {

namespace {

struct Sieges {
    std::map<int32_t, Siege> byCity;
    FIELDS(byCity)
};
// These outlast the battles: prepare empties Sieges alone, and a report stays until beginReport
// replaces it or forgetReports clears the map.
struct SiegeReports {
    std::map<int32_t, SiegeReport> byCity;
    FIELDS(byCity)
};

}    // namespace

KEPT(Sieges, "sieges")
KEPT(SiegeReports, "siegereports")

// ---- The battles

Siege newSiege(int32_t cityId) {
    // A city without a row in the table counts as one below citywar::greatCity.
    const auto* row = CityFightCityTableData::getById(cityId);
    return Siege(row && row->level >= citywar::greatCity);
}

const Siege* siegeOf(int32_t cityId, const World& world) { return findIn(world.kept<Sieges>().byCity, cityId); }
// Throws if the city has no battle, so callers check siegeOf or siegeWith first. The reference
// ends when prepare clears the map.
Siege& siegeToChange(int32_t cityId, Answer& a) { return a.world.kept<Sieges>().byCity.at(cityId); }
// Walks the battles in order of city id and stops at the first that holds his troop. leaveOther
// keeps a role from standing in two cities, so one hit is enough.
int32_t siegeWith(int32_t roleId, const World& world) {
    for (const auto& [id, siege] : world.kept<Sieges>().byCity)
        if (siege.troops.contains(roleId)) return id;
    return 0;
}

static bool isPlayed(int64_t guildId, const World& world) {
    // An id that belongs to no guild counts as not played, as when a city has no guild for a
    // holder.
    const Guild* guild = findIn(guildsOf(world), guildId);
    return guild && !accountsIn(*guild, world).empty();
}
static bool hasPlayers(const WarCity& city, const World& world) {
    // Without an attacker there is no battle. With one, a single player account on either side is
    // enough.
    return city.attacker && (isPlayed(city.attacker, world) || isPlayed(city.holder, world));
}

bool defends(const Guild& guild, int32_t cityId, const World& world) {
    const WarCity* city = findIn(warCities(world), cityId);
    // Holding a city isn't enough: while nobody attacks it, its holder defends nothing.
    return city && city->attacker && city->holder == guild.id;
}
bool takesPart(const Guild& guild, int32_t cityId, const World& world) {
    const WarCity* city = findIn(warCities(world), cityId);
    return city && city->attacker && (city->attacker == guild.id || city->holder == guild.id);
}

std::vector<Player*> signedUpPlayers(int32_t cityId, const World& world) {
    std::vector<Player*> players;
    const WarCity* city = findIn(warCities(world), cityId);
    // Lords sign up too, but they have no player to tell and are left out here, as is an id that
    // the world no longer knows.
    for (const int32_t id : city ? city->signedUp : std::vector<int32_t>())
        if (Player* p = isAccount(id) ? world.player(id) : nullptr) players.push_back(p);
    return players;
}

std::vector<Player*> audienceOf(int32_t cityId, const World& world) {
    std::vector<Player*> audience = signedUpPlayers(cityId, world);
    const Siege* siege = siegeOf(cityId, world);
    for (const int32_t id : siege ? siege->watchers : std::vector<int32_t>()) {
        Player* p = world.player(id);
        const Guild* guild = p ? guildOf(*p) : nullptr;
        // The guild is looked up now and not when he began to watch, so who has since moved to a
        // guild outside this battle hears no more of it.
        if (guild && takesPart(*guild, cityId, world)) audience.push_back(p);
    }
    return audience;
}

bool isOnDefendersSide(const Player& p, int32_t cityId, const World& world) {
    const Siege* siege = siegeOf(cityId, world);
    // His troop's side goes before his guild's, so a man who changes guilds after marching still
    // counts for the side he marched with.
    if (const Troop* troop = siege ? findIn(siege->troops, p.id) : nullptr) return troop->defends;
    const Guild* guild = guildOf(p);
    return guild && defends(*guild, cityId, world);
}

// The guild sees its own places only.
void tellPlace(int32_t cityId, const CityFightRolePlaceData& from, const CityFightRolePlaceData& to, Answer& a) {
    const WarCity* city = findIn(warCities(a.world), cityId);
    // The side follows from the place in `to`, so `from` may be empty. If a garrison holds the
    // city, no guild is found and nobody is told.
    const Guild* guild =
        city ? findIn(guildsOf(a.world), ground::isOf(true, to.atlasId) ? city->holder : city->attacker) : nullptr;
    if (!guild) return;
    for (const Player* member : accountsIn(*guild, a.world))
        a.to(*member).push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROLEPLACE_DATA{.placeA = from, .placeB = to});
}

// His place elsewhere is free.
static void leaveOther(Player& p, int32_t joined, Answer& a) {
    const int32_t cityId = siegeWith(p.id, a.world);
    if (!cityId || cityId == joined) return;
    // A copy, because the erase below destroys the troop while its place still has to be told.
    const Troop left = siegeOf(cityId, a.world)->troops.at(p.id);
    siegeToChange(cityId, a).troops.erase(p.id);
    tellPlace(cityId, {}, {.cityId = cityId, .atlasId = left.at, .placeIndex = left.place}, a);
}

// Where a guild of lords has had no player before today, there is no battlefield yet.
static void makeRoom(Player&, int32_t joined, Answer& a) {
    if (siegeOf(joined, a.world)) return;
    // The battle must be in the map before the next two calls, which get no more than the city's
    // id.
    a.world.kept<Sieges>().byCity.emplace(joined, newSiege(joined));
    fillSpots(joined, a);
    letLordsSignUp(joined, a);
}

// A war begins: where players take part, towers can be built.
static void prepare(const Period&, const Period& begun, Answer& a) {
    if (!begun.is("build")) return;
    Sieges& sieges = a.world.kept<Sieges>();
    // Pointers and references to battles of the last war end here.
    sieges.byCity.clear();
    for (const auto& [id, city] : warCities(a.world))
        if (hasPlayers(city, a.world)) sieges.byCity.emplace(id, newSiege(id));
}

// ---- Reports

const SiegeReport* reportOf(int32_t cityId, const World& world) { return findIn(world.kept<SiegeReports>().byCity, cityId); }
// Throws unless beginReport has run for this city.
SiegeReport& reportToChange(int32_t cityId, Answer& a) { return a.world.kept<SiegeReports>().byCity.at(cityId); }
void forgetReports(Answer& a) { a.world.kept<SiegeReports>().byCity.clear(); }

SiegeGuild sideOfBattle(int32_t cityId, bool defends, const World& world) {
    const WarCity* city = findIn(warCities(world), cityId);
    // A guild goes before the garrison. The garrison stands in for a missing defender alone, with
    // id 0 and no exp; a missing attacker gives an empty side.
    if (const Guild* guild = city ? findIn(guildsOf(world), defends ? city->holder : city->attacker) : nullptr)
        return {guild->id, guild->name, guild->flagWord, guild->exp};
    const auto* garrison = garrisonOf(cityId);
    return defends && garrison ? SiegeGuild{0, garrison->guild, garrison->flagWord} : SiegeGuild();
}

void beginReport(int32_t cityId, Answer& a) {
    // Replaces an older report of the city together with its rounds and outcome. Names and flags
    // are copied now, so the report can still be read if a guild dissolves later.
    a.world.kept<SiegeReports>().byCity[cityId] = {sideOfBattle(cityId, false, a.world), sideOfBattle(cityId, true, a.world)};
}

STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS fightRecord(const SiegeFight& fight, const SiegeReport& report,
                                                           bool seenByDefender, const World& world) {
    // Side A is the attacker for both readers. Only this flag tells a reader which side is his
    // own.
    return {.selfIsSideA = !seenByDefender,
            .guildNameA = report.attacker.name,
            .flagWordA = report.attacker.flagWord,
            .guildExpA = report.attacker.exp,
            .guildNameB = report.defender.name,
            .flagWordB = report.defender.flagWord,
            .guildExpB = report.defender.exp,
            .sideAWonAll = fight.attackersWon(),
            .duels = duelsOf(fight, world)};
}

// As if a declaration had gone so: `phase citywar declared`, `siege 24 attack`, `phase citywar build`.
static void declare(Player& p, const Words& w, Answer& a) {
    const Guild* own = guildOf(p);
    const bool attacks = w.text(1) == "attack";
    const int32_t id = w.number(0);
    if (!own || !warCities(a.world).contains(id)) throw BadOrder("he has no guild, or there is no such city");
    const auto& guilds = guildsOf(a.world);
    // Takes the first guild in the map's order that isn't his own.
    const auto other = std::ranges::find_if(guilds, [&](const auto& entry) { return entry.first != own->id; });
    if (other == guilds.end()) throw BadOrder("there is no other guild");
    WarCity& city = cityToChange(id, a);
    // A guild can't attack what it holds. If guild 7 orders an attack on its own city, the holder
    // and governor become 0 and the attacker 7. If it orders a defence, the holder becomes 7 and
    // the other guild attacks.
    if (attacks && city.holder == own->id) city.holder = city.governor = 0;
    if (!attacks) city.holder = own->id;
    city.attacker = attacks ? own->id : other->first;
    // Older bids are replaced by a single one, which leaves the attacker without a rival.
    city.bids = {{city.attacker, 1}};
}

HOOKS(onPhase(cityWar, prepare), onSignedUp(leaveOther), onSignedUp(makeRoom))
static const Orders orders{{"siege", "CITY attack|defend", declare}};

}    // namespace server
