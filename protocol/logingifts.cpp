/*
 * Sets the field order of the login gifts' messages, with two answers that carry their packs or
 * rewards only when result is 0.
 */
#include "protocol/logingifts.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NCS_NCS_ROLE_ROLE_ACTIVITYLOGIN_DAYS) { w(days, privilege, freeTaken, privilegeTaken); }
WALK(STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT) { w(days); }
WALK(STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT_RTN) { w(days, rewards); }
// The same field is walked twice, so in reading the second value replaces the first: true then
// false leaves false.
WALK(ACTIVITY_RECEIVE_FIRST_LOGIN) { w(firstLogin, firstLogin); }
WALK(activity_login_reward_tabledata) { w(day, rewards); }
WALK(STRUCT_NS_ACTIVITY_LOGINREWARD__INFO) { w(claimable, minLevel); }
WALK(STRUCT_NC_ACTIVITY_OPEN_LOGINREWARD_UI) {}
// The level comes before the test because result -2 needs it.
WALK(STRUCT_NS_ACTIVITY_OPEN_LOGINREWARD_UI) { w(result, level); if (result == 0) w(packs, takenToday, takenDays); }
WALK(STRUCT_NC_ACTIVITY_GET_LOGIN_REWARD) { w(day); }
WALK(STRUCT_NS_ACTIVITY_GET_LOGIN_REWARD) { w(result); if (result == 0) w(rewards, takenToday, takenDays); }

#include "protocol/logingifts.ids"
