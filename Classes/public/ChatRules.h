// What game and server agree on about the chat.
#pragma once

#include <cstddef>
#include <cstdint>

namespace ChatChannel {
inline constexpr int32_t World = 0;
inline constexpr int32_t Guild = 1;
inline constexpr int32_t Private = 2;
inline constexpr int32_t CrossServer = 4;
}    // namespace ChatChannel

namespace chat {

inline constexpr size_t longest = 50;    // characters of a message
inline constexpr size_t kept = 30;       // messages of each channel and conversation
inline constexpr int pause = 10;         // seconds between two messages of a player in one channel

enum Result : int32_t { NotAllowed = -1, Sent, TooPoor, TooEarly, Offline, Blocked, ChannelDown, BadText };

template<class List> void keepNewest(List& lines) {
    if (lines.size() > kept) lines.erase(lines.begin(), lines.end() - kept);
}

}    // namespace chat
