// The numbers, words and lights of a duel. Each removes itself, and none changes the fight.
#pragma once

#include "Classes/FightPVP/Playback.h"
#include "Classes/GameMain/widgets/Screen.h"

struct PvpSkillTableData;
namespace stage {
class SkeletonNode;
}

// ---- Numbers and words, on the anchor of a side. They wait `delay` seconds, until the blow lands.

enum class NumberLook : uint8_t { Hurt, Critical, Heal };
// It stands beside the anchor, towards the given side.
BitmapLabel& JumpFightNum(Node& anchor, DuelSide towards, int amount, NumberLook, float delay);
void showHeal(Node& anchor, int amount);
void showSplitDamage(Node& anchor, DuelSide towards, int total, const std::vector<int>& hitFrames);

void showMiss(Node& anchor, float delay);
void showCombo(Node& anchor);
void showCritical(Node& anchor, DuelSide attacker, Node& field);

// ---- Skills and banners

void darkenForSkill(Node& field, ColorLayer& mask, const PvpSkillTableData&);
void showSkillBackground(Node& front, Node& behind, const PvpSkillTableData&, DuelSide caster);

// One animation of a skeleton, in the place of the child with this tag. It goes when it has ended. Null when there is none:
// that counts as ended.
struct Showing {
    Point at;
    int z = 0, tag = -1;
    Callback<> ended;
};
stage::SkeletonNode* showOnce(Node& parent, int skeleton, const std::string& animation, const Showing&);
