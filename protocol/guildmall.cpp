/*
 * Hands the fields of the guild's mall, donation and science messages to the walker w in a fixed
 * order and without conditions, so an answer that reports a failure still carries all its fields.
 */
#include "protocol/guildmall.h"

#include "protocol/Catalogue.h"

// Three int32_t values make 12 bytes, the number FIXED has in the declaration.
WALK(CSFamilyerMallItem) { w(mallItemId, pricePercent, bought); }
WALK(CSFamilyerMall) { w(buyCount, refreshCount, items); }
WALK(STRUCT_NC_FAMILY_ASK_MALL_DATA) {}
WALK(STRUCT_NS_FAMILY_ASK_MALL_DATA) { w(guildCoins, mall); }
WALK(STRUCT_NC_FAMILY_REFRESH_MALL_DATA) {}
WALK(STRUCT_NS_FAMILY_REFRESH_MALL_DATA) { w(result, data); }
WALK(STRUCT_NCS_FAMILY_BUY_REQUEST) { w(mallItemId); }
WALK(STRUCT_NCS_FAMILY_BUY_RESPONSE) { w(mallItemId, success); }
WALK(STRUCT_NCS_FAMILY_DONATE_DONATE) { w(kind); }
WALK(STRUCT_NCS_FAMILY_DONATE_DONATE_RTN) { w(donationToday, result, exp, activity, guildCoins, guildExp); }
WALK(STRUCT_NCS_FAMILY_DONATE_GET_BOX) { w(id); }
WALK(STRUCT_NCS_FAMILY_DONATE_GET_BOX_RTN) { w(id, result, rewards); }
WALK(STRUCT_NCS_FAMILY_KEJI_REQ_ALL_DATA) {}
WALK(STRUCT_NCS_FAMILY_KEJI_REQ_ALL_DATA_RTN) { w(guildCoins, levels); }
WALK(STRUCT_NCS_FAMILY_KEJI_UPLVL_ATTR) { w(science); }
WALK(STRUCT_NCS_FAMILY_KEJI_UPLVL_ATTR_RTN) { w(result, guildCoins); }

#include "protocol/guildmall.ids"
