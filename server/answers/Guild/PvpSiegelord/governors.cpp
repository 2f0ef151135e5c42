/*
 * Handles two kinds of skirmish for guild members outside the battles: a challenge to whoever
 * governs a city, and a win over the bandits that come each hour. Both handlers go through their
 * refusals before they touch the player's kept Skirmishes, credit the guild through didInWar and
 * hand out goods. Nothing clears that record at midnight or on the hour. Its stored day and hour
 * are compared with the present ones when it is read, so an old record simply stops counting.
 */
#include "server/answers/Guild/PvpSiegelord/governors.h"

#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "Classes/public/names/FightType.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"
#include "server/Fight.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "server/goods.h"

namespace server {

namespace {

struct Skirmishes {
    int32_t day{}, challenges{};    // of that day
    // Kept as the second at which that hour began, not as a number from 0 to 23, so the same hour
    // of another day never matches.
    int32_t banditHour{};           // the last one in which he has beaten them
    FIELDS(day, challenges, banditHour)
};

constexpr int32_t hour = 3600, banditsDrop = 746001;

}    // namespace

KEPT(Skirmishes, "skirmishes")

// ---- Governors

const CityFightNpcPlayerTableData* garrisonOf(int32_t cityId) {
    const auto* city = CityFightCityTableData::getById(cityId);
    // The owner in the city's row is the id of a garrison row; null if either row is missing.
    return city ? CityFightNpcPlayerTableData::getById(city->owner) : nullptr;
}

int32_t challengesUsed(const Player& p) {
    const Skirmishes& his = p.kept<Skirmishes>();
    // A count from an earlier day reads as 0, which spares a reset at midnight.
    return his.day == today() ? his.challenges : 0;
}

static Side garrisonSide(const CityFightNpcPlayerTableData& garrison) {
    std::vector<TableHero> heroes;
    // Slots with 0 or less are empty, and all heroes share the level of the garrison.
    for (const int32_t hero : garrison.heroes)
        if (hero > 0) heroes.push_back({.heroId = hero, .level = garrison.level});
    return sideOf(garrison.name, heroes);
}

// A governing player comes first, and the garrison stands in only while no guild holds the city. A
// held city whose governor isn't found has nobody to fight.
static std::optional<Side> governorOf(int32_t cityId, const WarCity& city, const World& world) {
    if (const Player* governor = world.player(city.governor)) return sideOf(*governor);
    const auto* garrison = city.holder ? nullptr : garrisonOf(cityId);
    return garrison ? std::optional(garrisonSide(*garrison)) : std::nullopt;
}

static void challenge(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_PK_TAISHOU_REQUEST& ask, Answer& a) {
    constexpr int32_t coinsWon = 30, coinsLost = 10, experienceWon = 20, experienceLost = 5;
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_PK_TAISHOU_RESPONSE;
    const Guild* guild = guildOf(p);
    const WarCity* city = findIn(warCities(a.world), ask.cityId);
    const int32_t phase = warClock(a.world).phase;
    if (!guild) return a.refuse(Reply{.result = citywar::NoGuild});
    if (!city || phase == citywar::NoWar || citywar::isBattle(phase)) return a.refuse(Reply{.result = citywar::NotNow});
    if (city->holder == guild->id) return a.refuse(Reply{.result = citywar::OwnCity});
    if (challengesUsed(p) >= citywar::challengesADay) return a.refuse(Reply{.result = citywar::NoChallengesLeft});
    const std::optional<Side> governor = governorOf(ask.cityId, *city, a.world);
    Reply reply;
    if (governor) reply.fight = fight(sideOf(p), *governor, FightType::Governor, newSeed());
    // Without a governor the fight stays empty, so this one test covers that case too, and no
    // challenge is used up.
    if (reply.fight.timeline.empty()) return a.refuse(Reply{.result = citywar::NobodyThere});

    const bool won = reply.fight.isWin;
    Skirmishes& his = p.kept<Skirmishes>();
    // Must come before the day is set. With 5 challenges from yesterday challengesUsed gives 0
    // here and 1 is stored; with the day set first it would give 5, and 6 would be stored.
    his.challenges = challengesUsed(p) + 1;
    his.day = today();
    didInWar(*guild, WarDeed::ChallengeGovernor, 1, a);
    addToStock(p, citywar::RankExperience, won ? experienceWon : experienceLost, a);
    reply.rewards = give(p, {inBag(citywar::siegeCoin, won ? coinsWon : coinsLost)}, a);
    reply.fight.booties = asBooties(reply.rewards);
    reply.resources[citywar::RankExperience] = stockOf(p, citywar::RankExperience);
    a.reply(reply);
}

// ---- Bandits stay for the first half of each hour

int32_t banditsStay(const Player& p) {
    // Cuts the time to the start of its hour: at 7300 that is 7200, and the bandits stay for 7200
    // + 1800 - 7300 = 1700 seconds more. From 9000 on the difference isn't positive and max makes
    // it 0.
    const int32_t begun = now() / hour * hour;
    return p.kept<Skirmishes>().banditHour == begun ? 0 : std::max(begun + hour / 2 - now(), 0);
}

static void fightBandits(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_WIPEOUT_LIUKOU_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_WIPEOUT_LIUKOU_RESPONSE;
    const Guild* guild = guildOf(p);
    if (!guild) return a.refuse(Reply{.result = citywar::NoGuild});
    if (!banditsStay(p)) return a.refuse(Reply{.result = citywar::BanditsGone});
    didInWar(*guild, WarDeed::BeatBandits, 1, a);
    // Rounded just as in banditsStay, which compares the two for equality.
    p.kept<Skirmishes>().banditHour = now() / hour * hour;
    a.reply(Reply{.rewards = giveDrop(p, banditsDrop, a)});
}

static void announceBandits(Answer& a) {
    // The seconds are worked out for each player, as whoever has beaten the bandits this hour gets
    // 0.
    for (const Player* p : a.world.online())
        if (guildOf(*p)) a.to(*p).push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TASK_STATUS{banditsStay(*p)});
}

ANSWERS(challenge, fightBandits)
HOOKS(everyWhileOn(1h, announceBandits))

}    // namespace server
