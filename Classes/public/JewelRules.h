// Jewels, and the graves in which they lie: what the game and its server agree on.
#pragma once

namespace jewels {

inline constexpr int takesJewels = 1;      // the jewelKind of equipment that does
inline constexpr int forABetterOne = 4;    // equal ones

}    // namespace jewels

namespace graves {

inline constexpr int count = 6, raidsADay = 20, freeRaids = 3;

}    // namespace graves
