/*
 * Sorts title ids through a map's tuple key: false sorts before true, so the negated flags put set
 * ones first, higher order comes earlier, and the id keeps equals apart.
 */
#include "Classes/GameMain/Player/Title/titles.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "protocol/profile.h"

std::vector<int> titlesInOrder() {
    std::map<std::tuple<bool, bool, bool, int, int>, int> inOrder;
    for (const auto [id, row] : ChengHaoTableData::dataMap) {
        const RoleHeadFrameInfo owned = Role::self()->getTitleData(id);
        inOrder[{!owned.inUse, !owned.isNew, !owned.frameId, -row->order, id}] = id;
    }
    std::vector<int> ids;
    for (const auto& [place, id] : inOrder) ids.push_back(id);
    return ids;
}
