// The two city fights against computer enemies.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/cityfight.h"

struct RoleCityFight {
    RoleNewPveInfo newPve;
    int newPveId = 0;    // the city being fought; 0: none

    RoleFightPveInfo fightPve;
    int fightPveCityId = 0;       // the same, in the chapter that is on
    int fightPveLastGate = -1;    // to which the map turns after the battle; -1: none was new
    STRUCT_NS_ROLE_FIGHT_PVE_PUSH_PREVIEW_REWARD dailyFightPreview;

    std::vector<int> sweptCities;    // by the last sweep, of either fight
};
