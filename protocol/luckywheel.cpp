/*
 * Sets, for the messages of the wheel and the run, which fields a walker w visits and in what
 * order. The bodies hold no game logic. Where one branches, it tests a field visited just before,
 * so the order of the calls matters. Messages without fields have empty bodies.
 */
#include "protocol/luckywheel.h"

#include "protocol/Catalogue.h"

WALK(LuckyProReward) { w(threshold, dropId); }
WALK(LuckyItem) { w(kind, itemId, count, mark); }
WALK(STRUCT_NS_ACTIVITY_LUCKY_DATA_RTN) { w(boxes, items, achievements, rareAfter, keyItemId); }
WALK(STRUCT_NS_ACTIVITY_LUCKY_INFO_RTN) { w(draws, sinceRare, takenBoxes); }
WALK(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START) { w(value1, count, animate); }

WALK(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START_RTN) {
    w(result);
    // With result 3, say, the walk ends here, and the other seven fields keep what they held. In a
    // fresh object that is zero or empty, and 1 for value1.
    if (result == 0) w(value1, count, animate, sinceRare, bonus, slots, rewards);
}

WALK(STRUCT_NC_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX) { w(threshold); }
// No branch here: threshold and rewards are visited whatever the result is.
WALK(STRUCT_NS_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX_RESULT) { w(result, threshold, rewards); }
WALK(luckyrun_log) { w(name, rowId, time); }
WALK(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_LOG) {}
WALK(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_LOG_RTN) { w(entries); }
WALK(STRUCT_LUCKYRUN_BROADCAST_ITEM) { w(name, rowId); }
WALK(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_BROADCAST) {}
WALK(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_BROADCAST_RTN) { w(entries); }
WALK(STRUCT_NCS_ACTIVITY_LUCKYRUN_START_REQUEST) { w(mode, count); }

WALK(STRUCT_NCS_ACTIVITY_LUCKYRUN_START_RESPONSE) {
    w(result);
    // The same rule as for the wheel: the mode, the cells and the rest follow only a result of 0.
    if (result == 0) w(mode, count, rareProgress, bonus, cells, rewards);
}

WALK(STRUCT_NCS_ACTIVITY_LUCKYRUN_BROADCAST_REQUEST) {}
WALK(STRUCT_NCS_ACTIVITY_LUCKYRUN_BROADCAST_RESPONSE) { w(entries); }
WALK(STRUCT_NC_ACTIVITY_LUCKYRUN_LOG) { w(activityId); }
WALK(STRUCT_NS_ACTIVITY_LUCKYRUN_LOG) { w(entries); }

#include "protocol/luckywheel.ids"
