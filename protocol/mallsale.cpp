/*
 * Sets the order in which a walker visits the fields of the limited sales and of their purchase
 * messages.
 */
#include "protocol/mallsale.h"

#include "protocol/Catalogue.h"

WALK(sMallSaleData) {
    w(saleId, itemId, sortKey, markPath, value1, limit, currency, price, value2, minLevel, maxLevel, value3, vipLevel, value4,
      bought);
}

WALK(STRUCT_NC_ACTIVITY_MALLSALE_DATA) { w(sales); }
WALK(STRUCT_NCS_NCS_ACTIVITY_MALLSALE_GETGIFT) { w(saleId, count); }
// A refused purchase ends after result and brings no sales.
WALK(STRUCT_NCS_ACTIVITY_MALLSALE_GETGIFT_RESPONSE) { w(result); if (result == 0) w(sales); }

#include "protocol/mallsale.ids"
