// What a gift will hold, as a row of cells that the player can push to the side: icon, name and "x3". 104 x 134 each.
//
//     showGiftPreviews(*giftItems, drops(pack.dropId));
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/reward.h"

class NewScrollViewV2;

class GiftPreview : public Screen<GiftPreview> {
public:
    static void describe(Spec& s) { s.click("ItemClick", &Self::ItemClick); }
    void setData(const RewardItem&);    // stays empty for what has no row

private:
    void ItemClick();

    int itemId_ = 0;
    BIND(Sprite, Itemicon)
    BIND(Label, itemname, num)
};

void showGiftPreviews(NewScrollViewV2&, const std::vector<RewardItem>&);
