// Where the player is in the tutorial. kit/Guide/GuideManager.h runs it.
#pragma once

#include "Classes/Core/role/RoleState.h"

#include <vector>

struct RoleTutorial {
    bool m_CanGuild = false;       // the game allows it now: off during a battle's loading, a level-up and the like
    bool m_BEnableGuide = true;    // no overlay stands, so the next step may begin
    int group = 0;                 // under way, 0 for none
    std::vector<int> steps;        // what is left of that group; the first one runs
};
