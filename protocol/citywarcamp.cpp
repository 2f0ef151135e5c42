/*
 * Lists, for the records and messages of the war camp, the fields handed to the walker w and their
 * order. Both ends of the connection have to agree on that order, since it decides which value
 * lands in which field. Requests and pushes hand over their fields without conditions, whereas
 * responses start with a result and go on to the rest only when it is 0. Records nested in a
 * message, such as the city entries of the office response, go through their own walks.
 */
#include "protocol/citywarcamp.h"

#include "protocol/Catalogue.h"

WALK(CFamilyJunjiChuCityInfo) {
    w(cityId, fightSide);
    // peopleCount is present for side 1 alone. With fightSide 2 the walk goes cityId, 2, value1,
    // guildName, fightResult, and peopleCount is left as it was.
    if (fightSide == 1) w(peopleCount);
    w(value1, guildName, fightResult);
}

WALK(STRUCT_FAMILY_CITY_FIGHT_ONE_ROLE) {
    w(roleId, level, name, headId, headFrameId, power, post, contribution, totalContribution, garrisonCityId, value1, warTitleId);
    // Continues the list above: value2 comes right after warTitleId.
    w(value2);
}

WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_REQUEST) {}

WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_RESPONSE) {
    w(result);
    // After a failure nothing else is touched, so in a fresh response signedUpCityId and rank stay
    // -1, and cityCount and attack stay 1.
    if (result == 0) {
        w(phase, cities, targetCity);
        // Both limits are included: phases 5 and 14 carry the city, while phase 4 goes from
        // targetCity straight to rank. phase has to be walked before this test, or the test would
        // see an old value.
        if (phase >= 5 && phase <= 14) w(signedUpCityId);
        w(rank, cityCount, attack);
    }
}

WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_OUTPUT_DETAILS_REQUEST) {}

WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_OUTPUT_DETAILS_RESPONSE) {
    w(result);
    if (result == 0) {
        w(value1, woodOutputA, ironOutputA, stoneOutputA, woodOutputB, ironOutputB, stoneOutputB, fodderOutputB, woodBonus);
        w(ironBonus, stoneBonus, fodderBonus);
    }
}

WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_RESPONSE) { w(result); if (result == 0) w(members); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_TAISHOU_REQUEST) { w(cityId, roleId); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_TAISHOU_RESPONSE) { w(result); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_PK_TAISHOU_REQUEST) { w(cityId); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_PK_TAISHOU_RESPONSE) { w(result); if (result == 0) w(fight, rewards, resources); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_WEAPONHOUSE_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_WEAPONHOUSE_RESPONSE) { w(result); if (result == 0) w(machineCounts, builtCount, value1); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_REQUEST) { w(machineId, count); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_RESPONSE) { w(result); if (result == 0) w(machineId, count); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_WEAPON_REQUEST) { w(machineId, count); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_WEAPON_RESPONSE) { w(result); if (result == 0) w(machineId, count); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_CARRY_WEAPON_REQUEST) { w(machineId); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_CARRY_WEAPON_RESPONSE) { w(result); if (result == 0) w(machineId); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ADD_CARRY_LIANGCAO_REQUEST) { w(count); }
// The answer has a number of its own, carried, rather than repeating count as the answers for
// making and removing machines do.
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ADD_CARRY_LIANGCAO_RESPONSE) { w(result); if (result == 0) w(carried); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CHANGE_SOLIDER_REQUEST) { w(value1); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CHANGE_SOLIDER_RESPONSE) { w(result); if (result == 0) w(value1); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MALL_DATA_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MALL_DATA_RESPONSE) { w(result); if (result == 0) w(exchanges); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_REQUEST) { w(id, count); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_RESPONSE) { w(result); if (result == 0) w(id, count); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_RESPONSE) { w(result); if (result == 0) w(rewards); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TASK_AWARD_REQUEST) { w(taskId); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TASK_AWARD_RESPONSE) { w(result); if (result == 0) w(taskId); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_SEND_TASK_FINISH_STATE) { w(tasks); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TASK_STATUS) { w(bandits); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_WIPEOUT_LIUKOU_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_WIPEOUT_LIUKOU_RESPONSE) { w(result); if (result == 0) w(rewards, resources); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_MODIFY_LINEUP_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_MODIFY_LINEUP_RESPONSE) { w(result); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_UPLOAD_LINEUP_TO_CENTER_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_UPLOAD_LINEUP_TO_CENTER_RESPONSE) { w(result); }

#include "protocol/citywarcamp.ids"
