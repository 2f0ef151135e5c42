// Tasks of all kinds are achievements.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/achievement.h"

struct RoleTasks {
    std::map<uint16_t, RoleAchievement> achievements;
    BoxAchievement boxAchievements;
    bool taskDot = false;
    int taskHintState = -1;        // of the task bar's idle hint; any touch on a pop-up puts it back to -1
};
