// All messages that parts of the game send to each other. A new one gets its line here, in the order of the numbers;
// what it carries is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<> roleChanged{9000001};              // whoever shows the player's values draws them anew
inline constexpr LocalMessage<> tipsChanged{9000010};              // red dots
inline constexpr LocalMessage<> backInForeground{9000041};
inline constexpr LocalMessage<> wentToBackground{9000042};
