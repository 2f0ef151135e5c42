/*
 * Passes the fields of the contest records to a walker w in a fixed order, and that order is the
 * layout w sees. Writer and reader of a record must therefore agree on it. Requests without
 * content have empty walks, while some replies put a flag first and let it decide what follows.
 */
#include "protocol/contest.h"

#include "protocol/Catalogue.h"

WALK(CONTEST_ENEMY_DATA) {
    w(roleId, level, value1, headId, name, power, heroes, flags, value2, value3, guildName, money, headFrameId, titleId);
}

WALK(ROLE_REVENGE_REPORT) { w(roleId, time, name, kind, money, revenged, boughtBack); }
WALK(STRUCT_NCS_ROLE_START_CONTEST_FIGHT_REQUEST) { w(roleId); }

// success goes first because the next step tests it. A refused fight gives just success and name,
// a granted one success, fight, money and name.
WALK(STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE) {
    w(success);
    if (success) w(fight, money);
    w(name);
}

WALK(STRUCT_NCS_ROLE_REVENGE_REQUEST) { w(roleId, time); }
WALK(STRUCT_NCS_ROLE_LUEDUO_FIVE) { w(roleId); }
WALK(STRUCT_NCS_ROLE_LEITAI_READ_ZHANBAO) {}
WALK(STRUCT_NCS_ROLE_LEITAI_BOX_GIFT) { w(box); }
WALK(STRUCT_NCS_ROLE_LEITAI_BOX_GIFT_RTN) { w(box, rewards); }
WALK(STRUCT_NCS_ROLE_RESOURCE_SHUHUI) { w(roleId, time); }
WALK(STRUCT_NCS_ROLE_RESOURCE_SHUHUI_RTN) { w(roleId, time, value1); }
WALK(STRUCT_NCS_ROLE_RESOURCE_ENEMY_INFO) { w(roleId); }
WALK(STRUCT_NCS_ROLE_RESOURCE_ENEMY_INFO_RTN) { w(details, money); }
WALK(STRUCT_NCS_PVP_CONTEST_RESET_REFRESH_CD_REQUEST) {}
WALK(STRUCT_NCS_PVP_CONTEST_RESET_REFRESH_CD_RESPONSE) { w(value1); }
WALK(RoleContestExchangeList) { w(ids, time, counts); }
WALK(STRUCT_NCS_ROLE_REFRESH_CONTEST_EXCHANGE_LIST_REQUEST) { w(refresh); }
WALK(STRUCT_NCS_ROLE_REFRESH_CONTEST_EXCHANGE_LIST_RESPONSE) { w(success); if (success) w(list); }
WALK(STRUCT_NCS_ROLE_CONTEST_EXCHANGE_REQUEST) { w(id); }
WALK(STRUCT_NCS_ROLE_CONTEST_EXCHANGE_RESPONSE) { w(success); if (success) w(id, booties); }
WALK(STRCUT_NCS_ROLE_STARTPVP_OPENUI) { w(value1, value2, value3, value4, value5, value6, value7, value8, value9); }

#include "protocol/contest.ids"
