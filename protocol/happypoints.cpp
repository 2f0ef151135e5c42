/*
 * Walks the fields of the happy points messages; the three results go on past result only when it
 * is 0, so after a failure their state holds defaults and must not replace the one already held.
 */
#include "protocol/happypoints.h"

#include "protocol/Catalogue.h"

WALK(Activity_ScoreSocks) { w(score, claimed, socks, sockNumber, taken); }
WALK(STRUCT_NS_ACTIVITY_SCORESOCKS_DATA) { w(state); }
WALK(STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE) {}
WALK(STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE_RESULT) { w(result); if (result == 0) w(state); }
WALK(STRUCT_NCS_ACTIVITY_SCORESOCKS_OPENSOCKS) {}
WALK(STRUCT_NCS_ACTIVITY_SCORESOCKS_OPENSOCKS_RESULT) { w(result); if (result == 0) w(state, rewards); }
WALK(STRUCT_NCS_ACTIVITY_SCORESOCKS_EXCHANGE) { w(entryId, value1); }
WALK(STRUCT_NCS_ACTIVITY_SCORESOCKS_EXCHANGE_RESULT) { w(result); if (result == 0) w(entryId, value1, state); }

#include "protocol/happypoints.ids"
