// The local messages of the tower-defence battle, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<> cheatFound{9000146};    // the battle under way doesn't count
