// Where the player is in the tutorial. kit/Guide/GuideManager.h runs it.
#pragma once

#include "Classes/Core/role/RoleState.h"

#include <vector>

struct RoleTutorial {
    bool m_CanGuild = false;          // the game allows it now: off during a battle's loading, a level-up and the like
    bool m_BEnableGuide = true;       // no overlay stands, so the next step may begin
    bool m_bEnterCityPlot = false;    // the campaign map has reached the city that the running step names
    int g_GameState = 0;              // 1 from a battle's loading to the return
    int group = 0;                    // under way, 0 for none
    std::vector<int> steps;           // what is left of that group; the first one runs
};
