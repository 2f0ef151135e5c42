// Shops without an event: mall, exchanges, special offers.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/coinshop.h"
#include "protocol/exchange.h"
#include "protocol/mall.h"
#include "protocol/mallsale.h"
#include "protocol/offer.h"
#include "protocol/rolestate.h"

struct RoleShops {
    std::map<int, int> boughtToday;         // in the mall, by item
    std::vector<int> mallUps, mallDowns;    // rows put on sale and taken off
    std::vector<sMallSaleData> mallSales;
    STRUCT_NCS_ROLE_EXCHANGE_DATA_RESULT exchangeData;
    RoleExchangeQZJHInfo mansionExchange;    // of hero variants
    STRUCT_NC_ACTIVITY_GUBI_DATA coinShop;
    int pvpExchangeValue = 0;

    std::vector<int> salePackLists[3];    // offers of the day, the week and the month: ids of their rows
    STRUCT_NCS_ROLE_TEHUI_DATA_RTN salePacks;
    std::map<int, LimitTimeGiftData> limitTimeGifts;
    int limitLimitPackId = 0;    // the one that the pop-up of limited packs shows
    STRUCT_NS_ROLE_MONTH_CARD_DATA monthCard;
    STRUCT_NS_ROLE_LIFE_CARD_DATA lifeCard;
    STRUCT_NS_ROLE_ONLINEVIP_DATA onlineVip;
    int onlineVipTime = 0;    // when it came
    bool vipPrivilegeFlag = false;
    std::map<int, int> buyBackCounts;    // units of missed rewards that can be bought back, by their kind from 0
};
