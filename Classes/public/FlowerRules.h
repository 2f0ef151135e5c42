// Which flowers may still be given today.
#pragma once

#include "protocol/flower.h"

namespace flowers {

enum Kind { Blossom, Bunch, Basket, KindCount };
inline constexpr int cheapPerDay = 5;    // so many players may get one of the first two kinds

using Today = protocol::STRUCT_NCS_ROLE_FLOWER_INFO;

inline int cheapLeft(const Today& today) { return cheapPerDay - int(std::min<size_t>(today.sentToday.size(), cheapPerDay)); }
inline bool canSend(const Today& today, int kind, int32_t to) {
    return kind >= Basket || (cheapLeft(today) > 0 && !today.sentToday.contains(to));
}
inline bool givesStamina(const Today& today, int kind) { return kind == Basket && today.staminaList.empty(); }

}    // namespace flowers
