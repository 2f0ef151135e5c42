/*
 * Sets the field order of the levy's messages; the full levy state is one record, which the
 * answers to a levy and to a data request both embed.
 */
#include "protocol/levy.h"

#include "protocol/Catalogue.h"

WALK(RoleZhengShou) {
    w(workUsesToday, idleWorkers, workGiftReady, farmerNames, storedSilver, forcedLeviesToday, value1, value2);
}

WALK(STRUCT_NC_ROLE_ZHENGSHOU) { w(noRemind); }
WALK(STRUCT_NS_ROLE_ZHENGSHOU) { w(critMultiplier, silverGained, levy); }
WALK(STRUCT_NC_ROLE_ASK_ZHENGSHOU_DATA) {}
WALK(STRUCT_NS_ROLE_ASK_ZHENGSHOU_DATA) { w(levy); }
WALK(STRUCT_NC_ROLE_TAKE_ZHENGSHOU_LIANG) { w(amount, bubbleIndex); }
WALK(STRUCT_NS_ROLE_TAKE_ZHENGSHOU_LIANG) { w(taken, bubbleIndex); }

#include "protocol/levy.ids"
