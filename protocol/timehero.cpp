#include "protocol/timehero.h"

#include "protocol/Catalogue.h"

WALK(CSTimeHeroLog) { w(name, item, time); }
WALK(STRUCT_NC_ACTIVITY_TIME_HERO_ASK_LOG) { w(activityId); }
WALK(STRUCT_NS_ACTIVITY_TIME_HERO_ASK_LOG) { w(value1, entries); }
WALK(TimeHeroJFB) { w(kind, requiredScore, id, count, shownFromScore, claimed); }
WALK(STRUCT_NCS_ACTIVITY_SHENJIANG_GETGIFT_DATA) { w(score, rewards); }
WALK(STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_STATICDATA) {}
WALK(STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_STATICDATA_RES) { w(claimed); }
WALK(STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE) { w(rewardId); }
WALK(STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE_RES) { w(result, claimed); }
WALK(HeroExchangeData) { w(value1, value2, value3, value4, value5); }
WALK(STRUCT_NC_ACTIVITY_ASK_HERO_EXCHANGE) {}
WALK(STRUCT_NS_ACTIVITY_ASK_HERO_EXCHANGE) { w(open, exchanges, remaining); }
WALK(STRUCT_NC_ACTIVITY_EXCHANGE_HERO_EXCHANGE) { w(rowId, count); }
WALK(STRUCT_NS_ACTIVITY_EXCHANGE_HERO_EXCHANGE) { w(result, rowId, count, rewards); }
WALK(ShenJiangExchangeData) { w(value1, value2, value3, value4, value5); }
WALK(STRUCT_NC_ACTIVITY_ASK_SHENJIANG_EXCHANGE) {}
WALK(STRUCT_NS_ACTIVITY_ASK_SHENJIANG_EXCHANGE) { w(value1, value2); }
WALK(STRUCT_NC_ACTIVITY_SHENJIANG_EXCHANGE) { w(value1, value2, value3); }
WALK(STRUCT_NS_ACTIVITY_SHENJIANG_EXCHANGE) { w(result); if (result == 0) w(value1, value2); }

#include "protocol/timehero.ids"
