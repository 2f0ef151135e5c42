/*
 * Gives the card collecting messages their field order: tasks that yield points, bags and gifts.
 */
#include "protocol/cards.h"

#include "protocol/Catalogue.h"

WALK(COLLECT_CARD_POINT_INFO) { w(taskId, progress, taken); }
WALK(STRUCT_NC_ACTIVITY_GET_COLLECT_CARD_INFO) {}
WALK(STRUCT_NS_ACTIVITY_COLLECT_CARD_INFO) { w(hasData, beginTime, lengthSeconds, bagsOpened, value1, cardBagId, tasks); }
WALK(STRUCT_NC_ACTIVITY_TAKE_CARD_POINT) { w(taskId); }
// Doesn't repeat the taskId, so the asker has to remember it.
WALK(STRUCT_NS_ACTIVITY_TAKE_CARD_POINT) { w(result); }
WALK(STRUCT_NC_ACTIVITY_OPEN_CARD_BAG) { w(number); }
// number comes before result and is there after a refusal too; only the cards depend on success.
WALK(STRUCT_NS_ACTIVITY_OPEN_CARD_BAG) { w(number, result); if (result == 0) w(cards); }
WALK(STRUCT_NC_ACTIITY_OPEN_CARD_GIFT) { w(number); }
WALK(STRUCT_NS_ACTIVITY_OPEN_CARD_GIFT) { w(number, result); }

#include "protocol/cards.ids"
