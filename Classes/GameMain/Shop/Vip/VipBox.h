// The first four things in the box of a VIP level, for the layouts that have "ItemPic1" to "ItemPic4" with their "ItemNum".
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class VipBox {
public:
    explicit VipBox(ScreenCore& screen) : pictures_(screen, "ItemPic%d", 1, 4), counts_(screen, "ItemNum%d", 1, 4) {}
    void show(int boxItemId);
    int itemAt(int place) const { return size_t(place) < items_.size() ? items_[size_t(place)] : 0; }    // 0: none

private:
    std::vector<int> items_;
    BoundList<MenuItemImage> pictures_;
    BoundList<Label> counts_;
};

std::string vipTitlePicture(int level);
