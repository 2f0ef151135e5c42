/*
 * Lists the fields of the friend, work, visit and present messages in the order in which they
 * travel. Single actions, such as adding a friend or using a worker, send the result first and the
 * rest only when it is 0. Requests without fields have an empty walk.
 */
#include "protocol/friend.h"

#include "protocol/Catalogue.h"

WALK(CSFriendRoleBase) { w(roleId, level, power, name, headId, headFrameId, online, value1, visiting, titleId); }
WALK(STRUCT_NC_FRIEND_GET_FRIENDS) {}
WALK(STRUCT_NS_FRIEND_GET_FRIENDS) { w(friends, recommended, friendIds); }
WALK(STRUCT_NC_FRIEND_FIND_FRIEND) { w(name); }
WALK(STRUCT_NS_FRIEND_FIND_FRIEND) { w(found); }
WALK(STRUCT_NC_FRIEND_ADD_FRIEDN) { w(roleId); }
// After a failure neither the new friend nor fresh recommendations arrive; the list is then
// absent, not sent empty.
WALK(STRUCT_NS_FRIEND_ADD_FRIEDN) { w(result); if (result == 0) w(friendAdded, recommended); }
WALK(STRUCT_NC_FRIEND_DEL_FRIEND) { w(roleId); }
// The role id is repeated only on success, so a failed answer does not tell whom it was about.
WALK(STRUCT_NS_FRIEND_DEL_FRIEND) { w(result); if (result == 0) w(roleId, recommended); }
WALK(CSFriendWorker) { w(value1, startTime, dropItemId, dropCount); }
WALK(CSFriendRoleWorkData) { w(roleId, level, name, headId, headFrameId, freePlaces, titleId); }
WALK(STRUCT_NC_FRIEND_ASK_WORK) {}
WALK(STRUCT_NS_FRIEND_ASK_WORK) { w(workers, farms, recommended, workUsesToday); }
WALK(STRUCT_NC_FRIEND_USE_WORKER) { w(roleId); }
WALK(STRUCT_NS_FRIEND_USE_WORKER) { w(result); if (result == 0) w(work); }
WALK(STURCT_NC_FRIEND_TAKE_WORK_GIFT) { w(roleId); }
WALK(STURCT_NS_FRIEND_TAKE_WORK_GIFT) { w(result); if (result == 0) w(silver, work, reward, itemId); }
// Unlike the answer for a single gift, this one sends all its fields whatever the result is, so a
// reader has to expect them after a failure too.
WALK(STURCT_NS_FRIEND_TAKE_ALL_WORK_GIFT) { w(result, silver, work, rewards, itemIds); }
WALK(WorkLogProtocol) { w(kind, name, gold, time, diamonds, itemId, itemCount); }
WALK(STRUCT_NC_FRIEND_ASK_WORK_LOG) {}
WALK(STRUCT_NS_FRIEND_ASK_WORK_LOG) { w(logs); }
WALK(CSVisitLog) { w(kind, name, time, roleId); }
WALK(STRUCT_NCS_FRIEND_ASK_VISIT_LOG) {}
WALK(STRUCT_NCS_FRIEND_ASK_VISIT_LOG_RTN) { w(logs); }
// Both signs travel together, so a sender that changes one has to give the other its present
// value.
WALK(STRUCT_NCS_FRIEND_SEND_REDSIGN) { w(flowerLogSign, visitLogSign); }
WALK(STRUCT_NCS_FRIEND_VISIT_REWARD_LOG_REDSIGN) { w(workLogSign); }
WALK(CSFriendVisitRewardData) { w(entryId, rewardKind, count, name); }
WALK(STRUCT_NCS_FRIEND_SEND_FRIEND_VISIT_REWARD) { w(visitRewards); }
WALK(STRUCT_NCS_FRIEND_TAKE_FRIEND_VISIT_REWARD) { w(entryId, bubbleIndex); }
// Returns both numbers of the request, so that the answer can be matched to its bubble.
WALK(STRUCT_NCS_FRIEND_TAKE_FRIEND_VISIT_REWARD_RTN) { w(entryId, bubbleIndex, reward); }
WALK(FriendsInfo) { w(name, value1, value2, value3); }
WALK(FriendsPresentInfo) { w(name1, name2, value1); }
WALK(STRUCT_NCS_ROLE_GET_FRIENDS_BONUS_REQUEST) { w(value1, names); }
WALK(STRUCT_NCS_ROLE_GET_FRIENDS_BONUS_RESPONSE) { w(result, bonusIndex); }
WALK(STRUCT_NCS_ROLE_GET_FRIENDS_PVE_INFO_REQUEST) { w(names); }
WALK(STRUCT_NCS_ROLE_GET_FRIENDS_PVE_INFO_RESPONSE) { w(friends, names); }
WALK(STRUCT_NCS_ROLE_FRIENDS_SEND_PRESENT_REQUEST) { w(names); }
WALK(STRUCT_NCS_ROLE_FRIENDS_SEND_PRESENT_RESPONSE) { w(value1, names); }
WALK(STRUCT_NCS_ROLE_FRIENDS_OPEN_PRESENT_REQUEST) { w(names); }
WALK(STRUCT_NCS_ROLE_FRIENDS_OPEN_PRESENT_RESPONSE) { w(value1, names1, names2); }
WALK(STRUCT_NCS_ROLE_FRIENDS_INQUIRE_PRESENT_REQUEST) {}
WALK(STRUCT_NCS_ROLE_FRIENDS_INQUIRE_PRESENT_RESPONSE) { w(presents); }

#include "protocol/friend.ids"
