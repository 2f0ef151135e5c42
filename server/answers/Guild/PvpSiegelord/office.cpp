// The office of the war: the guild's target, its cities, and where it stands among all guilds.
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"
#include "server/Rivals.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "server/answers/Guild/PvpSiegelord/governors.h"

namespace server {

// ---- The ranking of guilds: by how lively they are

static CityFightFamilyRank rankRecord(const Guild& guild, const World& world) {
    // Might goes out as a whole number of thousandths: 1.5 becomes 1500.
    constexpr float points = 1000;
    const Player* leader = world.player(guild.leader());
    return {.guildName = guild.name,
            .serverName = leader ? serverNameOf(*leader) : "",
            .flagWord = guild.flagWord,
            .guildExp = guild.exp,
            .activity = guild.activity.sum(),
            .attack = int32_t(mightOf(guild, world) * points)};
}

static std::vector<const Guild*> rankedGuilds(const World& world) {
    // The pointers lead into the world's own guilds, so the list is good for one answer and not
    // for keeping.
    std::vector<const Guild*> guilds;
    for (const auto& [id, guild] : guildsOf(world)) guilds.push_back(&guild);
    // Pairs compare activity first and experience only on a tie: (50, 10) stands before (50, 5),
    // and both before (40, 900). Guilds equal in both keep the order they have in the world.
    std::ranges::stable_sort(guilds, std::greater<>(), [](const Guild* g) { return std::pair(g->activity.sum(), g->exp); });
    return guilds;
}

// Places count from 1. A guild missing from the list would get the place after the last, so 4
// among three.
static int32_t placeOf(const Guild& guild, const std::vector<const Guild*>& ranked) {
    return int32_t(std::ranges::find(ranked, guild.id, &Guild::id) - ranked.begin()) + 1;
}

void tellGuildRanks(const Player& p, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_GET_FAMILY_RANK_RESPONSE;
    const Guild* own = guildOf(p);
    if (!own) return a.refuse(Reply{.result = citywar::NoGuild});
    const std::vector<const Guild*> ranked = rankedGuilds(a.world);
    Reply reply{.ownRank = placeOf(*own, ranked), .own = rankRecord(*own, a.world)};
    for (const Guild* guild : ranked) reply.guilds.push_back(rankRecord(*guild, a.world));
    a.reply(reply);
}

// ---- The office

static CFamilyJunjiChuCityInfo cityRecord(int32_t id, const Guild& guild, const World& world) {
    // These go into the record as the numbers 0, 1 and 2, so their order matters to whoever reads
    // it.
    enum FightSide { Peace, Attacks, Defends };
    const WarCity* city = findIn(warCities(world), id);
    // An id without a war city gives an empty record, so enterOffice can pass on the target
    // unchecked.
    if (!city) return {};
    // After a battle the holder may be the winner, so the defender noted for that battle counts
    // instead. If guild 9 took the city from guild 7, the defender is 7, and guild 9 still sees
    // itself as the attacker and 7 as its opponent.
    const int64_t defender = city->result == NotFought ? city->holder : city->defender;
    const bool attacks = defender != guild.id;
    const Guild* other = findIn(guildsOf(world), attacks ? defender : city->attacker);
    // A garrison lends its name only if this guild attacks and no guild is found on the other
    // side.
    const auto* garrison = attacks && !other ? garrisonOf(id) : nullptr;
    // Those signed up who don't belong to this guild are left out of peopleCount. A defended city
    // without an attacker counts as being at peace.
    return {.cityId = id,
            .fightSide = attacks          ? Attacks
                         : city->attacker ? Defends
                                          : Peace,
            .peopleCount =
                int32_t(std::ranges::count_if(city->signedUp, [&](int32_t member) { return guild.members.contains(member); })),
            .guildName = other      ? other->name
                         : garrison ? garrison->guild
                                    : "",
            .fightResult = city->result};
}

static void enterOffice(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_RESPONSE;
    const Guild* guild = guildOf(p);
    if (!guild) return a.refuse(Reply{.result = citywar::NoGuild});
    const std::vector<int32_t> held = citiesOf(*guild, a.world);
    // The target gets a record of its own, apart from the list of held cities that is filled
    // below.
    Reply reply{.phase = warClock(a.world).phase,
                .targetCity = cityRecord(targetOf(*guild, a.world), *guild, a.world),
                .signedUpCityId = 0,
                .rank = placeOf(*guild, rankedGuilds(a.world)),
                .cityCount = int32_t(held.size()),
                .attack = rankRecord(*guild, a.world).attack};
    for (const int32_t id : held) reply.cities.push_back(cityRecord(id, *guild, a.world));
    // Cities already fought over don't count, and 0 remains if he is signed up nowhere. Should
    // several match, the last one stays.
    for (const auto& [id, city] : warCities(a.world))
        if (city.result == NotFought && std::ranges::count(city.signedUp, p.id)) reply.signedUpCityId = id;
    a.reply(reply);
}

ANSWERS(enterOffice)

}    // namespace server
