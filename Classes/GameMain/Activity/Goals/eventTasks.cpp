#include "Classes/GameMain/Activity/Goals/eventTasks.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/StaticData/TaskTables.h"

#include <algorithm>
#include <map>

TaskProgress progressOf(int task) {
    TaskProgress progress;
    progress.isComplete = Role::self()->getAchievementProgress(task, progress.done, progress.target);
    progress.isTaken = isAchievementTaken(task);
    return progress;
}

std::vector<int> inTaskOrder(std::vector<int> tasks) {
    std::ranges::sort(tasks, {}, [](int id) {
        const AchievementTableData* task = AchievementTableData::getById(id);
        const TaskProgress progress = progressOf(id);
        return std::tuple(progress.isTaken, !progress.isComplete, task ? -task->showLevel : 0, id);
    });
    return tasks;
}

std::vector<int> nextGoals(const std::vector<int>& tasks, int group) {
    std::map<int, int> byType;
    for (const int id : tasks) {
        const AchievementTableData* task = AchievementTableData::getById(id);
        if (!task || task->group != group || isAchievementTaken(id)) continue;
        int& first = byType.emplace(task->type, id).first->second;
        first = std::min(first, id);
    }
    std::vector<int> goals;
    for (const auto& [type, id] : byType) goals.push_back(id);
    std::stable_partition(goals.begin(), goals.end(), [](int id) { return Role::self()->isAchievementFinished(id); });
    return goals;
}
