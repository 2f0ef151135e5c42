// The part of the line-up that shows a hero's equipment, treasure, mount and pet, with the three taps that equip him.
#pragma once

#include "Classes/GameMain/Heroes/LineUp/lineup.h"
#include "Classes/GameMain/widgets/Star.h"
#include "Classes/public/ItemRef.h"

// One slot number runs through the whole class. The number that showEquip and openSlot take
// indexes slots_ and each of the four-long lists below, and it's the same index as in
// Shake::ofSlot.
class LineUpWornThings : public Screen<LineUpWornThings> {
public:
    static void describe(Spec&);
    void show(const Hero&, HeroInfoShakeType);
    void refreshTips();

private:
    struct EquipSlot {
        // The members are filled by position from the rows of slots_, so a change of their order
        // here needs the same change in each row there. In the first row AttackImg becomes icon,
        // empty_weapon becomes empty and weaponSign becomes sign.
        Bound<Sprite> icon, empty, sign;
        Bound<Label> level;
        Bound<Star> stars;
    };

    void showEquip(int slot, const Equip*);
    void showTreasure(const Treasure*);
    void showMount(const Flag*);
    void showPet(const Pet*);
    void startWaves(const Hero&);

    void openSlot(int slot);
    void openTreasure();
    void openMount();
    void openPet();
    void equipBest();
    void strengthenAll();
    void takeAllOff();

    HeroRef hero_;
    // The order of the rows is the slot number, and the layout's numbered names start at 1. Slot 0
    // is thus AttackImg, together with spPromotion1, wave1, flash1 and NodeCanStar1.
    EquipSlot slots_[equipSlots]{
        {{*this, "AttackImg"}, {*this, "empty_weapon"}, {*this, "weaponSign"}, {*this, "AttackLv"}, {*this, "WuqiStarImg"}},
        {{*this, "DefindImg"}, {*this, "empty_TK"}, {*this, "helmetSign"}, {*this, "DefindLv"}, {*this, "ToukuiStarImg"}},
        {{*this, "HpImg"}, {*this, "empty_cloth"}, {*this, "clothSign"}, {*this, "HpLv"}, {*this, "YifuStarImg"}},
        {{*this, "SpeedImg"}, {*this, "empty_shoe"}, {*this, "shoeSign"}, {*this, "SpeedLv"}, {*this, "XieziStarImg"}}};
    BoundList<Sprite> promotion_{*this, "spPromotion%d", 1, equipSlots};
    BoundList<Node> wave_{*this, "wave%d", 1, equipSlots}, flash_{*this, "flash%d", 1, equipSlots},
        canStar_{*this, "NodeCanStar%d", 1, equipSlots};
    BIND(Node, NodeBaowu, NodeTreasureWorn, texiao, Spine_BaoWuIcon, baowuForgeBg)
    BIND(Sprite, baowuSign, BaowuBgImg, baowuSkill, mountIcon, mountSign, mountRank, petIcon, petSign)
    BIND(Label, BaowuLv, baowuForge, mountLevel, petLevel)
    BIND(Node, yijianzhuangbei, yijianzhuangbeiTip, yijianqianghuaTip, BtnEquipAllOFF)
};
