// All messages that parts of the game send to each other. A new one gets its line here, in the order of the numbers;
// what it carries is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

#include <optional>

namespace protocol {
struct STRUCT_NS_ROLE_VALUE;
}

inline constexpr LocalMessage<> roleChanged{9000001};              // whoever shows the player's values draws them anew
// One of his numbers, or nothing when it is his name or his titles.
inline constexpr LocalMessage<std::optional<protocol::STRUCT_NS_ROLE_VALUE>> roleValueChanged{9000002};
inline constexpr LocalMessage<> tipsChanged{9000010};              // red dots
inline constexpr LocalMessage<> pvpLogChanged{9000020};
inline constexpr LocalMessage<> dailyDataChanged{9000024};
inline constexpr LocalMessage<> backInForeground{9000041};
inline constexpr LocalMessage<> wentToBackground{9000042};
inline constexpr LocalMessage<> scrollTouched{9000224};            // a scroll view has been taken hold of
inline constexpr LocalMessage<> scrollDragged{9000225};            // and drawn along
