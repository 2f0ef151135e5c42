// The map of the war for cities, its clock, and the stocks of guilds and members.
#include "server/citywar.h"
#include "server/about.h"

#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/Files.h"
#include "base/Lookup.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/answers/Guild/Hall/texts.h"

#include <sstream>

namespace server {

namespace {

using Stock = std::map<int32_t, int32_t>;

// One for the whole world: the cities, the funds and other stocks of guilds, and the phase of a
// battle that is under way.
struct CityWar {
    std::map<int32_t, WarCity> cities;
    std::map<int64_t, Stock> stocks;            // of guilds
    int32_t battlePhase{}, battlePhaseEnd{};    // 0: there is no battle
    FIELDS(cities, stocks, battlePhase, battlePhaseEnd)
};

// One for each player, holding the resources that are his own and not his guild's.
struct WarStock {
    Stock amounts;
    FIELDS(amounts)
};

constexpr int32_t fundsADay = 20000;

}    // namespace

KEPT(CityWar, "citywar")
KEPT(WarStock, "warstock")

// ---- The clock

const Mode cityWar{"citywar",
                   24h,
                   {{"peace", 0h, citywar::NoWar},
                    {"declare", 8h, citywar::Declare},
                    {"great", 11h, citywar::DeclareGreat},
                    {"declared", 12h, citywar::Declared},
                    {"build", 13h, citywar::Build},
                    {"signup", 16h, citywar::SignUp},
                    {"lineup", 18h + 30min, citywar::LineUp},
                    {"battle", 19h, citywar::Over}}};

// A battle phase overrides the daily timetable. Its end isn't tested here: the phase holds until
// endBattles or the next beginBattlePhase, even if its time has run out. Without one, the
// timetable decides; from 8h to 11h, for instance, the phase is Declare.
WarClock warClock(const World& world) {
    const CityWar& war = world.kept<CityWar>();
    if (war.battlePhase) return {war.battlePhase, war.battlePhaseEnd};
    const Period period = cityWar.at(now());
    return {period.number, period.end};
}

static void tellClock(const Player& p, Answer& a) {
    const WarClock clock = warClock(p.world);
    a.to(p).push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TIME_STATUS{clock.phase, clock.secondsLeft(), clock.end});
}

static void tellClockToAll(Answer& a) {
    for (const Player* p : a.world.online()) tellClock(*p, a);
}

// Called again, it replaces the running phase with the next. The phase must not be 0, which means
// that there is no battle.
void beginBattlePhase(int32_t phase, Seconds lasts, Answer& a) {
    CityWar& war = a.world.kept<CityWar>();
    war.battlePhase = phase;
    war.battlePhaseEnd = now() + int32_t(lasts.count());
    tellClockToAll(a);
}

void endBattles(Answer& a) {
    // The phase is cleared before anyone is told, so that clients hear the phase of the timetable
    // again. The old end may stay, since it isn't read while the phase is 0.
    a.world.kept<CityWar>().battlePhase = 0;
    tellClockToAll(a);
}

// ---- Cities

const std::map<int32_t, WarCity>& warCities(const World& world) { return world.kept<CityWar>().cities; }
// An unknown id makes at() throw, so check ids from requests first, as the callers do with findIn.
WarCity& cityToChange(int32_t cityId, Answer& a) { return a.world.kept<CityWar>().cities.at(cityId); }

std::vector<int32_t> citiesOf(const Guild& guild, const World& world) {
    std::vector<int32_t> held;
    for (const auto& [id, city] : warCities(world))
        if (city.holder == guild.id) held.push_back(id);
    return held;
}

// The one city that the guild bids for or has won the right to attack; 0 if there is none. It is
// worked out from the bids each time, so there is no second record to keep in step.
int32_t targetOf(const Guild& guild, const World& world) {
    if (!citywar::isRunning(warClock(world).phase)) return 0;
    for (const auto& [id, city] : warCities(world)) {
        // Losing bids stay in the list after the bidding closes, but no longer bind. If guild 7
        // bid for a city whose attacker is now guild 9, the city is skipped, and guild 7 is free
        // to bid for a great city in the hour that follows.
        const bool lost = city.attacker && city.attacker != guild.id;
        if (!lost && std::ranges::count(city.bids, guild.id, &CityBid::guild)) return id;
    }
    return 0;
}

