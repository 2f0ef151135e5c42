// The arena of the own server.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/arena.h"

struct RoleArena {
    PvpLogClient pvpLog;    // the newest last, at most 20
    STRUCT_NCS_ROLE_ARENA_GETBOXDATA arenaBoxes;
    std::vector<PVP_LIST_INFO> pvpTopList;
    bool arenaChallengeFlag = false;
    bool multiFightActive = false, fiveFightMode = false;
};
