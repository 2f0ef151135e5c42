// What the mansion's screens and its server agree on.
#pragma once

namespace mansion {

inline constexpr int lowestLevel = 55;      // of the player, for all but the foreyard
inline constexpr int timber = 1970001;      // renovates
inline constexpr int incense = 1970002;     // is offered to statues
inline constexpr int silverForExp = 100;    // of the war flag

int expOfOffering();                     // of a statue, for one incense
int goldPatrolPrice(int patrolsDone);    // 0: no price is set for so many

}    // namespace mansion
