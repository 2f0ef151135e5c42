#include "protocol/coinshop.h"

#include "protocol/Catalogue.h"

WALK(stuBGiftItem) { w(kind, itemId, count); }
WALK(BubiShopData) { w(rewards, limit, level, costItemId, price); }
WALK(STRUCT_NC_ACTIVITY_GUBI_DATA) { w(bought, goods, open); }
WALK(STRUCT_NCS_ACTIVITY_GUBI_RECEIVE) { w(goodsId, count); }
WALK(STRUCT_NCS_ACTIVITY_GUBI_RECEIVE_RES) { w(result); if (result == 0) w(bought); }

#include "protocol/coinshop.ids"
