// The local messages that belong to no room, and those that the model, services and widgets send. A room has its own in
// Classes/GameMain/scene/messages/. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

#include <optional>

namespace protocol {
struct STRUCT_NS_ROLE_VALUE;
}    // namespace protocol

inline constexpr LocalMessage<> roleChanged{9000001};    // whoever shows the player's values draws them anew
// One of his numbers, or nothing when it is his name or his titles.
inline constexpr LocalMessage<std::optional<protocol::STRUCT_NS_ROLE_VALUE>> roleValueChanged{9000002};
inline constexpr LocalMessage<> roleComplete{9000004};    // all that the server tells about the player after a login is there
inline constexpr LocalMessage<> tipsChanged{9000010};     // red dots
inline constexpr LocalMessage<> serverListLoaded{9000016};
inline constexpr LocalMessage<> pvpLogChanged{9000020};
inline constexpr LocalMessage<> dailyDataChanged{9000024};
inline constexpr LocalMessage<> backInForeground{9000041};
inline constexpr LocalMessage<> wentToBackground{9000042};
inline constexpr LocalMessage<int> accountSwitchAsked{9000043};    // to which way of logging in; no channel of today asks
inline constexpr LocalMessage<int> chatGroupChanged{9000064};      // of the guild: see QQGroupData
inline constexpr LocalMessage<bool> joinKeyAnswered{9000065};      // to that group; false: there is none. No screen waits for it
inline constexpr LocalMessage<> unbindAnswered{9000066};           // the guild is rid of that group, or couldn't be
inline constexpr LocalMessage<> scrollTouched{9000224};            // a scroll view has been taken hold of,
inline constexpr LocalMessage<> scrollDragged{9000225};            // and drawn along: for whatever must step back meanwhile
inline constexpr LocalMessage<> protocolForbidden{9000107};        // the server refused a request: its feature is switched off
inline constexpr LocalMessage<> birthdayPacksChanged{9000208};
inline constexpr LocalMessage<> birthdayPackTaken{9000209};
inline constexpr LocalMessage<int> heroesReturnChanged{9000226};    // a page of it
inline constexpr LocalMessage<> visitLogChanged{9000248};           // friends who worked for the player
inline constexpr LocalMessage<> onlineVipChanged{9000253};          // the gift for being online
inline constexpr LocalMessage<> idleRewardChanged{9000263};
