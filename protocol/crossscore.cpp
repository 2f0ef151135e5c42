/*
 * Lays down for a walker w the field order of the score fight records. Several replies start with
 * a result, where 0 is success, or a success flag, and leave out their payload on failure. Others,
 * such as the ranks and the exchange reply, send everything in any case, so the rule must be
 * looked up per record.
 */
#include "protocol/crossscore.h"

#include "protocol/Catalogue.h"

WALK(PVPCSPlayerInfo) { w(zoneId, enemy, value1, serverName, score, defeated, merit); }
WALK(PVPCSHistory) { w(zoneId, roleId, name, serverName, guildName, headId); }
WALK(STRUCT_NS_PVPCS_SCORE_AND_RANK) { w(ownRank, ownScore, freeRefreshes, challenges, purchases, wins); }
WALK(STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_REQUEST) {}
// state is a whole STRUCT_NS_PVPCS_SCORE_AND_RANK, skipped together with the lists when result is
// not 0.
WALK(STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE) { w(result); if (result == 0) w(enemies, rewardsTaken, state); }
WALK(STRUCT_NCS_ROLE_PVPCS_REFRESH_ENEMY_REQUEST) {}
WALK(STRUCT_NCS_ROLE_PVPCS_REFRESH_ENEMY_RESPONSE) { w(result); if (result == 0) w(enemies, freeRefreshes); }
WALK(STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_REQUEST) {}
WALK(STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_RESPONSE) { w(players, ownRank, ownScore); }
WALK(STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_REQUEST) { w(zoneId, roleId); }
WALK(STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_RESPONSE) { w(result); if (result == 0) w(fight, score, merit); }
WALK(STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_REQUEST) { w(count); }
WALK(STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_REQUEST) { w(id); }
WALK(STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_RESPONSE) { w(success); }
WALK(STRUCT_NCS_ROLE_PVPCS_WORSHIP_REQUEST) { w(level); }
WALK(STRUCT_NCS_ROLE_PVPCS_WORSHIP_RESPONSE) { w(success); }
WALK(STRUCT_NCS_ROLE_PVPCS_HISTORY_REQUEST) { w(value1, kind, season); }
WALK(STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE) { w(value1, season, champions); }
WALK(STRUCT_NCS_ROLE_PVPCS_EXCHANGE_DATA_REQUEST) {}
WALK(STRUCT_NCS_ROLE_PVPCS_EXCHANGE_DATA_RESPONSE) { w(exchanges); }
WALK(STRUCT_NCS_ROLE_PVPCS_EXCHANGE_REQUEST) { w(id, count); }
// success is last and guards nothing; id and count are there after a refusal too.
WALK(STRUCT_NCS_ROLE_PVPCS_EXCHANGE_RESPONSE) { w(id, count, success); }
WALK(STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_REQUEST) { w(value1, zoneId, roleId); }
// A failure ends after success, so it does not say which zoneId was asked for.
WALK(STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_RESPONSE) { w(value1, success); if (success) w(zoneId, details); }
WALK(STRUCT_NCS_ROLE_PVPCS_STATUS_REQUEST) {}
WALK(STRUCT_NCS_ROLE_PVPCS_STATUS_RESPONSE) { w(state); }
WALK(STRUCT_NS_ROLE_CROSS_CHAT_TIMES) { w(count); }

#include "protocol/crossscore.ids"
