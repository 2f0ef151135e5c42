/*
 * Lists the fields of the player details in their walk order, the small equipment records first
 * and the hero and player records built from them after.
 */
#include "protocol/playerdetails.h"

#include "protocol/Catalogue.h"

WALK(Ranklist_Horse_Details) { w(value1, value2); }
WALK(Ranklist_Equip_Details) { w(itemId, level, starExp); }
WALK(Ranklist_Treasure_Details) { w(itemId, strengthLevel, refineLevel, buffId); }
WALK(Ranklist_ShenBing_Details) { w(itemId, jueXingLevel, starLevel, forgingLevel); }

WALK(Ranklist_Hero_Details) {
    w(heroId, starId, level, power, jueXingLevel, flyUpClass, equips, treasure, shenBing, runes, variants);
}

WALK(Ranklist_Role_Details) { w(roleId, level, power, name, titleId, headFrameId, vipLevel, guildName, headId, heroes, horses); }
WALK(STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_REQUEST) { w(roleId); }
WALK(STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_RESPONSE) { w(success, details); }
WALK(STRUCT_NCS_ROLE_ROLE_DETAILS_REQUEST) { w(roleId); }
// The details are walked only when success is true, so after a failure they keep what they held;
// the ranklist answer above walks them in both cases.
WALK(STRUCT_NCS_ROLE_ROLE_DETAILS_RESPONSE) { w(success); if (success) w(details); }

#include "protocol/playerdetails.ids"
