// Small games among the events.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/balloons.h"
#include "protocol/guessing.h"
#include "protocol/happypoints.h"
#include "protocol/limitedevents.h"
#include "protocol/rechargegifts.h"
#include "protocol/reward.h"
#include "protocol/skygift.h"
#include "protocol/strawboats.h"
#include "protocol/treasurehunt.h"

struct RoleGameEvents {
    STRUCT_NS_ACTIVITY_CAIQUAN_LOG guessGameLog;
    STRUCT_NS_ACTIVITY_CAIQUAN_INFO guessGame;
    int guessGameCount = 0, currentOpponent = 0;
    int pendingOpponent = -1;    // whose duel opens at once with the guessing game
    bool skipsSureWinTip = false;

    int strawBoatValues[2] = {};
    std::vector<int> strawBoatLanes, strawBoatDig;
    std::vector<RewardItem> strawBoatRewards;
    std::map<int, int> strawBoatExchange;
    bool strawBoatExchangeFlag = false;
    std::vector<DaoCaoExchangeInfo> strawBoatExchangeIds;

    STRUCT_NC_ACTIVITY_SUMMER_LCY iceGiftInfo;
    int iceGiftBeginTime = 0, iceGiftReadyTime = 0;    // the second gift waits until then
    STRUCT_NS_ACTIVITY_TREASUREHUNT_INFO treasureHunt;
    STRUCT_NS_ACTIVITY_SHOOTBALL_INFO balloonShoot;
    bool balloonFlag = false;
    STRUCT_NS_ACTIVITY_SCORESOCKS_DATA scoreSocksInfo;
    int moneyHomeValue = 0;
    std::vector<sXiaoXiaoLeData> moneyHomeList;
    std::vector<sCZLiBao> birthdayGiftList;
    int birthdayItemTaken = 0;    // of the pack that the player has just asked for
    int wealthTubeValues[2] = {};
};
