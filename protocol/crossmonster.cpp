/*
 * Describes to a walker w the field order of the boss records. Ranking lines stop early when their
 * id is 0, and the replies to inspiring and fighting stop early when result is not 0. The deciding
 * value is walked before it is tested, so a w that fills the record has it in time.
 */
#include "protocol/crossmonster.h"

#include "protocol/Catalogue.h"

// An empty place is two values long: serverId, then roleId 0. Reading on would take the next
// record's data for this one.
WALK(ACTIVITY_CROSSMONSTER_DAMAGE_RANKINFO) {
    w(serverId, roleId);
    if (roleId != 0) w(rank, name, value1, guildName, value2, value3, value4, damage, damageShare);
}

// Same rule as for players, but decided by the 64-bit guildId.
WALK(ACTIVITY_CROSSMONSTER_DAMAGE_ARMY_RANKINFO) {
    w(serverId, guildId);
    if (guildId != 0) w(rank, guildName, damage, damageShare);
}

WALK(CrossMonsterFightRankInfo) { w(value1, value2, value3, value4, value5, value6, value7, value8, value9, value10, value11); }
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_OPEN_UI_REQUEST) {}
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_OPEN_UI_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_INFO_REQUEST) { w(bossId); }

WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_INFO_RESPONSE) {
    w(result, value1, bossId, bossState, phaseSeconds, selfInspireCount, guildInspireCount, guildInspireTotal, value2,
      reliveSeconds, value3, autoFight, autoSelfInspire, autoGuildInspire, autoRelive, bossInfo, roleRanks, guildRanks,
      ownRoleRank, ownGuildRank);
}

WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_REQUEST) {}
// bosses nests the full info reply once per boss, ranks included, so a change to that walk alters
// this message as well.
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_RESPONSE) { w(result, value1, joinedBossId, value2, bosses); }
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_REQUEST) { w(bossId); }
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_RESPONSE) { w(bossId, result); }
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GUWUT_REQUEST) { w(bossId, inspireKind); }

// Here 0 means success, the reverse of a bool flag. A refusal ends after result.
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GUWU_RESPONSE) {
    w(bossId, value1, result);
    if (result == 0) w(selfInspireCount, guildInspireCount, guildInspireTotal);
}

WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_REQUEST) { w(bossId); }

WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_RESPONSE) {
    w(bossId, result);
    if (result == 0) w(fight, hero, rankBefore, rankAfter);
}

WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_REBORN_REQUEST) { w(bossId); }
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_REBORN_RESPONSE) { w(bossId, result); }
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_SET_AUTO_FIGHT_REQUEST) { w(bossId, autoSelfInspire, autoGuildInspire, autoRelive); }
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_SET_AUTO_FIGHT_RESPONSE) { w(bossId, result); }
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_CANCEL_AUTO_FIGHT_REQUEST) { w(bossId); }
WALK(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_CANCEL_AUTO_FIGHT_RESPONSE) { w(bossId, result, refund); }
WALK(STRUCT_NS_ACTIVITY_CROSS_MONSTER_BTN_SHOW) { w(bossId, bossState, value1); }

#include "protocol/crossmonster.ids"
