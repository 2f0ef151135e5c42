/*
 * Sets which fields of the god king messages are walked, and in what order. A walk hands its
 * fields to w one after another, and a value walked early can decide whether the rest follows: a
 * roleId or guildId of 0 ends a record, and a result other than 0 cuts some answers short. The
 * records of players and guilds are nested in the answers, so the same rule holds inside lists.
 * The order of the names is the order of the data, so moving a name changes the layout.
 */
#include "protocol/godking.h"

#include "protocol/Catalogue.h"

// The key goes first and by itself, because the test below needs its value before any other field
// is touched. With roleId 0 the record is that one integer.
WALK(CROSS_SHENWANG_ROLEINFO) {
    w(roleId);
    if (roleId != 0) w(serverId, name, value1, guildName, value2, barHp, barsLeft, barHpMax, addHpCount, nextAddHpTime);
}

// Used for single records and for list entries alike. An entry with roleId 0 still counts as an
// entry of its list, but brings nothing except its key.
WALK(CROSS_SHENWANG_DAMAGE_RANKINFO) {
    w(roleId);
    if (roleId != 0) {
        w(serverId, rank, name, value1, value2, fightPower, supporters, level, damage, value4, headId, titleId, headFrameId);
    }
}

// Same rule as for players, but the key is the 64-bit guildId.
WALK(CROSS_SHENWANG_DAMAGE_ARMY_RANKINFO) { w(guildId); if (guildId != 0) w(serverId, rank, guildName, damage, value1); }
WALK(STRUCT_NCS_CROSS_SHENWANG_INFO_REQUEST) {}

// The walk does not branch on state, so the later fields are walked even when state says that
// there is no data.
WALK(STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE) {
    w(state, phaseSeconds, selfInspireCount, guildInspireCount, guildInspireTotal, days, reliveTime, value1, autoFight);
    // Without autoFight these two are left out and boss comes directly after the flag. Such a gap
    // must be the same for writer and reader, or all that follows is shifted.
    if (autoFight) w(autoInspireCount, value2);
    // The single records are walked in any case; an absent one shrinks to its zero key. A player
    // without a place today thus has a myToday of one integer.
    w(boss, supportTarget, todayRanks, totalRanks, guildRanks, myToday, myTotal, myGuild);
}

WALK(STRUCT_NS_CROSS_SHENWANG_STATUS) {
    w(state, openTime, supported, supportable, autoFight, usedFightTimes, boughtFightTimes, usedAddHpTimes);
}

WALK(STRUCT_NCS_CROSS_SHENWANG_UPDATEOPENTIME) { w(openTime); }
WALK(STRUCT_NS_CROSS_SHENWANG_NEWBOSSNAME_RESPONSE) { w(name, roleId, serverId, headId, headFrameId); }
WALK(STRUCT_NCS_CROSS_SHENWANG_HARM_RESPONSE) { w(harm); }

WALK(CROSS_SHENWANG_GET_MOSHENDIAN_DATA) {
    w(roleId);
    if (roleId != 0) w(serverId, rank, name, headId, value1, value2, level, kingCount, titleCount, headFrameId, titleId);
}

WALK(STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_REQUEST) {}
WALK(STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_RESPONSE) { w(entries); }

WALK(CROSS_SHENWANG_SUPPORT_ROLE_INFO) {
    w(roleId);
    if (roleId != 0) w(serverId, name, headId, value1, guildName, value2, value3, value4, supportCount, titleId, headFrameId);
}

WALK(STRUCT_NCS_CROSS_SHENWANG_GET_SUPPORT_DATA_REQUEST) {}
WALK(STRUCT_NCS_CROSS_SHENWANG_GET_SUPPORT_DATA_RESPONSE) { w(candidates); }
WALK(STRUCT_NCS_CROSS_SHENWANG_SUPPORT_REQUEST) { w(roleId, serverId); }
// The player asked for is repeated even on failure, while supportTarget comes with result 0 only.
WALK(STRUCT_NCS_CROSS_SHENWANG_SUPPORT_RESPONSE) { w(roleId, serverId, result); if (result == 0) w(supportTarget); }
WALK(STRUCT_NCS_CROSS_SHENWANG_GUWU_REQUEST) { w(inspireKind); }

WALK(STRUCT_NCS_CROSS_SHENWANG_GUWU_RESPONSE) {
    w(value1, result);
    // On failure the three counters are not walked, so in a fresh object they stay 0. Do not copy
    // them over known counts without testing result.
    if (result == 0) w(selfInspireCount, guildInspireCount, guildInspireTotal);
}

WALK(STRUCT_NCS_CROSS_SHENWANG_FIGHT_REQUEST) {}
// A refused fight is the result alone; the ranks before and after mean something only with result
// 0.
WALK(STRUCT_NCS_CROSS_SHENWANG_FIGHT_RESPONSE) { w(result); if (result == 0) w(fight, hero, rankBefore, rankAfter); }
WALK(STRUCT_NCS_CROSS_SHENWANG_ADD_HP_REQUEST) {}
WALK(STRUCT_NCS_CROSS_SHENWANG_ADD_HP_RESPONSE) { w(result); }
WALK(STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_REQUEST) {}
// Unlike the fight answer, this one brings its second field whatever the result is.
WALK(STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_RESPONSE) { w(result, boughtFightTimes); }
WALK(STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_REQUEST) { w(autoInspireCount); }
WALK(STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_RESPONSE) { w(result); }
WALK(STRUCT_NCS_CROSS_SHENWANG_CANCEL_AUTO_FIGHT_REQUEST) {}
WALK(STRUCT_NCS_CROSS_SHENWANG_CANCEL_AUTO_FIGHT_RESPONSE) { w(result, refund); }

#include "protocol/godking.ids"
