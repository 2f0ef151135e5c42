/*
 * Walks the small parts of the player's state, without conditions.
 */
#include "protocol/rolestate.h"

#include "protocol/Catalogue.h"

WALK(ROLE_BASE_INFO) { w(values, createTime); }
WALK(RoleZhaoxian) { w(value1, blueDrawTime, value2, purpleTenDraws, greenTenDrawn); }
WALK(RoleFamilyPveTeamInfo) { w(heroes); }
// Ten int32 fields and one bool make 10 * 4 + 1 = 41, the FIXED number in the header.
WALK(ShenBingInfoClient) { w(id, level, exp, value1, starFull, value2, slotB, value3, skillB, slotC, skillC); }
WALK(TreasureMapInfo) { w(state, ended); }
WALK(RoleExchangeQZJHInfo) { w(week, value1); }

#include "protocol/rolestate.ids"
