/*
 * Sets the order in which the walk w passes over the fields of the hero story's records and
 * messages. Small records nest in larger ones: the info response holds a map of boss states, and
 * messages 5000535, 5000260 and 5000261 hold that info response whole. Two answers, the one for a
 * buff and the rank list, go on past result only when it is 0.
 */
#include "protocol/herostory.h"

#include "protocol/Catalogue.h"

WALK(ClientHeroStoryZhangData) { w(bossId, fights, level, damage, inspires, players, done); }
WALK(ClientHeroStoryCityData) { w(value1, value2, value3); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_REQUEST) {}
WALK(STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE) { w(fightsBought, bosses); }
WALK(STRUCT_NS_ROLE_REDSYGN_DATA) { w(info); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_BOSSINFO) { w(boss); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_REQUEST) { w(bossId); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_RESPONSE) { w(result, value1, fight, rewards); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RESET_REQUEST) { w(bossId); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RESET_RESPONSE) { w(result, info); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RELIVE_REQUEST) { w(value1, value2); }
// There is no test on result here, so info is part of the message even when the result is not 0.
WALK(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RELIVE_RESPONSE) { w(result, info); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_USE_BUFF_REQUEST) { w(value1, value2, value3); }
// The result has to be walked first, because the test uses the value it holds by then. With result
// 1 the four values are left out and a fresh struct keeps them at 0.
WALK(STRUCT_NCS_NCS_ROLE_HEROSTORY_FIGHT_USE_BUFF_RESPONSE) { w(result); if (result == 0) w(value1, value2, value3, value4); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_INSPIRE) { w(bossId); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_INSPIRE_RTN) { w(value1, result); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE) { w(bossId); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE_RTN) { w(value1, result); }
WALK(HeroStoryRoleRank) { w(value1, headId, level, name, value2, damage, power, titleId, headFrameId); }
WALK(STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_REQUEST) { w(bossId, page); }

WALK(STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_RESPONSE) {
    w(result);
    // A refusal is the result alone: with result 3 neither bossId nor page follows, so the answer
    // does not say which request it belongs to.
    if (result == 0) w(bossId, page, lastPage, players, ownRank, ownDamage);
}

WALK(STRUCT_NCS_ROLE_HEROSTORY_GET_LIST_REQUEST) {}
WALK(STRUCT_NCS_ROLE_HEROSTORY_GET_LIST_RESPONSE) { w(value1, value2, value3, value4, value5, value6, value7, value8, value9); }

#include "protocol/herostory.ids"
