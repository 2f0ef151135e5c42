// What the war is paid with: the stores of a guild and those of its members fill each day, faster with each city.
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "protocol/citywarcamp.h"
#include "server/Orders.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"

namespace server {

namespace {

struct Yield {
    citywar::Resource resource;
    int32_t amount;                // a day
    // Points to a column of the city's bonus row, so that one bonusFor can add up whichever
    // resource is asked for.
    int CityToResBuff::* bonus;    // in per cent, from each city
};
// tellOutput picks from this table and the next by index, so a changed order there would send the
// wrong amounts.
constexpr Yield ofGuild[] = {{citywar::GuildWood, 4000, &CityToResBuff::wood},
                             {citywar::GuildIron, 2400, &CityToResBuff::iron},
                             {citywar::GuildStone, 3200, &CityToResBuff::stone}};
constexpr Yield ofMember[] = {{citywar::Wood, 1200, &CityToResBuff::wood},
                              {citywar::Iron, 600, &CityToResBuff::iron},
                              {citywar::Stone, 600, &CityToResBuff::stone},
                              {citywar::Fodder, 120, &CityToResBuff::fodder}};

}    // namespace

// The percentages of the cities are added, not multiplied: two cities with 10 each give 20. Only
// the first entry of a city's resources counts, and a city without a row or entries adds nothing.
static int32_t bonusFor(const Guild& guild, int CityToResBuff::* kind, const World& world) {
    int32_t percent = 0;
    for (const int32_t id : citiesOf(guild, world))
        if (const auto* row = CityFightCityTableData::getById(id); row && !row->resources.empty())
            percent += row->resources.front().*kind;
    return percent;
}

static int32_t amountOf(const Yield& yield, const Guild& guild, const World& world) {
    // Multiplied before it is divided, as whole numbers would otherwise lose the bonus: 4000 with
    // 20 per cent is 4000 * 120 / 100 = 4800.
    return yield.amount * (100 + bonusFor(guild, yield.bonus, world)) / 100;
}

static void tellOutput(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_OUTPUT_DETAILS_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_OUTPUT_DETAILS_RESPONSE;
    const Guild* guild = guildOf(p);
    if (!guild) return a.refuse(Reply{.result = citywar::NoGuild});
    const auto bonus = [&](int CityToResBuff::* kind) { return bonusFor(*guild, kind, a.world); };
    // Sends the bare daily amounts and the percentages apart; the bonus isn't worked into the
    // amounts here.
    a.reply(Reply{.woodOutputA = ofGuild[0].amount,
                  .ironOutputA = ofGuild[1].amount,
                  .stoneOutputA = ofGuild[2].amount,
                  .woodOutputB = ofMember[0].amount,
                  .ironOutputB = ofMember[1].amount,
                  .stoneOutputB = ofMember[2].amount,
                  .fodderOutputB = ofMember[3].amount,
                  .woodBonus = bonus(&CityToResBuff::wood),
                  .ironBonus = bonus(&CityToResBuff::iron),
                  .stoneBonus = bonus(&CityToResBuff::stone),
                  .fodderBonus = bonus(&CityToResBuff::fodder)});
}

// His rank says how much fodder a member may keep.
static void fillStores(Player& p, const Guild& guild, int32_t days, Answer& a) {
    for (const Yield& yield : ofMember) {
        // The amount of one day is rounded down first and then taken times the days.
        int32_t amount = amountOf(yield, guild, a.world) * days;
        const auto* rank = yield.resource == citywar::Fodder ? militaryRankOf(p) : nullptr;
        // Fodder fills up to the points of the rank: with 500 points and 450 in stock, 50 of 120
        // are added. If he has more than that already, the negative difference becomes 0, so
        // nothing is taken from him. Without a rank there is no such bound.
        if (rank) amount = std::clamp(rank->points - stockOf(p, citywar::Fodder), 0, amount);
        addToStock(p, yield.resource, amount, a);
    }
}

static void fillGuildStores(const Guild& guild, int32_t days, Answer& a) {
    for (const Yield& yield : ofGuild) addToStock(guild, yield.resource, amountOf(yield, guild, a.world) * days, a);
}

static void beginDay(const Period&, const Period& begun, Answer& a) {
    // The hook calls this for the war's phases, but only the start of peace pays, with one day's
    // amount.
    if (!begun.is("peace")) return;
    for (const auto& [id, guild] : guildsOf(a.world)) {
        fillGuildStores(guild, 1, a);
        for (Player* member : accountsIn(guild, a.world)) fillStores(*member, guild, 1, a);
    }
}

// ---- Who has never been in a camp finds some stores there

namespace {

// The guilds that have had their first stores, kept in the world because that happens once for a
// guild, whoever of its members arrives first.
struct FirstStores {
    std::vector<int64_t> guilds;
    FIELDS(guilds)
};
// Belongs to the player and not to his membership: in a second guild he gets nothing more, though
// that guild may still get its own.
struct FirstSupply {
    bool taken{};
    FIELDS(taken)
};
constexpr int32_t daysOfStores = 3;

}    // namespace

KEPT(FirstStores, "firststores")
KEPT(FirstSupply, "firstsupply")

static void supply(Player& p, const Guild& guild, Answer& a) {
    // A lord gets nothing and doesn't set off the first stores of his guild either.
    if (isLord(p.id)) return;
    // Guild and member are checked apart: a newcomer to a supplied guild still gets his own share.
    // Each is marked as served before its stores are filled.
    if (!std::ranges::count(std::as_const(a.world).kept<FirstStores>().guilds, guild.id)) {
        a.world.kept<FirstStores>().guilds.push_back(guild.id);
        fillGuildStores(guild, daysOfStores, a);
    }
    if (std::as_const(p).kept<FirstSupply>().taken) return;
    p.kept<FirstSupply>().taken = true;
    fillStores(p, guild, daysOfStores, a);
}
static void arrive(Player& p, Answer& a) {
    // Whoever has no guild at login is supplied by the joining hook instead.
    if (const Guild* guild = guildOf(p)) supply(p, *guild, a);
}

// ---- The military rank

static void tellRank(const Player& p, Answer& a) {
    a.push(STRUCT_NS_FAMILY_CITY_FIGHT_RESOURCE_UPDATE{uint8_t(citywar::RankExperience), stockOf(p, citywar::RankExperience)});
}

// Goes through addToStock like experience won in the war, with the amount taken from the order's
// number.
static void earnRank(Player& p, const Words& w, Answer& a) { addToStock(p, citywar::RankExperience, w.number(0), a); }

ANSWERS(tellOutput)
static const Orders orders{{"warexp", "N", earnRank}};
// supply hangs on both login and joining; its marks keep the second call from filling anything
// again.
HOOKS(onPhase(cityWar, beginDay), onLogin(arrive), onGuildJoined(supply), afterRoleSync(tellRank))

}    // namespace server
