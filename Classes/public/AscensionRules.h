// The training of a hero of the highest quality: rolls change four values, and the player keeps or drops each roll.
#pragma once

#include "protocol/ascension.h"

namespace ascension {

inline constexpr int quality = 8;    // of the hero's item
inline constexpr int playerLevel = 90;
inline constexpr int topStep = 10;

enum Mode : int { Ordinary = 1, Advanced = 2 };
inline constexpr int pill = 230, advancedPill = 1980001;    // each training takes one of the first, an advanced one of both

// The kinds of the step rules in RoleAssist.
enum Value : int { Attack = 1, Armor, Hp, Speed };
inline constexpr Value values[] = {Attack, Armor, Hp, Speed};

auto& valueOf(auto& training, Value kind) {
    return kind == Attack ? training.attack : kind == Armor ? training.armor : kind == Hp ? training.hp : training.speed;
}

}    // namespace ascension
