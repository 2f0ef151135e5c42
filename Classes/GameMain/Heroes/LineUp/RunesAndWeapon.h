// The part of the line-up that shows a hero's five runes and his divine weapon.
#pragma once

#include "Classes/GameMain/widgets/Star.h"
#include "Classes/public/ItemRef.h"

// Holds a reference to the hero and no copy of his things. show has to come first: until then
// refreshTips and the taps have no hero to work on.
class LineUpRunesAndWeapon : public Screen<LineUpRunesAndWeapon> {
public:
    static void describe(Spec&);
    void show(const Hero&);
    void refreshTips();

private:
    static constexpr int runeSlots = 5;

    void loaded() override;
    void showRunes(const Hero&);
    void showWeapon(const ShenBing*);
    void openRunePage();
    void openRuneList();
    void openWeapon();

    HeroRef hero_;
    // The widgets are numbered from 1 and the slots from 0: RuneIcon1 belongs to slot 0.
    BoundList<Sprite> rune_{*this, "RuneIcon%d", 1, runeSlots}, runeAdd_{*this, "RuneAdd%d", 1, runeSlots};
    BoundList<Node> runeLock_{*this, "NodeClose%d", 1, runeSlots};
    BIND(Node, NodeFuWen, rune_tips, NodeShenbing, NodeWeaponWorn, SWEffect, SWTip, bubble_SW_star, bubble_SW_step)
    BIND(Sprite, SW_icon, SWAdd, superweapon_step_img, superweapon_forge_img)
    BIND(Star, superweapon_starCCB)
};
