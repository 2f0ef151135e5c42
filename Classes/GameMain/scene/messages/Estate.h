// The local messages of the room Estate, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<> patrolChanged{9000186};
inline constexpr LocalMessage<int> explorerChosen{9000254};    // or released: the slot
