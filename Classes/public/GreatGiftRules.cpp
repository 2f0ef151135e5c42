/*
 * Picks the tabs of one kind whose event is open and finds out whether something on them can be
 * claimed. openTabs and isShowTips go through the same isOpen, so a tip can only come from a tab
 * that is also listed. For each such tab isShowTips asks waits, which builds on currentTask.
 */
#include "Classes/public/GreatGiftRules.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/StaticData/GoalEventTables.h"

namespace greatGift {

static bool isOpen(const ActivityDevelopTableData& tab, int kind) {
    return tab.kind == kind && Role::self()->activities.checkActivityOpenByid(tab.activity);
}

std::vector<const ActivityDevelopTableData*> openTabs(int kind) {
    std::vector<const ActivityDevelopTableData*> tabs;
    for (const auto& [id, tab] : ActivityDevelopTableData::dataMap)
        if (isOpen(*tab, kind)) tabs.push_back(tab);
    return tabs;
}

int currentTask(const ActivityDevelopTableData& tab) {
    for (const int id : tab.mainTasks)
        if (!isAchievementTaken(id)) return id;
    return tab.mainTasks.empty() ? 0 : tab.mainTasks.back();
}

// Of the chain only the current task counts: a later one stays silent until those before it are
// claimed. Tasks beside the chain count independently of each other.
bool waits(const ActivityDevelopTableData& tab) {
    const auto canTake = [](int id) { return Role::self()->canTakeAchievementReward(id); };
    return canTake(currentTask(tab)) || std::ranges::any_of(tab.sideTasks, canTake);
}

bool isShowTips(int kind) {
    for (const auto& [id, tab] : ActivityDevelopTableData::dataMap)
        if (isOpen(*tab, kind) && waits(*tab)) return true;
    return false;
}

}    // namespace greatGift
