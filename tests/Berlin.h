// A device in Central Europe, where the clocks change: in 2026 on 29 March 2:00 becomes 3:00, and on 25 October 3:00 becomes
// 2:00.
#pragma once

#include "base/Machine.h"

#include <utility>

struct Berlin : Machine {
    static constexpr int64_t spring = 1774746000, autumn = 1792890000;

    ~Berlin() override { machine = before_; }
    bool local(int64_t second, std::tm& out) override {
        constexpr long hour = 3600;
        const long ahead = second >= spring && second < autumn ? 2 * hour : hour;
        const time_t wall = second + ahead;
        gmtime_r(&wall, &out);
        out.tm_gmtoff = ahead;
        return true;
    }

private:
    Machine* const before_ = std::exchange(machine, this);
};
