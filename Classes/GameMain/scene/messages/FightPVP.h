// The local messages of duels, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<int32_t> arenaOpponentChosen{9000243};    // in the comparison of line-ups: his role id
