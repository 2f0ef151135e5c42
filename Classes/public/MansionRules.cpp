/*
 * Reads the mansion's prices and yields from the configuration by key.
 */
#include "Classes/public/MansionRules.h"

#include "Classes/public/CMakeConfigInt.h"
#include "base/Format.h"

int mansion::expOfOffering() { return CMakeConfigInt::GetValueToInt("MASTER_SHENXIANG_GIVE_EXP_PER_LONGLING", 1); }

int mansion::goldPatrolPrice(int patrolsDone) {
    constexpr int priced = 3;
    if (patrolsDone < 0 || patrolsDone >= priced) return 0;
    // Keys count from 1: with no patrols done it reads MASTER_PATROL_COUNT1, with two
    // MASTER_PATROL_COUNT3.
    return CMakeConfigInt::GetValueToInt(format("MASTER_PATROL_COUNT%d", patrolsDone + 1), 1);
}
