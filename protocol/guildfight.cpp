/*
 * Sets the order in which the fields of the guild sparring and beast messages go to the walker w.
 * Where a part is optional, the body first walks a result or flag and then tests it, so what
 * follows depends on a value already walked. Moving a field ahead of its test, or changing the
 * test, changes the layout of the message.
 */
#include "protocol/guildfight.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NCS_FAMILY_FAMILYER_QIECUO_GET_TARGET_DATA_REQUEST) { w(roleId); }
WALK(STRUCT_NCS_FAMILY_FAMILYER_QIECUO_GET_TARGET_DATA_RESPONSE) { w(result); if (result == 0) w(target); }
WALK(STRUCT_NCS_FAMILY_FAMILYER_QIECUO_REQUEST) { w(roleId); }
WALK(STRUCT_NCS_FAMILY_FAMILYER_QIECUO_RESPONSE) { w(result); if (result == 0) w(fight); }
WALK(CSShengShouData) { w(exp, value1); }
WALK(STRUCT_NC_FAMILY_SS_ASK_DATA) {}
// boxesTaken is a bit mask: 5 means the boxes of bits 0 and 2, not five boxes.
WALK(STRUCT_NS_FAMILY_SS_ASK_DATA) { w(beasts, boxExp, boxesTaken, silverLeft, freeSeconds, goldLeft); }
WALK(STRUCT_NC_FAMILY_SS_ASK_FEED) { w(type); }
WALK(STRUCT_NS_FAMILY_SS_ASK_FEED) { w(type, silverUsed, value1, goldUsed); }
WALK(STRUCT_NC_FAMILY_SS_FEED) { w(type, kind); }
WALK(STRUCT_NS_FAMILY_SS_FEED) { w(type, result, wordsKind, boxExp, exp); }
// The type is packed into the number: type 2 and place 1 give 2 x 4 + 1 = 9.
WALK(STRUCT_NC_FAMILY_SS_TAKE_BOX) { w(box); }
WALK(STRUCT_NS_FAMILY_SS_TAKE_BOX) { w(value1, result, rewards); }
WALK(STRUCT_NS_FAMILY_SS_SEND_CALL_TIMES) { w(calls1, calls2, calls3); }

WALK(FAMILY_SS_FIGHT_ASK_DATA_ITEM) {
    w(type, notSummoned, rewardsTaken, challengeTime);
    // The flag is negative: true ends the item after challengeTime. A health of 2550 means 25.5 %.
    if (!notSummoned) w(beastUuid, name, value1, health, level, summonKind, summonTime);
}

WALK(STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_RESPONSE) { w(beasts); }
WALK(STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_REQUEST) { w(type, summonKind); }
// The beast follows on 2, while the sparring responses above go on at 0.
WALK(STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_RESPONSE) { w(value1, value2, result); if (result == 2) w(beast); }
WALK(STRUCT_NCS_FAMILY_SS_FIGHT_TIAOZHAN_REQUEST) { w(beastUuid); }
WALK(STRUCT_NCS_FAMILY_SS_FIGHT_TIAOZHAN_RESPONSE) { w(value1, result); if (result == 2) w(fight, enemy); }
WALK(STRUCT_NCS_FAMILY_SS_FIGHT_RESET_TIAOZHAN_CD_REQUEST) { w(beastUuid); }
WALK(STRUCT_NCS_FAMILY_SS_FIGHT_RESET_TIAOZHAN_CD_RESPONSE) { w(value1, value2); }

#include "protocol/guildfight.ids"
