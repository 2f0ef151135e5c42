// The cells in which the player chooses from what he owns, and their list. They feed the MaterialTaker in which they stand:
//
//     class Forge : public Screen<Forge>, public MaterialTaker { ... BIND(MaterialList, list) };
//     <list name="list" class="MaterialList" size="540 232"/>
#pragma once

#include "Classes/GameMain/kit/Strengthen/RapidTap.h"
#include "Classes/GameMain/kit/Strengthen/Selection.h"
#include "Classes/GameMain/widgets/LongGrid.h"
#include "Classes/GameMain/widgets/Star.h"
#include "base/Kind.h"

// One thing with its name, 108 x 136. A tap ticks it.
class HorseItemCCB : public Screen<HorseItemCCB> {
public:
    static void describe(Spec& s) { s.click("iconClick", &Self::iconClick, "miClick"); }
    void setUUID(int64_t);    // unticked
    int64_t uuid() const { return uuid_; }
    void setSelected(bool on) { Selected->setVisible(on); }
    bool isSelected() const { return Selected->isVisible(); }

    bool bStrengthMode = true;         // false: a tap only ticks, and feeds nobody
    Callback<HorseItemCCB&> tapped;    // after that; it may take the tick back

private:
    void iconClick();

    int64_t uuid_ = 0;
    BIND(Sprite, icon)
    BIND(Label, name, lv)
    BIND(Node, Selected, zhuangbei)
    BIND(Star, xingxing)
};

// One thing or a stack, 108 x 116. Taps choose its pieces, and take them back.
class ItemLvUpCCB : public Screen<ItemLvUpCCB> {
public:
    static void describe(Spec& s) {
        s.click("iconClick", &Self::iconClick, "miClick").click("shanchuClick", &Self::shanchuClick, "shanchu");
    }
    void setData(Stack, bool stacking);

private:
    int chosen() const;
    void showCount();
    void iconClick();
    void shanchuClick();

    Stack offer_;
    RapidTap taps_{*this};
    BIND(Sprite, icon, spHorseStage)
    BIND(Label, lv, num)
    BIND(Node, nodeLess, nodeMany, shanchu)
    BIND(Star, xingxing)
};

// ---- Rows, 540 wide

class HorseItem4CCB_equip : public Screen<HorseItem4CCB_equip> {
public:
    BoundList<HorseItemCCB> cells{*this, "item%d", 1, 4};
};
class HorseItem5CCB : public Screen<HorseItem5CCB> {
public:
    static constexpr stage::Size size{540, 136};
    BoundList<HorseItemCCB> cells{*this, "item%d", 1, 5};
};
class itemLvUp5CCB : public Screen<itemLvUp5CCB> {
public:
    static constexpr stage::Size size{540, 116};
    BoundList<ItemLvUpCCB> cells{*this, "item%d", 1, 5};
};

// As fillList, with several cells in each row.
template<class Row, class List, class F> void fillRows(NewScrollViewV2& view, const List& list, F fill) {
    view.clearItem();
    for (auto entry = list.begin(); entry != list.end();) {
        Row* row = Row::createInstance();
        for (const auto& cell : row->cells) {
            cell->setVisible(entry != list.end());
            if (entry != list.end()) std::invoke(fill, *cell, *entry++);
        }
        view.addItem(row);
    }
    view.align({});
}

// Which list it is: ItemOverlayTableData says what piles up in it.
using ItemOverlayType = Kind<struct ItemOverlayTypeTag>;
namespace OverlayFor {
inline constexpr ItemOverlayType Heroes{1}, Equipment{2}, Mounts{3};
}

// Of any length: what is chosen is kept by the taker, not by the cells.
class MaterialList : public LongGrid {
public:
    static MaterialList* create() { return stage::create<MaterialList>(); }
    void show(const std::vector<Stack>&, ItemOverlayType);    // as ItemLvUpCCB
    void show(const std::vector<int64_t>& uuids);             // as HorseItemCCB
    bool isEmpty() const { return offers_.empty(); }

    // The one key: all of each, in order, until no more is taken. He reads why it ended.
    void addAll(bool (*spared)(const Item&) = nullptr);

private:
    template<class Row> void showRows();
    template<class Row> void fillRow(Node*, size_t number);
    void fill(ItemLvUpCCB&, Stack) const;
    void fill(HorseItemCCB&, Stack) const;

    std::vector<Stack> offers_;
    ItemOverlayType type_;
};

inline constexpr Color dimTint{100, 100, 100};
void dimIcon(Sprite&, bool dim);    // a cost that he lacks
