// The tower climb.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/tower.h"

struct RoleTowerClimb {
    std::map<int, pvpTowerGiftFloor> towerPvpGifts;    // by tower
    int tower = 0;                                     // the one in which he is, or was last
    int rankPage = 0;
};
