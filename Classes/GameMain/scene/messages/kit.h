// The local messages of the kit, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<int64_t> heroGrown{9000239};     // his cells draw him anew
inline constexpr LocalMessage<> growthTipsChanged{9000240};    // the cells of heroes ask again who can grow
inline constexpr LocalMessage<> exchangeClosed{9000052};       // the pop-up in which the player chooses how many
inline constexpr LocalMessage<> tipConfirmed{9000275};         // the question among the tips of the table
