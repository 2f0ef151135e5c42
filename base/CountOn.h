// Counts that the server may have set to anything: they stay at the end of their range, and don't overflow.
#pragma once

#include "base/Whole.h"

constexpr void countOn(int& n, int by = 1) { n = toInt(double(n) + by); }

// What is left of so many: never less than nothing, nor more than there were.
constexpr int leftOf(int most, int used) { return used < 0 ? most : used < most ? most - used : 0; }
