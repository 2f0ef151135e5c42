// How many of something the player wants: at least one. The template <chooser> of the house style has its four buttons.
#pragma once

#include <algorithm>
#include <cstdint>

namespace stage {
class TextNode;
}

struct CountChooser {
    enum Outcome { Changed, AtLimit, TooPoor };

    int count = 1;
    int limit = -1;    // below 0: none

    int most(int64_t affordable) const { return int(std::min(affordable, int64_t{limit < 0 ? INT32_MAX : limit})); }

    // By as much of the step as the limit and what he can afford allow.
    Outcome change(int step, int64_t affordable = INT32_MAX) {
        if (step > 0 && limit >= 0 && count >= limit) return AtLimit;
        const int before = count;
        int64_t wanted = int64_t{count} + step;
        if (step > 0) wanted = std::min(wanted, int64_t{most(affordable)});
        count = int(std::max<int64_t>(wanted, 1));
        return step > 0 && count <= before ? TooPoor : Changed;
    }
};

// Writes the count between its buttons. Those that could change nothing any more are grey: give `most` only where the end is
// nothing to tell the player about.
struct CountRange {
    int least = 1, most = INT32_MAX;
};
void showCount(stage::TextNode&, int count, CountRange = {});
