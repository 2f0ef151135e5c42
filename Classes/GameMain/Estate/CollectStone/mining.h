// Mining across servers: what the player knows of his own run, of others, and of the shop.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "Classes/public/MiningRules.h"
#include "Classes/public/StaticData/BossTables.h"
#include "protocol/mining.h"

namespace stage {
class Node;
}

struct MiningState {
    int cave = 0, timesRobbed = 0;    // of the run, or the cave in which the next one will be
    int64_t ends = 0;                 // in the server's time; 0: he isn't mining
    int runsLeft = 0, robsLeft = 0;
    std::vector<CrossMiningEnemySimpleData> enemies;
    int tapped = 0;    // the cross key of the one about whom he has asked
    CrossMiningEnemyMoreData enemy;
    int coins = 0;
    CSCrossMiningMall mall;

    int secondsLeft() const;
};

std::string minutesOf(int seconds);                       // one that has begun counts
void showMinerFigure(stage::Node& holder, int master);    // stays as it is without one
