/*
 * Walks the records of the dice hunt: the board with its boxes, the rolls, the hand game, the log
 * and the claiming of dice. The player's position in the game lives in st_role_shaizi_rollinfo,
 * which the opening answer and the later moves send again as a whole, so a change to its walk
 * reaches all of them. The claims share st_role_shaizi_lingquinfo in the same way. Those answers
 * send it only when result is 0.
 */
#include "protocol/treasurehunt.h"

#include "protocol/Catalogue.h"

WALK(activity_th_cell_tabledata) { w(cellNumber, cellType, cellValues, cellRewards); }
WALK(activity_th_box_tabledata) { w(value1, lapsNeeded, boxRewards); }

WALK(st_role_shaizi_rollinfo) {
    w(laps, boxTaken, value1, doublePending, eventType);
    // The three event fields exist only while an event is set. With eventType 0 the walk goes
    // straight from there to freeRolls, so eventType has to be visited before this test.
    if (eventType != 0) w(eventDropType, eventItemId, eventCount);
    w(freeRolls, guessChances, guessWon, diceCount, cells);
}

WALK(STRUCT_NC_ACTIVITY_TREASUREHUNT_OPEN_ROLL_UI) {}
// The requiredLevel comes before the test, so a refusal can still say which level is needed. The
// opening of the dice claims below does the same.
WALK(STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_ROLL_UI) { w(result, requiredLevel); if (result == 0) w(boxes, cellMap, rollInfo); }
WALK(STRUCT_NC_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI) {}
// The points are visited even when the roll was refused; the cells and the new state are not.
WALK(STRUCT_NS_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI) { w(result, points); if (result == 0) w(cells, rollInfo); }
WALK(STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_CELL) {}
WALK(STRUCT_NS_ACTIVITY_TREASUREHUNT_TAKE_CELL) { w(result); if (result == 0) w(rollInfo); }
WALK(STRUCT_NC_ACTIVITY_TREASUREHUNT_CAIQUAN) { w(hand); }
WALK(STRUCT_NS_ACTIVITY_TREASUREHUNT_CAIQUAN) { w(result); if (result == 0) w(rewards, rollInfo); }
WALK(STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_BOX) { w(boxId); }
WALK(STRUCT_NS_ACTIVITY_TREASUREHUNT_TAKE_BOX) { w(result); if (result == 0) w(rewards, rollInfo); }
// Only entries with logType 4 have guessWon at the end, so the entries of one log can differ in
// length.
WALK(TreasureHuntLogData) { w(value1, logType, dropType, itemId, count, time); if (logType == 4) w(guessWon); }
WALK(STRUCT_NC_ACTIVITY_TREASUREHUNT_ASK_LOG) {}
WALK(STRUCT_NS_ACTIVITY_TREASUREHUNT_ASK_LOG) { w(entries); }
WALK(STRUCT_NC_ACTIVITY_TREASUREHUNT_ASK_20CELLMAP) {}
WALK(STRUCT_NS_ACTIVITY_TREASUREHUNT_ASK_20CELLMAP) { w(position, cells); }
WALK(activity_th_shaizi_lingqu_tabledata) { w(tierId, tierType, tierText, maxTimes, need, tierRewards); }
WALK(st_role_shaizi_lingquinfo) { w(diceCount, rechargeTotal, takenTimes); }
WALK(STRUCT_NS_ACTIVITY_TREASUREHUNT_INFO) { w(openLevel, rechargeTotal, showTip, value1, rollInfo, claimInfo); }
WALK(STRUCT_NC_ACTIVITY_TREASUREHUNT_OPEN_LINGQU_UI) {}
WALK(STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_LINGQU_UI) { w(result, requiredLevel); if (result == 0) w(tiers, claimInfo); }
WALK(STRUCT_NC_ACTIVITY_TREASUREHUNT_LINGQU_SHAIZI) { w(tierId, value1, count); }
WALK(STRUCT_NS_ACTIVITY_TREASUREHUNT_LINGQU_SHAIZI) { w(result); if (result == 0) w(rewards, claimInfo); }

#include "protocol/treasurehunt.ids"
