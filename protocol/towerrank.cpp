/*
 * Walks the rank lists; the NEW pair has neither a tower nor an own rank.
 */
#include "protocol/towerrank.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NCS_ROLE_GET_TOWER_RANK_REQUEST) { w(tower); }
WALK(STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE) { w(tower, players, ownRank); }
WALK(STRUCT_NCS_ROLE_GET_NEW_TOWER_RANK_REQUEST) {}
WALK(STRUCT_NCS_ROLE_GET_NEW_TOWER_RANK_RESPONSE) { w(players); }

#include "protocol/towerrank.ids"
