/*
 * Shows rewards in a fixed row of cells and opens the details of an item when its cell is tapped.
 * showGifts() hands each reward to the cell at the same place, and setData() remembers the item
 * and the layer for the later tap.
 */
#include "Classes/GameMain/kit/Gifts/Activity_ContinuousItem.h"

#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/StaticData/ItemTables.h"

SCREEN(Activity_ContinuousItem)

void Activity_ContinuousItem::setData(const RewardItem& reward, int infoLayer) {
    const ItemTableData* item = itemOf(reward);
    // 0 marks a cell without an item. It also replaces the id from an earlier filling, so a tap
    // can't open the details of what was there before.
    itemId_ = item ? item->id : 0;
    infoLayer_ = infoLayer;
    for (Node* part : std::initializer_list<Node*>{&*itemIcon, &*ItemName, &*num}) part->setVisible(item);
    if (!item) return;
    dressButtonAsItem(*itemIcon, item->id);
    ItemName->setString(item->name);
    ItemName->setColor(getItemColorByItemId(item->id));
    num->setString("%d", reward.count);
}

void Activity_ContinuousItem::ItemIconBtn() {
    if (itemId_ == 0) return;
    // Layer 2 has its own entrance; other layers are passed on as a number.
    if (infoLayer_ == 2) mainScene().enterItemInfoSecondPop(itemId_);
    else mainScene().enterItemInfo(itemId_, 1, infoLayer_);
}

void showGifts(const BoundList<Activity_ContinuousItem>& cells, const std::vector<RewardItem>& rewards, int infoLayer) {
    // Reads cells[0], so the row must have at least one cell.
    tellOfHiddenRewards(rewards.size(), size_t(cells.size()), cells[0].get());
    for (int i = 0; i < cells.size(); ++i) {
        // With four cells and two rewards, cells 0 and 1 are filled and 2 and 3 hidden. A fifth
        // reward would get no cell.
        const bool filled = size_t(i) < rewards.size();
        cells[i]->setVisible(filled);
        if (filled) cells[i]->setData(rewards[size_t(i)], infoLayer);
    }
}
