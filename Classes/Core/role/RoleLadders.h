// Ladders across servers: score, top ladder, peak ladder.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/crossladder.h"
#include "protocol/finalladder.h"
#include "protocol/rankfight.h"

struct RoleLadders {
    bool idle = true;    // false while a match is being sought
    STRUCT_NS_ROLE_CROSS_RANK_SCORE_AND_RANK crossRankScore;
    STRUCT_NCS_CROSS_TIANTI_FIGHTEND_RTN crossLadderFightEnd;

    STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_RESPONSE topLadder;
    CrossFinalEnemyInfo topEnemy;    // being fought
    int topEnemyPosition = 0, topFightValue = 0, topChallengeValue = 0, topPvpEntry = 0;
    bool topTimeFlag = false, topAnimFlag = false;
    int topTimeState = 0, topAnimTime = 0;
    std::string topLadderText;
    std::vector<int64_t> topTeamUuids;

    bool peakRankFlag = false;
    int scoreFightClosed = 0, peakRoleValue = 0, peakExchangeValue = 0, peakEntryValue = 0;
    std::map<int, int> peakExchangeCounts;
    bool topChallengeFlag = false, guessSkipFlag = false, topSkipSet = false, topSkipFlag = false, peakSkipResult = false;
};
