// The local messages of the room Pvp, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<> pvpReplayLeft{9000080};          // back from a fight between players
inline constexpr LocalMessage<> championshipChanged{9000249};    // its phase
inline constexpr LocalMessage<> rankContrastClosed{9000221};
