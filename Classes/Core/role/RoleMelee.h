// The melee across servers.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/crossmelee.h"

struct RoleMelee {
    CrossMeleeStateInfo meleeState;
    STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN meleeEnter;
    std::vector<CrossMeleeEnemyInfo> meleeEnemies;
    bool meleeFlag = false;
    int meleeValue = 0;
    std::vector<int> meleeList;
};
