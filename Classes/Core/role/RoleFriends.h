// Friends and flowers.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/flower.h"
#include "protocol/friend.h"

struct RoleFriends {
    STRUCT_NS_FRIEND_GET_FRIENDS friends;
    STRUCT_NS_FRIEND_FIND_FRIEND friendSearch;
    STRUCT_NCS_FRIEND_SEND_REDSIGN friendRedSign;
    STRUCT_NCS_ROLE_FLOWER_INFO flowerInfo;
    std::set<int> friendInvitations;

    // The ids are known from the login on, the list when its page was opened.
    bool isFriend(int32_t roleId) const {
        return std::ranges::count(friends.friendIds, roleId) > 0 ||
               std::ranges::count(friends.friends, roleId, &CSFriendRoleBase::roleId) > 0;
    }
};
