/*
 * Decides where a rune may be worn and when a stack can be composed, from the records it is given
 * and the rune table, without any state of its own.
 */
#include "Classes/public/RuneRules.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/Format.h"
#include "protocol/bag.h"

namespace runes {

const FuWenTableData* rowOf(int itemId) { return FuWenTableData::getById(RoleAssist::getFuWenYuanItemId(itemId)); }

int levelFor(int slot) { return CMakeConfigInt::GetValueToInt(format("Fuwen_%d", slot + 1)); }

// The cast also turns a negative slot into one beyond the end, which gives 0.
int64_t wornIn(const ROLE_ITEM_INFO& hero, int slot) { return size_t(slot) < hero.runes.size() ? hero.runes[size_t(slot)] : 0; }

bool fits(const ROLE_ITEM_INFO& rune, const ROLE_ITEM_INFO& hero, int slot, const Finder& find) {
    const FuWenTableData* row = rowOf(rune.itemId);
    if (!row || rune.ownerUuid == hero.uuid) return true;    // his own only changes its slot
    for (int other = 0; other < slots; ++other) {
        // The target slot is not compared, so a rune may replace one of its own kind.
        const ROLE_ITEM_INFO* worn = other == slot ? nullptr : find(wornIn(hero, other));
        const FuWenTableData* wornRow = worn ? rowOf(worn->itemId) : nullptr;
        if (wornRow && wornRow->kind == row->kind) return false;
    }
    return true;
}

bool canCompose(const ROLE_ITEM_INFO& stack) {
    // Looks the id up as it stands, without the conversion in rowOf.
    const FuWenTableData* row = FuWenTableData::getById(stack.itemId);
    return row && row->next != 0 && stack.count >= perCompose;
}

}    // namespace runes
