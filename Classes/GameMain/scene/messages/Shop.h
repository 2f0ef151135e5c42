// The local messages of the room Shop, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<> drawResultClosed{9000005};
inline constexpr LocalMessage<> paymentAsked{9000019};    // and the answer is still due
