// Fights between players: from the challenge to the replay. Role::resetPvp begins one.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/fight.h"

struct RolePvp {
    bool pvpFightReceived = false, pvpResourcesReady = false;    // the replay starts when both are true
    std::vector<PVPFightInfo> pendingFights;
    int contestWinMode = 0;    // not 0: a win ends with the contest's chest, of silver for 1, else of gold
    int pvpResultExtra = 0;
    int crossServerResultA = 0, crossServerResultB = 0;
    bool isAboveHighest = false;    // a floor of a tower that he hasn't won yet: no skip
    int ownFightPoint = 0;          // before what the fight has brought
    std::string opponentName;       // as the challenge knew him
    int opponentLevel = 0, opponentFightPoint = 0;

    bool isNewTowerFight = false;    // its replay can't be skipped at once
    bool quickPvpFlag = false;       // results without a replay
    int pvpRankState = 0;
};
