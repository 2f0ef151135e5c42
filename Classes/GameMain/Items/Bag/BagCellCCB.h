// One place of the bag's grid. It shows a thing of any kind, and is filled anew for each page.
#pragma once

#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/widgets/Star.h"

class Hero;

class BagCellCCB : public Screen<BagCellCCB, ItemCCB> {
public:
    static void describe(Spec& s) { s.click("GiftIcon", &Self::GiftIcon, "Icon"); }
    void setInfo(Item*) override;

private:
    enum Kind { OfEquip, OfMaterial, OfGift, OfVariant, OfPiece, OfRune, OfHero, OfTreasure };
    static Kind kindOf(const Item&);

    void setEquipInfo(const Item&);
    void setHeroInfo(const Hero&);
    void setBaoWuInfo(const Item&);
    void GiftIcon();

    int64_t uuid_ = 0;
    BIND(Sprite, ItemIcon, HeroProIcon, HeroFly)
    BIND(Label, WeaponLevel, baowuforge_txt)
    BIND(Node, zhuangbei, baowuforge_node, Mark_canCompose, TipPoint, HeroWork, HeroHelp)
    BIND(Star, xingxing)
};
