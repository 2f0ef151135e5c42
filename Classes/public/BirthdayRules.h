// The packs of the game's birthday.
#pragma once

#include "Classes/public/Kinds.h"

namespace birthday {

inline constexpr int packs = 4;    // each of another price
inline constexpr CHONGZHI_TYPE rechargeOf(int tier) { return CHONGZHI_TYPE{18 + tier}; }

}    // namespace birthday
