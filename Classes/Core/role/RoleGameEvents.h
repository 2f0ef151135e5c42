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
#include "protocol/tribute.h"

struct RoleGameEvents {
    // Guessing against heroes.
    STRUCT_NS_ACTIVITY_CAIQUAN_INFO guessGame;
    STRUCT_NS_ACTIVITY_CAIQUAN_LOG guessGameLog;
    int currentOpponent = 0;
    int pendingOpponent = -1;    // whose duel opens at once with the game
    int lastHand = 0;            // with which the player has just won or lost
    bool skipsSureWinTip = false;

    int arrowsShot = 0;             // at the straw boats, since a shot hit them all
    std::vector<int> strawBoats;    // their sizes, by place
    std::vector<DaoCaoExchangeInfo> strawOffers;

    STRUCT_NCS_CHAOGONG_INFO tribute{.times = -1};    // until the server has told

    STRUCT_NC_ACTIVITY_SUMMER_LCY iceGiftInfo;
    int iceGiftBeginTime = 0, iceGiftReadyTime = 0;    // the second gift waits until then
    STRUCT_NS_ACTIVITY_TREASUREHUNT_INFO treasureHunt;
    STRUCT_NS_ACTIVITY_SHOOTBALL_INFO balloonShoot;
    STRUCT_NS_ACTIVITY_SHOOTBALL_ENTER balloonBoard;
    STRUCT_NS_ACTIVITY_SHOOTBALL_ASK_PROGRESS balloonTiers;
    STRUCT_NS_ACTIVITY_SCORESOCKS_DATA scoreSocksInfo;
    int moneyHomeValue = 0;
    std::vector<sXiaoXiaoLeData> moneyHomeList;
    std::vector<sCZLiBao> birthdayGiftList;
    int birthdayItemTaken = 0;    // of the pack that the player has just asked for
};
