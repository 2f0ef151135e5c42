// The local messages of the kit, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<int64_t> heroGrown{9000239};     // his cells draw him anew
inline constexpr LocalMessage<> growthTipsChanged{9000240};    // the cells of heroes ask again who can grow
