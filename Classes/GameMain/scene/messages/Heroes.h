// The local messages of the room Heroes, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<> heroAwakened{9000236};    // on the upgrade screen, which celebrates it
