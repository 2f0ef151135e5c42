// The melee across servers.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/crossmelee.h"

struct RoleMelee {
    CrossMeleeStateInfo season;                     // when it begins
    STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN entry;    // the player's place and score, and the best ones
    std::vector<CrossMeleeEnemyInfo> enemies;       // today's
    std::vector<int64_t> defence;                   // his heroes, in their order
    std::vector<int> changedHeroes;                 // who are new in it; he is told once
    int attacksToday = 0;
    bool newLog = false;
    bool lastFightCounts = false;    // else it was a try, or the final ladder's
};
