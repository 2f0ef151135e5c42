// The local messages of the room Estate, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<> patrolChanged{9000186};
inline constexpr LocalMessage<int> explorerChosen{9000254};    // or released: the slot

// ---- Mining
inline constexpr LocalMessage<> miningChanged{9000227};    // the player's run, or what he may still do today
inline constexpr LocalMessage<> minerCame{9000228};        // what he has asked about somebody who mines
inline constexpr LocalMessage<> miningMallChanged{9000210};
