// What a battle keeps of many numbers.
#pragma once

#include "base/CountOn.h"

#include <algorithm>

inline void keepLeast(int& least, int value) {    // 0: there was none yet
    if (least == 0 || value < least) least = value;
}

struct Extremes {
    int most = 0, least = 0, total = 0;

    void add(int value) {
        most = std::max(most, value);
        keepLeast(least, value);
        countOn(total, value);
    }
};
