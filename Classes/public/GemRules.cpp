#include "Classes/public/GemRules.h"

#include "Classes/public/StaticData/ItemTables.h"

namespace gems {

const GemTableData* nextOf(const GemTableData& gem) {
    const GemTableData* next = gem.level < topLevel ? GemTableData::getById(gem.id + 1) : nullptr;
    return next && next->kind == gem.kind && next->level == gem.level + 1 ? next : nullptr;
}

bool fits(const GemTableData& gem, int holeKind) {
    return gem.kind == holeKind || (holeKind == anySpecial && gem.kind >= 4 && gem.kind <= 7);
}

// The row before the first that asks for more levels; past them all the last.
const GemMasterTableData* masterAt(int allLevels) {
    const GemMasterTableData* next = firstAbove(&GemMasterTableData::need, allLevels);
    return next ? GemMasterTableData::getById(next->id - 1) : GemMasterTableData::dataMap.last();
}

}    // namespace gems
