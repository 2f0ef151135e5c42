// Levies, friends who work for them, explorations.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/exploration.h"
#include "protocol/friend.h"
#include "protocol/levy.h"

struct RoleLevy {
    RoleZhengShou levy;
    std::vector<CSFriendVisitRewardData> visitRewards;    // what visitors have left on the farm
    bool visitBubbleFree = true;                          // none of them is being taken
    STRUCT_NS_FRIEND_ASK_WORK work;                       // the farms of friends, and the player's workers there
    bool workerFree = false;                              // fewer than five are out
    bool farmHasPlace = true;                             // for one more of them, as far as he has seen
    bool workLogSign = false;                             // their log has news
    std::map<int, ExpoloreData> explorations;
};
