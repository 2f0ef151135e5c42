// The war of guilds for cities.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/citywar.h"
#include "protocol/citywarmap.h"

struct RoleCityWar {
    CFamilyCityFightCityAtlasRoleInfo cityWarAtlasRole;
    CFamilyCityFightRoleDetails cityWarRoleDetails;
    std::map<int, int> cityWarResources;    // by kind; 107 is the experience of the rank
    std::map<int, int> cityWarGoods, cityWarExchange;
    std::vector<int> cityWarTimes;    // of the phases
    int cityWarSignUp = 0, cityWarFightState = 0, cityWarMainCity = 0, cityWarPosition = 0;
    int cityWarSoldierValue = 0, cityWarSoldierValue2 = 0;
    int cityWarExchangeValues[2] = {}, cityWarPositionSet[2] = {}, cityDefenceValues[4] = {};
    bool cityWarPhaseFlag = false, cityWarJunxianFlag = false;
};
