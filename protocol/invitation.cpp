/*
 * Sets the field order for both sides of an invitation, the inviter's messages and the invited
 * player's. The two info messages carry no result and are walked whole, while the answers to
 * requests carry their data only when result is 0.
 */
#include "protocol/invitation.h"

#include "protocol/Catalogue.h"

WALK(ClientInviteTaskData) { w(state, progress); }
WALK(activity_herosinvite_reward) { w(value1, targetCount, conditionValue, rewards, value2, task); }
WALK(STRUCT_NS_ACTIVITY_HEROSINVITE_INFO) { w(redDot, value1, tiers); }
WALK(STRUCT_NC_ACTIVITY_OPEN_HEROSINVITE_UI) {}
// Here value1 stands before the test, so it is part of a refusal too. Moving it behind the test
// would shift the fields that follow.
WALK(STRUCT_NS_ACTIVITY_OPEN_HEROSINVITE_UI) { w(result, value1); if (result == 0) w(ownCode, useCount, tasks); }
WALK(activity_herosinvite_role) { w(zoneId, serverName, roleName, level, value1, value2); }
WALK(STRUCT_NC_ACTIVITY_GET_HEROSINVITE_LIST) { w(value1); }
WALK(STRUCT_NS_ACTIVITY_GET_HEROSINVITE_LIST) { w(result); if (result == 0) w(roles); }
WALK(STRUCT_NC_ACTIVITY_GET_HEROSINVITE_REWARD) { w(tierId); }
WALK(STRUCT_NS_ACTIVITY_GET_HEROSINVITE_REWARD) { w(result); if (result == 0) w(value1, rewards); }
WALK(activity_herosreply_reward) { w(rewards); }
WALK(STRUCT_NS_ACTIVITY_HEROSREPLY_INFO) { w(redDot, tiers); }
WALK(STRUCT_NC_ACTIVITY_OPEN_HEROSREPLY_UI) {}
WALK(STRUCT_NS_ACTIVITY_OPEN_HEROSREPLY_UI) { w(result); if (result == 0) w(inviterZone, serverName, roleName, usedCode); }
WALK(STRUCT_NC_ACTIVITY_HEROSREPLY_USE_KEY) { w(code); }
WALK(STRUCT_NS_ACTIVITY_HEROSREPLY_USE_KEY) { w(result); if (result == 0) w(inviterZone, serverName, roleName, rewards); }

#include "protocol/invitation.ids"
