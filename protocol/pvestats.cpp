/*
 * Gives the walk order of the battle figures; PveSampling is built from the small records and then
 * embedded in both the round-end check and the end flow.
 */
#include "protocol/pvestats.h"

#include "protocol/Catalogue.h"

WALK(PveWalkItem) { w(npcId, buffId, stepSeconds, stepDistance, actionSpeed); }
WALK(PveStaticDataInfo) { w(skillIds, values1, values2); }
// Four 4-byte numbers, two doubles and a float: 16 + 16 + 4 gives the 36 declared as the fixed
// size.
WALK(PveTowerAttackItem) { w(slot, hitNpcId, hit, hitSkillId, attackInterval, skillInterval, attackDistance); }
WALK(PveSampling) { w(towers, skills, walks, kills, escapes, castIntervals); }

WALK(STRUCT_NC_ROLE_PVE_ROUND_END_CHECK) {
    w(sampling, damage, health, escapedHealth, damage3, value3, escapedHealth3, granaryFull, granaryLeft, energy, casts, warBook);
}

WALK(STRUCT_NC_ROLE_SEC_ROUND_START_FLOW) { w(value1, value2, value3, value4, value5); }
WALK(STRUCT_NC_ROLE_SEC_ROUND_END_FLOW) { w(startTime, endTime, clientVersion, figures, unit, enemyFigures, sampling); }
