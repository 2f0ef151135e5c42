// Mining across servers: what the game and its server reckon alike.
#pragma once

namespace mining {

inline constexpr int lowestLevel = 75, lowestGuildLevel = 6;
inline constexpr int ore = 2300001;    // what mines yield, and the shop's coin
inline constexpr int bestCave = 5, priceOfTheBest = 300, vipOfTheBest = 11;

int yieldOf(int cave);    // of a run that nobody robs
int lootOf(int cave);     // what each robber takes of it
int mallRenewals(int vip);

}    // namespace mining
