// Levies, friends who work for them, explorations, mining across servers.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/exploration.h"
#include "protocol/friend.h"
#include "protocol/levy.h"
#include "protocol/mining.h"

struct RoleLevy {
    RoleZhengShou levy;
    std::vector<CSFriendVisitRewardData> visitRewards;    // what visitors have left on the farm
    bool visitBubbleFree = true;                          // none of them is being taken
    STRUCT_NS_FRIEND_ASK_WORK work;                       // the farms of friends, and the player's workers there
    bool workerFree = false;                              // fewer than five are out
    bool workLogSign = false;                             // their log has news
    std::map<int, ExpoloreData> explorations;

    STRUCT_NCS_ROLE_CROSS_MINING_SUMMARY_RESPONSE crossMining;
    CrossMiningEnemyMoreData crossMiningEnemy;
    CSCrossMiningMall crossMiningMall;
    int crossMiningValues[4] = {}, crossMiningMallValue = 0, crossMiningEnemyValue = 0;
};
