/*
 * Sets the order in which a walker visits the fields of the mall, gift, card and payment messages.
 * Most bodies are flat lists; the payment answers with details visit them only after success.
 */
#include "protocol/mall.h"

#include "protocol/Catalogue.h"

WALK(RoleShangcheng) { w(bought, ups, downs); }
WALK(STRUCT_NCS_ROLE_UPDOWN_DATA) { w(ups, downs); }
WALK(STRUCT_NC_MALL_BUY_ITEM) { w(mallItemId, count, quiet); }
WALK(STRUCT_NS_MALL_BUY_ITEM_RES) { w(mallItemId, count, success, boughtToday, quiet); }
WALK(STRUCT_NS_ROLE_CLEAR_MALL_DATA) {}
WALK(STRUCT_NC_ROLE_VIP_DAY_GIFT_GET) { w(gift); }
// Paid goes before free, the reverse of the gift numbers, where 0 is free. Both are bools, so the
// compiler would not notice a swap.
WALK(STRUCT_NS_ROLE_VIP_DAY_GIFT_UPDATE) { w(paidTaken, freeTaken); }
WALK(STRUCT_NCS_ROLE_VIPUP) { w(oldLevel, newLevel, rewards); }
WALK(STRUCT_NS_ROLE_MONTH_CARD_DATA) { w(offerTime, bought); }
WALK(STRUCT_NS_ROLE_LIFE_CARD_DATA) { w(offerTime, bought); }
WALK(STRUCT_NCS_ROLE_CHARGE_MONTH) {}
WALK(STRUCT_NCS_ROLE_PREPARE_PAY_REQUEST) { w(kind); }
WALK(STRUCT_NCS_ROLE_PREPARE_PAY_RESPONSE) { w(success); }
WALK(STRUCT_NC_ROLE_CANCEL_PAY) { w(kind); }
WALK(STRUCT_NCS_ROLE_PAY_MONEY_REQUEST) { w(value1, value2, value3, value4, value5); }
// A true success is the good case here, unlike a result, where 0 is.
WALK(STRUCT_NCS_ROLE_PAY_MONEY_RESPONSE) { w(success); if (success) w(value1); }
WALK(STRUCT_NS_ROLE_CHANNEL11_PAY_MONEY) { w(success); if (success) w(value1, value2, value3); }
WALK(STRUCT_NCS_ROLE_TEST_ADD_CHONGZHI) { w(value1, value2); }

#include "protocol/mall.ids"
