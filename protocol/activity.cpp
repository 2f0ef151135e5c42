#include "protocol/activity.h"

void RechargeDaysData::walk(wire::Walk& w) { w(type, days, taken); }
void protocol::MissionData::walk(wire::Walk& w) { w(exp, freeTaken, advanced, advancedTaken); }
void JieRiKuangHuanData::walk(wire::Walk& w) { w(onceTaken, timesTaken); }
void FirstRechargeData::walk(wire::Walk& w) { w(firstTime, hundred, firstTaken, hundredTaken); }
void EatBaoZiData::walk(wire::Walk& w) { w(eaten, eatenToo); }

void ROLE_ACTIVITY_INFO::walk(wire::Walk& w) {
    w(weekCardTime, monthCardTime, value1, value2, value3, growthPlan, growthPlanTaken);
    w(expDungeonCount, coinDungeonCount, value4, vipPaidGiftBought, vipFreeGiftTaken, rechargePlanTaken);
    w(superCardTime, offer1Buyable, offer2Buyable, offer3Buyable, value5, goldenEggValue, goldenEggCounter, value6, goldenEggs);
    w(value7, value8, nameChangeTime, value9, value10, value11, value12, value13, value14);
    w(value15, superMonthCardTime, superMonthCardTaken, shareCount, shareTaken);
    w(diamondDungeonCount, foreverCard, purchases, stepGift, totalCost, totalCostTaken);
    w(rechargeDays, exchangeTimes, mission, carnival, firstRecharge, levelRushTaken, levelRushCardTaken, buns);
}

void STRUCT_NS_ROLE_ACTIVITY_UPDATE::walk(wire::Walk& w) { w(activity); }
