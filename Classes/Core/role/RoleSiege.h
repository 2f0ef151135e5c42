// What the player does in the war for cities: his purchases there, and whom he is about to move on a battlefield.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/citywarmap.h"

struct RoleSiege {
    std::map<int, int> exchangeCounts;    // of this week, by row of the siege shop
    int viewedAtlasId = 0;                // the stronghold whose members he looks at

    CFamilyCityFightCityAtlasRoleInfo pickedRole;    // whom an officer moves
    int pickedAtlasId = 0, pickedSlot = 0;           // where he stands
};
