/*
 * Decides what the player can do next with his artifacts by comparing his role data with the
 * tables. Having no next step, or too few items, simply comes out as false.
 */
#include "Classes/public/ArtifactRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/StaticData/PlayerTables.h"

#include <algorithm>

namespace artifacts {

// A step needs the row after it as well: with rows 1 to 10, level 9 gives row 9, but level 10
// gives null.
template<class Table> static const Table* stepOf(int level) {
    const Table* row = Table::getById(level);
    return row && Table::getById(level + 1) ? row : nullptr;
}
const ShenQiLevelTableData* levelStep(int level) { return stepOf<ShenQiLevelTableData>(level); }
const ShenQiJingLianTableData* refineStep(int refineLevel) { return stepOf<ShenQiJingLianTableData>(refineLevel); }

static const auto& his() { return role<RoleEquipment>().artifact; }
// The null check here also covers canLevel(), which reads step->gold only after this has passed.
static bool holdsItemsOf(const auto* step) { return step && Role::self()->GetItemCountByItemId(step->itemId) >= step->itemCount; }

bool owns(int id) { return std::ranges::count(his().ids, id) > 0; }
bool ownsAll() { return his().ids.size() >= ShenQiTableData::dataMap.size(); }
// Relies on the order of winning: ids ending in 3 give 4. The sum is made in 64 bits, so the
// addition itself cannot overflow.
int next() { return his().ids.empty() ? 1 : int(int64_t(his().ids.back()) + 1); }

bool taskWaits() {
    const ShenQiTableData* row = ShenQiTableData::getById(next());
    return row && std::ranges::any_of(row->tasks, [](int task) {
               return Role::self()->isAchievementFinished(task) && !isAchievementTaken(task);
           });
}

bool canLevel() {
    const ShenQiLevelTableData* step = levelStep(his().level);
    return holdsItemsOf(step) && Role::self()->GetRoleValue(RV_SILVER) >= step->gold;
}
bool canRefine() { return holdsItemsOf(refineStep(his().refineLevel)); }

}    // namespace artifacts
