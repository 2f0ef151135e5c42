// A divine weapon that a hero might carry, as a row of a list, 548 x 150.
#pragma once

#include "Classes/GameMain/widgets/Star.h"

class ShenBing;

class BagSuperWeapon : public Screen<BagSuperWeapon> {
public:
    static void describe(Spec& s) { s.click("EquipClick", &Self::EquipClick).click("ItemIcon", &Self::ItemIcon, "Icon"); }
    void setDataByUUID(int64_t hero, int64_t weapon);

private:
    void showBinding(const ShenBing&);
    void EquipClick();
    void ItemIcon() {}

    int64_t hero_ = 0, weapon_ = 0;
    BIND(MenuItemImage, Icon)
    BIND(Label, WeaponName, HeroName, HeroAttack, HeroDefend, HeroHp, HeroSpeed, WeaponHero)
    BIND(Sprite, spStep, forge_img, spPromotion)
    BIND(Node, zhuangbei, WeaponHeroTips)
    BIND(Star, SWstar_CCB)
};
