// Towers of the defenders. An officer has ten minutes to himself; what is left free in the end is filled without him.
#include "Classes/public/SiegeRules.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/Lookup.h"
#include "server/answers/Guild/SiegeBattle/siege.h"
#include "server/whoIs.h"

namespace server {

namespace {

enum Refusal : int32_t { NoMoreOfThese = 219, AtTop = 247, TooDear = 265, AnotherBuilds = 747003 };
// The three kinds must stay consecutive and in this order: isTower tests a range, and roomFor uses
// the distance from the first as an index, so 8 reads the second limit.
constexpr int32_t towers[] = {7, 8, 9};
constexpr bool isTower(int32_t type) { return type >= towers[0] && type <= towers[2]; }

}    // namespace

// Gives how many more towers of this kind the city may have: a limit of 3 with 2 standing leaves
// 1. A type outside 7 to 9 or a city without a row gets 0, so a caller that tests for less than 1
// turns those down as well.
static int32_t roomFor(int32_t type, int32_t cityId, const Siege& siege) {
    const auto* city = CityFightCityTableData::getById(cityId);
    if (!city || !isTower(type)) return 0;
    const int32_t limits[] = {city->faBuildLimit, city->gongBuildLimit, city->paoBuildLimit};
    return limits[type - towers[0]] - siege.countOf(type);
}

// Gives 0 when he may build. The siege is looked up before defends is asked, so a 0 also tells
// callers that there is a siege to change.
static int32_t refusalToBuild(const Player& p, int32_t cityId) {
    const Guild* guild = guildRunBy(p);
    if (!guild) return citywar::NoOfficer;
    const bool now = warClock(p.world).phase == citywar::Build && siegeOf(cityId, p.world);
    return !now ? citywar::NotNow : defends(*guild, cityId, p.world) ? 0 : int32_t(citywar::NotYourFight);
}

// His turn runs out by the clock alone, without any step to end it: at buildEnd itself it is
// already over, though builder still names him.
static bool isBuilding(const Player& p, const Siege& siege) { return siege.builder == p.id && siege.buildEnd > now(); }

static void start(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_START_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_START_RESPONSE;
    if (const int32_t refusal = refusalToBuild(p, ask.cityId)) return a.refuse(Reply{refusal});
    Siege& siege = siegeToChange(ask.cityId, a);
    if (siege.buildEnd > now() && siege.builder != p.id) return a.refuse(Reply{AnotherBuilds});
    // Asking again during his turn doesn't prolong it. With 600 seconds from 1000 on, a second
    // request at 1200 still ends at 1600 and is told 400. Once the time is over, a new request
    // starts a full turn.
    if (!isBuilding(p, siege)) siege.builder = p.id, siege.buildEnd = now() + siege::buildSeconds;
    a.reply(Reply{0, siege.buildEnd - now()});
}

// The stronghold that he may change now, or null after a refusal.
template<class Reply> static Stronghold* ownSpot(const Player& p, int32_t cityId, int32_t atlasId, Answer& a) {
    // After a null the refusal has already been sent, so callers must return without a reply of
    // their own. The siege is fetched for change only when nothing speaks against it. A turn that
    // has run out and an unknown stronghold both end as NotNow.
    int32_t refusal = refusalToBuild(p, cityId);
    Siege* siege = refusal ? nullptr : &siegeToChange(cityId, a);
    Stronghold* spot = siege && isBuilding(p, *siege) ? findIn(siege->strongholds, atlasId) : nullptr;
    if (!spot) a.refuse(Reply{refusal ? refusal : int32_t(citywar::NotNow)});
    return spot;
}

static void build(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_RESPONSE;
    Stronghold* spot = ownSpot<Reply>(p, ask.cityId, ask.atlasId, a);
    if (!spot) return;
    if (spot->type) return a.refuse(Reply{citywar::NotNow});
    // The type comes from the request, and this is its only check: roomFor gives 0 for what is no
    // tower.
    if (roomFor(ask.status.type, ask.cityId, *siegeOf(ask.cityId, a.world)) < 1) return a.refuse(Reply{NoMoreOfThese});
    spot->type = ask.status.type;
    spot->level = 1;
    a.reply(Reply{0, {spot->type, spot->level}});
}

// What the next level takes from the guild's stores.
static std::array<std::pair<int32_t, int32_t>, 3> costOf(const CityFightBuildingTableData& tower) {
    // The row of a level holds the price of the step to the next one. So upgrade reads it before
    // it raises the level, and remove after it has lowered it.
    return {{{citywar::GuildWood, tower.woodCost}, {citywar::GuildIron, tower.ironCost}, {citywar::GuildStone, tower.stoneCost}}};
}

static void upgrade(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_UPGRADE_ATLAS_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_UPGRADE_ATLAS_RESPONSE;
    Stronghold* spot = ownSpot<Reply>(p, ask.cityId, ask.atlasId, a);
    if (!spot) return;
    const auto* building = spot->building();
    // A row without a price in wood marks the last level; a free spot without a building ends here
    // too.
    if (!building || !building->woodCost) return a.refuse(Reply{AtTop});
    const Guild& guild = *guildOf(p);
    for (const auto& [resource, cost] : costOf(*building)) {
        if (stockOf(guild, resource, a.world) < cost) return a.refuse(Reply{TooDear});
        addToStock(guild, resource, -cost, a);
    }
    ++spot->level;
    a.reply(Reply{0, {spot->type, spot->level}});
}

// One tap is enough for it, so what its levels have cost comes back.
static void remove(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_ATLAS_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_ATLAS_RESPONSE;
    Stronghold* spot = ownSpot<Reply>(p, ask.cityId, ask.atlasId, a);
    if (!spot) return;
    if (!isTower(spot->type)) return a.refuse(Reply{citywar::NotNow});
    // Lowering comes first, so a tower of level 3 returns the prices of levels 2 and 1, and one of
    // level 1 returns nothing, as building it was free. The type must stay until the loop is
    // through, since building() still needs it.
    while (--spot->level > 0)
        for (const auto& [resource, cost] : costOf(*spot->building())) addToStock(*guildOf(p), resource, cost, a);
    spot->type = 0;
    a.reply(Reply{});
}

static void finish(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_END_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_END_RESPONSE;
    if (const int32_t refusal = refusalToBuild(p, ask.cityId)) return a.refuse(Reply{refusal});
    Siege& siege = siegeToChange(ask.cityId, a);
    // Type 0 is a free spot, so he can't finish while one is left.
    if (!isBuilding(p, siege) || siege.countOf(0)) return a.refuse(Reply{citywar::NotNow});
    // This ends his turn at once, and another officer may start while the phase lasts.
    siege.buildEnd = 0;
    a.reply(Reply{});
}

// The larger the city, the better the masters of those whom no player leads.
void fillSpots(int32_t cityId, Answer& a) {
    Siege& siege = siegeToChange(cityId, a);
    const auto* city = CityFightCityTableData::getById(cityId);
    const Guild* holder = findIn(guildsOf(a.world), warCities(a.world).at(cityId).holder);
    const bool byPlayers = holder && isAccount(holder->leader());
    for (auto& [id, stronghold] : siege.strongholds) {
        if (stronghold.type) continue;
        // The room is counted anew for each spot, with the towers just placed. Rooms of 2, 1 and 1
        // give 7, 7, 8 and 9, as the first of equals wins. When no kind has room left, the spot
        // still gets a tower, so none stays free.
        const auto type = std::ranges::max_element(towers, {}, [&](int32_t t) { return roomFor(t, cityId, siege); });
        stronghold.type = *type;
        // A guild led by a player gets level 1 here, for higher levels are what its officers pay
        // for.
        stronghold.level = byPlayers || !city ? 1 : city->level;
    }
}

ANSWERS(start, build, upgrade, remove, finish)

}    // namespace server
