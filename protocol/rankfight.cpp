/*
 * Gives the walk order for the rank fights. Where a record can lack a part, a field walked earlier
 * decides: hasEnemy in the summary, result in the match and fight answers. Writer and reader must
 * therefore agree on that field before the part after it, and filling the part without setting the
 * field leaves it out.
 */
#include "protocol/rankfight.h"

#include "protocol/Catalogue.h"

WALK(CrossRankMatchEnemyInfoClient) { w(value1, value2, serverName, name, level, power, figureId, score); }
WALK(CrossRankScoreRankPlayerInfo) { w(value1, value2, value3, value4, value5, value6, value7, value8); }
WALK(CrossRankLogInfoClient) { w(value1, value2, value3, value4, value5); }
WALK(CrossRankCSHistory) { w(zoneId, roleId, name, serverName, guildName, headId, score); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_REQUEST) {}

WALK(STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE) {
    // The result is not tested here, so the score, rank and reward lists are walked even after a
    // failure. hasEnemy has to be walked in this call because the next line depends on it.
    w(result, joined, value1, score, bestScore, rank, winRewardsTaken, tierRewardsTaken, hasEnemy);
    if (hasEnemy) w(enemy);
}

WALK(STRUCT_NCS_ROLE_CROSS_RANK_MATCH_ENEMY_REQUEST) {}
// With result 0 the enemy and value1 follow; with 1, say, the record ends after the result.
WALK(STRUCT_NCS_ROLE_CROSS_RANK_MATCH_ENEMY_RESPONSE) { w(result); if (result == 0) w(enemy, value1); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_GET_RANKLIST_REQUEST) {}
WALK(STRUCT_NCS_ROLE_CROSS_RANK_GET_RANKLIST_RESPONSE) { w(players, value1, value2); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_GET_WINNUM_REWARD_REQUEST) { w(id); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_GET_WINNUM_REWARD_RESPONSE) { w(result, id); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_GET_DUANWEI_REWARD_REQUEST) { w(id); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_GET_DUANWEI_REWARD_RESPONSE) { w(result, id); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_FIGHT_REQUEST) {}
// The fight, value1 and value2 are all left out when result is not 0.
WALK(STRUCT_NCS_ROLE_CROSS_RANK_FIGHT_RESPONSE) { w(result); if (result == 0) w(fight, value1, value2); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_BUY_MATCH_TIMES_REQUEST) { w(count); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_BUY_MATCH_TIMES_RESPONSE) { w(result); }
WALK(STRUCT_NS_ROLE_CROSS_RANK_SCORE_AND_RANK) { w(rank, value1, value2, winsToday); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_LOOK_LOG_REQUEST) {}
WALK(STRUCT_NCS_ROLE_CROSS_RANK_LOOK_LOG_RESPONSE) { w(value1, value2, value3, logs); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_GIVEUP_REQUEST) {}
WALK(STRUCT_NCS_ROLE_CROSS_RANK_SERVER_GROUP_REQUEST) {}
WALK(STRUCT_NCS_ROLE_CROSS_RANK_SERVER_GROUP_RESPONSE) { w(name, serverNames); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_REQUEST) { w(value1, season); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_GIVEUP_RESPONSE) { w(value1); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE) { w(value1, season, players); }
WALK(STRUCT_NCS_ROLE_CROSS_RANK_STATUS_REQUEST) {}
WALK(STRUCT_NCS_ROLE_CROSS_RANK_STATUS_RESPONSE) { w(state); }

#include "protocol/rankfight.ids"
