/*
 * Walks the arena's requests and replies. A request and its reply often share one id and differ
 * only in the record used for each direction. Opponent lists and rank lists both hold
 * PVP_LIST_INFO, so a change to its walk alters both replies.
 */
#include "protocol/arena.h"

#include "protocol/Catalogue.h"

// Sizes add up to 4 + 1 + 4 x 4 = 21 bytes, the number in FIXED; a new field changes both.
WALK(PVP_LIST_INFO_HERO_INFO) { w(heroId, level, power, starLevel, jueXingLevel, value1); }

WALK(PVP_LIST_INFO) {
    w(roleId, name, headId, level, rank, power, heroes, flags, value1, rankTitleId, likes, guildName, headFrameId, titleId);
}

WALK(PvpLogItemClient) { w(time, kind, value1, name, number1, number2, value2); }
WALK(PvpLogClient) { w(items); }
WALK(STRUCT_NCS_PVP_LIST_INFO_REQUEST) {}
// The challenges field packs two counts: 203 means 3 challenges left today and 2 resets used.
WALK(STRUCT_NCS_PVP_LIST_INFO_RESPONSE) { w(ownRank, bestRank, rewardTime, value1, fightTime, challenges, targets); }
WALK(STRUCT_NCS_PVP_START_REQUEST) { w(roleId); }
WALK(STRUCT_NCS_PVP_START_RESPONSE) { w(value1, fight); }
WALK(STRUCT_NCS_PVP_AENA_RANK_LIST_REQUEST) { w(page); }
WALK(STRUCT_NCS_PVP_AENA_RANK_LIST_RESPONSE) { w(page, ownRank, ownLikes, liked, players); }
WALK(STRUCT_NC_PVP_CLEAR_CHALLENGE_TIME) {}
WALK(STRUCT_NCS_PVP_REWARD_REQUEST) {}
WALK(STRUCT_NCS_PVP_REWARD_RESPONSE) { w(reward); }
WALK(STRUCT_NC_PVP_RESET_CHALLENGE_TIMES_REQUEST) {}
WALK(STRUCT_NS_ROLE_PVP_LOG) { w(item); }
WALK(STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_REQUEST) { w(roleId); }
WALK(STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_RESPONSE) { w(result, roleId); }
WALK(STRUCT_NCS_ROLE_ARENA_GETBOXGIFT) { w(box); }
WALK(STRUCT_NCS_ROLE_ARENA_GETBOXGIFT_RTN) { w(box, rewards); }
WALK(STRUCT_NCS_ROLE_ARENA_GETBOXDATA) { w(fights, boxes); }
WALK(STRUCT_NCS_ROLE_PVP_SWEEP) { w(roleId); }
WALK(STRUCT_NCS_ROLE_PVP_SWEEP_RTN) { w(value1, roleId, booties); }

#include "protocol/arena.ids"
