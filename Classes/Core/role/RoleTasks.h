// Tasks of all kinds are achievements.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/achievement.h"

struct RoleTasks {
    std::map<uint16_t, RoleAchievement> achievements;
    BoxAchievement boxAchievements;
    bool taskDot = false;
};
