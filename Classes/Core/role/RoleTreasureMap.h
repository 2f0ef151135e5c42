// Treasure maps.
#pragma once

#include "Classes/Core/role/RoleState.h"

struct RoleTreasureMap {
    bool treasureMapEnded = false, treasureMapState = false, treasureMapOwnFlag = false;
};
