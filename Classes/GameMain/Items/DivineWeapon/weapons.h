// What the screens of divine weapons share. How they grow stands in public/WeaponRules.h.
#pragma once

#include "Classes/GameMain/kit/Items/WeaponMarks.h"
#include "Classes/GameMain/kit/Strengthen/MaterialSlots.h"
#include "Classes/GameMain/widgets/NewScrollView.h"

struct ShenBingJueXingTableData;
namespace weapons {
struct Need;
}

// Who it is for, its name in the colour of its quality, and its figure.
struct WeaponPortrait {
    Bound<Label> name, heroName;
    Bound<Node> ofHero, figure;
    int shownFigure = 0;
    void show(const ShenBing&);
};

// Attack, armour, HP and speed.
struct WeaponValues {
    Bound<Label> attack, armour, hp, speed;
    void show(const ShenBing&);
};
std::vector<int> valuesOf(const ShenBing&);

// Each five levels of awakening open a skill, and raise it.
struct WeaponSkill {
    const ShenBingJueXingTableData* row;
    bool reached;
};
std::vector<WeaponSkill> skillsOf(const ShenBing&);    // at most four

// Weapons that a step of this one uses up, the fresh ones first. Those that it names are chosen by themselves.
MaterialNeed slotFor(const ShenBing& grown, const weapons::Need&);

void showRewardsInRow(NewScrollViewV2&, Node& frame, const std::vector<RewardItem>&);    // hidden without any