CFamilyCityFightTaiShou governorRecord(const Player* p) {
    if (!p) return {};
    auto governor = about<CFamilyCityFightTaiShou>(*p);
    governor.value1 = serverOf(*p);
    return governor;
}

// Governor 0 means nobody, and then an empty record is sent.
void appoint(int32_t cityId, int32_t governor, Answer& a) {
    cityToChange(cityId, a).governor = governor;
    if (a.world.online().empty()) return;    // his record takes long, and nobody would hear it
    a.pushAll(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TAISHOU_INFO{cityId, governorRecord(a.world.player(governor))});
}

// The member of the highest post who governs nothing yet.
static int32_t nextGovernor(const Guild& guild, const World& world, int32_t notHim = 0) {
    const auto governs = [&](int32_t id) {
        return std::ranges::any_of(warCities(world), [id](const auto& entry) { return entry.second.governor == id; });
    };
    // Pairs compare by post and then by id, so the lowest post number wins and the lower id breaks
    // ties. Of (2, 40), (1, 77) and (1, 52), the last is chosen. If nobody is free, the 0 of the
    // starting value is returned.
    std::pair<int32_t, int32_t> best{INT32_MAX, 0};
    for (const auto& [id, member] : guild.members)
        if (id != notHim && !governs(id)) best = std::min(best, {member.post, id});
    return best.second;
}

void decideBattle(int32_t cityId, bool taken, Answer& a) {
    WarCity& city = cityToChange(cityId, a);
    city.result = taken ? Taken : Held;
    // The defender is noted before the holder can change, because resultFor later needs to know
    // who lost the city.
    city.defender = city.holder;
    const Guild* winner = findIn(guildsOf(a.world), city.attacker);
    if (!taken || !winner) return;
    city.holder = winner->id;
    // The governor of the former holder is replaced in any case, with nobody if the winner has no
    // member free.
    appoint(cityId, nextGovernor(*winner, a.world), a);
}

// The test of the range relies on the phases being numbered in order from SignUp to Reckoning. A
// member is held only if he has signed up for some city.
bool isHeldByBattle(int32_t roleId, const World& world) {
    const int32_t phase = warClock(world).phase;
    return phase >= citywar::SignUp && phase <= citywar::Reckoning &&
           std::ranges::any_of(warCities(world),
                               [=](const auto& entry) { return std::ranges::count(entry.second.signedUp, roleId) > 0; });
}

// Whoever leaves his guild governs and fights for it no longer. A guild that dissolves loses its cities.
static void left(Player& p, const Guild& guild, Answer& a) {
    // The one who leaves is still among the members here, so a size of 1 means that he is the
    // last. For the same reason he must be kept out when a successor is sought.
    const bool dissolves = guild.members.size() == 1;
    for (const auto& [id, before] : std::map(warCities(a.world))) {
        WarCity& city = cityToChange(id, a);
        std::erase(city.signedUp, p.id);
        if (dissolves) {
            std::erase_if(city.bids, [&](const CityBid& bid) { return bid.guild == guild.id; });
            if (city.attacker == guild.id) city.attacker = 0;
            if (city.holder == guild.id) city.holder = 0;
        }
        // The successor is sought anew for each city, so that a member who was just appointed
        // counts as taken.
        if (city.governor == p.id) appoint(id, dissolves ? 0 : nextGovernor(guild, a.world, p.id), a);
    }
    // The stock is kept under the guild's id and would outlive the guild if it weren't removed
    // here.
    if (dissolves) a.world.kept<CityWar>().stocks.erase(guild.id);
}

static void tellExpelled(Player&, Answer& a) { a.push(STRUCT_NS_FAMILY_CITY_FIGHT_BE_KICKED_FROM_FAMILY{}); }

// ---- Stocks

int32_t stockOf(const Guild& guild, int32_t resource, const World& world) {
    return valueIn(valueIn(world.kept<CityWar>().stocks, guild.id), resource);
}

// The kind of resource decides whose stock is read. Someone without a guild has 0 of whatever
// belongs to guilds.
int32_t stockOf(const Player& p, int32_t resource) {
    if (!citywar::isOfGuild(resource)) return valueIn(p.kept<WarStock>().amounts, resource);
    const Guild* guild = guildOf(p);
    return guild ? stockOf(*guild, resource, p.world) : 0;
}

