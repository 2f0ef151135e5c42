// One reward in a row of gifts: icon, name and count, 96 x 128. Rows embed four of them, by includes named gift7-0 to gift7-3:
//
//     BoundList<Activity_ContinuousItem> gift{*this, "gift7-%d", 0, 3};
//     showGifts(gift, pack.rewards);
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/reward.h"

class Activity_ContinuousItem : public Screen<Activity_ContinuousItem> {
public:
    static void describe(Spec& s) { s.click("ItemIconBtn", &Self::ItemIconBtn, "itemIcon"); }
    void setData(const RewardItem&, int infoLayer = 1);    // the pop layer in which a tap tells about it

private:
    void ItemIconBtn();

    int itemId_ = 0, infoLayer_ = 1;
    BIND(MenuItemImage, itemIcon)
    BIND(Label, ItemName, num)
};

// The first rewards, from the left; cells without one are hidden.
void showGifts(const BoundList<Activity_ContinuousItem>&, const std::vector<RewardItem>&, int infoLayer = 1);
