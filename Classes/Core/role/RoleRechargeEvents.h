// Events around recharging and spending.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/eventstate.h"
#include "protocol/fund.h"
#include "protocol/offer.h"
#include "protocol/rechargegifts.h"
#include "protocol/rechargereturn.h"
#include "protocol/redenvelope.h"

// Gifts in tiers for what is recharged during an event, or on each of its days.
struct Rebate {
    int startTotal = 0;    // recharged before
    std::set<int> taken;
    std::map<int, activity_chongzhihuikui_table_data> tiers;    // by event
};

struct RoleRechargeEvents {
    STRUCT_NCS_ACTIVITY_GET_CHONGZHICHENGZHANG_INFO_RESULT rechargeGrowthInfo;
    STRUCT_NCS_ACTIVITY_GET_CHAOZHIYUEKA_INFO_RESULT superMonthCardInfo;
    STRUCT_NS_ACTIVITY_GET_BAOXIANGDAZHE_INFO boxDiscountInfo;
    STRUCT_NS_ACTIVITY_GET_YAOCAISHEN_INFO godOfWealthInfo;

    STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_SEND_DATA dailyFirstRecharge;
    std::vector<int> dailyFirstRechargeBoxes;
    Rebate rebate, dailyRebate;
    STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_REQ_TOTLE_JIJIN_RESPONSE fundInfo;
    STRUCT_NS_ACTIVITY_JIJIN_LINGQU_PUSH_DATA fundClaims;
    STRUCT_NCS_ROLE_TOTAL_COST_SEND_DATA_RTN totalCost;
    STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE redEnvelope;
};
