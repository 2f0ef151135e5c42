// The contest for contest money, its revenge and its shop.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/arena.h"
#include "protocol/contest.h"
#include "protocol/contestlist.h"

struct RoleContest {
    std::vector<CONTEST_ENEMY_DATA> contestEnemies;
    bool opponentsAreStale = false;    // the next visit asks for others
    bool cameFromHub = false;          // and goes back there
    int64_t othersLockedUntil = 0;     // the button that asks for them
    STRUCT_NCS_ROLE_GET_REVENGE_LIST_RESPONSE revengeList;
    RoleContestExchangeList contestExchange;
    std::vector<int> contestList;    // boxes taken today
    std::string beatenName;          // for the chest after a replay
    int coinsWon = 0;

    // A plunder of several enemies, which the sweep list carries on.
    std::vector<int> quickPlunderTargets;    // those still to come
    int quickPlunderCount = 0;
    bool quickPlunderDone = false;
};
