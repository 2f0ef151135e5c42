/*
 * Gives the walk order of the fight-power goal records, from the state sent to the claim and its
 * answer.
 */
#include "protocol/powersurge.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NS_ROLE_COMBAT_POWER_SOARED_RTN) { w(unlocked, activityId, bought, taken); }
WALK(STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET) { w(value1, activityId); }
WALK(STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET_RTN) { w(result, taken, activityId, rewards); }

#include "protocol/powersurge.ids"
