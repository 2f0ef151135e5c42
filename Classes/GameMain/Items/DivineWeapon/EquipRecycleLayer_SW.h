// The smithy's half for divine weapons: boxes that give them, and the bag that holds them.
#pragma once

#include "Classes/GameMain/widgets/LongGrid.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/shenbing.h"

// Holds both tabs in one screen, whose own state is the open tab and the order of the bag. show()
// enters through choose(), and what the screen hears later redraws one tab without changing which
// is open.
class EquipRecycleLayer_SW : public Screen<EquipRecycleLayer_SW> {
public:
    static void describe(Spec&);
    // The values travel as plain ints through the click entries and select the tab in the menu, so
    // their order matters.
    enum Tab : int { Boxes, Bag };
    void show(int tab);

private:
    void loaded() override;
    void choose(int tab);
    void updateShenBingBox();
    void showHero();
    void showDiscount();
    void fillListWithDropId();
    void updateShenbingBag();
    void showOwned(Node* cell, size_t place);
    void offerMonthCard();
    void pickHero();
    void open(int boxes);
    void addCostBtnClick();
    void composeBtnClick();
    void DecomposeBtnClick();
    void OnWeaponVipBtnClick();
    void opened(const protocol::STRUCT_NCS_ROLE_SHENBINGBOX_OPENBOX_RTN&);
    void takenApart(const protocol::STRUCT_NCS_ROLE_SHENBING_FENJIE_RESPONSE&);

    int tab_ = Boxes;
    // Uuids in the order drawn: the grid's place is the index here. Changing it calls for an
    // update of the grid.
    std::vector<int64_t> bag_;
    BIND(MenuBiaoQian, tabs)
    BIND(Node, AddHero, MarkAdd, ChangeHero, hopedWeapon, nothingToHope, IMGSmith_Bubble, IMGTen_Bubble, NodeTab_SWbag,
         NodeTab_SWbox, discount8_img, discount_node, tips_SWVIP)
    BIND(Sprite, heroIcon)
    BIND(NewScrollViewV2, list)
    BIND(LongGrid, scrollview)
    BIND(Label, ownNum, onermb, tenrmb, perBetter, lblCount, discount_txt)
};
