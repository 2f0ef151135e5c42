#include "protocol/exchange.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NCS_ROLE_EXCHANGE_DATA) {}
WALK(STRUCT_NCS_ROLE_EXCHANGE_DATA_RESULT) { w(exchanges, heroShop, heroShopRefreshes); }
WALK(STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST) { w(id, count); }
WALK(STRUCT_NCS_ROLE_EXCHANGE_ITEM_RESPONSE) { w(id, count, success, result); }
WALK(STRUCT_NCS_ROLE_MALLHERO_REFRESH) {}
WALK(STRUCT_NCS_ROLE_MALLHERO_REFRESH_RTN) { w(ids); }
WALK(STRUCT_NCS_ROLE_MALLHERO_BUY) { w(id); }
WALK(STRUCT_NCS_ROLE_MALLHERO_BUY_RTN) { w(id, value1); }
WALK(STRUCT_NCS_ROLE_BUY_HERO) { w(value1); }
WALK(STRUCT_NCS_ROLE_BUY_HERO_RTN) { w(value1, value2); }
WALK(STRUCT_NC_GETGOODS_IS_OPEN) { w(open); if (open) w(day, startTime, counts, isNew); }
WALK(STRUCT_ROLE_GETGOODSBACK_POING) {}
WALK(STRUCT_NCS_ROLE_GETGOODS_RECEIVE) { w(all); if (!all) w(kind, count); }
WALK(STRUCT_NC_ROLE_GETGOODS_RESULE) { w(result, all, kind, count, counts); }

#include "protocol/exchange.ids"
