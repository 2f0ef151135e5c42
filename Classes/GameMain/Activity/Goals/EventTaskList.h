// A pop-up with the tasks of an event, such as those that earn what its game costs. It fills itself anew after each claim.
#pragma once

#include <vector>

enum class TasksShown : bool { Next, All };    // of each type the next one; or each, with those that are done at the end

void showEventTasks(const std::vector<int>& tasks, int group, TasksShown);
