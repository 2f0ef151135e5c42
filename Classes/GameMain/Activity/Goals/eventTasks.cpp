/*
 * Reads from the role how far tasks are and puts their ids in display order. nextGoals and
 * allGoals pick the ids of one group and pass them through finishedFirst, while inTaskOrder sorts
 * what it is given. The order is that of the moment, so a list has to be built again after
 * progress or a claim.
 */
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
        // Tuples compare from the left and false comes before true. showLevel is negated to put
        // the higher one first, and the id settles ties.
        return std::tuple(progress.isTaken, !progress.isComplete, task ? -task->showLevel : 0, id);
    });
    return tasks;
}

static std::vector<int> finishedFirst(std::vector<int> goals) {
    // The sort is stable, so goals in the same state keep the order the caller built.
    std::ranges::stable_sort(goals, {}, [](int id) {
        const TaskProgress progress = progressOf(id);
        return std::pair(progress.isTaken, !progress.isComplete);
    });
    return goals;
}

std::vector<int> nextGoals(const std::vector<int>& tasks, int group, std::initializer_list<int> whole) {
    std::map<int, int> byType;
    std::vector<int> others;
    for (const int id : tasks) {
        const AchievementTableData* task = AchievementTableData::getById(id);
        if (!task || task->group != group || isAchievementTaken(id)) continue;
        if (std::ranges::count(whole, task->type)) {
            others.push_back(id);
            continue;
        }
        // emplace leaves an existing entry alone and returns it: ids 12, 7 and 9 of one type end
        // as 7.
        int& first = byType.emplace(task->type, id).first->second;
        first = std::min(first, id);
    }
    std::vector<int> goals;
    for (const auto& [type, id] : byType) goals.push_back(id);
    goals.insert(goals.end(), others.begin(), others.end());
    return finishedFirst(std::move(goals));
}

std::vector<int> allGoals(const std::vector<int>& tasks, int group) {
    std::vector<int> goals;
    for (const int id : tasks)
        if (const auto* task = AchievementTableData::getById(id); task && task->group == group) goals.push_back(id);
    return finishedFirst(std::move(goals));
}
