// Which tasks the task screen lists, and in which order.
#pragma once

#include <vector>

enum class TaskList { Daily, Main };

std::vector<int> getShallShowAchievementId(TaskList);    // ascending
std::vector<int> tasksInOrder(TaskList);                 // those that can be claimed first

// Whether the bag has room for a claim. If so, the level that the claim may raise is noted.
bool prepareClaim();
