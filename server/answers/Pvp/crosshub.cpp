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

struct CrossVisitor {
    std::map<int32_t, int32_t> exchanges;    // times by row
    int32_t worshipDay{-1};
    FIELDS(exchanges, worshipDay)
};

struct ChampionFame {
    int32_t champion{}, worships{};
    FIELDS(champion, worships)
};

}    // namespace

KEPT(CrossVisitor, "crossvisitor")
KEPT(ChampionFame, "championfame")

// ---- The servers

static void group(Player& p, const STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_REQUEST&, Answer& a) {
    STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_RESPONSE reply{.groupName = "The Fifteen Cities",
                                                          .serverNames = {zoneName(p.world.zone)}};
    for (const int32_t zone : otherServers(a.world)) reply.serverNames.push_back(zoneName(zone));
    a.reply(reply);
}

// ---- The champion

static int32_t worshipsOf(const World& world) {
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
    if (!row || !lord || !mayWorship(p) || !pay(p, {ingots(row->cost)}, a))
        return a.refuse(STRUCT_NCS_ROLE_PVPCS_WORSHIP_RESPONSE{});
    p.kept<CrossVisitor>().worshipDay = today();
    ChampionFame& fame = a.world.kept<ChampionFame>();
    if (fame.champion != lord) fame = {.champion = lord};
    ++fame.worships;
    give(p, {points(RV_STAMINA, row->gain)}, a);
    a.reply(STRUCT_NCS_ROLE_PVPCS_WORSHIP_RESPONSE{true});
}

// ---- The hub

static void summary(Player& p, const STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_REQUEST&, Answer& a) {
    enum LadderState { NotScheduled, OpensLater, Open };
    const Period week = peakWeek.at(now());
    const bool scores = week.is("scores"), begun = !scores && !week.is("over");
    const GuessState guess = guessStateOf(p);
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
    if (!row || ask.count < 1 || (row->shop % 2 == 1 && p.level() < seniorLevel)) return a.reply(refusal);
    const int64_t bought = valueIn(std::as_const(p).kept<CrossVisitor>().exchanges, row->id);
    if (row->limit > 0 && bought + ask.count > row->limit) return a.reply(refusal);
    if (!pay(p, {points(row->shop > 1 ? RV_PEAK_COINS : RV_MERIT, int64_t{row->price} * ask.count)}, a)) return a.refuse(refusal);
    if (row->limit > 0) p.kept<CrossVisitor>().exchanges[row->id] += ask.count;
    give(p, {items(row->itemId, int64_t{row->count} * ask.count)}, a);
    a.reply(STRUCT_NCS_ROLE_PVPCS_EXCHANGE_RESPONSE{ask.id, ask.count, true});
}

// ---- Past seasons: three of each kind, told from the rivals of today

static void history(Player&, const STRUCT_NCS_ROLE_PVPCS_HISTORY_REQUEST& ask, Answer& a) {
    constexpr int32_t seasons = 3;
    constexpr size_t listed = 20;
    const int32_t season = ask.season == 0 ? seasons : ask.season;
    if (season < 1 || season > seasons || ask.kind < 0 || ask.kind > 1) return a.reply(STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE{});
    STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE reply{.season = season};
    const std::vector<int32_t> lords = rivalsOfOtherServers(a.world);
    for (size_t place = 0; place < listed && place < lords.size(); ++place) {
        const size_t turn = place ^ size_t(season + 3 * ask.kind) % 4;    // neighbours have changed places
        const Player& lord = whoIs(a.world, lords[std::min(turn, lords.size() - 1)]);
        reply.champions.push_back(about<PVPCSHistory>(lord));
    }
    a.reply(reply);
}

ANSWERS(summary, group, champion, worship, exchanges, exchange, history)

}    // namespace server
