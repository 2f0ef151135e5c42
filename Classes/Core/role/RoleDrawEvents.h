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
    std::map<int, sXuYuanItem> wishItems;                 // what can be wished for
    std::map<int, int> luckyRunRareProgress;              // runs since the last rare prize, by mode
    STRUCT_NS_ACTIVITY_LUCKY_DATA_RTN luckyRollData;
    STRUCT_NS_ACTIVITY_LUCKY_INFO_RTN luckyRollInfo;
    STRUCT_NS_UPDATE_LOTTERY_INFO lottery;
    bool holidayWheelDot = false;
    STRUCT_NS_UPDATE_DISCOVER_TREASURE loveBoard;    // the love god's cards
    STRUCT_NS_ACTIVITY_LOVEHUIKUI_INFO loveFeedback;
    STRUCT_NS_ACTIVITY_LOVEMIBAO_DATA loveTreasure;

    bool oldMerchantFlag = false;    // he has something new. His goods: RoleShops::coinShop

    // Sky gifts: what was recharged for them, and those taken.
    int skyGiftRecharged = 0;
    std::map<int, bool> skyGiftsTaken;

    // Divination. The positions of cards count from 1.
    int divineDealCount = 0, divineRecharge = 0, divineHeroId = 0;
    int divineOpenCost = 0;                 // of the next card
    std::map<int, int> divineTierStates;    // of talismans: 1 not reached, 2 can be taken, 3 taken
    std::map<int, int> divineCardStates;    // 0: not opened
    std::map<int, BuGuaItem> divineCardItems;
    bool divineDealt = false, divineTurnedOver = false;
};
