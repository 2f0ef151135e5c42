/*
 * Hands w the fields of the opponent and revenge lists in order; asking for revenge carries
 * nothing.
 */
#include "protocol/contestlist.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_REQUEST) { w(refresh); }
WALK(STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_RESPONSE) { w(enemies); }
WALK(STRUCT_NCS_ROLE_GET_REVENGE_LIST_REQUEST) {}
WALK(STRUCT_NCS_ROLE_GET_REVENGE_LIST_RESPONSE) { w(targets, reports, news); }

#include "protocol/contestlist.ids"
