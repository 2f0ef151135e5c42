// Declaring war on a city: guilds bid for the right to attack it, out of their funds. What wins is spent.
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "base/Lookup.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/answers/Guild/PvpSiegelord/battles.h"
#include "server/citywar.h"

namespace server {

namespace {

constexpr int firstChance = 35;    // in per cent, that a guild of lords bids as soon as it may

// When a rival has last outbid a guild that players lead: he does so once a day.
struct Outbid {
    // By the id of the guild that was outbid, not of the one that outbid it.
    std::map<int64_t, int32_t> days;
    FIELDS(days)
};

}    // namespace

KEPT(Outbid, "outbid")

static const WarCity* cityWith(int32_t id, const World& world) { return findIn(warCities(world), id); }

// A guild that hasn't bid gets a bid of 0, so callers test the amount instead of looking for a
// missing entry.
static CityBid bidOf(const WarCity& city, const Guild& guild) {
    const auto bid = std::ranges::find(city.bids, guild.id, &CityBid::guild);
    return bid == city.bids.end() ? CityBid{guild.id} : *bid;
}

// What the guild must reach: the least that the city costs, or a step above the best of the others.
static int32_t leastBid(const WarCity& city, const CityFightCityTableData& row, const Guild& guild) {
    // The bids run from highest to lowest, so the first one of another guild is the best of the
    // others. With a least bid of 1000, a rival at 3000 and a step of 500, the guild must reach
    // 3500; without rivals, 1000.
    const auto best = std::ranges::find_if(city.bids, [&](const CityBid& bid) { return bid.guild != guild.id; });
    return std::max(row.minBid, best == city.bids.end() ? 0 : best->amount + citywar::bidStep);
}

// Ordinary cities are open in the first phase alone, great ones in both.
static bool isOpen(const CityFightCityTableData& row, const World& world) {
    const int32_t phase = warClock(world).phase;
    return phase == citywar::Declare || (phase == citywar::DeclareGreat && row.level >= citywar::greatCity);
}

// Whether the guild may want this city at all.
static int32_t objectionTo(const Guild& guild, const WarCity& city, const CityFightCityTableData& row, const World& world) {
    if (!isOpen(row, world)) return citywar::NotNow;
    const int32_t target = targetOf(guild, world);
    if (target && target != row.id) return citywar::DeclaredElsewhere;
    if (guild.level().id < row.guildLevel) return citywar::GuildTooLow;
    if (city.holder == guild.id) return citywar::OwnCity;
    return citiesOf(guild, world).size() >= size_t(citywar::mostCities) ? citywar::TooManyCities : 0;
}

// ---- Telling

static STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA bidsFor(const Player& p, int32_t cityId) {
    const Guild* guild = guildOf(p);
    STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA data{.cityId = cityId, .applicants = applicantsFor(cityId, p.world)};
    // The place counts from 1. Players without a guild, and guilds that haven't bid, keep the
    // default rank and bid.
    for (size_t i = 0; guild && i < data.applicants.size(); ++i)
        if (data.applicants[i].guildId == guild->id) data.rank = int32_t(i) + 1, data.bid = data.applicants[i].bid;
    return data;
}

static void tellBids(int32_t cityId, Answer& a) {
    // Each player needs a message of his own, since it carries the rank and bid of his guild.
    for (const Player* p : a.world.online()) a.to(*p).push(bidsFor(*p, cityId));
}

// City 0 tells the members that their guild has no target any more. The officer who acted is left
// out, as he gets a reply; with a null pointer nobody is.
static void tellTarget(const Guild& guild, int32_t cityId, const Player* notHim, Answer& a) {
    for (const Player* member : accountsIn(guild, a.world))
        if (member != notHim) a.to(*member).push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MEMBER_FAMILY_APPLY{cityId});
}

// ---- Bidding

static void raise(const Guild& guild, int32_t cityId, int32_t amount, int32_t officer, Answer& a) {
    WarCity& city = cityToChange(cityId, a);
    // The amount comes on top of what the guild has already bid, so the old bid must be read
    // before the next line erases it.
    const CityBid bid{guild.id, bidOf(city, guild).amount + amount, officer, int32_t(now())};
    std::erase_if(city.bids, [&](const CityBid& old) { return old.guild == guild.id; });
    // This keeps the bids in falling order, on which leastBid, close and the ranks depend. A bid
    // of 4000 goes between 5000 and 3000, and an equal amount goes behind the earlier one.
    city.bids.insert(std::ranges::upper_bound(city.bids, bid.amount, std::greater<>(), &CityBid::amount), bid);
    // Only the increase is paid: raising 2000 by 500 takes 500 now, since the 2000 were taken
    // before.
    addToStock(guild, citywar::Funds, -amount, a);
    tellBids(cityId, a);
}

