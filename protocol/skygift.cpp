/*
 * Walks two groups of messages: gifts by recharge total, and a summer sale with its reward.
 */
#include "protocol/skygift.h"

#include "protocol/Catalogue.h"

WALK(stuSkyGiftItem) { w(value1, value2, value3); }
WALK(SkyGiftItemData) { w(value1, value2, value3); }
WALK(ACTIVITY_SKYGIFT_LOGIN) { w(rechargeTotal, taken); }
WALK(ACTIVITY_RECEIVE_SKYGIFT) { w(giftId); }
// On failure the total and the taken list are left out, so the values already held must stay.
WALK(ACTIVITY_RECEIVE_SKYGIFT_RESULT) { w(result); if (result == 0) w(rechargeTotal, taken); }
WALK(STRUCT_NS_ACTIVITY_SUMMER_LCY) {}

// The data is in the NC record and the NS one is empty, so the prefix doesn't tell which of the
// two carries the fields.
WALK(STRUCT_NC_ACTIVITY_SUMMER_LCY) {
    w(buyBegin, buyEnd, rewardBegin, rewardEnd, secondsLeft, bought, giftClaimed, dropId, saleClaimed);
}

WALK(STRUCT_LCY_SUMMLCY_BEGIN) { w(begun); }
WALK(STRUCT_LCY_REWARD_READY) { w(ready); }
WALK(STRUCT_ACTIVITY_SUMMERLCY_PAY) {}
WALK(STRUCT_ACTIVITY_SUMMERLCY_PAY_RESULT) { w(bought); }
WALK(STRUCT_ACTIVITY_SUMMERLCY_REWARD) {}
WALK(STRUCT_NS_ACTIVITY_SUMMERLCY_RECEIVE) {}
WALK(STRUCT_NC_ACTIVITY_SUMMERLCY_RECEIVE) { w(result, dropId); }

#include "protocol/skygift.ids"
