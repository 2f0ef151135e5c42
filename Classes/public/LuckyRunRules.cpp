/*
 * Picks the cells and dice of a board out of the static tables and answers two red-dot questions
 * for the player. The dots start from the Role singleton and compare what he holds, or may claim,
 * with table rows. Those two take the place of the weak answers, so their names must stay as
 * LaterRules.h declares them.
 */
#include "Classes/public/LuckyRunRules.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/EventType.h"

namespace luckyRun {

std::vector<const LuckyRunItemTableData*> boardOf(int mode, int group) {
    std::vector<const LuckyRunItemTableData*> board;
    // The hundreds of a cell's number are its mode: 203 belongs to mode 2.
    for (const auto& [id, cell] : LuckyRunItemTableData::dataMap)
        if (cell->group == group && cell->cell / 100 == mode) board.push_back(cell);
    return board;
}

int diceOf(int mode) {
    const auto* row = LuckyRunModelTableData::getById(mode);
    return row ? row->itemId : 0;
}

bool isShowTips() {
    return firstWhere<LuckyRunModelTableData>(
        [](const LuckyRunModelTableData& mode) { return Role::self()->GetItemCountByItemId(mode.itemId) > 0; });
}

bool isshowRedPoint() {
    const auto* event = ActivityTableData::getById(Role::self()->activities.getOpenActivityIdByType(EventType::LuckyRun));
    // Tasks of other groups in the same event, such as those for keys, don't light this dot.
    return event && std::ranges::any_of(event->tasks, [](int id) {
               const AchievementTableData* task = AchievementTableData::getById(id);
               return task && task->group == tasksForDice && Role::self()->canTakeAchievementReward(id);
           });
}

}    // namespace luckyRun
