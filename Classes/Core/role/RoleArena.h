// The arena of the own server.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/arena.h"

struct RoleArena {
    PvpLogClient pvpLog;    // the newest last, at most 20
    STRUCT_NCS_ROLE_ARENA_GETBOXDATA arenaBoxes;
    int bestRank = 0;                   // as last told; 0: not yet
    int lastChallenge = 0;              // a server second: the cool-down counts from it
    std::vector<int32_t> likedToday;    // role ids

    bool isArenaChallengeFight = false;    // of the coming replay
    int sweepCount = 0;                    // which of a series of sweeps was sent last; 0: none runs
};
