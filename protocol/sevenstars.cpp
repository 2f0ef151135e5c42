/*
 * Walks the wish messages without conditions, so the fields are there whatever the result.
 */
#include "protocol/sevenstars.h"

#include "protocol/Catalogue.h"

WALK(sXuYuanItem) { w(wishId, itemId, count); }
// multiplier is walked even when multiplied is false; its default of 1 then leaves count as it is.
WALK(sXuYuanlog) { w(value1, itemId, multiplied, count, multiplier); }
WALK(STRUCT_NCS_ACTIVITY_QIXINGXUYUAN_SEND_DATA) { w(lamps, nextLamp, value1, rewardsReady, rewardsReceived, wishes); }
WALK(STRUCT_NC_ACTIVITY_QIXINGXUYUAN_ITEMDATA) { w(items); }
WALK(STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA) { w(wishId); }
WALK(STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA_RESULT) { w(result); }
WALK(STRUCT_NS_ACTIVITY_QIXINGXUYUAN_TAKE) { w(result); }

#include "protocol/sevenstars.ids"
