/*
 * Fills a cell from the item behind a uuid and reports taps through `tapped`. The cell doesn't
 * change its own mark on a tap; whoever listens has to call setUUID again with the new choice.
 */
#include "Classes/GameMain/Items/EquipRecycle/EquipRecycleItemCCB.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"

SCREEN(EquipRecycleItemCCB)
SCREEN(EquipRecycleItem5CCB)

static int starsOf(const Item& item) {
    if (dynamic_cast<const Hero*>(&item)) return starsOfRow(item.info.heroStar);
    return dynamic_cast<const Equip*>(&item) ? starsOfEquip(item) : 0;
}

// -1: things of this kind have none.
static int levelOf(const Item& item) {
    if (dynamic_cast<const Flag*>(&item)) return RoleAssist::getFlagStaticLevel(item.info.itemId);
    return dynamic_cast<const Hero*>(&item) || dynamic_cast<const Equip*>(&item) ? item.info.level : -1;
}

void EquipRecycleItemCCB::setUUID(int64_t uuid, bool selected) {
    uuid_ = uuid;
    const Item* item = Role::self()->bag.getByUUID(uuid);
    if (!item) return;
    initItemIconWithID(*icon, item->info.itemId);
    name->setString(item->itemRow->name);
    Selected->setVisible(selected);
    xingxing->show(starsOf(*item));
    // The -1 of levelOf hides the label, while a piece at level 0 still shows "+0".
    lv->setVisible(levelOf(*item) >= 0);
    lv->setString("+%d", levelOf(*item));
}

void EquipRecycleItemCCB::iconClick() {
    // A tap on the marked cell sends 0, so the listener needs no separate signal for taking a
    // choice back.
    if (isVisible()) tapped(Selected->isVisible() ? 0 : uuid_);
}
