/*
 * Sets the fields of each treasure map record and the order in which they are walked. The open,
 * join, reward and refresh answers walk the result before they test it, because a reader only
 * learns from it whether more follows; with any result but 0 the rest is left out.
 */
#include "protocol/treasuremap.h"

#include "protocol/Catalogue.h"

WALK(TreamsureMapItems) { w(mapId, publisher, kind, closed, publisherId, time, secondsLeft, mapItemId, headId, members); }
WALK(TreasurMapHistroyItems) { w(joined, outcome, payment, price, time, mapItemId, kind); }
WALK(NCS_ROLE_TREASUREMAP_PUBLISH_REQUEST) { w(uuid, kind); }
WALK(NCS_ROLE_TREASUREMAP_PUBLISH_RESPONSE) { w(result, value1); }
WALK(NCS_ROLE_TREASUREMAP_OPEN_REQUEST) {}
WALK(NCS_ROLE_TREASUREMAP_OPEN_RESPONSE) { w(result); if (result == 0) w(maps); }
WALK(NCS_ROLE_TREASUREMAP_JOIN_REQUEST) { w(mapId, payment, price); }
// value1 comes before the test, so a refused join still carries two numbers, but no map.
WALK(NCS_ROLE_TREASUREMAP_JOIN_RESPONSE) { w(value1, result); if (result == 0) w(map); }
WALK(NCS_ROLE_TREASUREMAP_HISTORY_RESQUEST) {}
WALK(NCS_ROLE_TREASUREMAP_HISTORY_RESPONSE) { w(items); }
WALK(NS_ROLE_TREASUREMAP_FINISH_RESPONSE) { w(state, announce); }
WALK(NSC_ROLE_TREASUREMAP_GET_REWARDS_REQUEST) { w(mapId); }
WALK(NSC_ROLE_TREASUREMAP_GET_REWARDS_RESPONSE) { w(value1, result); if (result == 0) w(itemId, count, uuid); }
WALK(NSC_ROLE_TREASUREMAP_REFRESH_JOB_REQUEST) { w(mapId); }
WALK(NSC_ROLE_TREASUREMAP_REFRESH_JOB_RESPONE) { w(result); if (result == 0) w(map); }
WALK(NCS_ROLE_TREASUREMAP_PUSH_REQUEST) {}
WALK(NCS_ROLE_TREASUREMAP_PUSH_RESPONSE) {}

#include "protocol/treasuremap.ids"
