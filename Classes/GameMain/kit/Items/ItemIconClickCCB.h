// Things of the bag as icons to tap, fifteen to a page. <include file="UI/ItemIconClickCCB"/> is 560 x 400.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/bag.h"

using ItemIconHandler = Callback<const ROLE_ITEM_INFO&>;

class ItemIconCCB : public Screen<ItemIconCCB> {
public:
    static void describe(Spec& s) { s.click("ItemIconClick", &Self::tapped, "ItemIcon"); }
    void setHandler(const ItemIconHandler& handler) { handler_ = handler; }
    void setData(const ROLE_ITEM_INFO&);
    void clear();

private:
    void tapped();

    ROLE_ITEM_INFO thing_;
    ItemIconHandler handler_;
    BIND(MenuItemImage, ItemIcon)
    BIND(Label, ItemCount)
};

class ItemIconClickCCB : public Screen<ItemIconClickCCB> {
public:
    static void describe(Spec& s) {
        s.click("PageUpClick", &Self::turn, "PageUp", -1).click("PageDownClick", &Self::turn, "PageDown", 1);
    }
    void setHandler(const ItemIconHandler&);
    void setData(std::vector<ROLE_ITEM_INFO>);
    void addData(const ROLE_ITEM_INFO&);                // one that wasn't listed shows with the next change
    int removeData(const ROLE_ITEM_INFO&, int most);    // how many there were to take
    void update();

private:
    static constexpr int perPage = 15;
    void turn(int by);

    std::vector<ROLE_ITEM_INFO> things_;
    int page_ = 0;
    BoundList<ItemIconCCB> cells_{*this, "Item%d", 1, perPage};
    BIND(Label, PageData)
    BIND(MenuItem, PageUp, PageDown)
};
