// A divine weapon that a hero might carry, as a row of a list, 548 x 150.
#pragma once

#include "Classes/GameMain/kit/Items/WeaponMarks.h"

class BagSuperWeapon : public Screen<BagSuperWeapon> {
public:
    static void describe(Spec& s) { s.click("EquipClick", &Self::EquipClick).click("ItemIcon", &Self::ItemIcon, "Icon"); }
    void setDataByUUID(int64_t hero, int64_t weapon);

private:
    void EquipClick();
    void ItemIcon() {}

    int64_t hero_ = 0, weapon_ = 0;
    BIND(MenuItemImage, Icon)
    BIND(Label, WeaponName, HeroName, HeroAttack, HeroDefend, HeroHp, HeroSpeed, WeaponHero)
    BIND(Node, zhuangbei, WeaponHeroTips)
    WeaponMarks marks_{{*this, "spPromotion"}, {*this, "spStep"}, {*this, "forge_img"}, {*this, "SWstar_CCB"}};
};
