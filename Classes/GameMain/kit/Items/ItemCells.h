// The two cells in which lists and shops show an item. A tap on either tells about it.
//
// Layouts also embed the corner badges UI/CommMark_gift, _new, _newEquip, _newHero and _upHero, each around its place.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/reward.h"

// Icon, name and count: 120 x 150.
class CommCell_item : public Screen<CommCell_item> {
public:
    static void describe(Spec& s) { s.click("iconInfoClick", &Self::iconInfoClick, "icon"); }
    void setInfo(const RewardItem&, bool bright);    // bright: on a dark ground. A count of 0 isn't shown

private:
    void iconInfoClick();

    int itemId_ = 0;
    BIND(MenuItemImage, icon)
    BIND(Label, name, num)
};

// Icon and count, with a mark when it has been taken: 100 x 100.
class CommItemCCB : public Screen<CommItemCCB> {
public:
    static void describe(Spec& s) { s.click("BtnItemClick", &Self::BtnItemClick, "BtnItem"); }
    void setData(int itemId, int count, bool got = false, bool useClickHandler = false);
    void setPopType(int layer) { popLayer_ = layer; }    // in which it tells
    void setGot(bool got) { got_node->setVisible(got); }
    void setNumColor(bool enough);
    void setIsTouch(bool noInfo) { noInfo_ = noInfo; }
    void setLuckyRollData(int value) { handlerValue_ = value; }

    Callback<MenuItem*, int> clickHandler;    // gets the lucky roll's value, or else the item

private:
    void BtnItemClick(MenuItem*);

    int itemId_ = 0, popLayer_ = 0, handlerValue_ = -1;
    bool useClickHandler_ = false, noInfo_ = false;
    BIND(Sprite, ItemIcon)
    BIND(Label, num)
    BIND(Node, got_node)
};

// The first rewards, from the left; cells without one are hidden.
void showInCells(const BoundList<CommItemCCB>&, const std::vector<RewardItem>&);

Sprite& dressButtonAsItem(MenuItemImage&, int itemId, int awakening = 0);    // its new picture
