/*
 * Sets the field order of the holiday wheel's messages, where the three answers that begin with a
 * result stop there unless it is 0.
 */
#include "protocol/holidayroll.h"

#include "protocol/Catalogue.h"

WALK(ACTIVITY_HOLIDAY_ROLL_ITEM) { w(itemId, count, mark, state, againCost); }
WALK(NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_REQUEST) {}
WALK(NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_RESPONSE) { w(result); if (result == 0) w(prizes, dayState, recharged, spinCost); }
WALK(NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_REQUEST) {}
// On a refusal position stays 0, which is no place on the wheel, as places count from 1.
WALK(NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_RESPONSE) { w(result); if (result == 0) w(position, rewards, dayState); }
WALK(NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_REQUEST) {}
WALK(NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_RESPONSE) { w(result); if (result == 0) w(rewards, dayState); }
WALK(NCS_ACTIVITY_HOLIDAY_ROLL_REDDOT_RESPONSE) { w(redDot); }

#include "protocol/holidayroll.ids"
