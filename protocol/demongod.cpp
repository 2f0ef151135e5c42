#include "protocol/demongod.h"

#include "protocol/Catalogue.h"

WALK(ACTIVITY_MOSHEN_ROLEINFO) {
    w(roleId);
    if (roleId != 0) w(name, value1, guildName, level, barHp, barsLeft, barHpMax, addHpCount, nextAddHpTime);
}

WALK(ACTIVITY_MOSHEN_DAMAGE_RANKINFO) {
    w(roleId);
    if (roleId != 0) w(rank, name, value1, guildName, value2, supporters, value3, damage, damageShare);
}

WALK(ACTIVITY_MOSHEN_DAMAGE_ARMY_RANKINFO) { w(guildId); if (guildId != 0) w(rank, guildName, damage, damageShare); }
WALK(MoShenHarmData) { w(damage, name); }
WALK(STRUCT_NC_ACTIVITY_MOSHEN_INFO) {}

WALK(STRUCT_NS_ACTIVITY_MOSHEN_INFO) {
    w(state, phaseSeconds, selfInspireCount, guildInspireCount, guildInspireTotal, days, reliveTime, titleResult, autoFight);
    if (autoFight) w(autoInspireCount, autoReliveCount);
    w(boss, supportTarget, todayRanks, totalRanks, guildRanks, myToday, myTotal, myGuild);
}

WALK(NS_ACTIVITY_MOSHEN_STATUS) { w(state, openTime, supported, supportable, autoFight); }
WALK(STRUCT_NCS_ACTIVITY_MOSHEN_NEWBOSSNAME_RTN) { w(name, roleId, headId, headFrameId); }
WALK(STRUCT_NCS_ACTIVITY_MOSHEN_HARM_RTN) { w(harm); }

WALK(ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA) {
    w(roleId);
    if (roleId != 0) w(rank, name, headId, value1, guildName, level, kingCount, titleCount, headFrameId, titleId);
}

WALK(STRUCT_NC_ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA) {}
WALK(STRUCT_NS_ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA) { w(entries); }

WALK(ACTIVITY_MOSHEN_SUPPORT_ROLE_INFO) {
    w(roleId);
    if (roleId != 0) w(name, headId, value1, guildName, value2, value3, value4, supportCount, titleId, headFrameId);
}

WALK(STRUCT_NC_ACTIVITY_MOSHEN_GET_SUPPORT_DATA) {}
WALK(STRUCT_NS_ACTIVITY_MOSHEN_GET_SUPPORT_DATA) { w(candidates); }
WALK(STRUCT_NC_ACTIVITY_MOSHEN_SUPPORT) { w(roleId); }
WALK(STRUCT_NS_ACTIVITY_MOSHEN_SUPPORT) { w(roleId, result); if (result == 0) w(supportTarget); }
WALK(STRUCT_NC_ACTIVITY_MOSHEN_GUWU) { w(inspireKind); }

WALK(STRUCT_NS_ACTIVITY_MOSHEN_GUWU) {
    w(value1, result);
    if (result == 0) w(selfInspireCount, guildInspireCount, guildInspireTotal);
}

WALK(STRUCT_NC_ACTIVITY_MOSHEN_FIGHT) {}
WALK(STRUCT_NS_ACTIVITY_MOSHEN_FIGHT) { w(result); if (result == 2) w(fight, hero, rankBefore, rankAfter); }
WALK(STRUCT_NC_ACTIVITY_MOSHEN_ADD_HP) {}
WALK(STRUCT_NS_ACTIVITY_MOSHEN_ADD_HP) { w(result); }
WALK(STRUCT_NC_ACTIVITY_MOSHEN_REBORN) {}
WALK(STRUCT_NS_ACTIVITY_MOSHEN_REBORN) { w(result); }
WALK(STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_REQUEST) { w(autoInspireCount, autoReliveCount); }
WALK(STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_REQUEST) {}
WALK(STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_RESPONSE) { w(result, refund); }

#include "protocol/demongod.ids"
