/*
 * Fills a cell for each reward with icon, name and count, and a tap opens the details of the item.
 */
#include "Classes/GameMain/Activity/GiftPreview.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/StaticData/ItemTables.h"

SCREEN(GiftPreview)

void GiftPreview::setData(const RewardItem& reward) {
    const ItemTableData* item = itemOf(reward);
    if (!item) return;
    itemId_ = item->id;
    initItemIconWithID(*Itemicon, item->id);
    itemname->setString(item->name);
    num->setString("x%d", reward.count);
}

void GiftPreview::ItemClick() {
    // The id stays 0 when setData() found no item row, and a tap on such a cell does nothing.
    if (itemId_ != 0) mainScene().enterItemInfo(itemId_, 1, 1);
}

void showGiftPreviews(NewScrollViewV2& list, const std::vector<RewardItem>& rewards) {
    fillList<GiftPreview>(list, rewards, &GiftPreview::setData, {.flow = Flow::Across});
}
