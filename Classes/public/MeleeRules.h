// The melee between servers: a day to sign up, and five to fight, each with ten minutes of rest at its end.
#pragma once

#include <algorithm>
#include <cstdint>

namespace melee {

enum Phase { NoMelee, BeforeMelee, SignUp, Draw, Fights, Rest, LastRest };
int ExchangeTimeToState();    // the phase now
int phaseAt(int64_t secondsSinceStart);
int64_t today();    // the running day, from 0

inline constexpr int day = 86400, length = 6 * day, restBegins = day - 600;
inline constexpr int heroesNeeded = 8, fightsADay = 3, triesADay = 3, bouts = 4, boutsToWin = 3;

// By the bouts that the attacker has won, whatever number the server gives.
constexpr int attackersScore(int won) { return 10 * std::clamp(won, 0, bouts) + (won >= boutsToWin ? 60 : 30); }
constexpr int defendersScore(int won) { return 5 * (bouts - std::clamp(won, 0, bouts)); }

constexpr int winRate(int wins, int fights) { return fights < 1 ? 0 : int(int64_t{wins} * 100 / fights); }    // in per cent

enum class Reward { Ahead, Claimable, Taken };
Reward rewardState(int score);    // of a row of CrossMeleeScoreRewardTableData
bool rewardWaits();
bool logIsNew();    // he was attacked, and hasn't looked

}    // namespace melee
