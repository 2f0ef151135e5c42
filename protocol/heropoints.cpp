/*
 * Walks the fields of the limited-time hero's messages, the score rewards, their claims and the
 * log of draws, without conditions.
 */
#include "protocol/heropoints.h"

#include "protocol/Catalogue.h"

WALK(CSTimeHeroLog) { w(name, item, time); }
WALK(STRUCT_NC_ACTIVITY_TIME_HERO_ASK_LOG) { w(activityId); }
WALK(STRUCT_NS_ACTIVITY_TIME_HERO_ASK_LOG) { w(value1, entries); }
// Two one-byte fields and four int32_t make 2 + 16 = 18 bytes, the number in FIXED(18).
WALK(TimeHeroJFB) { w(kind, requiredScore, id, count, shownFromScore, claimed); }
WALK(STRUCT_NCS_ACTIVITY_SHENJIANG_GETGIFT_DATA) { w(score, rewards); }
WALK(STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_STATICDATA) {}
WALK(STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_STATICDATA_RES) { w(claimed); }
WALK(STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE) { w(rewardId); }
WALK(STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE_RES) { w(result, claimed); }

#include "protocol/heropoints.ids"
