/*
 * Shows what a growth step costs beside what the player has, and keeps item and amount, so that
 * the later check and tap work on what show() was last given.
 */
#include "Classes/GameMain/Items/DivineWeapon/GrowthPage.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"

void ItemCost::show(int item, int needed) {
    constexpr Color met{50, 157, 33}, missing{205, 72, 31};
    itemId = item;
    count = needed;
    initItemIconWithID(*icon, item);
    setCount(*number, Role::self()->GetItemCountByItemId(item), needed, {.enough = met, .shortage = missing});
}

// Counts anew at each call, while the label keeps the count from the last show().
bool ItemCost::isMet() const { return Role::self()->GetItemCountByItemId(itemId) >= count; }

void ItemCost::tellSource() const {
    constexpr int fromGrowth = 20;
    if (itemId) mainScene().enterPropsGetDetails(itemId, fromGrowth);
}
