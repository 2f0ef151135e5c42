/*
 * Opens the info panel that fits an item of booty, and merges extra booty into a list.
 */
#include "Classes/GameMain/kit/Results/booty.h"

#include "Classes/GameMain/kit/Items/ItemInfo.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/names/ItemType.h"
#include "base/CountOn.h"
#include "protocol/reward.h"

void showBootyInfo(Node& result, int itemId) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    // A panel that can't be shown leaves this false, and the plain item info steps in; equipment
    // is not tried as a treasure.
    const bool shown = item && item->type == ItemType::Equipment
                           ? calls::showEquipmentInfoOver(result, itemId)
                           : TreasureTableData::getById(itemId) && calls::showTreasureInfoOver(result, itemId);
    if (!shown) showItemInfoOver(result, itemId);
}

std::vector<FightBooties> withExtraBooties(std::vector<FightBooties> booties, const std::vector<FightBooties>& extra) {
    for (const FightBooties& more : extra) {
        const auto same = std::ranges::find(booties, more.itemId, &FightBooties::itemId);
        // 2 of item A, with an extra 3 of A and 1 of B, gives 5 of A; B is dropped.
        if (same != booties.end() && ItemTableData::getById(more.itemId)) countOn(same->count, more.count);
    }
    return booties;
}
