// Treasure maps: what the man in the city's street shows, and the board behind him.
#pragma once

#include "Classes/Core/role/RoleState.h"

struct RoleTreasureMap {
    bool announced = false;        // somebody has published a map since the player last looked
    bool treasureWaits = false;    // a party of his is complete
    bool mapGained = false;
    bool boardOpen = true;    // and no dialog with a single party above it
};
