// Rules of the line-up's three taps.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"

namespace protocol {
struct STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST;
}

inline constexpr int equipSlots = 4;

// Which part of the page pops when it is entered.
namespace Shake {
inline constexpr HeroInfoShakeType None{0}, Figure{1}, Treasure{6};
inline constexpr HeroInfoShakeType ofSlot[equipSlots] = {2, 5, 3, 4};
}    // namespace Shake

// For each slot the best free piece, where it beats what he wears; and a treasure, if he has none.
protocol::STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST betterThingsFor(const Hero&);
bool hasFreeEquipment(int slot);
