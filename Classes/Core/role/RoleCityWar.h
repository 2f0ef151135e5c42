// The war of guilds for cities.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "Classes/public/CityWar.h"
#include "protocol/citywar.h"

struct RoleCityWar {
    int cityFightPhase = citywar::NoWar;
    int64_t cityFightPhaseEndTime = 0;        // a server second
    std::map<int, int> cityFightResources;    // by citywar::Resource
    CFamilyCityFightRoleDetails cityFightRoleDetails;
    int cityFightDeclaredCityId = 0;    // by his guild; 0: none, as with the next two
    int cityFightSignedCityId = 0;      // for whose battle he has signed up
    int siegeCityId = 0;                // whose screens are open

    std::vector<CFamilyCityFightTask> cityFightTasks;
    bool cityFightTaskTip = false, cityFightTitleAwardTip = false;    // something waits there
};
