/*
 * Names the fields of the flower messages in the order in which they travel. Nothing here is
 * optional: each field goes along with its message even when it is 0 or empty.
 */
#include "protocol/flower.h"

#include "protocol/Catalogue.h"

WALK(FLOWER_LOG_ITEM) { w(kind, roleId, name, count, time); }

WALK(STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_RESPONSE) {
    w(roleId, name, headFrameId, headId, level, flowerCount, titleId, log);
}

WALK(STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_REQ) { w(roleId); }
WALK(STRUCT_NCS_ROLE_FLOWER_INFO) { w(value1, sentToday, staminaList, log, friendIds); }
WALK(STRUCT_NCS_FRIEND_SEND_FLOWER_REQ) { w(roleId, kind); }
// The friend's details go last and whole, with their own log.
WALK(STRUCT_NCS_FRIEND_SEND_FLOWER_RESPONSE) { w(roleId, gain, stamina, details); }
WALK(STRUCT_FLOWER_RANKLIST_ITEM) { w(roleId, rank, name, headFrameId, level, flowerCount, rewardNum, headId, value1); }
WALK(STRUCT_NCS_FRIEND_RANK_LIST_REQUEST) { w(page); }
WALK(STRUCT_NCS_FRIEND_RANK_LIST_RESPONSE) { w(lastPage, value1, value2, value3, players); }
WALK(FlowerTypeNeed) { w(coinCost, goldCost, vipLevel, value1, value2); }

#include "protocol/flower.ids"
