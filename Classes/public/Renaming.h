// A player's first new name is free. Each further one has its price, and waits a day.
#pragma once

#include "base/Utf8.h"

#include <algorithm>
#include <cstdint>

namespace renaming {

inline constexpr int price = 500, pause = 86400;
inline constexpr int longest = 12;    // by widthOf

enum Result : int32_t { Done, TooEarly, TooPoor, BadName, NameTaken };

// In letters; a Chinese, Japanese or Korean character counts as more of them.
inline int widthOf(std::string_view name, int wide = 2) {
    constexpr char32_t firstWide = 0x2e80;
    int width = 0;
    while (!name.empty()) width += takeCharacter(name) < firstWide ? 1 : wide;
    return width;
}

// Whether somebody, or a group, may be called so: not nothing, nothing around it, not too wide, and no bad word.
bool isName(std::string_view, int longest = renaming::longest);

// `lastTime` is 0 for whoever has never changed it.
inline int secondsToWait(int64_t lastTime, int64_t now) {
    return lastTime ? int(std::clamp<int64_t>(lastTime + pause - now, 0, INT32_MAX)) : 0;
}

}    // namespace renaming
