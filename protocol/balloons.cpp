/*
 * Gives the balloon messages their field order. Each reply except INFO starts with result and
 * walks its payload only when that is 0, so after a refusal the payload fields keep their
 * defaults.
 */
#include "protocol/balloons.h"

#include "protocol/Catalogue.h"

WALK(activity_shoot_reward_tabledata) { w(id, won, rewards, kind); }
WALK(activity_shoottimes_tabledata) { w(tierId, state, shots, rewards); }
WALK(STRUCT_NS_ACTIVITY_SHOOTBALL_INFO) { w(redDot, progressReward, stale, minLevel); }
WALK(STRUCT_NC_ACTIVITY_SHOOTBALL_ENTER) {}

WALK(STRUCT_NS_ACTIVITY_SHOOTBALL_ENTER) {
    w(result, value1);
    if (result == 0) {
        w(board, resetLimit, resets, shots, gold, tickets);
        // shots has to be walked before this test, which decides whether the list is there at all.
        // With 0 shots value2 follows tickets directly; with 3 the list stands between them.
        if (shots != 0) w(shotBalloons);
        w(value2, colours);
    }
}

WALK(STRUCT_NC_ACTIVITY_SHOOTBALL_SHOOT) { w(balloon); }

WALK(STRUCT_NS_ACTIVITY_SHOOTBALL_SHOOT) {
    w(result);
    if (result == 0) w(balloon, wonId, gold, reward, shotKind, tickets, value1);
}

WALK(STRUCT_NC_ACTIVITY_SHOOTBALL_RESET) {}
WALK(STRUCT_NS_ACTIVITY_SHOOTBALL_RESET) { w(result); if (result == 0) w(gold, board, colours); }
WALK(STRUCT_NC_ACTIVITY_SHOOTBALL_ASK_PROGRESS) {}
WALK(STRUCT_NS_ACTIVITY_SHOOTBALL_ASK_PROGRESS) { w(result); if (result == 0) w(shots, tiers); }
WALK(STRUCT_NC_ACTIVITY_SHOOTBALL_GET_PROGRESSREWARD) { w(tierId); }
WALK(STRUCT_NS_ACTIVITY_SHOOTBALL_GET_PROGRESSREWARD) { w(result); if (result == 0) w(tierId, reward); }

#include "protocol/balloons.ids"
