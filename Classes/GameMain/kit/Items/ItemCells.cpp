/*
 * Draws items and rewards as cells with an icon and a count, and opens the item's description on a
 * tap. Rewards are first resolved to a row of the item table, since a reward is a kind with an id,
 * while icons and descriptions go by item id. CommItemCCB can pass its tap to a handler instead.
 */
#include "Classes/GameMain/kit/Items/ItemCells.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"

SCREEN(CommCell_item)
SCREEN(CommItemCCB)

#define BADGE(Name)                \
    struct Name : Screen<Name> {}; \
    SCREEN(Name)
BADGE(CommMark_gift)
BADGE(CommMark_new)
BADGE(CommMark_newEquip)
BADGE(CommMark_newHero)
BADGE(CommMark_upHero)

Sprite& dressButtonAsItem(MenuItemImage& button, int itemId, int awakening) {
    Sprite* picture = Sprite::create();
    initItemIconWithID(*picture, itemId, {.awakening = awakening});
    button.setNormalImage(picture);
    // Without this the layout's own pressed picture would still appear under the finger.
    button.setSelectedImage(nullptr);
    return *picture;
}

void CommCell_item::setInfo(const RewardItem& reward, bool bright) {
    const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{reward.kind}, reward.id);
    // Without a row the reward's own id is kept for the tap, while icon and texts stay as they
    // were.
    itemId_ = item ? item->id : reward.id;
    if (!item) return;
    dressButtonAsItem(*icon, item->id);
    name->setString(item->name);
    name->setColor(bright ? Color{255, 237, 149} : Color{93, 67, 54});
    num->setString("%d", reward.count);
    num->setVisible(reward.count > 0);
}

void CommCell_item::iconInfoClick() {
    if (itemId_ != 0) mainScene().enterItemInfo(itemId_, 1, 0);
}

void CommItemCCB::setData(int itemId, int count, bool got, bool useClickHandler) {
    itemId_ = itemId;
    useClickHandler_ = useClickHandler;
    got_node->setVisible(got);
    initItemIconWithID(*ItemIcon, itemId);
    num->setString("%d", count);
    num->setVisible(count > 0);
}

void CommItemCCB::setNumColor(bool enough) { num->setColor(enough ? Color{93, 217, 18} : Color{255, 135, 115}); }

void CommItemCCB::BtnItemClick(MenuItem* button) {
    // The handler needs both the flag and a function. handlerValue_ starts at -1, so a value of 0
    // counts as set and is passed on; below 0 the handler gets the item's id. noInfo_ silences
    // only the description, not the handler.
    if (useClickHandler_ && clickHandler) clickHandler(button, handlerValue_ >= 0 ? handlerValue_ : itemId_);
    else if (!noInfo_) mainScene().enterItemInfo(itemId_, 1, popLayer_);
}

void showInCells(const BoundList<CommItemCCB>& cells, const std::vector<RewardItem>& rewards) {
    // Reads the first cell whatever the number of rewards, so the list must have at least one.
    tellOfHiddenRewards(rewards.size(), size_t(cells.size()), cells[0].get());
    for (int i = 0; i < cells.size(); ++i) {
        const ItemTableData* item = size_t(i) < rewards.size() ? itemOf(rewards[size_t(i)]) : nullptr;
        // A reward that resolves to no item leaves a gap: the ones after it don't move up.
        cells[i]->setVisible(item);
        if (item) cells[i]->setData(item->id, rewards[size_t(i)].count);
    }
}
