/*
 * Sets the order in which a walker w meets the fields of the melee records. Nothing is conditional
 * here: a non-zero or failed result still comes with the remaining fields, so the result has to be
 * judged by whoever handles the reply. Player and opponent records are nested, and a change to an
 * inner walk reaches the replies that contain them.
 */
#include "protocol/crossmelee.h"

#include "protocol/Catalogue.h"

WALK(CrossMeleeStateInfo) { w(startTime, value1); }
WALK(CrossMeleeRoleInfo) { w(roleId, rank, zoneId, key, name, headId, headFrameId, titleId, level, power, score); }
WALK(CrossMeleeEnemyInfo) { w(role, fights, wins, tries, outcome, scoreWon, heroes); }

// The two calls of w form one sequence, with fightId directly after kind.
WALK(CrossMeleeLogInfo) {
    w(time, attackerName, defenderName, roundsWon, attackerRankBefore, attackerRank, defenderRankBefore, defenderRank, kind);
    w(fightId);
}

// titleId comes before headFrameId here but after it in CrossMeleeRoleInfo. Both are int32_t, so a
// mix-up would compile and just swap the values.
WALK(CrossMeleeRoleRankInfo) { w(value1, headId, level, name, zoneId, titleId, headFrameId, fights, wins, score); }
WALK(STRUCT_NS_ROLE_CROSS_MELEE_PUSH_STATE) { w(state); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_JOIN) {}
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_JOIN_RTN) { w(result); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_ENTER) {}

WALK(STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN) {
    w(joined, top, ownRank, ownScore, value1, rewardsTaken, fights, wins, changedHeroIds);
}

WALK(STRUCT_NS_ROLE_CROSS_MELEE_ONLINEDATA_RTN) { w(joined, newLog, attacks); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK) {}
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK_RTN) { w(enemies); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_DEFIND) {}
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_DEFIND_RTN) { w(heroUuids); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_DEFIND) { w(heroUuids); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_DEFIND_RTN) { w(result, heroUuids); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_ATTACK) { w(heroUuids); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_ATTACK_RTN) { w(result, heroUuids); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_FIGHT) { w(zoneId, roleId, key, heroUuids); }
// Four standing figures come between result and zoneId, which the reply to a try lacks, so the two
// layouts part after the first field.
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_FIGHT_RTN) { w(result, score, rank, fights, wins, zoneId, roleId, key, rounds); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_TRY) { w(zoneId, roleId, key, heroUuids); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_TRY_RTN) { w(result, zoneId, roleId, key, rounds); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_LOG) {}
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_LOG_RTN) { w(logs, ownLogs); }
WALK(STRUCT_NS_ROLE_CROSS_MELEE_NEW_LOG_RTN) {}
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_LOOK_CAMERA) { w(fightId); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_LOOK_CAMERA_RTN) { w(result, value1, rounds); }
WALK(STRUCT_ROLE_CROSS_MELEE_SCORE_RANK) { w(page); }
WALK(STRUCT_ROLE_CROSS_MELEE_SCORE_RANK_RTN) { w(result, page, lastPage, players, ownRank, value1, value2); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD) { w(id); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD_RTN) { w(result, id, rewards); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_ROLE_DETAILS) { w(zoneId, roleId, key); }
WALK(STRUCT_NCS_ROLE_CROSS_MELEE_ROLE_DETAILS_RTN) { w(zoneId, roleId, key, success, details); }

#include "protocol/crossmelee.ids"
