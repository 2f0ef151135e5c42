// Panels about the spirits of weapons to which no button leads. They are whole, and only tests open them.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/rolestate.h"

// A spirit's level, experience, star and skills.
class SuperWeaponDetail : public Screen<SuperWeaponDetail> {
public:
    static void describe(Spec&);
    void setData(const protocol::ShenBingInfoClient&);

private:
    struct Skill {
        Bound<Sprite> icon;
        Bound<Node> locked, open;
        void show(int buffId);
    };

    void loaded() override;
    void skillB(int id);
    void skillC(int id);
    void showSkill(Skill&, int known, int buffId);

    protocol::ShenBingInfoClient spirit_;
    Weak<ProgressTimer> bar_;
    Skill orange_{{*this, "spOrangeSkill"}, {*this, "NodeEXOrange"}, {*this, "NodeAfterOrange"}},
        red_{{*this, "spRedSkill"}, {*this, "NodeEXRed"}, {*this, "NodeAfterRed"}};
    BIND(Label, lblEquipName, lblwords, lblProgress, lblNowArrt, zw, HeroAttack, HeroDefend, HeroHp, HeroSpeed)
    BIND(Sprite, spPromotion, LvImg)
    BoundList<Node> stars_{*this, "star%db", 1, 7};
};

// In the place of a hero's weapon while he has none.
class SuperWeaponWithout : public Screen<SuperWeaponWithout> {
public:
    static void describe(Spec&);
    void setData(int weaponId, int64_t hero);

private:
    void helpClick();
    void ReturnButtonClick();
    void ShenBingShowClick();
    void menuCallbackGoto();

    int64_t hero_ = 0;
    BIND(Label, lblCondition, lblWeaponName)
    BIND(Sprite, spReduce, spWeaponIcon, spWeaponName)
};

// What a level of the collection gives.
class SuperWeaponCollectPreviewCCB : public Screen<SuperWeaponCollectPreviewCCB> {
public:
    void setData(int weaponId, int level, const std::vector<int>& values, bool mark);

private:
    BIND(Label, lblEquipName, lblEquipLv)
    BoundList<Label> values_{*this, "EachHeroValue%d", 1, 4};
    BIND(Node, tai2)
};
