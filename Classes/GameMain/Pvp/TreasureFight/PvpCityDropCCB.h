// Up to four things that an opponent can drop, with their chances. 520 x 190; a tap on one tells about it.
#pragma once

#include "Classes/GameMain/kit/Items/PvpCityDropCCB1.h"

class PvpCityDropCCB : public Screen<PvpCityDropCCB> {
public:
    static void describe(Spec& s) { s.click("ItemClick", &Self::itemClick, {"item1", "item2", "item3", "item4"}); }
    void setData(int dropId, const std::string& title);    // an empty one isn't shown

private:
    void itemClick(MenuItem*);

    std::array<int, 4> itemIds_{};
    BIND(Label, lbldi)
    BoundList<Node> nodeItem{*this, "nodeItem%d", 1, 4};
    BoundList<MenuItemImage> items_{*this, "item%d", 1, 4};
    BoundList<Label> names_{*this, "item%dName", 1, 4}, counts_{*this, "item%dNameNum", 1, 4};
    BoundList<PvpCityDropCCB1> probability{*this, "probability_%d", 1, 4};
};
