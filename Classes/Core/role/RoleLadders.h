// Ladders across servers: the ladder, the score fights, the final ladder.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/crossladder.h"
#include "protocol/crossscore.h"
#include "protocol/finalladder.h"
#include "protocol/rankfight.h"

struct RoleLadders {
    bool idle = true;    // false while a match is being sought
    STRUCT_NS_ROLE_CROSS_RANK_SCORE_AND_RANK crossRankScore;
    STRUCT_NCS_CROSS_TIANTI_FIGHTEND_RTN crossLadderFightEnd;

    // ---- The cross-server hub
    int scoreFightClosed = 0;    // not 0: the other servers can't be reached
    int peakEnterType = 0;       // what the hub opens at once: 1 the score fights, 2 the final ladder
    STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE hub;    // as it was seen last
    int64_t hubTime = 0;                                      // and when
    std::map<int, int> exchanges;                             // in its shop: times by row

    // ---- The score fights
    STRUCT_NS_PVPCS_SCORE_AND_RANK scoreFights;
    std::vector<int32_t> scoreRewardsTaken;    // milestones of victories

    // ---- The final ladder
    STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_RESPONSE finalLadder;    // as it was seen last
    int64_t finalLadderTime = 0;                                  // and when
    bool qualified = false;
    int finalFightsLeft = 0;
    CrossFinalEnemyInfo finalTarget;    // challenged last, or seen in a replay
    bool finalFightPays = false;        // the last fight was a challenge and no replay
};
