/*
 * Defines the field order for the war between guilds over cities: summary, main view, city
 * details, bids and guild ranks. Replies walk result first and most stop there unless it is 0. The
 * city details are the intricate part, as phase and owner each switch groups of fields on, so both
 * must be known before the groups they control. Cities, governors and applicants are records
 * walked inside these messages.
 */
#include "protocol/citywar.h"

#include "protocol/Catalogue.h"

WALK(CFamilyCityFightTaiShou) { w(value1, roleId, name, headId, headFrameId, value2, value3, value4); }

// The governor is walked only behind hasGovernor; the city details below walk theirs without such
// a test.
WALK(CFamilyCityFightCityInfo) {
    w(cityId, value1, ownerState, serverName, guildId, guildExp, guildName, flagWord, hasGovernor);
    if (hasGovernor) w(governor);
}

WALK(CFamilyCityFightTask) { w(taskId, value1, progress, state); }

WALK(CFamilyCityFightRoleDetails) {
    w(value1, value2, level, name, value3, power, value4, resources, garrisonCityId, value5, declaredCityId);
}

WALK(CFamilyCityFightApplyFamilyInfo) { w(entryId, serverName, guildId, guildName, flagWord, guildExp, bid); }
WALK(CityFightFamilyRank) { w(value1, guildName, serverName, flagWord, guildExp, activity, attack); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST) {}

WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE) {
    w(result);
    if (result == 0) w(phase, secondsLeft, bandits, roleDetails, cities, tasks, taskTip, value1, titleAwardTip);
}

WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TIME_STATUS) { w(phase, secondsLeft, phaseEndTime); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_RESOURCE_UPDATE) { w(kind, amount); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TAISHOU_INFO) { w(cityId, governor); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MEMBER_FAMILY_APPLY) { w(cityId); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_BE_KICKED_FROM_FAMILY) {}
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_REQUEST) {}

WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_RESPONSE) {
    w(result);
    if (result == 0) w(phase, secondsLeft, value1, value2, animationId, roleDetails);
}

WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST) { w(cityId); }

// The phase ranges overlap, so several groups can apply at once. Phase 4 with ownerState 2 and
// hasOwner 0 walks applicants, value2 and value3, attacker and declarationWon, then value4 to
// value6; signedUp waits for phase 5.
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_RESPONSE) {
    w(result);
    if (result == 0) {
        w(post, challengesUsed, phase, cityId, ownerState, hasOwner, governor);
        if (hasOwner != 0) w(guildName, guildId, serverName, value1);
        if (phase >= 1 && phase <= 14) w(applicants);
        if (ownerState == 2) w(value2, value3);
        w(attacker, declarationWon);
        if (phase >= 5 && phase <= 14) w(signedUp, fightResult);
        if (phase == 4) w(value4, value5, value6);
    }
}

WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA) { w(cityId, applicants, rank, bid); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_REQUEST) { w(cityId, amount); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_RESPONSE) { w(result); if (result == 0) w(value1, value2); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_CANCEL_APPLY_CITY_REQUEST) { w(cityId); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_CANCEL_APPLY_CITY_RESPONSE) { w(result); if (result == 0) w(value1); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST) { w(cityId); }
// cityId is walked after a refusal too, so the answer can be matched with its city.
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_RESPONSE) { w(result, cityId); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_FAMILY_RANK_REQUEST) {}

WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_FAMILY_RANK_RESPONSE) {
    w(result);
    if (result == 0) {
        w(guilds, ownRank);
        // -1 is the mark for no rank, so a rank of 0 still brings the guild's own entry.
        if (ownRank != -1) w(own);
    }
}

#include "protocol/citywar.ids"
