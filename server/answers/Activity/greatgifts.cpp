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
static const Tab* tabOf(const AchievementTableData& task) {
    return firstWhere<Tab>([&](const Tab& tab) { return isOf(tab, task.id); });
}

static bool runs(const Player& p, const AchievementTableData& task) {
    const Tab* tab = tabOf(task);
    return tab && eventRuns(p, tab->kind == greatGift::Heroes ? EventType::HeroDevelopment : EventType::WeaponDevelopment);
}

static bool isItsTurn(const Player& p, const AchievementTableData& task) {
    const Tab* tab = tabOf(task);
    if (!tab || std::ranges::count(tab->sideTasks, task.id)) return true;
    const AsRole model = asRole(p);
    return greatGift::currentTask(*tab) == task.id;
}

static void begin(Player& p, const Run& run, Answer& a) {
    const Tab* tab = Tab::getById(run.event);
    if (tab)
        restartTasks(
            p, [&](const AchievementTableData& task) { return isOf(*tab, task.id); }, a);
}

HOOKS(taskGroup(greatGift::tasksOfGifts, {.runs = runs, .claimable = isItsTurn}), onRunBegins(EventType::HeroDevelopment, begin),
      onRunBegins(EventType::WeaponDevelopment, begin))

}    // namespace server
