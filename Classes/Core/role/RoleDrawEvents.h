// Events in which the player draws, wishes, exchanges or buys.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/cards.h"
#include "protocol/divination.h"
#include "protocol/eventstate.h"
#include "protocol/limitedevents.h"
#include "protocol/lovegod.h"
#include "protocol/luckywheel.h"
#include "protocol/merchant.h"
#include "protocol/role.h"
#include "protocol/sevenstars.h"

struct RoleDrawEvents {
    STRUCT_NCS_ACTIVITY_GET_HAMMER_INFO hammerInfo;
    STRUCT_NS_ACTIVITY_COLLECT_CARD_INFO collectCardInfo;
    STRUCT_NS_ACTIVITY_GET_XIANSHICHOUJIANG_INFO limitLotteryInfo;
    int limitLotteryFreeState = -1;
    STRUCT_NS_ACTIVITY_GET_XIANSHIDUIHUAN_INFO limitExchangeInfo;
    int limitShopEndTime = 0;
    bool mysteryMerchantFlag = false, mysteryMerchantShown = false;    // he is there; he has something new
    STRUCT_NS_ACTIVITY_WALKSHOP_SEND_INFO walkShop;
    int walkShopEndTime = 0;
    bool walkShopFlags[3] = {};                           // the same; his shop is on screen
    STRUCT_NCS_ACTIVITY_QIXINGXUYUAN_SEND_DATA wishes;    // to the seven stars
    STRUCT_NS_ACTIVITY_LUCKY_DATA_RTN luckyRollData;
    STRUCT_NS_ACTIVITY_LUCKY_INFO_RTN luckyRollInfo;
    STRUCT_NS_UPDATE_LOTTERY_INFO lottery;
    bool holidayWheelDot = false;
    STRUCT_NS_ACTIVITY_LOVEHUIKUI_INFO loveFeedback;
    STRUCT_NS_ACTIVITY_LOVEMIBAO_DATA loveTreasure;

    bool oldMerchantFlag = false;    // he has something new. His goods: RoleShops::coinShop

    // Sky gifts: what was recharged for them, and those taken.
    int skyGiftRecharged = 0;
    std::map<int, bool> skyGiftsTaken;

    // Divination.
    int divinationValues[3] = {}, divinationHero = 0, divinationCard = 0, divinationRound = 0, divinationCost = 0;
    std::map<int, int> divinationTaken;    // tiers of talismans: 2 can be taken
    std::map<int, int> divinationCards;
    std::map<int, BuGuaItem> divinationItems;
    bool divinationFlags[2] = {};
};
