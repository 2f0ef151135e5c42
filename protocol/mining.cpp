/*
 * Sets the order in which a walker visits the fields of the mining messages, from choosing a cave
 * and mining to robbing, the log and the mall. Most answers are flat lists that are visited in
 * full even when the result tells of a failure. Only the fight answer branches on its result.
 */
#include "protocol/mining.h"

#include "protocol/Catalogue.h"

WALK(CrossMiningEnemySimpleData) { w(roleId, crossKey, caveId, level, power, figureId, value1, serverName, name); }

// Not the simple form with more at the end: the two new numbers stand in the middle, so the two
// cannot be walked as one another.
WALK(CrossMiningEnemyMoreData) {
    w(roleId, crossKey, caveId, secondsLeft, robbableLeft, level, power, figureId, serverName, name);
}

WALK(CrossMiningLog) { w(time, type, itemCount, value1, serverName, name); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_SUMMARY_REQUEST) {}
WALK(STRUCT_NCS_ROLE_CROSS_MINING_SUMMARY_RESPONSE) { w(result, secondsLeft, caveId, timesRobbed, runsLeft, robsLeft, enemies); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_START_REQUEST) { w(caveId); }
// Here runsLeft goes before timesRobbed; the summary and the sync message have them the other way
// round. All are int32_t, so a mix-up would compile.
WALK(STRUCT_NCS_ROLE_CROSS_MINING_START_RESPONSE) { w(result, secondsLeft, caveId, runsLeft, timesRobbed); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MINI_REQUEST) {}
WALK(STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MINI_RESPONSE) { w(result, caveId); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_VIP_SELECT_MINI_REQUEST) { w(caveId); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_VIP_SELECT_MINI_RESPONSE) { w(result, caveId); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_GET_MINI_INFO_REQUEST) { w(caveId); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_GET_MINI_INFO_RESPONSE) { w(result, caveId, secondsLeft, timesRobbed); }
WALK(STRUCT_NSC_ROLE_CROSS_MINING_SYNC_MINING_DATA) { w(caveId, timesRobbed, secondsLeft, runsLeft, robsLeft); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_ROLE_REQUEST) { w(ownRoleId); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_ROLE_RESPONSE) { w(result, enemies); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_GET_ROLE_INFO_REQUEST) { w(ownRoleId, roleId, crossKey); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_GET_ROLE_INFO_RESPONSE) { w(result, enemy); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_REQUEST) { w(roleId, crossKey); }
// A refused fight has no fight record, so the walk stops after result.
WALK(STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_RESPONSE) { w(result); if (result == 0) w(fight, value1); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_GET_LOGS_REQUEST) { w(value1); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_GET_LOGS_RESPONSE) { w(result, logs); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_REQUEST) {}
WALK(STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_RESPONSE) { w(miningCoins, mall); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MALL_DATA_REQUEST) {}
// data is walked by the body of the mall data answer, coins first and then the mall.
WALK(STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MALL_DATA_RESPONSE) { w(result, data); }
WALK(STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_REQUEST) { w(mallItemId); }
// The id goes before success, so a refusal also names the item.
WALK(STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_RESPONSE) { w(mallItemId, success); }

#include "protocol/mining.ids"
