// The gifts for heroes and weapons that grow are tasks. Those of a chain are claimed in their order.
#include "Classes/public/GreatGiftRules.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/EventType.h"
#include "server/AsRole.h"
#include "server/events.h"
#include "server/tasks.h"

namespace server {

using Tab = ActivityDevelopTableData;

static bool isOf(const Tab& tab, int32_t task) {
    return std::ranges::count(tab.mainTasks, task) > 0 || std::ranges::count(tab.sideTasks, task) > 0;
}
// The first tab that lists the task, or null if none does; the two callers treat null differently.
static const Tab* tabOf(const AchievementTableData& task) {
    return firstWhere<Tab>([&](const Tab& tab) { return isOf(tab, task.id); });
}

static bool runs(const Player& p, const AchievementTableData& task) {
    const Tab* tab = tabOf(task);
    // Heroes have their own event, and a tab of any other kind goes by that of the weapons. A task
    // without a tab never runs.
    return tab && eventRuns(p, tab->kind == greatGift::Heroes ? EventType::HeroDevelopment : EventType::WeaponDevelopment);
}

static bool isItsTurn(const Player& p, const AchievementTableData& task) {
    const Tab* tab = tabOf(task);
    // Only the main tasks form a chain. Side tasks, and tasks that no tab lists, can be claimed in
    // any order.
    if (!tab || std::ranges::count(tab->sideTasks, task.id)) return true;
    const AsRole model = asRole(p);
    // Of the chain, just the task that currentTask names may be claimed, however many later ones
    // are finished.
    return greatGift::currentTask(*tab) == task.id;
}

static bool isOfRun(const Run& run, const AchievementTableData& task) {
    // Here the run's event is itself the id of a tab, so the task is looked for in that one tab
    // and not in all, which keeps the tasks of other runs out.
    const Tab* tab = Tab::getById(run.event);
    return tab && isOf(*tab, task.id);
}

HOOKS(taskGroup(greatGift::tasksOfGifts, {.events = {EventType::HeroDevelopment, EventType::WeaponDevelopment},
                                          .isOf = isOfRun,
                                          .runs = runs,
                                          .claimable = isItsTurn}))

}    // namespace server