static int32_t& added(Stock& stock, int32_t resource, int32_t amount) {
    int32_t& held = stock[resource];
    // The sum is made in 64 bits and then cut to the range: 100 with -250 gives 0, and 2147483000
    // with 1000 gives 2147483647. A shortfall isn't reported, so whoever spends must compare with
    // stockOf first.
    held = int32_t(std::clamp<int64_t>(int64_t{held} + amount, 0, INT32_MAX));
    return held;
}

// This writes to the member's own stock whatever the kind, while stockOf looks for guild resources
// with the guild. Give it only kinds that members own; the overload below is for the others.
void addToStock(Player& p, int32_t resource, int32_t amount, Answer& a) {
    const int32_t held = added(p.kept<WarStock>().amounts, resource, amount);
    a.to(p).push(STRUCT_NS_FAMILY_CITY_FIGHT_RESOURCE_UPDATE{uint8_t(resource), held});
}

void addToStock(const Guild& guild, int32_t resource, int32_t amount, Answer& a) {
    const int32_t held = added(a.world.kept<CityWar>().stocks[guild.id], resource, amount);
    // The stock is shared, so every account in the guild hears the new total, not only the one who
    // caused the change.
    for (const Player* member : accountsIn(guild, a.world))
        a.to(*member).push(STRUCT_NS_FAMILY_CITY_FIGHT_RESOURCE_UPDATE{uint8_t(resource), held});
}

// The game adds no kind that it hasn't heard of here.
CFamilyCityFightRoleDetails warDetailsOf(const Player& p) {
    const Guild* guild = guildOf(p);
    CFamilyCityFightRoleDetails details{.value1 = serverOf(p),
                                        .value2 = guild ? guild->id : 0,
                                        .level = p.level(),
                                        .name = p.name(),
                                        .power = powerOf(p),
                                        .declaredCityId = guild ? targetOf(*guild, p.world) : 0};
    for (const int32_t resource : citywar::allResources) details.resources[resource] = stockOf(p, resource);
    for (const auto& [id, city] : warCities(p.world))
        if (city.governor == p.id) details.garrisonCityId = id;
    return details;
}

// ---- The days

static void payFunds(Answer& a) {
    for (const auto& [id, guild] : guildsOf(a.world)) addToStock(guild, citywar::Funds, fundsADay, a);
}

static void turn(const Period&, const Period& begun, Answer& a) {
    if (begun.is("peace")) {
        // A new day keeps just the holder and the governor; bids, attacker, result and sign-ups
        // fall back to their defaults. No funds are returned here, since close has already paid
        // the losers back.
        for (auto& [id, city] : a.world.kept<CityWar>().cities) city = {.holder = city.holder, .governor = city.governor};
        // The daily sum is added to what was left, and guilds led by lords get it as well.
        payFunds(a);
    }
    tellClockToAll(a);
}

// server/world/cities.txt says which guild begins with which.
static void shareOut(Answer& a) {
    CityWar& war = a.world.kept<CityWar>();
    // Every city gets an entry, even if no guild is named for it. Later code counts on that when
    // it uses at().
    for (const auto [id, row] : CityFightCityTableData::dataMap) war.cities[id];
    std::istringstream lines(files::read("server/world/cities.txt").value_or(""));
    for (std::string line; std::getline(lines, line);) {
        // The line is split at its first space, so names may contain spaces: "12 Red Guild" gives
        // city 12 to "Red Guild". Lines without a space, with an unknown city or with an unknown
        // guild are passed over, and without the file the cities have no guild.
        const size_t space = line.find(' ');
        WarCity* city = space == line.npos ? nullptr : findIn(war.cities, std::atoi(line.c_str()));
        const Guild* guild = city ? guildWith(&Guild::name, line.substr(space + 1), a.world) : nullptr;
        if (!guild) continue;
        city->holder = guild->id;
        // Earlier lines are already in the map, so a guild with two cities gets two different
        // governors, as far as it has members.
        city->governor = nextGovernor(*guild, a.world);
    }
    payFunds(a);
}

static void arrive(Player&, Answer& a) {
    constexpr int half = 50;
    // Every login comes through here, but only the first one finds the map empty and sets it up.
    if (!warCities(a.world).empty()) return;
    shareOut(a);
    // The cities and funds must exist by now, since bids need both. Outside the hours of bidding
    // this call does nothing.
    letLordsDeclare(half, a);
}

HOOKS(onLogin(arrive), afterRoleSync(tellClock), onPhase(cityWar, turn), onGuildLeft(left), onExpelled(tellExpelled))

}    // namespace server
