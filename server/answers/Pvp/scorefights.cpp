// Score fights between servers, from Monday to Friday noon. Three opponents stand by strength: a weaker one, an equal and a
// stronger. Each victory brings points and merit, and the week's points decide who may climb the final ladder.
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/StaticData/bandOf.h"
#include "Classes/public/names/FightType.h"
#include "protocol/crossscore.h"
#include "server/Deeds.h"
#include "server/Fight.h"
#include "server/Orders.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/about.h"
#include "server/leftovers.h"
#include "server/mail.h"
#include "server/peak.h"
#include "server/whoIs.h"

namespace server {

namespace {

// Keeps each player's week of score fights in a ScoreFighter. Handlers take a copy from fighter(),
// which has moved it to the current week and day, change it and store it before they build replies
// from the record. Rivals' points follow from their strength and the clock, players' from their
// fights, and scoreRanking joins the two. Opponents are drawn by power, and their place in the
// draw sets the points. When the period "eve" begins, the ranks are paid and merit not yet taken
// is sent.
struct ScoreRival {
    int32_t id{};
    bool beaten{};
    FIELDS(id, beaten)
};

// asStrongAs is lost with the first change of week, when fighter() starts an empty record. The
// rivals stay overnight, the last four counts don't.
struct ScoreFighter {
    int32_t asStrongAs{};    // of a sample account in its first week: it also has the points of a rival of so many per cent
    int32_t season{-1}, score{}, wins{};
    std::vector<int32_t> rewardsTaken;
    std::vector<ScoreRival> rivals;                    // the weakest first
    int32_t day{}, fights{}, bought{}, refreshes{};    // of that day
    FIELDS(asStrongAs, season, score, wins, rewardsTaken, rivals, day, fights, bought, refreshes)
};

// pointsLost is what a defeat brings, not what it costs.
constexpr int32_t fightsADay = 10, freeRefreshes = 3, refreshPrice = 10, pointsLost = 2;
constexpr int32_t pointsWon[] = {10, 15, 20};    // by the place of the opponent
constexpr int32_t closed = 1;

}    // namespace

KEPT(ScoreFighter, "scorefights")

static Period phase() { return peakWeek.at(now()); }
static bool isOpen() { return phase().is("scores"); }

static ScoreFighter fighter(const Player& p) {
    ScoreFighter his = p.kept<ScoreFighter>();
    if (his.season < 0) his.season = phase().season;    // a sample account may first come when the week has been decided
    // Must follow the line above: a record without a season has just been given this one and so
    // keeps asStrongAs, while one of another week is emptied.
    if (his.season != phase().season) his = {.season = phase().season};
    // Resets only the copy. The stored counts stay old until a handler writes it back.
    if (his.day != today()) his.day = today(), his.fights = his.bought = his.refreshes = 0;
    return his;
}

// ---- The ranking

// A rival gathers points all week.
static int32_t pointsOf(float strength) {
    constexpr float begin = 20, best = 880;
    const Period week = phase();
    // Points grow evenly during the period "scores" and are whole outside it. Strength 0.5 is
    // worth 20 + 880 * 0.5 = 460, so 230 at half time.
    const float share = week.is("scores") ? float(now() - week.start) / float(week.end - week.start) : 1;
    return int32_t((begin + best * strength) * share);
}

int32_t scoreOfWeek(const Player& p) {
    if (const std::optional<Rival> rival = rivalWithId(p.id)) return pointsOf(rival->strength);
    const ScoreFighter his = fighter(p);
    return his.score + (his.asStrongAs ? pointsOf(float(his.asStrongAs) / 100) : 0);
}

std::vector<int32_t> scoreRanking(const World& world) {
    constexpr size_t ofTheZone = 20;    // who are known elsewhere
    std::vector<std::pair<int32_t, int32_t>> scores;
    const auto enlist = [&](int32_t id) { scores.emplace_back(pointsOf(rivalWithId(id)->strength), id); };
    for (const int32_t id : rivalsOfOtherServers(world)) enlist(id);
    const std::vector<int32_t> own = rivalsOf(world);
    // The limit is on the places looked at: a robot among the first twenty isn't replaced by the
    // next in line.
    for (size_t i = 0; i < ofTheZone && i < own.size(); ++i)
        if (!isRobot(own[i])) enlist(own[i]);
    // A player without points isn't ranked.
    for (const Player* p : world.accounts())
        if (const int32_t score = scoreOfWeek(*p)) scores.emplace_back(score, p->id);
    // The most points first, and the higher id first among equals.
    std::ranges::sort(scores, std::greater<>());
    std::vector<int32_t> ids;
    for (const auto& [score, id] : scores) ids.push_back(id);
    return ids;
}

PVPCSScoreRank crossEntryOf(const Player& p, int32_t score) {
    auto entry = about<PVPCSScoreRank>(p);
    entry.score = score;
    return entry;
}

static int32_t purchasesAllowed(const Player& p) {
    int32_t count = 0;
    // Each row stands for one purchase, open from its vipLevel on.
    for (const auto& [number, row] : BuyCrossTableData::dataMap) count += row->vipLevel <= p.value(RV_VIP);
    return count;
}

static STRUCT_NS_PVPCS_SCORE_AND_RANK stateOf(const Player& p) {
    const ScoreFighter his = fighter(p);
    return {.ownRank = rankAmong(scoreRanking(p.world), p.id),
            .ownScore = scoreOfWeek(p),
            .freeRefreshes = std::max(freeRefreshes - his.refreshes, 0),
            .challenges = std::max(fightsADay + his.bought - his.fights, 0),
            .purchases = std::max(purchasesAllowed(p) - his.bought, 0),
            .wins = his.wins};
}

static void ranks(Player& p, const STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_REQUEST&, Answer& a) {
    const std::vector<int32_t> ranking = scoreRanking(a.world);
    STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_RESPONSE reply{.ownRank = rankAmong(ranking, p.id), .ownScore = scoreOfWeek(p)};
    for (const int32_t id : ranking) {
        const Player& lord = whoIs(a.world, id);
        reply.players.push_back(crossEntryOf(lord, scoreOfWeek(lord)));
    }
    a.reply(reply);
}

// ---- Opponents

// By power: one of the next three above him, one of the three below, and one of the six below these.
static std::vector<ScoreRival> drawRivals(const Player& p, Dice& dice) {
    constexpr int weaker = 6, equal = 3, stronger = 3;
    std::vector<std::pair<int32_t, int32_t>> byPower;
    for (const int32_t id : rivalsOfOtherServers(p.world)) byPower.emplace_back(powerOf(whoIs(p.world, id)), id);
    std::ranges::sort(byPower);
    // Id 0 sorts before the rivals' ids, so one of equal power counts as above him.
    const auto above = std::ranges::lower_bound(byPower, std::pair{powerOf(p), 0}) - byPower.begin();
    // The twelve candidates begin nine places below him. With 100 rivals and above = 40 they are
    // 31 to 36, 37 to 39 and 40 to 42. At the ends the clamp moves them inwards, so above = 100
    // begins at 88. It counts on twelve rivals or more.
    auto next =
        byPower.begin() + std::clamp<ptrdiff_t>(above - weaker - equal, 0, std::ssize(byPower) - weaker - equal - stronger);
    std::vector<ScoreRival> drawn;
    // This order gives each opponent his place, and with it the 10, 15 or 20 points.
    for (const int among : {weaker, equal, stronger}) {
        drawn.push_back({next[dice.below(among)].second});
        next += among;
    }
    return drawn;
}

static std::vector<PVPCSPlayerInfo> opponentsOf(const Player& p) {
    std::vector<PVPCSPlayerInfo> all;
    for (size_t place = 0; const ScoreRival& rival : p.kept<ScoreFighter>().rivals) {
        // place moves on before a missing lord is skipped, so the others keep the points of their
        // own places.
        const int32_t points = pointsWon[std::min(place++, std::size(pointsWon) - 1)];
        const Player* lord = p.world.player(rival.id);
        if (!lord) continue;
        all.push_back({.zoneId = serverOf(*lord),
                       .enemy = profileOf(*lord).asListEntry(0),
                       .serverName = serverNameOf(*lord),
                       .score = points,
                       .defeated = rival.beaten,
                       .merit = points});
    }
    return all;
}

static void look(Player& p, const STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_REQUEST&, Answer& a) {
    if (!isOpen()) return a.reply(STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE{.result = closed});
    ScoreFighter his = fighter(p);
    // Only a record without opponents gets new ones here, as in a new week; those of yesterday
    // stay.
    if (his.rivals.empty()) his.rivals = drawRivals(p, a.dice);
    // Stored first, since opponentsOf and stateOf read the record and not this copy.
    p.kept<ScoreFighter>() = his;
    a.reply(STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE{
        .enemies = opponentsOf(p), .rewardsTaken = his.rewardsTaken, .state = stateOf(p)});
}

// Free after three victories, then three times a day.
static void refresh(Player& p, const STRUCT_NCS_ROLE_PVPCS_REFRESH_ENEMY_REQUEST&, Answer& a) {
    constexpr int32_t tooPoor = 1, over = 2;
    using Reply = STRUCT_NCS_ROLE_PVPCS_REFRESH_ENEMY_RESPONSE;
    if (!isOpen()) return a.reply(Reply{.result = over});
    ScoreFighter his = fighter(p);
    // Also true of an empty list, so a first draw costs nothing.
    const bool allBeaten = std::ranges::all_of(his.rivals, &ScoreRival::beaten);
    // pay stands last, so it is reached only when some opponent is unbeaten and the free refreshes
    // are used up.
    if (!allBeaten && his.refreshes >= freeRefreshes && !pay(p, {ingots(refreshPrice)}, a))
        return a.refuse(Reply{.result = tooPoor});
    // Paid refreshes aren't counted, so the number stops at 3 and the reply doesn't go below 0.
    if (!allBeaten && his.refreshes < freeRefreshes) ++his.refreshes;
    his.rivals = drawRivals(p, a.dice);
    p.kept<ScoreFighter>() = his;
    a.reply(Reply{.enemies = opponentsOf(p), .freeRefreshes = freeRefreshes - his.refreshes});
}

// ---- Fights

static void challenge(Player& p, const STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_REQUEST& ask, Answer& a) {
    constexpr int32_t refused = 2;
    using Reply = STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_RESPONSE;
    if (!isOpen()) return a.reply(Reply{.result = closed});
    ScoreFighter his = fighter(p);
    const auto rival = std::ranges::find(his.rivals, ask.roleId, &ScoreRival::id);
    // A defeat leaves the opponent unbeaten, so he can be challenged again while fights are left.
    if (rival == his.rivals.end() || rival->beaten || his.fights >= fightsADay + his.bought)
        return a.reply(Reply{.result = refused});
    Reply reply{.fight = fight(sideOf(p), sideOf(whoIs(a.world, rival->id)), FightType::ScoreFight, newSeed())};
    if (reply.fight.timeline.empty()) return a.reply(Reply{.result = refused});    // a side has no heroes

    const bool won = rival->beaten = reply.fight.isWin;
    // The place in the draw decides: beating the third brings 20 points and as much merit, losing
    // to any of them 2.
    reply.score = reply.merit = won ? pointsWon[rival - his.rivals.begin()] : pointsLost;
    ++his.fights;
    his.wins += won;
    his.score += reply.score;
    // Has to be stored before stateOf, which works out his rank and what is left from the record.
    p.kept<ScoreFighter>() = his;
    give(p, {points(RV_MERIT, reply.merit)}, a);
    did(p, Deed::CrossServerFight, 1, a);
    a.push(stateOf(p));
    a.reply(reply);
}

static void buyFights(Player& p, const STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_REQUEST& ask, Answer& a) {
    constexpr int32_t refused = 1;
    ScoreFighter his = fighter(p);
    if (!isOpen() || ask.count < 1 || ask.count > purchasesAllowed(p) - his.bought)
        return a.reply(STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_RESPONSE{refused});
    int64_t price = 0;
    // Each purchase of the day has its own price: with 2 bought, 3 more cost the rows 3, 4 and 5
    // together.
    for (int32_t number = his.bought + 1; number <= his.bought + ask.count; ++number)
        if (const BuyCrossTableData* row = BuyCrossTableData::getById(number)) price += row->price;
    if (!pay(p, {ingots(price)}, a)) return a.refuse(STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_RESPONSE{refused});
    his.bought += ask.count;
    p.kept<ScoreFighter>() = his;
    a.reply(STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_RESPONSE{});    // the game counts along
}

static void takeMerit(Player& p, const STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_REQUEST& ask, Answer& a) {
    ScoreFighter his = fighter(p);
    const PvpCrossSvrWuxunTableData* row = PvpCrossSvrWuxunTableData::getById(ask.id);
    // The id of a row is the number of victories it needs. isOpen isn't asked, so he can also
    // claim after the fights have closed, unless sendMerit has marked the row.
    if (!row || his.wins < row->id || std::ranges::count(his.rewardsTaken, row->id))
        return a.reply(STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_RESPONSE{});
    his.rewardsTaken.push_back(row->id);
    p.kept<ScoreFighter>() = his;
    give(p, {points(RV_MERIT, row->reward)}, a);
    a.reply(STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_RESPONSE{true});
}

ANSWERS(ranks, look, refresh, challenge, buyFights, takeMerit)

// ---- The week

static void payRanks(const Period&, const Period& begun, Answer& a) {
    if (!begun.is("eve")) return;
    // The period "scores" is over, so pointsOf gives the rivals their full points and the ranking
    // is final.
    const std::vector<int32_t> ranking = scoreRanking(a.world);
    for (const Player* p : a.world.accounts()) {
        const int32_t rank = rankAmong(ranking, p->id), drop = dropOfRank<CrossPvpRankRewardTableData>(rank);
        if (!drop) continue;
        Amounts prizes = roll(drop);
        // Ranks with a row in this table get its item on top of the drop.
        if (const auto* best = CrossPvpBeforeThreeRewardTableData::getById(rank)) prizes.push_back(inBag(best->item, 1));
        deliverGoods(whoIs(a.world, p->id), "The score fights are over",
                     format("Your points of this week make you No. %d of all servers.", rank), prizes, a);
    }
}

// The merit for their victories that they haven't taken.
static void sendMerit(const Period&, const Period& begun, Answer& a) {
    if (!begun.is("eve")) return;
    for (Player* p : a.world.accounts()) {
        ScoreFighter his = fighter(*p);
        Amounts merit;
        for (const auto& [wins, row] : PvpCrossSvrWuxunTableData::dataMap) {
            if (his.wins < wins || std::ranges::count(his.rewardsTaken, wins)) continue;
            // Marked as taken like a claim of his own, so takeMerit doesn't pay it again.
            his.rewardsTaken.push_back(wins);
            merit.push_back(points(RV_MERIT, row->reward));
        }
        if (merit.empty()) continue;
        p->kept<ScoreFighter>() = his;
        deliverRest(*p, "Peak merit for victories", merit, a);
    }
}

static void joinTheWeek(Player& p, Answer&) {
    if (std::as_const(p).kept<ScoreFighter>().asStrongAs == 0) return;
    ScoreFighter& his = p.kept<ScoreFighter>();
    // Ties asStrongAs to this week; in the next, fighter() drops it.
    his.season = phase().season;
    // Gives him victories to match his points, at the 15 for an equal opponent. At 50 per cent and
    // half time, 230 points make 15 victories.
    his.wins = pointsOf(float(his.asStrongAs) / 100) / pointsWon[1];
}

// His fights and refreshes are whole again, and the open screen counts by them.
static void tellAtMidnight(Player& p, Answer& a) {
    // Stores nothing: stateOf reads through fighter(), which already shows the counts of the new
    // day.
    if (isOpen()) a.push(stateOf(p));
}

HOOKS(onFirstLogin(joinTheWeek), onNewDay(tellAtMidnight), onPhase(peakWeek, payRanks), onPhase(peakWeek, sendMerit))

static void setWins(Player& p, const Words& w, Answer& a) {
    // Sets the victories alone, which open the merit rewards; score and rank stay as they are.
    ScoreFighter his = fighter(p);
    his.wins = w.number(0);
    p.kept<ScoreFighter>() = his;
    a.push(stateOf(p));
}
static const Orders orders{{"scorewins", "N", setWins}};

}    // namespace server
