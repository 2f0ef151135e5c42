// Holds the three pages of a weapon's growth, and shows one of them.
#pragma once

#include "Classes/GameMain/Items/DivineWeapon/GrowthPage.h"

enum class WeaponGrowth { Stars, Awakening, Forging };    // in the order of the tabs

class SuperWeaponStrengthen : public Screen<SuperWeaponStrengthen> {
public:
    void show(const ShenBing&, WeaponGrowth, bool celebrates = false);

private:
    Bound<Node> pages_[3]{{*this, "NodeStarTotal"}, {*this, "NodeJieTotal"}, {*this, "NodeForgeTotal"}};
};
