/*
 * Walks the records for purchases, rewards, log events and server tests.
 */
#include "protocol/analytics.h"

#include "protocol/Catalogue.h"

WALK(TalkingDataPurchase) { w(item, count, price); }
WALK(STRUCT_NS_TALKINGDATA_ONPURCHASE) { w(purchases); }
WALK(STRUCT_NS_TALKINGDATA_ONREWARD) { w(amount, reason); }
WALK(STRUCT_NC_ROLE_CLIENT_TLOG_REQUEST) { w(event, values); }
// An empty walk means a record without fields; WALK still registers it, so it can be found by
// type.
WALK(STRUCT_NC_TEST_SAVE_DB_SPEED) {}
WALK(STRUCT_NC_ROBOOT_INIT_ROLE) {}
WALK(STRUCT_NS_ROBOOT_INIT_ROLE) { w(value1); }
WALK(ProtocolTest) { w(value1, value2, value3); }

#include "protocol/analytics.ids"
