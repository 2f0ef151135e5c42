#include "protocol/dungeon.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST) {
    w(dungeon, campaignId, gateIndex, stars, sweep);
    if (!sweep) w(fightTime, heroes, powers, flow);
}

WALK(STRUCT_NCS_ACTIVITY_PVE_RESULT_RESPONSE) { w(value1, campaignId, gateIndex, stars, result, booties); }
WALK(STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY) { w(dungeon); }
WALK(STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY_RTN) { w(dungeon, bought); }
WALK(STRUCT_NS_ROLE_CIYUANZHIMEN_BUY_DATA) { w(bought); }

#include "protocol/dungeon.ids"
