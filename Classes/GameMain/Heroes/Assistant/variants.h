// Variants: the forms of one hero, who share a base hero. A card is in one of them, and can switch among those it has unlocked.
#pragma once

#include <vector>

inline constexpr int mostVariants = 4;

std::vector<int> familyOf(int baseHeroId);    // by id; no more than pages can show
