/*
 * Walks the sign-in messages. The player's progress has one walk, used both inside the page data
 * and in a message of its own, so the two stay alike.
 */
#include "protocol/signin.h"

#include "protocol/Catalogue.h"

WALK(activity_signin_table_data) { w(value1, value2, rewards, value3); }
// Three lists of days but two flags: the normal track has none.
WALK(RoleSignInInfo) { w(period, currentDay, normalDays, advancedDays, extremeDays, advancedOpen, extremeOpen); }
WALK(STRUCT_NC_AVTIVITY_OPEN_SIGNIN_UI) {}
WALK(STRUCT_NS_AVTIVITY_OPEN_SIGNIN_UI) { w(table, value1, info, refresh); }
WALK(STRUCT_NS_AVTIVITY_SIGNIN_ROLE_INFO) { w(info); }
WALK(STRUCT_NC_AVTIVITY_ROLE_SIGNIN) { w(kind, day); }
WALK(STRUCT_NS_AVTIVITY_ROLE_SIGNIN_RESULT) { w(result, kind, day, rewards); }
WALK(STRUCT_NC_AVTIVITY_TAKE_SIGNIN_BOX) { w(box); }
WALK(STRUCT_NS_AVTIVITY_TAKE_SIGNIN_BOX_RESULT) { w(result, value1, rewards); }

#include "protocol/signin.ids"
