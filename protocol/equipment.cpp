#include "protocol/equipment.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NCS_ROLE_EQUIP_LV_UP_REQUEST) { w(equipUuid); }
WALK(STRUCT_NCS_ROLE_EQUIP_LV_UP_RESPONSE) { w(equipUuid, result); if (result == 0) w(value1); }
WALK(STRUCT_NC_ROLE_EQUIP_AUTO_LV_UP) { w(equipUuid); }
WALK(STRUCT_NS_ROLE_EQUIP_AUTO_LV_UP) { w(equipUuid, result); }
WALK(STRUCT_NC_ROLE_EQUIP_QUICK_STRENGTH) { w(heroUuid); }
WALK(STRUCT_NS_ROLE_EQUIP_QUICK_STRENGTH) { w(result, equipUuids); }
WALK(STRUCT_NCS_ROLE_EQUIP_TRANSFORM_REQUEST) { w(equipUuid); }
WALK(STRUCT_NCS_ROLE_EQUIP_TRANSFORM_RESPONSE) { w(equipUuid, result); if (result == 0) w(value1); }
WALK(STRUCT_NCS_ROLE_EQUIP_HECHENG) { w(equipUuids); }
WALK(STRUCT_NCS_ROLE_EQUIP_HECHENG_RTN) { w(result, value1, value2, rewards); }
WALK(STRUCT_NCS_ROLE_SUIT_MAKE_REQUEST) { w(itemId, equipUuid); }
WALK(STRUCT_NCS_ROLE_SUIT_MAKE_RESPONSE) { w(result, success); }
WALK(SuitPromotionUseData) { w(uuid, count); }
WALK(STRUCT_NCS_ROLE_SUIT_PROMOTE_REQUEST) { w(equipUuid, materials); }
WALK(STRUCT_NCS_ROLE_SUIT_PROMOTE_RESPONSE) { w(result); if (result == 0) w(value1, value2); }
WALK(STRUCT_NS_ROLE_STAR_DUANZAO) { w(equipUuid); }
WALK(STRUCT_NC_DUANZAO_RESULT) { w(result, equipUuid); }
WALK(STRUCT_NCS_ROLE_STAR_ZHUZAO) { w(equipUuid); }
WALK(STRUCT_NCS_ROLE_STAR_ZHUZAO_RESULT) { w(result, equipUuid); }
WALK(STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN) { w(equipUuid, materials); }
WALK(STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN_RESULT) { w(result); }
WALK(STRUCT_NCS_ROLE_LIANHUA_REQUEST) { w(itemUuids); }
WALK(STRUCT_NCS_ROLE_LIANHUA_RESPONSE) { w(success, value1, rewards); }

WALK(STRCUT_EQUIPMENTSOUL_INFO) {
    w(levelA, maxLevelA, levelB, maxLevelB, needA, progressA, needB, progressB, attributeA, valueA, nextValueA, attributeB);
    w(valueB, nextValueB);
}

WALK(STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT) { w(result, souls); }
WALK(STRUCT_NCS_ROLE_EQUIPSOUL_OPENUI) { w(open); }
WALK(STRUCT_NCS_ROLE_EQUIPSOUL_OPENTIPS) { w(kind, result, open); }
WALK(STRUCT_NCS_ROLE_EQUIPSOUL_CHANGE) { w(position, oldLevel, newLevel); }

#include "protocol/equipment.ids"