// Amounts add up. So if another officer has just bid, this one can't have seen it when he chose his.
static bool hasMissed(const CityBid& bid, const Player& officer) {
    constexpr int32_t secondsToRead = 2;
    // Bids of guilds led by lords carry officer 0 and don't count here, nor does an officer's own
    // last bid.
    return bid.officer && bid.officer != officer.id && now() - bid.at < secondsToRead;
}

static void giveBack(const CityBid& bid, Answer& a) {
    if (const Guild* guild = findIn(guildsOf(a.world), bid.guild)) addToStock(*guild, citywar::Funds, bid.amount, a);
}

static void outbid(int64_t cityId, Answer&);
static const Alarm outbidding{"outbid", outbid};

static void declare(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_REQUEST& ask, Answer& a) {
    constexpr int32_t secondsToThink = 20;
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_RESPONSE;
    const Guild* guild = guildRunBy(p);
    const WarCity* city = cityWith(ask.cityId, a.world);
    const auto* row = CityFightCityTableData::getById(ask.cityId);
    if (!guild) return a.refuse(Reply{citywar::NoOfficer});
    if (!city || !row || ask.amount < 1) return a.refuse(Reply{citywar::NotNow});
    if (const int32_t objection = objectionTo(*guild, *city, *row, a.world)) return a.refuse(Reply{objection});
    // What was bid before has already left the funds, so only the increase has to be covered.
    if (ask.amount > stockOf(*guild, citywar::Funds, a.world)) return a.refuse(Reply{citywar::FundsTooLow});
    const CityBid before = bidOf(*city, *guild);
    if (hasMissed(before, p)) return a.refuse(Reply{citywar::BidsHaveRisen});
    // The total is what must reach the least bid. With 2000 already bid and 3500 needed, adding
    // 1500 is enough.
    if (before.amount + ask.amount < leastBid(*city, *row, *guild)) return a.refuse(Reply{citywar::BidTooLow});

    raise(*guild, ask.cityId, ask.amount, p.id, a);
    tellTarget(*guild, ask.cityId, &p, a);
    // Only the alarm's handler notes the day, and only when a rival really bids. So if nobody
    // answers this bid, the next one gives them another chance.
    if (valueIn(std::as_const(a.world).kept<Outbid>().days, guild->id) != today())
        outbidding.set(a.world, ask.cityId, now() + secondsToThink);
    a.reply(Reply{});
}

static void withdraw(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_CANCEL_APPLY_CITY_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_CANCEL_APPLY_CITY_RESPONSE;
    const Guild* guild = guildRunBy(p);
    const WarCity* city = cityWith(ask.cityId, a.world);
    if (!guild) return a.refuse(Reply{citywar::NoOfficer});
    // The bid is copied, because its amount is still needed after the entry has been erased.
    const CityBid bid = city ? bidOf(*city, *guild) : CityBid{};
    const auto* row = CityFightCityTableData::getById(ask.cityId);
    if (!bid.amount || !row) return a.refuse(Reply{citywar::NotDeclared});
    // Once the bidding for the city has closed, the winner can't take his bid back.
    if (!isOpen(*row, a.world)) return a.refuse(Reply{citywar::NotNow});

    std::erase_if(cityToChange(ask.cityId, a).bids, [&](const CityBid& b) { return b.guild == guild->id; });
    giveBack(bid, a);
    tellBids(ask.cityId, a);
    tellTarget(*guild, 0, &p, a);
    a.reply(Reply{});
}

ANSWERS(declare, withdraw)

// ---- Guilds that lords lead

static bool belongsToPlayers(int64_t guildId, const World& world) {
    const Guild* guild = findIn(guildsOf(world), guildId);
    return guild && !accountsIn(*guild, world).empty();
}

// Players lose their cities one by one.
static bool isSpared(const WarCity& city, const World& world) {
    constexpr int mostAttacks = 2;
    // A city with bids is already under attack, so sparing it would change nothing. If players
    // hold four cities and two have bids, the other two are spared.
    if (!city.bids.empty() || !belongsToPlayers(city.holder, world)) return false;
    return std::ranges::count_if(warCities(world), [&](const auto& entry) {
               return entry.second.holder == city.holder && !entry.second.bids.empty();
           }) >= mostAttacks;
}

