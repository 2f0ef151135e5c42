/*
 * Sets the order in which a walker visits the fields of the money tree messages.
 */
#include "protocol/moneytree.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NS_ACTIVITY_MONEYTREE_INFO) { w(recharged, canShake, canHarvest, minLevel); }
WALK(STRUCT_NC_ACTIVITY_OPEN_MONEYTREE_UI) {}

WALK(STRUCT_NS_ACTIVITY_OPEN_MONEYTREE_UI) {
    w(result, level);
    // The level is visited before this test, because result -2 needs it. A refusal skips the rest,
    // and those fields are not reset.
    if (result == 0) {
        w(stage, treeLevel, rechargeBegin, rechargeEnd, harvestBegin, harvestEnd, secondsLeft, daysLeft, rate, rechargeCap,
          value1, harvestDays, recharged, harvestAmount, goldLeft, canShake, canHarvest);
    }
}

WALK(STRUCT_NC_ACTIVITY_GET_MONEYTREE_GOLD) { w(kind); }
// kind is there even on failure, so a refused shake can be told from a refused harvest.
WALK(STRUCT_NS_ACTIVITY_GET_MONEYTREE_GOLD) { w(result, kind); if (result == 0) w(gold, goldLeft); }

#include "protocol/moneytree.ids"
