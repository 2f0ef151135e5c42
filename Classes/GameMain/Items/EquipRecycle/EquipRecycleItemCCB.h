// A piece that could be melted down, as a cell; and five of them in a row, which no screen shows.
#pragma once

#include "Classes/GameMain/widgets/Star.h"

class EquipRecycleItemCCB : public Screen<EquipRecycleItemCCB> {
public:
    static void describe(Spec& s) { s.click("iconClick", &Self::iconClick, "miClick"); }
    void setUUID(int64_t uuid, bool selected);

    Callback<int64_t> tapped;    // 0 when its choice is taken back

private:
    void iconClick();

    int64_t uuid_ = 0;
    BIND(Sprite, icon)
    BIND(Node, Selected)
    BIND(Label, lv, name)
    BIND(Star, xingxing)
};

class EquipRecycleItem5CCB : public Screen<EquipRecycleItem5CCB> {
public:
    BoundList<EquipRecycleItemCCB> cells{*this, "item%d", 1, 5};

private:
    void loaded() override {
        for (const auto& cell : cells) cell->setVisible(false);
    }
};
