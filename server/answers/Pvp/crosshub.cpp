// Around the cross-server modes: their hub, the group of servers, the shop, past seasons, and the champion whom all may worship.
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/zoneName.h"
#include "base/Lookup.h"
#include "protocol/crossscore.h"
#include "protocol/finalladder.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/about.h"
#include "server/goods.h"
#include "server/peak.h"
#include "server/whoIs.h"

namespace server {

namespace {

// Kept for each player. The exchanges hold only rows that have a limit, since the others need no
// count.
struct CrossVisitor {
    std::map<int32_t, int32_t> exchanges;    // times by row
    // The day of the last worship; -1 is the start value, for somebody who hasn't worshipped yet.
    int32_t worshipDay{-1};
    FIELDS(exchanges, worshipDay)
};

// Kept once for the world. The count belongs to the champion named beside it and means nothing for
// another.
struct ChampionFame {
    int32_t champion{}, worships{};
    FIELDS(champion, worships)
};

// The numbers arrive in requests as the kind and are the keys of the kept seasons, so they must
// not be reordered.
enum HistoryKind : int32_t { ScoreFights, FinalLadder };

struct PastSeason {
    std::vector<int32_t> lords;    // by rank
    FIELDS(lords)
};

// A struct and not an alias, because kept<> tells things apart by their type.
struct PastSeasons : std::map<int32_t, std::vector<PastSeason>> {};    // by kind; the first are told from the rivals

}    // namespace

KEPT(CrossVisitor, "crossvisitor")
KEPT(ChampionFame, "championfame")
KEPT(PastSeasons, "peakhistory")

// ---- The servers

static void group(Player& p, const STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_REQUEST&, Answer& a) {
    STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_RESPONSE reply{.groupName = "The Fifteen Cities",
                                                          .serverNames = {zoneName(p.world.zone)}};
    for (const int32_t zone : otherServers(a.world)) reply.serverNames.push_back(zoneName(zone));
    a.reply(reply);
}

// ---- The champion

static int32_t worshipsOf(const World& world) {
    // Five worships make 325. Once somebody else is champion the old count is ignored and the
    // total is back at 320, even before worship() has reset it.
    const ChampionFame& fame = world.kept<ChampionFame>();
    constexpr int32_t byOthers = 320;
    return byOthers + (fame.champion == lastChampion(world) ? fame.worships : 0);
}
static bool mayWorship(const Player& p) { return p.kept<CrossVisitor>().worshipDay != today(); }

static void champion(Player& p, const STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION&, Answer& a) {
    const Player* lord = a.world.player(lastChampion(a.world));
    if (!lord) return a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION_RTN{});
    auto reply = about<STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION_RTN>(*lord);
    reply.hasChampion = true;
    reply.worshipTotal = worshipsOf(a.world);
    reply.worshipsLeft = mayWorship(p);
    a.reply(reply);
}

static void worship(Player& p, const STRUCT_NCS_ROLE_PVPCS_WORSHIP_REQUEST& ask, Answer& a) {
    const CrossWorshipTableData* row = CrossWorshipTableData::getById(ask.level);
    const int32_t lord = lastChampion(a.world);
    // Paying is the last condition, so a wrong level, a world without a champion or a second try
    // on the same day costs nothing.
    if (!row || !lord || !mayWorship(p) || !pay(p, {ingots(row->cost)}, a))
        return a.refuse(STRUCT_NCS_ROLE_PVPCS_WORSHIP_RESPONSE{});
    p.kept<CrossVisitor>().worshipDay = today();
    ChampionFame& fame = a.world.kept<ChampionFame>();
    // Must come before the increment, or the new champion would inherit the worships of the one
    // before.
    if (fame.champion != lord) fame = {.champion = lord};
    ++fame.worships;
    give(p, {points(RV_STAMINA, row->gain)}, a);
    a.reply(STRUCT_NCS_ROLE_PVPCS_WORSHIP_RESPONSE{true});
}

// ---- The hub

static void summary(Player& p, const STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_REQUEST&, Answer& a) {
    // These values are sent as finalState, so their order is part of the protocol.
    enum LadderState { NotScheduled, OpensLater, Open };
    const Period week = peakWeek.at(now());
    // begun covers the eve, the fights and the worship, the phases in which this week's ladder
    // stands.
    const bool scores = week.is("scores"), begun = !scores && !week.is("over");
    const GuessState guess = guessStateOf(p);
    // Before the ladder is set up, qualified tells whether he would get in by today's scores;
    // afterwards, whether he really stands on it. rankAmong gives 0 for somebody who isn't in the
    // list.
    STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE reply{
        .success = true,
        .scoreOpen = scores,
        .finalState = !begun           ? NotScheduled
                      : week.is("eve") ? OpensLater
                                       : Open,
        .qualified = rankAmong(begun ? finalLadder(a.world) : ladderQualifiers(a.world), p.id) > 0,
        .startRank = begun ? rankAmong(finalLadderStart(a.world), p.id) : 0,
        .guessState = guess.stage,
        .guessed = guess.guessed,
        .guessRewardTaken = guess.paid};
    // Only the countdown that fits the phase is filled. On the eve the rest of the phase is the
    // time until the ladder opens, and later the time until the phase ends; outside the ladder
    // that field gets 0.
    if (scores) reply.scoreCloseSeconds = week.secondsLeft();
    else reply.scoreOpenSeconds = peakWeek.next("scores", now()) - now();
    (week.is("eve") ? reply.finalOpenSeconds : reply.finalCloseSeconds) = begun ? week.secondsLeft() : 0;
    if (const Player* lord = a.world.player(lastChampion(a.world))) {
        reply.hasChampion = true;
        reply.championServerName = serverNameOf(*lord);
        reply.championName = lord->name();
        reply.championHeadId = profileOf(*lord).headId;
        reply.worshipTotal = worshipsOf(a.world);
        reply.worshipsLeft = mayWorship(p);
    }
    a.reply(reply);
}

