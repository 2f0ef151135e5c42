// The bracket of a stage without its pictures: who stands where, which lines are lit, and what each match offers.
#pragma once

#include "Classes/public/TournamentRules.h"

#include <cstdint>
#include <string>

namespace protocol {
struct CrossLeiTaiPlayerInfoClient;
struct CrossLeiTaiTeamInfoClient;
}    // namespace protocol

namespace tournament {

// A player of the first stage, or a team of the second.
struct Entrant {
    int32_t id = 0;          // of the role or the team
    bool present = false;    // else the place is empty
    bool own = false;
    int progress = 0;    // rounds won: 3 lead into the final, 4 win it
    bool bet = false;    // the player has bet on him, in the running round
    int stake = -1, supporters = 0;
    std::string server, name;    // only teams name their server
    int headId = 0, level = 0, power = 0;
    std::vector<int> figureIds;    // masters
};
Entrant entrantOf(const protocol::CrossLeiTaiPlayerInfoClient&);
Entrant entrantOf(const protocol::CrossLeiTaiTeamInfoClient&);

using Half = std::array<Entrant, halfPlaces>;    // downwards

struct Bracket {
    Stage stage;
    int state, round;
    int shown;    // rounds whose pairs are known
    Half left, right;
    bool mayManage;    // the own team

    const Half& half(bool isRight) const { return isRight ? right : left; }
    int present() const;    // in both halves
};
Bracket bracketNow(Stage);

bool isKnownIn(Stage, int state);    // whether the stage has a bracket then
int roundsShown(Stage, int state, int round, int edition);
int captionRowFor(int state, int round, int edition);    // of CrossLeitaiBtnTypeTableData; 0: none
bool offersManagement(const Bracket&);

// ---- Heads

enum class Fate : uint8_t { Open, Through, Out };
Fate fateOf(const Entrant&, int shown);

// ---- Lines: one from each slot, one from each match of the first round, and two that lead to the last match of the half

inline constexpr int slotLines = 8, pairLines = 4, halfLines = 2, allLines = slotLines + pairLines + halfLines;
std::array<bool, allLines> litLines(const Half&);

// ---- Matches

enum class Offer : uint8_t { Undecided, Bets, BetsClosed, Replay, Bye, Fight };

struct Match {
    Offer offer = Offer::Undecided;
    bool isDeserted = false;    // a bye to which nobody comes
    bool isLit = false;
    Entrant left, right;    // empty while nobody has come so far
};

// Four of the first round, two of the second, and the one that decides the half.
enum MatchOfHalf { FirstRound = 0, SecondRound = 4, LastOfHalf = 6, matchesOfHalf };
using HalfMatches = std::array<Match, matchesOfHalf>;

// What a state says nothing about stays as it was.
void updateHalf(HalfMatches&, const Bracket&, bool isRight);
void updateFinal(Match&, const Bracket&);

}    // namespace tournament
