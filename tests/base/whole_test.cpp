#include "base/Whole.h"

#include <gtest/gtest.h>
#include <cmath>

TEST(Whole, StaysInRange) {
    static_assert(toInt(-2.9) == -2 && toInt(2147483647.0) == 2147483647 && toInt(-2147483648.0) == INT32_MIN);
    EXPECT_EQ(toInt(3e9f), INT32_MAX);
    EXPECT_EQ(toInt(-INFINITY), INT32_MIN);
    EXPECT_EQ(toInt(NAN), 0);
    EXPECT_EQ(toInt64(9.3e18), INT64_MAX);
    EXPECT_EQ(toInt64(-9.0e18), -9000000000000000000);
}
