// What the screens of the arena tournament ask: where it stands, its brackets and line-ups, bets, and the player's own team.
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Renaming.h"
#include "Classes/public/StaticData/ChampionshipTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "base/Lookup.h"
#include "protocol/role.h"
#include "protocol/tournamentstate.h"
#include "server/Rivals.h"
#include "server/answers/Pvp/tournament.h"
#include "server/masters.h"
#include "server/whoIs.h"

namespace server {

using namespace tournament;

// Answers the screens of the running tournament. The state and round given by tournamentTime
// decide what is shown and what may be changed. Sign-up, line-up and bets are written to the
// player's TournamentEntry, while a team's order and name go into the world's Tournament, where
// everybody sees them. The two bracket lists are built in one place each, for the player who
// enters and for the push that follows a bet, so both tell the same.
static int32_t errorCode(const char* type) { return ErrorCode::getIdByType(type, 1); }

// ---- The hub

static bool mayUpdate(const Player& p) { return tournamentTime().state == BetweenStages && ownTeamOf(p); }

static CrossLeiTaiHistoryChampionClient lastChampion(const Tournament& now) {
    // The champions of the edition just before this one, not the latest on record: in edition 5
    // the key is 4.
    const PastChampions last = valueIn(now.past, now.edition - 1);
    CrossLeiTaiHistoryChampionClient champion{last.teamId, last.serverName, last.teamName};
    // A member whose figure has no row in the master table is left out, so the list can be shorter
    // than the team was.
    for (const LeiTaiCrossHistory& member : last.members)
        if (const MasterTableData* master = MasterTableData::getById(member.figureId))
            champion.members.push_back({0, member.name, master->figure});
    return champion;
}

static void summary(Player& p, const STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_REQUEST&, Answer& a) {
    const Tournament& now = runningTournament(a);
    const auto [state, round] = tournamentTime();
    // The function is written with its namespace because the local reference now hides it. The
    // same seconds serve all three countdowns of the reply, whichever stage is running.
    const int32_t left = tournamentWeek.at(server::now()).secondsLeft();
    int32_t signUps = 64;    // rivals, who are never seen doing so
    // The flag adds 0 or 1, so with three players signed up the hub shows 67.
    for (const Player* other : a.world.accounts()) signUps += other->kept<TournamentEntry>().signedUp;
    tellTournamentDots(p, a);
    a.reply(STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_RESPONSE{.edition = now.edition,
                                                        .state = state,
                                                        .round = round,
                                                        .signUpSeconds = left,
                                                        .playersSeconds = left,
                                                        .teamsSeconds = left,
                                                        .signUps = signUps,
                                                        .signedUp = p.kept<TournamentEntry>().signedUp,
                                                        .canUpdateLineUp = mayUpdate(p),
                                                        .champion = lastChampion(now)});
}

static bool registerLineUp(Player& p) {
    const Registered lineUp = lineUpNow(p);
    // Without heroes nothing is stored and an earlier line-up stays. An empty stored line-up can
    // therefore be read as never registered, which ownLineUp does.
    if (lineUp.heroes.empty()) return false;
    p.kept<TournamentEntry>().lineUp = lineUp;
    return true;
}

static void signUp(Player& p, const STRUCT_NCS_ROLE_LEITAI_JION_REQUEST&, Answer& a) {
    runningTournament(a);
    // A second sign-up is turned away here, before registerLineUp could replace the line-up;
    // changing it is left to update.
    const bool open = tournamentTime().state == SignUp && !std::as_const(p).kept<TournamentEntry>().signedUp;
    if (!open || !registerLineUp(p)) return a.refuse(STRUCT_NCS_ROLE_LEITAI_JION_RESPONSE{1});
    // Set only after a line-up was stored, so whoever signs up here has heroes to fight with.
    p.kept<TournamentEntry>().signedUp = true;
    a.reply(STRUCT_NCS_ROLE_LEITAI_JION_RESPONSE{});
}

static void update(Player& p, const STRUCT_NCS_ROLE_LEITAI_UPDATE_LINEUP_REQUEST&, Answer& a) {
    runningTournament(a);
    // There are two times for a change: during sign-up for those who have signed up, and between
    // the stages for those who have a team.
    const bool open = mayUpdate(p) || (tournamentTime().state == SignUp && std::as_const(p).kept<TournamentEntry>().signedUp);
    // The line-up is touched only if the time is right. A closed time and a line-up without heroes
    // both answer 1.
    a.reply(STRUCT_NCS_ROLE_LEITAI_UPDATE_LINEUP_RESPONSE{open && registerLineUp(p) ? 0 : 1});
}

// ---- The brackets

static int32_t headOf(const World& world, int32_t roleId) { return std::as_const(whoIs(world, roleId)).value(RV_HEAD); }

// Outside of its stage a bracket shows the bets on the final.
static int32_t roundOfBets(TournamentStage stage) {
    // In round 3 of its own stage a bracket shows the supporters of round 3. In the other stage,
    // or while the round is 0, it shows those of the last round.
    const TournamentTime time = tournamentTime();
    return time.stage() == stage && time.round ? time.round : rounds;
}

static std::vector<CrossLeiTaiPlayerInfoClient> playersFor(const Player& p) {
    const TournamentTime time = tournamentTime();
    const auto& lineUps = p.world.kept<TournamentLineUps>().players;
    // The player's bet is looked up only while this stage runs. At other times no party is marked
    // as his.
    const auto* bet = time.stage() == FourSeas ? betOf(p, FourSeas, time.round) : nullptr;
    std::vector<CrossLeiTaiPlayerInfoClient> list;
    for (const Party& party : p.world.kept<Tournament>().players.places) {
        CrossLeiTaiPlayerInfoClient& entry = list.emplace_back();
        // An empty place keeps its blank entry instead of being skipped, so that an entry's index
        // in the list stays the index of the place in the bracket.
        if (!party.id) continue;
        // Level and power are those of the registered line-up, while name, head and figure follow
        // what the player is now.
        const Side side = valueIn(lineUps, party.id).side;
        // On a party he did not bet on the stake is told as -1, where the lists of fought matches
        // tell 0.
        const bool isTarget = bet && bet->target == party.id;
        entry = {.roleId = party.id,
                 .level = side.level,
                 .name = whoIs(p.world, party.id).name(),
                 .headId = headOf(p.world, party.id),
                 .power = side.power,
                 .progress = party.progress,
                 .bet = isTarget,
                 .stake = isTarget ? bet->stake : -1,
                 .supporters = supportersOf(p.world, FourSeas, roundOfBets(FourSeas), party.id),
                 .figureId = masterOf(whoIs(p.world, party.id))};
    }
    return list;
}

static std::vector<CrossLeiTaiTeamInfoClient> teamsFor(const Player& p) {
    const TournamentTime time = tournamentTime();
    const auto* bet = time.stage() == EightWilds ? betOf(p, EightWilds, time.round) : nullptr;
    std::vector<CrossLeiTaiTeamInfoClient> list;
    for (const Party& team : p.world.kept<Tournament>().teams.places) {
        CrossLeiTaiTeamInfoClient& entry = list.emplace_back();
        // As with the players, a blank entry holds the empty place. It also keeps front() below
        // from being asked of a place without a team.
        if (!team.id) continue;
        // Whoever fights first lends the team his head and his server's name, so a new order of
        // fighters can change both.
        const int32_t captain = team.fighters.front();
        const bool isTarget = bet && bet->target == team.id;
        entry = {.teamId = team.id,
                 .serverId = team.id,
                 .serverName = serverNameOf(whoIs(p.world, captain)),
                 .teamName = team.name,
                 .headId = headOf(p.world, captain),
                 .progress = team.progress,
                 .bet = isTarget,
                 .stake = isTarget ? bet->stake : -1,
                 .supporters = supportersOf(p.world, EightWilds, roundOfBets(EightWilds), team.id)};
        // Only the first teamSize fighters have a figure; the entry after them is one of the same
        // members again.
        for (size_t i = 0; i < teamSize; ++i) entry.figureIds.push_back(masterOf(whoIs(p.world, team.fighters[i])));
    }
    return list;
}

void tellBracket(const Player& p, Answer& a) {
    const auto [state, round] = tournamentTime();
    // The states are compared by their order: those after BetweenStages belong to the teams, and
    // the earlier ones, sign-up included, get the players' bracket with state, round and seconds.
    if (state > BetweenStages) return a.to(p).push(STRUCT_NS_ROLE_LEITAI_BAHUANG_PUSH_FIGHT_RESULT{teamsFor(p)});
    const int32_t left = tournamentWeek.at(now()).secondsLeft();
    a.to(p).push(STRUCT_NS_ROLE_LEITAI_SIHAI_PUSH_FIGHT_RESULT{state, round, left, playersFor(p)});
}

void tellTournamentDots(const Player& p, Answer& a) {
    // Both dots are worked out afresh from what is stored, so a caller has to mark a reward as
    // taken before it calls this.
    a.to(p).push(STRUCT_NS_ROLE_PUSH_LEITAI_INFO{.bets = betRewardWaits(p), .fights = fightRewardWaits(p)});
}

// By the same row as the buttons of the hub.
static bool isOpen(TournamentStage stage, const Tournament& now) {
    const int32_t state = tournamentTime().state;
    // During sign-up the brackets of the last edition can still be visited. In edition 1 there are
    // none.
    const bool past = state == SignUp && now.edition > 1;
    // This too rests on the order of the states: the players' bracket opens with its bets and
    // stays open through the teams' stage, while the teams' opens only with its own bets.
    return past || (stage == FourSeas ? state >= FourSeasBets : state >= EightWildsBets);
}

static void enterPlayers(Player& p, const STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_RESPONSE;
    if (!isOpen(FourSeas, runningTournament(a))) return a.reply(Reply{errorCode("TOURNAMENT_CLOSED")});
    const auto [state, round] = tournamentTime();
    a.reply(Reply{0, state, round, tournamentWeek.at(now()).secondsLeft(), playersFor(p)});
}

static void enterTeams(Player& p, const STRUCT_NCS_ROLE_LEITAI_ENTER_BAHUANG_LEITAI_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_ENTER_BAHUANG_LEITAI_RESPONSE;
    if (!isOpen(EightWilds, runningTournament(a))) return a.reply(Reply{.result = errorCode("TOURNAMENT_CLOSED")});
    // Without a team the id is 0 and managing is not offered. Having one is enough to be offered
    // it here, but teamToLead still asks for the right state.
    const Party* own = ownTeamOf(p);
    a.reply(Reply{.state = tournamentTime().state,
                  .teamsSeconds = tournamentWeek.at(now()).secondsLeft(),
                  .ownTeamId = own ? own->id : 0,
                  .canManage = own != nullptr,
                  .teams = teamsFor(p)});
}

// ---- Bets

// The type of an error, or null.
static const char* objection(const Player& p, const Tournament& now, const STRUCT_NCS_ROLE_LEITAI_GUESS_REQUEST& ask) {
    const TournamentTime time = tournamentTime();
    // This comes first because the stage and round used below are those of the bets now open.
    if (!time.takesBets()) return "ROUND_HAS_BEGUN";
    // One bet a round, whatever its target or stake.
    if (betOf(p, time.stage(), time.round)) return "BET_IS_PLACED";
    const KnockOut& bracket = now.of(time.stage());
    const Party* party = partyWith(bracket, ask.targetId);
    // The target must have come through the round before and have somebody to meet: for round 3
    // its progress has to be 2. One who was knocked out earlier stands lower and is refused.
    const bool fights = party && party->progress == time.round - 1 && opponentOf(bracket, *party, time.round);
    // An unknown stake has no row and is refused. bet() relies on this when it reads the cost from
    // the row without asking again.
    return fights && stakeRow(roundRow(time.stage(), time.round), ask.stake) ? nullptr : "FAILED";
}

static void bet(Player& p, const STRUCT_NCS_ROLE_LEITAI_GUESS_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_GUESS_RESPONSE;
    const TournamentTime time = tournamentTime();
    const char* error = objection(p, runningTournament(a), ask);
    // Paying is tried last, after every other objection, so a bet that is refused for its target,
    // time or stake costs nothing.
    if (!error && !pay(p, {ingots(stakeRow(roundRow(time.stage(), time.round), ask.stake)->cost)}, a))
        error = "NOT_ENOUGH_INGOTS";
    if (error) return a.refuse(Reply{.result = errorCode(error)});
    // Stored before the bracket is told, since playersFor and teamsFor find the bet again through
    // betOf.
    p.kept<TournamentEntry>().bets.push_back({time.stage(), time.round, ask.targetId, ask.stake});
    tellBracket(p, a);    // the game shows the bet by this
    a.reply(Reply{});
}

// ---- Line-ups

template<class Reply> static Reply asLineUp(const Player& whose, const Registered& lineUp) {
    // Serves the replies for the own and for another's line-up, which share these fields. The
    // result is left at its default.
    return {.name = whose.name(), .power = lineUp.side.power, .heroes = lineUp.heroes, .formationId = lineUp.side.formation};
}

static void ownLineUp(Player& p, const STRUCT_NCS_ROLE_LEITAI_LOOK_SELF_LINEUP_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_LOOK_SELF_LINEUP_RESPONSE;
    // Shows what was registered, which may differ from the heroes he uses now.
    const Registered& own = std::as_const(p).kept<TournamentEntry>().lineUp;
    a.reply(own.heroes.empty() ? Reply{.result = errorCode("NOT_IN_TOURNAMENT")} : asLineUp<Reply>(p, own));
}

static void lineUp(Player&, const STRUCT_NCS_ROLE_LEITAI_LOOK_ROLE_LINEUP_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_LOOK_ROLE_LINEUP_RESPONSE;
    // Searched among the line-ups of the single players; those of the teams are kept apart and
    // read by membersOf.
    const Registered* found = findIn(std::as_const(a.world).kept<TournamentLineUps>().players, ask.roleId);
    a.reply(found ? asLineUp<Reply>(whoIs(a.world, ask.roleId), *found) : Reply{.result = errorCode("FAILED")});
}

static std::vector<CrossLeiTaiTeamMemberInfoClient> membersOf(const World& world, const Party& team, size_t count) {
    const auto& lineUps = world.kept<TournamentLineUps>().teams;
    std::vector<CrossLeiTaiTeamMemberInfoClient> members;
    // Count sets how much of the team is told: teamSize leaves out the one who fights again, the
    // full size shows him as well. The second bound covers a team with fewer fighters.
    for (size_t i = 0; i < count && i < team.fighters.size(); ++i) {
        const Registered lineUp = valueIn(lineUps, team.fighters[i]);
        members.push_back({.roleId = team.fighters[i],
                           .level = lineUp.side.level,
                           .name = whoIs(world, team.fighters[i]).name(),
                           .headId = headOf(world, team.fighters[i]),
                           .power = lineUp.side.power,
                           .heroes = lineUp.heroes,
                           .formationId = lineUp.side.formation});
    }
    return members;
}

static void team(Player&, const STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_LINEUP_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_LINEUP_RESPONSE;
    const Party* found = partyWith(std::as_const(a.world).kept<Tournament>().teams, ask.teamId);
    // Others see each member once, without learning who fights the extra duel.
    if (found) a.reply(Reply{.members = membersOf(a.world, *found, teamSize)});
    else a.reply(Reply{.result = errorCode("FAILED")});
}

// ---- The player's own team. It is led while bets are open.

static Party* teamToLead(Player& p) {
    const Party* own = ownTeamOf(p);
    // Null stands for no team as well as for the wrong time, and both callers refuse either way.
    if (!own || tournamentTime().state != EightWildsBets) return nullptr;
    // ownTeamOf gives a team that can only be read, so the same one is looked up by id in the
    // world that may be changed. The pointer leads into this vector and holds only while no places
    // are added or removed.
    std::vector<Party>& teams = p.worldToChange().kept<Tournament>().teams.places;
    return &*std::ranges::find(teams, own->id, &Party::id);
}

static void ownTeam(Player& p, const STRUCT_NCS_ROLE_LEITAI_LOOK_MY_TEAM_MEMBER_FIGHT_POS_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_LOOK_MY_TEAM_MEMBER_FIGHT_POS_RESPONSE;
    const Party* own = ownTeamOf(p);
    // Looking is allowed at any time, unlike reorder and rename, which go through teamToLead.
    if (!own) return a.reply(Reply{.result = errorCode("FAILED")});
    a.reply(Reply{.renamed = own->renamed, .teamName = own->name, .members = membersOf(a.world, *own, own->fighters.size())});
}

// The same four in any order, and one of them once more.
static void reorder(Player& p, const STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_RESPONSE;
    Party* own = teamToLead(p);
    // Taking the first teamSize entries needs a list at least that long, so the sizes are compared
    // before this is called.
    const auto fourOf = [](const std::vector<int32_t>& ids) { return std::span(ids).first(teamSize); };
    // With fighters 1, 2, 3, 4 and then 3, the order 2, 1, 4, 3 and then 1 is accepted. 2, 2, 4, 3
    // is no permutation and is refused, and so is a stranger in the last place.
    if (!own || ask.members.size() != own->fighters.size() ||
        !std::ranges::is_permutation(fourOf(ask.members), fourOf(own->fighters)) || !own->has(ask.members[decider]))
        return a.refuse(Reply{.result = 1});
    // The order decides who meets whom, as duel n is fought by entry n of each team. It also moves
    // the first place, whose holder stands for the team in the brackets.
    own->fighters = ask.members;
    a.reply(Reply{.members = membersOf(a.world, *own, own->fighters.size())});
}

static void rename(Player& p, const STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_NAME_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_NAME_RESPONSE;
    Party* own = teamToLead(p);
    // A team is renamed once at most, and only while bets on round 1 are open. The pointer is
    // tested first because own is null for those who may not lead.
    const bool mayRename = own && !own->renamed && tournamentTime().round == 1;
    if (!mayRename || !renaming::isName(ask.teamName, longestTeamName)) return a.refuse(Reply{.result = 1});
    own->name = ask.teamName;
    // Kept with the team and not with the player, so one member's renaming uses up the chance for
    // all of them.
    own->renamed = true;
    a.reply(Reply{.teamName = own->name});
}

ANSWERS(summary, signUp, update, enterPlayers, enterTeams, bet, ownLineUp, lineUp, team, ownTeam, reorder, rename)

}    // namespace server
