// The championship across servers.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/championship.h"

struct RoleChampionship {
    STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_RESPONSE championship64;
    STRUCT_NS_ROLE_ZHENGBA_REDSIGN championshipRedSign;
    std::vector<CrossZhengBaUpHeroInfoClient> championshipHeroes;
    std::vector<CrossZhengBaGuanJunInfoClient> championshipChampions;
    std::vector<int> championshipTeam;
    int championshipValue = 0, championshipKing = 0;
};
