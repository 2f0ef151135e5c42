// The tower climb.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/tower.h"

struct RoleTowerClimb {
    std::map<int, pvpTowerGiftFloor> towerPvpGifts;    // by tower
    bool towerQuickFightFlag = false;
};
