// Tasks of all kinds are achievements.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/achievement.h"

struct RoleTasks {
    std::map<uint16_t, RoleAchievement> achievements;
    BoxAchievement boxAchievements;
    std::vector<int> watched;    // not finished yet: each gets a banner when it is
    int taskHintState = -1;      // of the task bar's idle hint; any touch on a pop-up puts it back to -1
};

const RoleAchievement* achievementRecord(int id);    // null when the server keeps none
bool isAchievementTaken(int id);
int getTaskId(int group);    // the first of the group whose reward wasn't taken, or -1; after that of the bar come the main tasks
// Whether one of an event's tasks is finished and its reward waits. The group says to which kind of event they belong.
bool hasTaskToTake(const std::vector<int>& ids, int group);
