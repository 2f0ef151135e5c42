// Levies, friends who work for them, explorations, mining across servers.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/exploration.h"
#include "protocol/friend.h"
#include "protocol/levy.h"
#include "protocol/mining.h"

struct RoleLevy {
    RoleZhengShou levy;
    bool collectState = false;                             // fewer than five workers are out
    std::vector<CSFriendVisitRewardData> friendBubbles;    // what friends have left
    bool friendBubbleFlag = true, levyRankFlag = false;
    std::map<int, ExpoloreData> explorations;

    STRUCT_NCS_ROLE_CROSS_MINING_SUMMARY_RESPONSE crossMining;
    CrossMiningEnemyMoreData crossMiningEnemy;
    CSCrossMiningMall crossMiningMall;
    int crossMiningValues[4] = {}, crossMiningMallValue = 0, crossMiningEnemyValue = 0;
};
