/*
 * Walks the player's event state: small records for single events first, then the large one that
 * contains them, which the update message carries whole.
 */
#include "protocol/activity.h"

#include "protocol/Catalogue.h"

WALK(RechargeDaysData) { w(type, days, taken); }
WALK(MissionData) { w(exp, freeTaken, advanced, advancedTaken); }
WALK(JieRiKuangHuanData) { w(onceTaken, timesTaken); }
WALK(FirstRechargeData) { w(firstTime, hundred, firstTaken, hundredTaken); }
WALK(EatBaoZiData) { w(eaten, eatenToo); }

// The calls form one unbroken sequence with no condition between them, so a field added, dropped
// or moved here shifts those behind it. Unnamed values must stay in their places for the same
// reason.
WALK(ROLE_ACTIVITY_INFO) {
    w(weekCardTime, monthCardTime, value1, value2, value3, growthPlan, growthPlanTaken);
    w(expDungeonCount, coinDungeonCount, value4, vipPaidGiftBought, vipFreeGiftTaken, rechargePlanTaken);
    w(superCardTime, offer1Buyable, offer2Buyable, offer3Buyable, value5, goldenEggValue, goldenEggCounter, value6, goldenEggs);
    w(value7, value8, nameChangeTime, value9, value10, value11, value12, value13, value14);
    w(value15, superMonthCardTime, superMonthCardTaken, shareCount, shareTaken);
    w(diamondDungeonCount, foreverCard, purchases, stepGift, totalCost, totalCostTaken);
    w(rechargeDays, exchangeTimes, mission, carnival, firstRecharge, levelRushTaken, levelRushCardTaken, buns);
}

WALK(STRUCT_NS_ROLE_ACTIVITY_UPDATE) { w(activity); }

#include "protocol/activity.ids"
