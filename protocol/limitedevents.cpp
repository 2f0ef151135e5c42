/*
 * Sets the field order for the limited draw, the limited exchange and the gifts for a score.
 * Pushed data and lists are walked whole, while the answers to a draw and to taking a score gift
 * stop after a result other than 0. The two exchange answers have no such test.
 */
#include "protocol/limitedevents.h"

#include "protocol/Catalogue.h"

WALK(xianshichoujiang_log) { w(name, reward, time); }
WALK(STRUCT_NS_ACTIVITY_GET_XIANSHICHOUJIANG_INFO) { w(title, itemName, rewards); }
WALK(STRUCT_NS_ACTIVITY_GET_XIANSHICHOUJIANG_FREE_INFO) { w(free); }
WALK(STRUCT_NC_ACTIVITY_XIANSHICHOUJIANG_REQUEST) { w(activityId, count); }
// The result must be known before the test: with 0 the rewards and the bonus follow, with anything
// else the message ends here.
WALK(STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_RESPONSE) { w(result); if (result == 0) w(rewards, bonus); }
WALK(STRUCT_NC_ACTIVITY_XIANSHICHOUJIANG_LOG) { w(activityId); }
WALK(STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_LOG) { w(entries); }
WALK(STRUCT_NS_ACTIVITY_XIANSHIZHAOXIAN_UP_Data) { w(value1, bannerId); }
WALK(activity_xianshiduihuan_config) { w(kind, id, count); }
WALK(activity_xianshiduihuan_data) { w(id, kind, costs, rewards, limit, used); }
WALK(STRUCT_NS_ACTIVITY_GET_XIANSHIDUIHUAN_INFO) { w(open, value1, entries, secondsLeft); }
WALK(STRUCT_NCS_ACTIVITY_GET_XIANSHIDUIHUAN_LEFT_TIME) {}
WALK(STRUCT_NCS_ACTIVITY_GET_XIANSHIDUIHUAN_LEFT_TIME_RESULT) { w(secondsLeft); }
WALK(STRUCT_NCS_ACTIVITY_XIANSHIDUIHUAN) { w(entryId); }
// The entry comes before the result and there is no test, so a refusal still names its entry.
WALK(STRUCT_NCS_ACTIVITY_XIANSHIDUIHUAN_RESULT) { w(entryId, result); }
WALK(STRUCT_NCS_ACTIVITY_ITEMEXCHANGE) { w(entryId, count); }
WALK(STRUCT_NCS_ACTIVITY_ITEMEXCHANGE_RTN) { w(value1, rewards); }
WALK(sXiaoXiaoLeData) { w(giftId, requiredScore, itemId, count, claimed); }
WALK(STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETDATA) {}
WALK(STRUCT_NC_ACTIVITY_XIAOXIAOLE_DATA) { w(score, gifts); }
WALK(STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT) { w(giftId); }
WALK(STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT_RESPONSE) { w(result); if (result == 0) w(gifts); }

#include "protocol/limitedevents.ids"
