// A piece of equipment as a row of a list, 548 x 188.
#pragma once

#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/widgets/Star.h"

class Equip;

class BagWeapon : public Screen<BagWeapon, ItemCCB> {
public:
    enum State { Plain, ToPutOn, ForJewels, ToSell, ToPutOnUnseen };

    static void describe(Spec&);
    void setInfo(Item*) override;
    void setState(int);
    void setTargetHero(int64_t hero) { hero_ = hero; }    // who would wear it
    bool isSelected() const { return selected_; }
    Callback<int64_t> picked;    // to take jewels

private:
    void refresh();
    void showGems(const Equip&);
    void showMainValue(const Equip&);
    void EquipClick();
    void StongButtonClick();
    void Select();
    void ItemIcon() {}
    void sxBtnClick();
    void menuCallbackPromote();

    int64_t uuid_ = 0, hero_ = 0;
    int state_ = Plain;
    bool selected_ = false;
    BIND(MenuItemImage, Icon)
    Bound<MenuItem> putOn{*this, "Equip"};
    BIND(Node, zhuangbei, zbLabel, SelectBtn, Price, WeaponHeroTips, sxBtn, miPromote, growth)
    BIND(Label, WeaponName, pinjieValue, WeaponLevel, WeaponHero, WeaponValue, WeaponValueType, PriceText)
    BIND(Sprite, spPromotion)
    BIND(Star, xingxing)
    BoundList<Sprite> Stone{*this, "Stone%d", 1, 4};
};

void showPromotion(Sprite& badge, int step);    // of a suit or a mount; hidden before the first
