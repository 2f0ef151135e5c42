// What members see of the war for cities: the whole map, and one city with all who want it. And who fights for it.
#include "Classes/public/GuildRules.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/zoneName.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "server/Rivals.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "server/answers/Guild/PvpSiegelord/governors.h"
#include "server/citywar.h"

namespace server {

// A bid whose guild can't be found gives an empty record rather than none, so places in the list
// still match places among the bids.
static CFamilyCityFightApplyFamilyInfo applicantRecord(const CityBid& bid, const World& world) {
    const Guild* guild = findIn(guildsOf(world), bid.guild);
    if (!guild) return {};
    return {.entryId = world.zone,
            .serverName = zoneName(world.zone),
            .guildId = guild->id,
            .guildName = guild->name,
            .flagWord = guild->flagWord,
            .guildExp = guild->exp,
            .bid = bid.amount};
}

// The order is that of the bids, which raise keeps from highest to lowest. Callers rely on it: the
// first entry is the leader, and a guild's place is its rank. An unknown city gives an empty list.
std::vector<CFamilyCityFightApplyFamilyInfo> applicantsFor(int32_t cityId, const World& world) {
    std::vector<CFamilyCityFightApplyFamilyInfo> list;
    if (const WarCity* city = findIn(warCities(world), cityId))
        for (const CityBid& bid : city->bids) list.push_back(applicantRecord(bid, world));
    return list;
}

// The answer depends on who is looking: the same city is OwnGuild to its holder and OtherGuild to
// the rest.
static int32_t ownerSeenBy(const Guild& guild, const WarCity& city) {
    return city.holder == guild.id ? citywar::OwnGuild : city.holder ? citywar::OtherGuild : citywar::Nobody;
}

// ---- The map

static CFamilyCityFightCityInfo cityRecord(int32_t id, const WarCity& city, const Guild& seenBy, const World& world) {
    CFamilyCityFightCityInfo record{.cityId = id, .ownerState = ownerSeenBy(seenBy, city)};
    // There are three cases: a guild holds the city, a garrison does, or neither is found and the
    // names stay empty. Only a guild can have a governor, and a missing one gives an empty record.
    if (const Guild* holder = findIn(guildsOf(world), city.holder)) {
        record.serverName = zoneName(world.zone);
        record.guildId = holder->id;
        record.guildExp = holder->exp;
        record.guildName = holder->name;
        record.flagWord = holder->flagWord;
        record.hasGovernor = city.governor;
        record.governor = governorRecord(world.player(city.governor));
    } else if (const auto* garrison = garrisonOf(id)) {
        record.guildName = garrison->guild;
        record.flagWord = garrison->flagWord;
    }
    return record;
}

static void look(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE;
    const Guild* guild = guildOf(p);
    if (!guild) return a.refuse(Reply{.result = citywar::NoGuild});
    const WarClock clock = warClock(a.world);
    Reply reply{
        .phase = clock.phase, .secondsLeft = clock.secondsLeft(), .bandits = banditsStay(p), .roleDetails = warDetailsOf(p)};
    for (const auto& [id, city] : warCities(a.world)) reply.cities.push_back(cityRecord(id, city, *guild, a.world));
    // This runs when all cities are in the summary and before it is sent, so that its hooks work
    // on the complete reply.
    completesWarSummary.run(p, reply);
    a.reply(reply);
}

// ---- One city

static int32_t resultFor(const Guild& guild, const WarCity& city) {
    constexpr int32_t won = 1, lost = 2;
    // 0 stands for no result, either because the battle hasn't been decided or because this guild
    // had no part in it. The defender is compared rather than the holder, since the holder changes
    // when a city is taken.
    if (city.result == NotFought || (guild.id != city.attacker && guild.id != city.defender)) return 0;
    // The two comparisons agree in just the winning cases. An attacker wins if the city was taken
    // (true, true) and a defender if it was held (false, false); a defender whose city was taken
    // has false against true and has lost.
    return (city.attacker == guild.id) == (city.result == Taken) ? won : lost;
}

static void explain(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_RESPONSE;
    // The request for ranks arrives in the same structure under another message id, so it must be
    // told apart before the city is looked up.
    if (a.id == MessageId::CityWarRanks) return tellGuildRanks(p, a);
    const Guild* guild = guildOf(p);
    const WarCity* city = findIn(warCities(a.world), ask.cityId);
    if (!guild || !city) return a.refuse(Reply{.result = guild ? citywar::NotNow : citywar::NoGuild});

    const Guild* holder = findIn(guildsOf(a.world), city->holder);
    Reply reply{.post = guild->postOf(p),
                .challengesUsed = challengesUsed(p),
                .phase = warClock(a.world).phase,
                .cityId = ask.cityId,
                .ownerState = ownerSeenBy(*guild, *city),
                .hasOwner = bool(holder),
                .applicants = applicantsFor(ask.cityId, a.world),
                .declarationWon = city->attacker == guild->id,
                .signedUp = bool(std::ranges::count(city->signedUp, p.id)),
                .fightResult = resultFor(*guild, *city)};
    if (holder) {
        reply.governor = governorRecord(a.world.player(city->governor));
        reply.guildName = holder->name;
        reply.guildId = holder->id;
        reply.serverName = zoneName(a.world.zone);
    }
    // The attacker is set when the bidding closes, from the front of the bids, so the first
    // applicant is his guild. Until then the front is merely the highest bid so far and isn't
    // shown as the attacker.
    if (city->attacker && !reply.applicants.empty()) reply.attacker = reply.applicants.front();
    a.reply(reply);
}

// ---- Who fights for it

// For one city at a time: another sign-up ends the one before.
static void signUp(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_RESPONSE;
    const Guild* guild = guildOf(p);
    const WarCity* city = findIn(warCities(a.world), ask.cityId);
    if (!guild) return a.refuse(Reply{citywar::NoGuild});
    if (warClock(a.world).phase != citywar::SignUp) return a.refuse(Reply{citywar::NotNow});
    // A city that nobody won the right to attack has no battle to join. Otherwise only the
    // attacking guild and the holder may sign up; against a garrison, that leaves the attackers.
    if (!city || !city->attacker || (city->attacker != guild->id && city->holder != guild->id))
        return a.refuse(Reply{citywar::NotYourFight});
    // This must be asked before the loop takes his name off. Afterwards each change of city would
    // look like a first sign-up and count again for the guild's tasks.
    const bool changesHisMind = isHeldByBattle(p.id, a.world);
    // His name is taken off the chosen city too, so signing up twice for the same one doesn't list
    // him twice.
    for (const auto& [id, other] : std::map(warCities(a.world)))
        if (std::ranges::count(other.signedUp, p.id)) std::erase(cityToChange(id, a).signedUp, p.id);
    cityToChange(ask.cityId, a).signedUp.push_back(p.id);
    onSignedUp.run(p, ask.cityId, a);
    if (!changesHisMind) didInWar(*guild, WarDeed::SignUp, 1, a);
    a.reply(Reply{.cityId = ask.cityId});
}

ANSWERS(look, explain, signUp)

}    // namespace server
