// What the screens about friends share.
#pragma once

#include <cstdint>

inline constexpr int mostFriends = 50;

bool isFriend(int32_t roleId);
