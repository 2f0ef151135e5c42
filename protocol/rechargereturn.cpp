/*
 * Gives each record its walk, the order in which its fields go to w. Steps nest in the table and
 * the table in both info messages, so a change to a step reaches both.
 */
#include "protocol/rechargereturn.h"

#include "protocol/Catalogue.h"

WALK(chongZhiHuiKui) { w(stepId, amount, rewards); }
WALK(activity_chongzhihuikui_table_data) { w(activityId, minLevel, steps); }
WALK(STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUI_INFO) { w(startTotal, taken, table); }
WALK(STRUCT_NC_ACTIVITY_CHONGZHIHUIKUI_REQUEST) { w(stepId); }
WALK(STRUCT_NS_ACTIVITY_CHONGZHIHUIKUI_RESPONSE) { w(stepId, result); }
WALK(STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUIEVERYDAY_INFO) { w(startTotal, taken, table); }
WALK(STRUCT_NC_ACTIVITY_CHONGZHIHUIKUIEVERYDAY_REQUEST) { w(stepId); }
WALK(STRUCT_NS_ACTIVITY_CHONGZHIHUIKUIEVERYDAY_RESPONSE) { w(stepId, result); }

#include "protocol/rechargereturn.ids"
