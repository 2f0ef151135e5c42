/*
 * Sets the field order for the love god's wheel, packs and recharge return. The wheel's answers
 * put result last, so their walks cannot depend on it, and the rest of the answer is there
 * whatever it says.
 */
#include "protocol/lovegod.h"

#include "protocol/Catalogue.h"

// Here kind comes before count, while the longer reward_item_info has count at its end; the two
// records are not prefixes of each other.
WALK(reward_item_info_ex) { w(itemId, kind, count); }
WALK(STRUCT_NC_UPDATE_DISCOVER_TREASURE) {}
WALK(STRUCT_NS_UPDATE_DISCOVER_TREASURE) { w(wheel, finalItemId, finalCount, nextWheelLattice, opened, result); }
WALK(STRUCT_NC_ROLE_DISCOVER_TREASURE) { w(lattice, autoFind); }
WALK(STRUCT_NS_ROLE_DISCOVER_TREASURE) { w(rewards, opened, nextWheelLattice, result); }
WALK(STRUCT_NC_NEXT_WHEEL) {}
WALK(STRUCT_NS_NEXT_WHEEL) { w(value1, result); }
WALK(reward_item_info) { w(itemId, rareKind, left, total, count); }
WALK(STRUCT_NC_PERVIEW_REWARD) {}
WALK(STRUCT_NS_PERVIEW_REWARD) { w(prizes, finalItemId, finalCount, result); }
WALK(STRUCT_NS_ACTIVITY_LOVEMIBAO_DATA) { w(freeTaken, purchases); }
WALK(STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE) { w(packId); }
WALK(STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE_RTN) { w(packId, rewards); }
WALK(STRUCT_NCS_ACTIVITY_LOVEMIBAO_RECHARGE_RTN) { w(packId); }
WALK(STRUCT_NS_ACTIVITY_LOVEHUIKUI_INFO) { w(startTotal, taken, table); }
WALK(STRUCT_NCS_ACTIVITY_LOVEHUIKUI_GETGIFT) { w(stepId); }
// The result stands in the middle and is not tested, so rewards follow a refusal too, if only as
// an empty list.
WALK(STRUCT_NCS_ACTIVITY_LOVEHUIKUI_GETGIFT_RTN) { w(stepId, result, rewards); }

#include "protocol/lovegod.ids"
