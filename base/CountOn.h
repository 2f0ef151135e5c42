// Counts that the server may have set to anything: they stay at the end of their range, and don't overflow.
#pragma once

#include "base/Whole.h"

constexpr void countOn(int& n, int by = 1) { n = toInt(double(n) + by); }
