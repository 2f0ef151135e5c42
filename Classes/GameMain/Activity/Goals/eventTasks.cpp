#include "Classes/GameMain/Activity/Goals/eventTasks.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/StaticData/TaskTables.h"

#include <algorithm>
#include <map>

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
