// What game and server agree on about the battles for cities, and the camp.
#pragma once

#include <algorithm>

namespace siege {

// ---- A round, in seconds. Fights last as long as the longest of them.
inline constexpr int ordersSeconds = 30, movesSeconds = 3, marchSeconds = 8, reckoningSeconds = 8;
inline constexpr int fightSeconds(int duels) { return duels ? 5 + 3 * duels : 2; }    // as the game plays them
inline constexpr int lastRound = 12;                                                  // then the defenders have won

// ---- Provisions
inline constexpr int fodderARound = 10, mostCarried = 100;
inline int deliveryTo(int supplyLimit, int carried, int stock) {
    return std::max(std::min({supplyLimit, mostCarried - std::max(carried, 0), stock}), 0);
}

// ---- What a battle pays each who has signed up for it
struct Pay {
    int coins, experience, silver;
};
inline constexpr Pay payFor(int winReward, bool won) {
    return won ? Pay{winReward, 20000, 20000} : Pay{winReward / 2, 10000, 10000};
}

// ---- Building and engines
inline constexpr int buildSeconds = 600, enginesADay = 9, mostEngines = 99;
inline constexpr int refundOf(int cost, int count) { return int(long(cost) * count * 6 / 10); }
// Engines stand in the attackers' camp, and before the gate.
inline constexpr bool hasEngines(int atlasId) { return atlasId == 1 || atlasId == 6; }

}    // namespace siege
