// What is left of the arena tournament's fights: their rewards and those of bets, their replays, and the champions.
#include "Classes/public/CMakeConfigInt.h"
#include "base/Lookup.h"
#include "server/Rivals.h"
#include "server/answers/Pvp/tournament.h"
#include "server/whoIs.h"

namespace server {

using namespace tournament;

// Settles and shows what the tournament's matches leave behind. Small helpers narrow the stored
// brackets to those of the running edition, and then to the matches a player fought in or bet on;
// the two lists, the dots, the two reward requests and the sum of what is left all build on that
// selection. What has been collected is kept with the player in TournamentEntry: a key for a
// fight, a flag on a bet. Replays and past champions read the world's tournament instead and ask
// nothing of the player.
static constexpr TournamentStage stages[] = {FourSeas, EightWilds};
static int32_t errorCode(const char* type) { return ErrorCode::getIdByType(type, 1); }
static const Tournament& tournamentOf(const Player& p) { return p.world.kept<Tournament>(); }

// ---- The player's matches

// Of this edition. A bracket of the last one is still to be seen, but settled.
static std::span<const Match> matchesNow(const Player& p, TournamentStage stage) {
    // The span looks into the bracket's own vector, so it and the pointers that later helpers take
    // from it hold only while the matches are not changed.
    const KnockOut& bracket = tournamentOf(p).of(stage);
    return bracket.edition == tournamentOf(p).edition ? std::span(bracket.matches) : std::span<const Match>();
}

static std::vector<const Match*> matchesOf(const Player& p, TournamentStage stage) {
    std::vector<const Match*> his;
    // One side is enough, so a loser's matches are listed too. A player with no match in this
    // stage gets an empty list.
    for (const Match& match : matchesNow(p, stage))
        if (match.left.has(p.id) || match.right.has(p.id)) his.push_back(&match);
    return his;
}
// Left and leftWon gives true, and so does not left and not leftWon. The player must be in the
// match, for an outsider would be counted as the right side.
static bool hasWon(const Player& p, const Match& match) { return match.left.has(p.id) == match.leftWon(); }
static const Party& opponentIn(const Match& match, const Player& p) { return match.left.has(p.id) ? match.right : match.left; }

// The opponent belongs to the key because one player may have several matches in a round. The key
// is kept with the player and not on the match, since both sides collect their own prize for it,
// as does each member of a team.
static TournamentEntry::Taken keyOf(const Player& p, TournamentStage stage, const Match& match) {
    return {stage, match.round, opponentIn(match, p).id};
}
static bool isTaken(const Player& p, TournamentStage stage, const Match& match) {
    return std::ranges::count(p.kept<TournamentEntry>().taken, keyOf(p, stage, match)) > 0;
}

// Null until it is fought.
static const Match* matchOf(const Player& p, const TournamentEntry::Bet& bet) {
    // A bet on a match of an earlier edition finds nothing here either, because matchesNow hands
    // out an empty span for it.
    const std::span<const Match> all = matchesNow(p, TournamentStage(bet.stage));
    // A bet knows its stage, its round and whom it backs, but not the opponent, so the target is
    // looked for on both sides.
    const auto match = std::ranges::find_if(
        all, [&](const Match& m) { return m.round == bet.round && (m.left.id == bet.target || m.right.id == bet.target); });
    return match == all.end() ? nullptr : &*match;
}

// ---- Rewards

static void addPrize(Amounts& to, const std::vector<DROPITEM>& prize) {
    // Rows with a count of zero or less are dropped here, so whoever gives or adds up these
    // amounts meets positive ones only.
    for (const DROPITEM& item : prize)
        if (item.count > 0) to.push_back(item);
}
// The loser's prize is looked up as well; fightPrize decides by the last argument what he gets.
static void addPrize(Amounts& to, const Player& p, TournamentStage stage, const Match& match) {
    addPrize(to, fightPrize(stage, match.round, hasWon(p, match)));
}
static void addPrize(Amounts& to, const TournamentEntry::Bet& bet, const Match& match) {
    // This is the comparison of hasWon, by target: a bet on the right side gives false, and it is
    // won when leftWon is false too. It relies on matchOf having found the target on one of the
    // sides.
    const bool won = (match.left.id == bet.target) == match.leftWon();
    addPrize(to, betPrize(TournamentStage(bet.stage), bet.round, bet.stake, won));
}

bool betRewardWaits(const Player& p) {
    // A lost bet waits as well until it is taken, since only the flag and the match are looked at
    // and not the size of the prize.
    return std::ranges::any_of(p.kept<TournamentEntry>().bets, [&](const auto& bet) { return !bet.taken && matchOf(p, bet); });
}
bool fightRewardWaits(const Player& p) {
    return std::ranges::any_of(stages, [&](TournamentStage stage) {
        return std::ranges::any_of(matchesOf(p, stage), [&](const Match* match) { return !isTaken(p, stage, *match); });
    });
}

// This only reads. Nothing is marked as taken, so a second call gives the same sum until the
// rewards are really collected.
Amounts tournamentRewardsLeft(const Player& p) {
    Amounts all;
    for (const TournamentStage stage : stages)
        for (const Match* match : matchesOf(p, stage))
            if (!isTaken(p, stage, *match)) addPrize(all, p, stage, *match);
    // A bet already taken skips the search and counts like one whose match is not fought: both
    // give null and add nothing.
    for (const auto& bet : p.kept<TournamentEntry>().bets)
        if (const Match* match = bet.taken ? nullptr : matchOf(p, bet)) addPrize(all, bet, *match);
    // Equal goods become one entry: two amounts of the same kind and id with counts 100 and 50
    // leave as one of 150. The map also puts the result in order of kind, then id.
    std::map<std::pair<int32_t, int64_t>, int64_t> sums;
    for (const Amount& amount : all) sums[{amount.kind, amount.id}] += amount.count;
    all.clear();
    for (const auto& [what, count] : sums) all.emplace_back(what.first, what.second, count);
    return all;
}

// Messages count brackets one higher than TournamentStage does. The check comes before the cast in
// takeFightReward, so that only these two stages reach the prize lookup.
static bool isStage(int32_t bracket) { return bracket == FourSeas + 1 || bracket == EightWilds + 1; }

static void takeFightReward(Player& p, const STRUCT_NCS_ROLE_LEITAI_GET_FIGHT_REWARD_REQUEST& ask, Answer& a) {
    STRUCT_NCS_ROLE_LEITAI_GET_FIGHT_REWARD_RESPONSE reply{ask.bracket, ask.preliminary, ask.round, 0, ask.opponentRoleId};
    if (isStage(ask.bracket)) {
        const auto stage = TournamentStage(ask.bracket - 1);
        for (const Match* match : matchesOf(p, stage)) {
            // Without an opponent's id any match of that round will do. If there were two of them,
            // the first request would settle one, the second the other, and a third would fail.
            const bool isIt =
                match->round == ask.round && (!ask.opponentRoleId || opponentIn(*match, p).id == ask.opponentRoleId);
            if (!isIt || isTaken(p, stage, *match)) continue;
            Amounts prize;
            addPrize(prize, p, stage, *match);
            // The key must be stored before the dots are told, because fightRewardWaits looks for
            // it again; otherwise the dot would still count this fight.
            p.kept<TournamentEntry>().taken.push_back(keyOf(p, stage, *match));
            give(p, prize, a);
            tellTournamentDots(p, a);
            return a.reply(reply);
        }
    }
    // One answer covers a wrong bracket, a round in which he did not fight and a reward he already
    // has.
    reply.result = errorCode("FAILED");
    a.reply(reply);
}

static void takeBetReward(Player& p, const STRUCT_NCS_ROLE_LEITAI_GET_GUESS_REWARD_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_GET_GUESS_REWARD_RESPONSE;
    for (TournamentEntry::Bet& bet : p.kept<TournamentEntry>().bets) {
        // The cheap comparisons come first, and matchOf is asked only for an untaken bet of that
        // bracket and round. A bet whose match is not fought yet gives null and is passed over.
        const Match* match = bet.stage + 1 == ask.bracket && bet.round == ask.round && !bet.taken ? matchOf(p, bet) : nullptr;
        if (!match) continue;
        // Set ahead of the dots for the same reason as the key of a fight: betRewardWaits reads
        // this flag.
        bet.taken = true;
        Amounts prize;
        addPrize(prize, bet, *match);
        give(p, prize, a);
        tellTournamentDots(p, a);
        return a.reply(Reply{ask.bracket, ask.round});
    }
    a.reply(Reply{ask.bracket, ask.round, errorCode("FAILED")});
}

// ---- The two lists

// One side of a match as each list tells it.
struct SideOfMatch {
    // Refers to the party inside the match and to the player's own bet, so it must not outlive
    // either. It is built and used up within list().
    const Party& party;
    int32_t supporters;
    bool won;
    const TournamentEntry::Bet* bet;    // null: not on him
};

static CrossLeiTaiSiHaiDuiZhanRoleInfoClient asPlayer(const World& world, const SideOfMatch& side) {
    // The level comes from the line-up registered for the tournament, while name and head are
    // those the player has now.
    const Registered lineUp = valueIn(world.kept<TournamentLineUps>().players, side.party.id);
    return {.roleId = side.party.id,
            .level = lineUp.side.level,
            .name = whoIs(world, side.party.id).name(),
            .headId = std::as_const(whoIs(world, side.party.id)).value(RV_HEAD),
            .bet = side.bet != nullptr,
            .stake = side.bet ? side.bet->stake : 0,
            .supporters = side.supporters,
            .won = side.won};
}

static CrossLeiTaiBaHuangDuiZhanTeamInfoClient asTeam(const World& world, const SideOfMatch& side) {
    // The first fighter stands for the whole team, lending it his server's name and his head, so a
    // team must have at least one.
    const Player& captain = whoIs(world, side.party.fighters.front());
    return {.teamId = side.party.id,
            .serverId = side.party.id,
            .serverName = serverNameOf(captain),
            .teamName = side.party.name,
            .headId = captain.value(RV_HEAD),
            .bet = side.bet != nullptr,
            .stake = side.bet ? side.bet->stake : 0,
            .supporters = side.supporters,
            .won = side.won};
}

// Works for both replies, as each has playerFights and teamFights. The sides stay as the match has
// them; the player is not moved to the left.
static void list(auto& reply, const Player& p, TournamentStage stage, const Match& match, bool canTake,
                 const TournamentEntry::Bet* bet) {
    // Gives the bet to the side it backs and null to the other. For own fights there is no bet,
    // and both sides get null.
    const auto onIt = [&](const Party& party) { return bet && bet->target == party.id ? bet : nullptr; };
    const SideOfMatch left{match.left, match.leftSupporters, match.leftWon(), onIt(match.left)},
        right{match.right, match.rightSupporters, !match.leftWon(), onIt(match.right)};
    if (stage == FourSeas)
        reply.playerFights.push_back({match.round == 0, match.round, asPlayer(p.world, left), asPlayer(p.world, right), canTake});
    else reply.teamFights.push_back({match.round, asTeam(p.world, left), asTeam(p.world, right), canTake});
}

static void ownFights(Player& p, const STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_REQUEST&, Answer& a) {
    runningTournament(a);
    const Party* team = ownTeamOf(p);
    STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_RESPONSE reply{.ownRoleId = p.id, .ownTeamId = team ? team->id : 0};
    for (const TournamentStage stage : stages)
        for (const Match* match : matchesOf(p, stage)) list(reply, p, stage, *match, !isTaken(p, stage, *match), nullptr);
    a.reply(reply);
}

static void ownBets(Player& p, const STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_REQUEST&, Answer& a) {
    runningTournament(a);
    STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_RESPONSE reply;
    // A bet appears here only once its match has been fought; until then matchOf gives null.
    for (const auto& bet : std::as_const(p).kept<TournamentEntry>().bets)
        if (const Match* match = matchOf(p, bet)) list(reply, p, TournamentStage(bet.stage), *match, !bet.taken, &bet);
    a.reply(reply);
}

// ---- Replays. Two ids name a match, and the first of them stands left.

static const Match* matchBetween(const Tournament& now, TournamentStage stage, int32_t first, int32_t second) {
    // Unlike matchesNow this does not compare editions, so a bracket still on show from the last
    // one can be replayed. The sides may stand the other way round than asked, which the callers
    // put right.
    const std::vector<Match>& all = now.of(stage).matches;
    const auto match = std::ranges::find_if(all, [=](const Match& m) { return m.isOf(first, second); });
    return match == all.end() ? nullptr : &*match;
}

static PVPFightInfo replayOf(const World& world, TournamentStage stage, const Match& match, size_t duel, int32_t left) {
    PVPFightInfo fight = duelOf(world, world.kept<TournamentLineUps>(), stage, match, duel);
    // If the match has 7 on the left and 9 on the right, asking with 9 first gives the fight as
    // the enemy saw it.
    return match.left.id == left ? fight : seenByEnemy(fight);
}

static void watch(Player&, const STRUCT_NCS_ROLE_LEITAI_SIHAI_WATCH_FIGHT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_SIHAI_WATCH_FIGHT_RESPONSE;
    const Match* match = matchBetween(runningTournament(a), FourSeas, ask.leftRoleId, ask.rightRoleId);
    // Players meet in a single duel, so its number is 0.
    if (match) a.reply(Reply{.fight = replayOf(a.world, FourSeas, *match, 0, ask.leftRoleId)});
    else a.reply(Reply{errorCode("FAILED")});
}

static void teamFight(Player&, const STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_FIGHT_DETAILS_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_FIGHT_DETAILS_RESPONSE;
    const Match* match = matchBetween(runningTournament(a), EightWilds, ask.leftTeamId, ask.rightTeamId);
    if (!match) return a.reply(Reply{errorCode("FAILED")});
    // From here on left and right mean the sides as asked, and whatever is read from the match by
    // side has to be turned along with them.
    const bool turned = match->left.id != ask.leftTeamId;
    const Party &left = turned ? match->right : match->left, &right = turned ? match->left : match->right;
    const auto& lineUps = std::as_const(a.world).kept<TournamentLineUps>().teams;
    const auto fighterOf = [&](const Party& team, size_t duel) -> STRUCT_LEITAI_FIGHT_DETAILS_ONE_SIDE {
        // The fighters stand in the order of the duels, so a team needs at least as many entries
        // as the match has duels.
        const int32_t id = team.fighters[duel];
        const Side side = withTodaysName(valueIn(lineUps, id).side, a.world);
        return {side.level, side.name, std::as_const(whoIs(a.world, id)).value(RV_HEAD), side.power};
    };
    const auto serverOfTeam = [&](const Party& team) { return serverNameOf(whoIs(a.world, team.fighters.front())); };
    Reply reply{.fight = {.leftTeamId = left.id,
                          .leftServerName = serverOfTeam(left),
                          .leftTeamName = left.name,
                          .rightTeamId = right.id,
                          .rightServerName = serverOfTeam(right),
                          .rightTeamName = right.name}};
    // The flag of each duel is flipped when the sides were swapped: a lost value of 0 gives true
    // as the match stands and false when turned.
    for (size_t duel = 0; duel < match->lost.size(); ++duel)
        reply.fight.duels.push_back(
            {int32_t(duel), (match->lost[duel] == 0) != turned, fighterOf(left, duel), fighterOf(right, duel)});
    a.reply(reply);
}

static void watchDuel(Player&, const STRUCT_NCS_ROLE_LEITAI_CROSS_WATCH_FIGHT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_CROSS_WATCH_FIGHT_RESPONSE;
    const Match* match = matchBetween(runningTournament(a), EightWilds, ask.leftTeamId, ask.rightTeamId);
    // The position is checked against the duels really fought: with three entries in lost, 0 to 2
    // can be watched.
    if (!match || ask.position < 0 || size_t(ask.position) >= match->lost.size()) return a.reply(Reply{errorCode("FAILED")});
    a.reply(Reply{.fight = replayOf(a.world, EightWilds, *match, size_t(ask.position), ask.leftTeamId)});
}

// ---- Past champions

static void champions(Player&, const STRUCT_NCS_ROLE_LEITAI_HISTORY_REQUEST& ask, Answer& a) {
    const auto& past = runningTournament(a).past;
    // Edition 0 asks for the latest, which is the last key of the ordered map. While there is no
    // past, the 0 stays and is sent back.
    const int32_t edition = ask.edition == 0 && !past.empty() ? past.rbegin()->first : ask.edition;
    const PastChampions then = valueIn(past, edition);
    // The bracket is only echoed: the single champions and the winning team are both sent
    // whichever was asked for.
    a.reply(STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE{.bracket = ask.bracket,
                                                    .edition = edition,
                                                    .champions = then.players,
                                                    .teamName = then.teamName,
                                                    .serverName = then.serverName,
                                                    .members = then.members});
}

ANSWERS(takeFightReward, takeBetReward, ownFights, ownBets, watch, teamFight, watchDuel, champions)

}    // namespace server
