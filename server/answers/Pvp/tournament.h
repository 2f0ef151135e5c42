// What the server keeps of the arena tournament. Nothing is made before somebody asks for it: then the running week is played up
// to now, with all who have signed up.
#pragma once

#include "Classes/public/TournamentRules.h"
#include "protocol/arena.h"
#include "protocol/tournament.h"
#include "server/Clock.h"
#include "server/Fight.h"
#include "server/goods.h"

namespace server {

using tournament::EightWilds, tournament::FourSeas;
using TournamentStage = tournament::Stage;

extern const Mode tournamentWeek;

struct TournamentTime {
    int32_t state{}, round{};
    TournamentStage stage() const { return state > tournament::BetweenStages ? EightWilds : FourSeas; }
    bool takesBets() const { return state == tournament::betsOf(stage()); }
};
TournamentTime tournamentTime();

// A line-up as it was registered. Fights and replays know no other.
struct Registered {
    Side side;
    std::vector<PVP_LIST_INFO_HERO_INFO> heroes;
    FIELDS(side, heroes)
};

// A player, or the team of a server.
struct Party {
    int32_t id{};                     // a role or a server; 0: an empty place
    std::string name;                 // of a team
    std::vector<int32_t> fighters;    // role ids: one, or four in their order and who fights the decider
    int32_t progress{};               // rounds won
    bool renamed{};
    FIELDS(id, name, fighters, progress, renamed)

    bool has(int32_t roleId) const { return std::ranges::count(fighters, roleId) > 0; }
};

struct Match {
    int32_t round{};      // 0: a preliminary fight
    Party left, right;    // as they were
    int32_t leftSupporters{}, rightSupporters{};
    int32_t seed{};
    std::vector<int32_t> lost;    // for each duel, whether the left side has lost it
    FIELDS(round, left, right, leftSupporters, rightSupporters, seed, lost)

    bool leftWon() const { return 2 * std::ranges::count(lost, 0) > std::ssize(lost); }
    bool isOf(int32_t first, int32_t second) const {
        return (left.id == first && right.id == second) || (left.id == second && right.id == first);
    }
};

struct KnockOut {
    int32_t edition{};            // the last one stays until the next is drawn
    std::vector<Party> places;    // sixteen, the strongest first; the last one is empty
    std::vector<Match> matches;
    FIELDS(edition, places, matches)
};

struct PastChampions {
    std::vector<LeiTaiHistory> players;    // by rank
    int32_t teamId{};
    std::string teamName, serverName;
    std::vector<LeiTaiCrossHistory> members;
    FIELDS(players, teamId, teamName, serverName, members)
};

struct Tournament {
    int32_t edition{};    // 0: nobody has asked yet
    KnockOut players, teams;
    std::map<int32_t, PastChampions> past;    // by edition
    FIELDS(edition, players, teams, past)

    const KnockOut& of(TournamentStage stage) const { return stage == FourSeas ? players : teams; }
    KnockOut& of(TournamentStage stage) { return stage == FourSeas ? players : teams; }
};
KEPT(Tournament, "tournament")

// Apart, since they are large and seldom change.
struct TournamentLineUps {
    std::map<int32_t, Registered> players, teams;    // by role id
    FIELDS(players, teams)

    const std::map<int32_t, Registered>& of(TournamentStage stage) const { return stage == FourSeas ? players : teams; }
};
KEPT(TournamentLineUps, "tournamentlineups")

// What a player has of the running edition.
struct TournamentEntry {
    bool signedUp{};
    Registered lineUp;    // as he has last registered it
    struct Bet {
        int32_t stage{}, round{}, target{}, stake{};
        bool taken{};
        FIELDS(stage, round, target, stake, taken)
    };
    std::vector<Bet> bets;
    struct Taken {
        int32_t stage{}, round{}, opponent{};
        FIELDS(stage, round, opponent)
        bool operator==(const Taken&) const = default;
    };
    std::vector<Taken> taken;    // rewards of fights
    FIELDS(signedUp, lineUp, bets, taken)
};
KEPT(TournamentEntry, "tournamententry")

const Tournament& runningTournament(Answer&);    // sets it up when it is asked for first

Registered lineUpNow(const Player&);
const Party* partyWith(const KnockOut&, int32_t id);
const Party* ownTeamOf(const Player&);                                    // null: he is in none
const Party* opponentOf(const KnockOut&, const Party&, int32_t round);    // null: nobody, or it isn't decided yet
const TournamentEntry::Bet* betOf(const Player&, TournamentStage, int32_t round);
int32_t supportersOf(const World&, TournamentStage, int32_t round, int32_t id);
PVPFightInfo duelOf(const World&, const TournamentLineUps&, TournamentStage, const Match&, size_t number);

// Pushes the bracket of the running stage, and the red dots.
void tellBracket(const Player&, Answer&);
void tellTournamentDots(const Player&, Answer&);

// ---- Rewards that wait (tournamentlog.cpp)
bool betRewardWaits(const Player&), fightRewardWaits(const Player&);
Amounts tournamentRewardsLeft(const Player&);    // all of them

}    // namespace server
