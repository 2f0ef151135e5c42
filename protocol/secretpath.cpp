/*
 * Walks the messages of the secret path. The full state of 5000189 nests in three other answers,
 * so its conditional part applies there too.
 */
#include "protocol/secretpath.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NC_ROLE_BAOWU_MIDAO_ASK_DATA) {}

WALK(STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA) {
    w(points, searchesLeft, merchantSecondsLeft, boxes, event);
    // Without an event, merchantAppeared follows at once. The test is against -1 because 0 is an
    // event as well, the box.
    if (event != -1) w(itemId, count);
    w(merchantAppeared);
}

WALK(STRUCT_NC_ROLE_BAOWU_MIDAO_SOUSUO) {}
WALK(STRUCT_NS_ROLE_BAOWU_MIDAO_SOUSUO) { w(result); if (result == 0) w(state, value1); }
WALK(STRUCT_NC_ROLE_BAOWU_MIDAO_TAKE_SHIJIAN) {}
// value1 comes before state here, the other way round from 5000190.
WALK(STRUCT_NS_ROLE_BAOWU_MIDAO_TAKE_SHIJIAN) { w(result); if (result == 0) w(value1, state); }
WALK(STRUCT_NC_ROLE_BAOWU_MIDAO_TAKE_BOX) { w(box); }
// value1 comes before the test, so it is there on failure too.
WALK(STRUCT_NS_ROLE_BAOWU_MIDAO_TAKE_BOX) { w(value1, result); if (result == 0) w(rewards, state); }
WALK(CSDuoBaoShopData) { w(id, discount, bought); }
WALK(STRUCT_NC_ROLE_BAOWU_MIDAO_SHOP_ASK) {}
WALK(STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_ASK) { w(goods); }
WALK(STRUCT_NC_ROLE_BAOWU_MIDAO_SHOP_BUY) { w(slot); }
WALK(STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_BUY) { w(value1, result); if (result == 0) w(shop, reward); }
WALK(CSDuoBaoLogData) { w(itemId, count, event, time); }
WALK(STURCT_NC_ROLE_BAOWU_MIDAO_LOG_ASK) {}
WALK(STURCT_NS_ROLE_BAOWU_MIDAO_LOG_ASK) { w(log); }

#include "protocol/secretpath.ids"
