// The arena tournament: sixteen players, and then the teams of the servers, each in a knock-out of four rounds.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/CountOn.h"

#include <array>
#include <vector>

struct CrossLeiTaiGuessTableData;

namespace tournament {

enum Stage : int { FourSeas, EightWilds };    // of players, of teams. Messages count them from 1

// Each round of a stage has two: bets are open, and then it is fought.
enum State : int { NotYet, SignUp, Closed, FourSeasBets, FourSeasFights, BetweenStages, EightWildsBets, EightWildsFights, Over };
constexpr int betsOf(Stage stage) { return stage == FourSeas ? FourSeasBets : EightWildsBets; }
constexpr int fightsOf(Stage stage) { return stage == FourSeas ? FourSeasFights : EightWildsFights; }

inline constexpr int rounds = 4, places = 16, halfPlaces = 8;
inline constexpr int teamSize = 4, decider = 4;    // the place of who fights when it stands 2:2
inline constexpr int longestTeamName = 14;         // a Chinese character counts as two letters
inline constexpr int coin = 94;                    // an item in the bag

// Which entry of the list stands in each slot of the bracket: those of the left half downwards, then those of the right one.
// So the first ones of the list meet late.
inline constexpr std::array<int, places> slots{0, 8, 4, 12, 2, 10, 6, 14, 1, 9, 5, 13, 3, 11, 7, 15};

// ---- CrossLeiTaiRoundTableData. Preliminary fights are round 0 of the players.
constexpr int roundRow(Stage stage, int round) { return stage == EightWilds ? plus(round, 10) : round; }
const CrossLeiTaiGuessTableData* stakeRow(int roundRow, int stake);    // null: there is no such
std::vector<DROPITEM> fightPrize(Stage, int round, bool won);
std::vector<DROPITEM> betPrize(Stage, int round, int stake, bool won);    // a lost one brings half of each

}    // namespace tournament
