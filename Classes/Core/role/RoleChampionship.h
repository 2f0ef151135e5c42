// The championship across servers.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/championship.h"

struct RoleChampionship {
    int status = 0;                                             // championship::Status
    int season = 0;                                             // from 1
    std::vector<CrossZhengBaUpHeroInfoClient> lineUps;          // the player's, by division
    std::vector<CrossZhengBaZhengBaSaiQuInfoClient> areas;      // what he has of each division
    std::vector<CrossZhengBaGuanJunInfoClient> champions;       // of the last season that has ended
    STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_RESPONSE bracket;    // the one that he looked at last
    STRUCT_NS_ROLE_ZHENGBA_REDSIGN news;
};
