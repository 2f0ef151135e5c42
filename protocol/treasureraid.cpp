/*
 * Sets the order in which the fields of the treasure raid's records are walked. The state nests: a
 * zhang holds cities by number, and each of these holds its stages. Answers to a change or a fight
 * put the result first and stop there unless it is 0.
 */
#include "protocol/treasureraid.h"

#include "protocol/Catalogue.h"

WALK(ClinetDuoBaoXiaoChengData) { w(opponent, fought, conquered, buffChoice, buffOptions); }
WALK(ClinetDuoBaoChengData) { w(stages); }
WALK(ClinetDuoBaoZhangData) { w(refreshCount, cities); }
WALK(STRUCT_NCS_ROLE_TREASURE_FIGHT_INFO_REQUEST) { w(zhangId); }
WALK(STRUCT_NCS_ROLE_TREASURE_FIGHT_INFO_RESPONSE) { w(zhangId, canSkip, zhang); }
WALK(STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_REQUEST) { w(zhangId); }
WALK(STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_RESPONSE) { w(info); }
WALK(STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_REQUEST) { w(zhangId, cityId, stage, sweep); }

WALK(STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_RESPONSE) {
    w(result);
    if (result == 0) w(value1, cityId, stage, opponent, refreshCount, sweep);
}

WALK(STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_BUFF_REQUEST) { w(zhangId, cityId, stage, buffChoice, sweep, buffChoices); }

// The single buffChoice and the list are both walked whatever sweep says, so the layout doesn't
// depend on that flag.
WALK(STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_BUFF_RESPONSE) {
    w(result);
    if (result == 0) w(value1, cityId, stage, buffChoice, sweep, buffChoices);
}

WALK(STRUCT_NCS_ROLE_TREASURE_FIGHT_START_REQUEST) { w(zhangId, cityId, stage, sweep); }
WALK(STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE) { w(result); if (result == 0) w(fight, zhangId, cityId, stage, buffOptions); }
// fights and buffOptions are arrays of three, where the answer for one stage has a single fight
// and list.
WALK(STRUCT_NCS_ROLE_TREASURE_FIGHT_START_Saodang_RESPONSE) { w(result); if (result == 0) w(fights, value1, buffOptions); }

#include "protocol/treasureraid.ids"
