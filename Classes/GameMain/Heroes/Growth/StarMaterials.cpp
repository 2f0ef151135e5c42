/*
 * Fills a scroll list with the stacks a hero may be fed and turns taps into requests to change the
 * amount chosen. A cell keeps the chosen count but does not alter it on a tap: it calls wanted
 * with the difference, and the owner answers through setChosen.
 */
#include "Classes/GameMain/Heroes/Growth/StarMaterials.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Strengthen/MaterialCells.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Item.h"
#include "Classes/public/RoleItemsAttr.h"

SCREEN(FightHeroUPAll_starItemCCB)

void StarMaterialCell::setData(int64_t uuid, int count) {
    uuid_ = uuid;
    total_ = count;
    // Comes after total_ is set, because setChosen writes the total into the label.
    setChosen(0);
    if (const Item* stack = Role::self()->bag.getByUUID(uuid)) {
        initItemIconWithID(*icon, stack->info.itemId);
        name->setString(getItemNameWithStarByStarNum(stack->info.itemId));
    }
}

void StarMaterialCell::setChosen(int count) {
    chosen_ = count;
    num->setString(count > 0 ? format("%d/%d", count, total_) : format("%d", total_));
    shanchu->setVisible(count > 0);
}

void StarMaterialCell::iconClick() {
    if (const int more = taps_.add(left())) wanted(*this, more);
    else toast("MOSHEN_RELIVE_ERCIXUANZE");
}

void StarMaterialCell::shanchuClick() {
    if (const int fewer = taps_.remove(chosen_)) wanted(*this, -fewer);
}

class FightHeroUPAll_starItem : public Screen<FightHeroUPAll_starItem> {
public:
    BoundList<StarMaterialCell> cells{*this, "ccb%d", 1, 5};
};
SCREEN(FightHeroUPAll_starItem)

std::vector<Ref<StarMaterialCell>> fillWithStarMaterials(NewScrollViewV2& list) {
    std::vector<int64_t> stacks;
    std::vector<int> counts;
    Role::self()->getHeroStarCanUsedVector(stacks, counts);

    std::vector<Ref<StarMaterialCell>> cells;
    fillRows<FightHeroUPAll_starItem>(list, stacks, [&](StarMaterialCell& cell, int64_t stack) {
        // The cells made so far give the index of this stack's count: the third call finds two and
        // reads counts[2]. Each call must therefore append exactly one cell, in the order of
        // stacks.
        cell.setData(stack, counts[cells.size()]);
        cells.emplace_back(&cell);
    });
    return cells;
}
