// A divine weapon, or the shards of one, as a cell of a grid.
#pragma once

#include "Classes/GameMain/kit/Items/WeaponMarks.h"
#include "Classes/GameMain/widgets/LongGrid.h"

class ItemPiece;

const ShenBingTableData* weaponOf(const ItemPiece&);    // that the shards become

class EquipRecycleSWCCB : public Screen<EquipRecycleSWCCB> {
public:
    static void describe(Spec& s) { s.click("iconClick", &Self::iconClick, "miClick"); }
    static LongGrid::Cells gridOf(const Callback<Node*, size_t>& fill);
    void show(int64_t uuid);    // unselected
    void setSelect(bool on) { Selected->setVisible(on); }

    int64_t uuid = 0;
    Callback<EquipRecycleSWCCB&> tapped;    // instead of telling about it

private:
    void setData(const ShenBing&);
    void setPiece(const ItemPiece&);
    void iconClick();

    WeaponMarks marks_{{*this, "Mark_type"}, {*this, "Mark_step"}, {*this, "forge_img"}, {*this, "SWstar_CCB"}};
    BIND(Sprite, icon)
    BIND(Label, num)
    BIND(Node, Mark_canCom, NodePiece, Selected, zhuangbei)
};
