/*
 * Sets the field order of the battle reports, from the duel list of a fight through single replays
 * to the log of a round. The duel list serves twice: pushed on its own, and nested in the answer
 * to a request for an earlier fight. The two answers that repeat city and round do so before the
 * result, so a refusal can still be matched with its question.
 */
#include "protocol/citywarreport.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_FAMILY_CITY_FIGHT_DETAILS_ONE_SIDE) { w(value1, roleId, value2, name, figureId, power, value3); }
WALK(STRUCT_FAMILY_CITY_FIGHT_DETAILS) { w(value1, sideAWon, fighterA, fighterB); }
WALK(FamilyCityFightRoundFamilyLogClient) { w(value1, guildName, atlasId); }

WALK(FamilyCityFightRoundSelfLogClient) {
    w(logType, atlasId, hasFirst);
    // Two optional pairs, each behind its own flag: after atlasId, the values false, true, true,
    // false mean no first pair and a second pair of true, false. Walking a pair without its flag
    // would shift what follows.
    if (hasFirst) w(firstFlagA, firstFlagB);
    w(hasSecond);
    if (hasSecond) w(secondFlagA, secondFlagB);
}

WALK(FamilyCityFightRoundMemberLogClient) { w(name, memberState, actionKind, atlasId, succeeded, killCount, fodderCount); }
WALK(FamilyCityFightRoundLogClient) { w(guildLogs, selfLog, memberLogs); }
WALK(FamilyCityFightCityFightLogClient) { w(cityId, isAttack, won, value1, guildName); }

WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS) {
    w(selfIsSideA, value1, guildNameA, flagWordA, guildExpA, value2, guildNameB, flagWordB, guildExpB, sideAWonAll, duels);
}

WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FIGHT_CAMERA_REQUEST) { w(cityId, round, firstPart); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FIGHT_CAMERA_RESPONSE) { w(cityId, round, firstPart, result); if (result == 0) w(fight); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_WATCh_FIGHT_REQUEST) { w(cityId, round, firstPart, duelIndex); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_WATCh_FIGHT_RESPONSE) { w(result); if (result == 0) w(fight); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_REQUEST) { w(cityId, round); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_RESPONSE) { w(cityId, round, roundCount, result); if (result == 0) w(roundLog); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_RESULT) { w(cityId, won); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FAMILY_CITY_LOG_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FAMILY_CITY_LOG_RESPONSE) { w(result); if (result == 0) w(logs); }

#include "protocol/citywarreport.ids"
