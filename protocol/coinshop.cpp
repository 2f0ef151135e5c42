/*
 * Gives the field order for a shop of priced goods with limits and for two exchanges, each with a
 * message pair for taking goods.
 */
#include "protocol/coinshop.h"

#include "protocol/Catalogue.h"

WALK(stuBGiftItem) { w(kind, itemId, count); }
WALK(BubiShopData) { w(rewards, limit, level, costItemId, price); }
WALK(STRUCT_NC_ACTIVITY_GUBI_DATA) { w(bought, goods, open); }
WALK(STRUCT_NCS_ACTIVITY_GUBI_RECEIVE) { w(goodsId, count); }
WALK(STRUCT_NCS_ACTIVITY_GUBI_RECEIVE_RES) { w(result); if (result == 0) w(bought); }
WALK(HeroExchangeData) { w(value1, value2, value3, value4, value5); }
WALK(STRUCT_NC_ACTIVITY_ASK_HERO_EXCHANGE) {}
WALK(STRUCT_NS_ACTIVITY_ASK_HERO_EXCHANGE) { w(open, exchanges, remaining); }
WALK(STRUCT_NC_ACTIVITY_EXCHANGE_HERO_EXCHANGE) { w(rowId, count); }
// Walks its fields whatever the result is, unlike the matching answers of the shop and of the
// other exchange, which stop after a nonzero result.
WALK(STRUCT_NS_ACTIVITY_EXCHANGE_HERO_EXCHANGE) { w(result, rowId, count, rewards); }
WALK(ShenJiangExchangeData) { w(value1, value2, value3, value4, value5); }
WALK(STRUCT_NC_ACTIVITY_ASK_SHENJIANG_EXCHANGE) {}
WALK(STRUCT_NS_ACTIVITY_ASK_SHENJIANG_EXCHANGE) { w(value1, value2); }
WALK(STRUCT_NC_ACTIVITY_SHENJIANG_EXCHANGE) { w(value1, value2, value3); }
WALK(STRUCT_NS_ACTIVITY_SHENJIANG_EXCHANGE) { w(result); if (result == 0) w(value1, value2); }

#include "protocol/coinshop.ids"