// ---- The shop

static void exchanges(Player& p, const STRUCT_NCS_ROLE_PVPCS_EXCHANGE_DATA_REQUEST&, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_PVPCS_EXCHANGE_DATA_RESPONSE{std::as_const(p).kept<CrossVisitor>().exchanges});
}

static void exchange(Player& p, const STRUCT_NCS_ROLE_PVPCS_EXCHANGE_REQUEST& ask, Answer& a) {
    constexpr int32_t seniorLevel = 75;
    const STRUCT_NCS_ROLE_PVPCS_EXCHANGE_RESPONSE refusal{ask.id, ask.count, false};
    const PvpCrossSvrExchangeTableData* row = PvpCrossSvrExchangeTableData::getById(ask.id);
    // Odd shops are for seniors, and shops above 1 take peak coins. So 0 sells for merit, 1 for
    // merit from level 75, 2 for peak coins, and 3 for peak coins from level 75.
    if (!row || ask.count < 1 || (row->shop % 2 == 1 && p.level() < seniorLevel)) return a.reply(refusal);
    // Held in 64 bits so that adding a huge count can't overflow; the price and the goods below
    // are widened for the same reason. With a limit of 5 and 3 bought, 2 more pass and 3 are
    // refused.
    const int64_t bought = valueIn(std::as_const(p).kept<CrossVisitor>().exchanges, row->id);
    if (row->limit > 0 && bought + ask.count > row->limit) return a.reply(refusal);
    if (!pay(p, {points(row->shop > 1 ? RV_PEAK_COINS : RV_MERIT, int64_t{row->price} * ask.count)}, a)) return a.refuse(refusal);
    if (row->limit > 0) p.kept<CrossVisitor>().exchanges[row->id] += ask.count;
    give(p, {items(row->itemId, int64_t{row->count} * ask.count)}, a);
    a.reply(STRUCT_NCS_ROLE_PVPCS_EXCHANGE_RESPONSE{ask.id, ask.count, true});
}

// ---- Past seasons. Those before the world began, three of each kind, are told from the rivals of today.

constexpr int32_t seasonsBefore = 3;
// The length of a told season, and the most that remember() keeps of a real one.
constexpr size_t listed = 20;

// Builds a made-up season from the current rivals without dice, so the same list of rivals gives
// the same answer each time.
static std::vector<int32_t> lordsBefore(const World& world, int32_t kind, int32_t season) {
    const std::vector<int32_t> rivals = rivalsOfOtherServers(world);
    std::vector<int32_t> lords;
    for (size_t place = 0; place < listed && place < rivals.size(); ++place) {
        // The remainder is taken before the exclusive or, so places are swapped within blocks of
        // four. Kind 0, season 1 gives the mask 1 and the order 1, 0, 3, 2; kind 1, season 3 gives
        // the mask 2 and the order 2, 3, 0, 1. In a short last block the partner may lie past the
        // end, and the next line takes the last rival instead.
        const size_t turn = place ^ size_t(season + 3 * kind) % 4;    // neighbours have changed places
        lords.push_back(rivals[std::min(turn, rivals.size() - 1)]);
    }
    return lords;
}

static void history(Player&, const STRUCT_NCS_ROLE_PVPCS_HISTORY_REQUEST& ask, Answer& a) {
    const std::vector<PastSeason> kept = valueIn(std::as_const(a.world).kept<PastSeasons>(), ask.kind);
    // Season 0 asks for the latest. With two kept seasons that is 5: seasons 1 to 3 are made up, 4
    // is kept[0] and 5 is kept[1].
    const int32_t latest = seasonsBefore + int32_t(kept.size()), season = ask.season == 0 ? latest : ask.season;
    if (season < 1 || season > latest || (ask.kind != ScoreFights && ask.kind != FinalLadder))
        return a.reply(STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE{});
    STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE reply{.season = season};
    for (const int32_t id :
         season > seasonsBefore ? kept[size_t(season - seasonsBefore) - 1].lords : lordsBefore(a.world, ask.kind, season))
        reply.champions.push_back(about<PVPCSHistory>(whoIs(a.world, id)));
    a.reply(reply);
}

// The start of a phase marks the end of a contest: the eve closes the score fights, and "over"
// closes the ladder. The ladder has to be copied then, because the next eve replaces it.
static void remember(const Period&, const Period& begun, Answer& a) {
    if (!begun.is("eve") && !begun.is("over")) return;
    const HistoryKind kind = begun.is("eve") ? ScoreFights : FinalLadder;
    std::vector<int32_t> best = kind == ScoreFights ? scoreRanking(a.world) : finalLadder(a.world);
    best.resize(std::min(best.size(), listed));
    a.world.kept<PastSeasons>()[kind].push_back({best});
}

ANSWERS(summary, group, champion, worship, exchanges, exchange, history)
HOOKS(onPhase(peakWeek, remember))

}    // namespace server
