/*
 * Hands the fields of each celebration message to w in one fixed order. No list here depends on a
 * value, so a reply with no rewards still walks its empty list, and the request for the data walks
 * nothing.
 */
#include "protocol/celebration.h"

#include "protocol/Catalogue.h"

WALK(KaiFuQingDianData) { w(value1, freeTaken, rechargeGifts, packs); }
WALK(STRUCT_NCS_ROLE_QINGDIAN_GET_DATA) {}
WALK(STRUCT_NCS_ROLE_QINGDIAN_GET_DATA_RTN) { w(finalTaken, days); }
WALK(STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT) { w(day); }
WALK(STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT_RTN) { w(day, rewards); }
WALK(STRUCT_NCS_ROLE_QINGDIAN_CHARGE_GIFT_RTN) { w(day, gift, rewards); }
WALK(STRUCT_NCS_ROLE_QINGDIAN_BUY_TEHUI_GIFT) { w(day, pack); }
WALK(STRUCT_NCS_ROLE_QINGDIAN_BUY_TEHUI_GIFT_RTN) { w(day, pack, rewards); }
WALK(STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT) { w(gift); }
WALK(STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT_RTN) { w(gift, rewards); }
WALK(STRUCT_NS_ROLE_OPEN_SERVER_TIME) { w(time); }

#include "protocol/celebration.ids"
