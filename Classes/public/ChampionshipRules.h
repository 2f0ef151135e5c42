// The championship of all servers: its week, and what the player may do in it. In four divisions pairs of heroes qualify, and
// the best 64 knock each other out.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

namespace championship {

inline constexpr int divisions = 4, heroesOfPair = 2, places = 64, groups = 8, placesOfGroup = 8, rounds = 6;
inline constexpr int fightsOfStage = 10, secondsOfFight = 30, pointsForWin = 10, pointsForLoss = 3;

// Each round of the knock-out has two: line-ups and bets are open, and then it is fought.
enum Status : int { NotRunning, Resting, SignUp1, Fights1, Results1, SignUp2, Fights2, Results2, FirstRound, Over = 20 };

constexpr bool isQualifying(int status) { return status >= SignUp1 && status <= Results2; }
constexpr bool isKnockOut(int status) { return status >= FirstRound && status <= Over; }
constexpr bool isPreparation(int status) { return isKnockOut(status) && status < Over && status % 2 == 0; }
constexpr bool isFought(int status) { return status == Fights1 || status == Fights2 || (isKnockOut(status) && status % 2 == 1); }
constexpr int roundsDecided(int status) { return isKnockOut(status) ? (status - FirstRound) / 2 : 0; }

// Whose group stands in each slot of the last eight. In the groups, the same order lets the best ones meet late.
inline constexpr std::array<int, 8> seats{0, 7, 3, 4, 1, 6, 2, 5};

// ---- The week: seconds from Monday on

struct Step {
    const char* name;
    int status, start;
};
inline constexpr int hour = 3600, minute = 60, lengthOfWeek = 168 * hour;
inline constexpr Step week[] = {{"signup1", SignUp1, 0},
                                {"fights1", Fights1, 20 * hour},
                                {"results1", Results1, 20 * hour + 5 * minute},
                                {"signup2", SignUp2, 24 * hour},
                                {"fights2", Fights2, 44 * hour},
                                {"results2", Results2, 44 * hour + 5 * minute},
                                {"last64", 8, 48 * hour},
                                {"last64fight", 9, 60 * hour + 30 * minute},
                                {"last32", 10, 60 * hour + 35 * minute},
                                {"last32fight", 11, 69 * hour + 30 * minute},
                                {"last16", 12, 69 * hour + 35 * minute},
                                {"last16fight", 13, 84 * hour + 30 * minute},
                                {"last8", 14, 84 * hour + 35 * minute},
                                {"last8fight", 15, 93 * hour + 30 * minute},
                                {"last4", 16, 93 * hour + 35 * minute},
                                {"last4fight", 17, 108 * hour + 30 * minute},
                                {"final", 18, 108 * hour + 35 * minute},
                                {"finalfight", 19, 117 * hour + 30 * minute},
                                {"over", Over, 117 * hour + 35 * minute},
                                {"resting", Resting, 120 * hour}};

int64_t endOf(int status, int64_t now);         // in the week of `now`; 0: it is none of these
int64_t endOfRound(int status, int64_t now);    // of the fights that it prepares, else the same

// ---- The player. Divisions count from 1

const std::vector<int64_t>& pairOf(int division);    // the uuids of his heroes there
bool isInBracket(int division);
bool takesHeroes(int division);    // a line-up of his counts there
bool mayChangeLineUps();           // in the knock-out
int freeSeat();                    // the first division in which he has one; 0: none

}    // namespace championship
