// What the war flag shows of itself: how far it has come, and the flags of the stages behind it.
#pragma once

#include "Classes/public/RoleAssist.h"

#include <string>
#include <vector>

namespace stage {
class Sprite;
}

namespace warflag {

inline constexpr int stages = 24, balls = 10;

STRUCT_ZHANQI_CURZHANQIDATA position();    // of the player's own
std::string nameOfBonus(int kind);         // empty for an unknown one

// Those with a lit ball are dealt round the sprites, so that the latest stay. A sprite without a flag is hidden.
void showEarned(int exp, const std::vector<stage::Sprite*>&);

}    // namespace warflag
