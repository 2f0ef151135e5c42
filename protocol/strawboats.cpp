/*
 * Lists for each straw boat record the fields that the walker w visits, in the order of their
 * declaration. The records that open the event, shoot, or ask for the offers have empty walks, so
 * their message id is all they say.
 */
#include "protocol/strawboats.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_CAOCHUANJIEJIAN) {}
WALK(STRUCT_CAOCHUANJIEJIAN_RESULT) { w(result, value1, progress, boatTypes); }
WALK(STRUCT_MISSILE_ONE) {}
WALK(STRUCT_MISSILE_MORE) {}
WALK(STRUCT_MISSILE_RESULT) { w(result, value1, progress, boatTypes, hitSlots, value2, rewards); }
WALK(STRUCT_DAOCAOREN_FREE_COUNT) { w(hasFree); }
WALK(STRUCT_ACTIVITY_IS_OPEN) { w(open); }
WALK(DaoCaoExchangeInfo) { w(exchangeId, costItemId, costCount, gainItemId, gainCount, timesLeft, value1, level); }
WALK(STRUCT_OPENDAOCAO_EXCHANGE) {}
WALK(STRUCT_OPENDAOCAO_EXCHANGE_INFO) { w(offers); }
WALK(STRUCT_DAOCAOREN_EXCHANGE) { w(exchangeId, count); }
WALK(STRUCT_ACTIVITY_DAOCAOREN_EXCHANGE_RES) { w(itemId, count, value1, timesLeft); }

#include "protocol/strawboats.ids"
