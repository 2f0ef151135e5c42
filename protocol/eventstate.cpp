#include "protocol/eventstate.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NS_ACTIVITY_REFRESH) { w(activityId, open); if (open) w(beginTime, lengthSeconds); }
WALK(STRUCT_NCS_ACTIVITY_GET_DA_INFO) { w(expOpen, coinOpen, diamondOpen); }
WALK(STRUCT_NCS_ACTIVITY_GET_CHONGZHICHENGZHANG_INFO_RESULT) { w(state, beginTime, lengthSeconds); }
WALK(STRUCT_NCS_ACTIVITY_GET_XIANSHISHUANGBEI_INFO_RESULT) { w(state, beginTime, lengthSeconds); }
WALK(STRUCT_NCS_ACTIVITY_GET_CHAOZHIYUEKA_INFO_RESULT) { w(state, beginTime, lengthSeconds); }
WALK(STRUCT_NCS_ACTIVITY_GET_HAMMER_INFO) { w(state, beginTime, lengthSeconds); }
WALK(STRUCT_NS_ACTIVITY_GET_BAOXIANGDAZHE_INFO) { w(value1, stamp, value2, percentage); }
WALK(STRUCT_NCS_ACTIVITY_GET_CHONGJI_INFO) {}
WALK(STRUCT_NCS_ACTIVITY_GET_CHONGJI_INFO_RESULT) { w(value1, value2, value3, value4); }
WALK(STRUCT_ZHOUNIANQING_BOPEN) { w(value1); }
WALK(STRUCT_ASK_CLIENT_ROUBAO_JITUI_COUNT) { w(buns, chickenLegs); }
WALK(STRUCT_NS_ACTIVITY_GET_YAOCAISHEN_INFO) { w(value1, value2, value3, turn, recharged); }
WALK(STRUCT_NCS_ACTIVITY_YAOCAISHEN) { w(turn, activityId); }
WALK(STRUCT_NCS_ACTIVITY_YAOCAISHEN_RESULT) { w(amount, value1); }

#include "protocol/eventstate.ids"
