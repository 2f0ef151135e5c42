/*
 * Walks the recruiting messages; the answer to a single draw has a tail that depends on its
 * result.
 */
#include "protocol/recruit.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NC_ROLE_ZHAOXIAN) { w(payCurrency, kind); }
// With a result of -1 the walk ends after recruit, so kind, paid, silver and count stay at 0 in a
// fresh record.
WALK(STRUCT_NS_ROLE_ZHAOXIAN) { w(result, recruit); if (result > 0) w(kind, paid, silver, count); }
WALK(STRUCT_NC_ROLE_ZHAOXIAN_TEN) { w(kind); }
WALK(STRUCT_NS_ROLE_ZHAOXIAN_TEN) { w(itemIds, recruit, silver, counts); }
WALK(STRUCT_NS_ROLE_ZHAOXIAN_GET_DATA) {}
WALK(STRUCT_NS_ROLE_ZHAOXIAN_GET_DATA_RTN) { w(purpleTenDraws, boxTaken); }
WALK(STRUCT_NS_ROLE_ZHAOXIAN_PURPLE_TEN_BOX) { w(itemId, count); }

#include "protocol/recruit.ids"
