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
    std::map<int, int> boughtToday;                // in the mall, by item
    std::vector<int> packsBought, packsOffered;    // rows of the mall that the server lists for this player
    std::vector<sMallSaleData> mallSales;
    int64_t lastSalePurchase = 0;    // a server second
    struct Order {
        int kind = 0, price = 0;
        enum { Settled, Asked, Opened } state = Settled;    // with the server, before the phone gets it
    } order;                                                // the latest purchase with real money
    STRUCT_NCS_ROLE_EXCHANGE_DATA_RESULT exchangeData;
    RoleExchangeQZJHInfo heroShop;
    STRUCT_NC_ACTIVITY_GUBI_DATA coinShop;

    std::vector<int> salePackLists[3];    // offers of the day, the week and the month: ids of their rows
    STRUCT_NCS_ROLE_TEHUI_DATA_RTN salePacks;
    std::map<int, LimitTimeGiftData> limitTimeGifts;
    int limitLimitPackId = 0;    // a fight has chosen this limited pack before all others
    STRUCT_NS_ROLE_MONTH_CARD_DATA monthCard;
    STRUCT_NS_ROLE_LIFE_CARD_DATA lifeCard;
    STRUCT_NS_ROLE_ONLINEVIP_DATA onlineVip;
    int onlineVipTime = 0;          // when it came
    int vipLevelToShow = 0;         // a new one, when the goods of its payment have been shown
    bool limitPackWaits = false;    // to pop up when the goods of a payment, and its VIP level, have been shown
    STRUCT_NC_GETGOODS_IS_OPEN buyBack;
    bool buyBackButton = false;    // in the city
};
