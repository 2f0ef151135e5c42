// The three meals of a day, from 1. The game and our server ask the same.
#pragma once

#include <cstdint>

namespace meals {

inline constexpr int count = 3;

enum class State : uint8_t { Later, Served, Missed, Eaten };

int firstHour(int meal);
int lastHour(int meal);    // through which it is served
State stateOf(int meal, int hour, bool eaten);
int priceOfMissed();    // in ingots

}    // namespace meals