// What it would offer for a city; 0: it doesn't want it, or can't pay.
static int32_t offerOf(const Guild& guild, int32_t cityId, Answer& a) {
    const WarCity& city = *cityWith(cityId, a.world);
    const auto* row = CityFightCityTableData::getById(cityId);
    // Only guilds led by a lord offer, and only once for each city; they don't raise their own
    // bids.
    if (!row || !isLord(guild.leader()) || bidOf(city, guild).amount) return 0;
    if (objectionTo(guild, city, *row, a.world)) return 0;
    // A chance part of some tenths of a step makes the offers differ. With a least bid of 1000 and
    // a step of 100, a draw of 7 offers 1070.
    const int32_t offer = leastBid(city, *row, guild) + citywar::bidStep / 10 * a.dice.below(10);
    return offer <= stockOf(guild, citywar::Funds, a.world) ? offer : 0;
}

// Then the battle is neither lost nor won before it begins.
static bool isMatch(const Guild& guild, int32_t cityId, const World& world) {
    constexpr float most = 1.7f;
    const float own = mightOf(guild, world), theirs = defenceOf(cityId, world);
    // Neither side may be 1.7 times as strong as the other: 100 against 160 is a match, 100
    // against 180 isn't. If either side has no might at all, it is no match.
    return own < theirs * most && theirs < own * most;
}

// Each guild led by a lord that has no target yet gets its chance in per cent, and picks at random
// among the cities that it can afford and has a fair fight for.
void letLordsDeclare(int chance, Answer& a) {
    const int32_t phase = warClock(a.world).phase;
    const bool open = phase == citywar::Declare || phase == citywar::DeclareGreat;
    for (const auto& [id, guild] : guildsOf(a.world)) {
        if (!a.dice.percent(chance) || !open || targetOf(guild, a.world)) continue;
        std::vector<std::pair<int32_t, int32_t>> wanted;
        for (const auto& [cityId, city] : warCities(a.world)) {
            const int32_t offer = isSpared(city, a.world) ? 0 : offerOf(guild, cityId, a);
            if (offer && isMatch(guild, cityId, a.world)) wanted.emplace_back(cityId, offer);
        }
        if (wanted.empty()) continue;
        const auto [cityId, offer] = a.dice.oneOf(wanted);
        // The bid counts at once, so guilds later in this loop see it when they reckon their
        // offers and when they check which cities are spared.
        raise(guild, cityId, offer, 0, a);
    }
}

static void lordsThink(Answer& a) { letLordsDeclare(8, a); }

// Somebody answers a player's bid.
static void outbid(int64_t cityId, Answer& a) {
    // Time has passed since the alarm was set, so the bids are looked at afresh. If they are gone,
    // or a guild without players leads by now, there is nothing to answer.
    const WarCity* city = cityWith(int32_t(cityId), a.world);
    if (!city || city->bids.empty() || !belongsToPlayers(city->bids.front().guild, a.world)) return;
    // The id is copied, since raise puts another guild at the front.
    const int64_t leading = city->bids.front().guild;
    for (const auto& [id, guild] : guildsOf(a.world)) {
        const int32_t offer = offerOf(guild, int32_t(cityId), a);
        // The first guild that can pay answers. It must be a fair match only if players hold the
        // city; against other holders its might doesn't matter.
        if (!offer || (belongsToPlayers(city->holder, a.world) && !isMatch(guild, int32_t(cityId), a.world))) continue;
        a.world.kept<Outbid>().days[leading] = today();
        return raise(guild, int32_t(cityId), offer, 0, a);
    }
}

// ---- The end of the bidding

static void close(int32_t cityId, Answer& a) {
    // A city without bids gets no attacker, and so no battle.
    if (cityWith(cityId, a.world)->bids.empty()) return;
    WarCity& city = cityToChange(cityId, a);
    city.attacker = city.bids.front().guild;
    // All but the first get their funds back, while the winner's are spent. The losing bids stay
    // in the list, so the applicants can still be shown; targetOf passes over them because the
    // attacker is set by now.
    for (const CityBid& bid : std::vector(city.bids.begin() + 1, city.bids.end())) {
        giveBack(bid, a);
        if (const Guild* loser = findIn(guildsOf(a.world), bid.guild)) tellTarget(*loser, 0, nullptr, a);
    }
}

// The great cities are left for an hour of their own.
static void turn(const Period&, const Period& begun, Answer& a) {
    if (begun.is("great") || begun.is("declared"))
        for (const auto [id, row] : CityFightCityTableData::dataMap)
            if ((row->level >= citywar::greatCity) == begun.is("declared") && cityWith(id, a.world)) close(id, a);
    // This comes after the closing, so that lords who have just lost an ordinary city can try for
    // a great one straight away.
    if (begun.is("declare") || begun.is("great")) letLordsDeclare(firstChance, a);
}

HOOKS(everyWhileOn(10min, lordsThink), onPhase(cityWar, turn))

}    // namespace server
