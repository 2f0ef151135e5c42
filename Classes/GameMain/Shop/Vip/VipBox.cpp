/*
 * Turns the contents of a box into at most four dressed buttons with counts, and keeps their item
 * ids so that itemAt can answer for a place.
 */
#include "Classes/GameMain/Shop/Vip/VipBox.h"

#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/ItemTables.h"

void VipBox::show(int boxItemId) {
    items_.clear();
    for (const RewardItem& reward : mall::contentsOf(boxItemId)) {
        const ItemTableData* item = itemOf(reward);
        const int place = int(items_.size());
        // A skipped reward adds nothing to items_, so ids and pictures keep the same indices.
        if (!item || place == pictures_.size()) continue;
        items_.push_back(item->id);
        dressButtonAsItem(*pictures_[place], item->id);
        counts_[place]->setString("%d", reward.count);
    }
    for (int place = 0; place < pictures_.size(); ++place) {
        // With two items, the places 2 and 3 give 0 and are hidden.
        pictures_[place]->setVisible(itemAt(place) != 0);
        counts_[place]->setVisible(itemAt(place) != 0);
    }
}

std::string vipTitlePicture(int level) { return format("UI/Icon/VIPtitle/VIP_lbl%d.png", level); }
