// The secret path, as the game and our server both know it.
#pragma once

#include "base/Whole.h"

namespace SecretPath {

inline constexpr int paidSearches = 9;               // the last of a day
inline constexpr int searchPrice = 50;               // in ingots
inline constexpr int silverBox = 5, goldBox = 10;    // a box is known by the points that open it
inline constexpr int mostPoints = goldBox;
inline constexpr int offers = 6;
inline constexpr int merchantGone = -1;    // the result of a purchase that comes too late

enum Event : int { NoEvent = -1, Box, Find, SecretRoom, Immortal, Merchant, Events };

constexpr bool isSearchFree(int searchesLeft) { return searchesLeft > paidSearches; }

// The discount is the tenths that are left to pay.
constexpr int offerPrice(int price, int discount) { return toInt(double(discount) * price / 10 + 0.99); }

}    // namespace SecretPath
