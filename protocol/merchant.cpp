/*
 * Sets the order in which a walker visits the fields of the merchant's messages. The refresh cost
 * is visited only when no free refreshes are left, so their number has to come before it.
 */
#include "protocol/merchant.h"

#include "protocol/Catalogue.h"

WALK(activity_walkshop_data) { w(id, costs, rewards, limit, used); }

WALK(STRUCT_NS_ACTIVITY_WALKSHOP_SEND_INFO) {
    w(beginTime, lengthSeconds, secondsLeft, level, goods, freeRefreshes, freePerDay);
    if (freeRefreshes == 0) w(refreshCost);
    w(refreshLimit, refreshes);
}

WALK(STRUCT_NC_ACTIVITY_WALKSHOP_OPEN_UI) {}
WALK(STRUCT_NS_ACTIVITY_WALKSHOP_OPEN_UI) { w(result, secondsLeft, level); }
WALK(STRUCT_NC_ACTIVITY_WALKSHOP_REFRESH) {}

WALK(STRUCT_NS_ACTIVITY_WALKSHOP_REFRESH) {
    w(result, goods, freeRefreshes);
    // With 2 free refreshes, refreshes follows directly and refreshCost keeps its old value. The
    // result is not tested here.
    if (freeRefreshes == 0) w(refreshCost);
    w(refreshes);
}

WALK(STRUCT_NC_ACTIVITY_WALKSHOP_DUIHUAN) { w(goodsId); }
WALK(STRUCT_NS_ACTIVITY_WALKSHOP_DUIHUAN) { w(goodsId, result); }

#include "protocol/merchant.ids"
