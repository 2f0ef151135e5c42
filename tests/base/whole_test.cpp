/*
 * Pins the ends of the ranges at which conversions and sums stop instead of wrapping.
 */
#include "base/Whole.h"
#include "base/CountOn.h"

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

TEST(Sums, StayInRange) {
    // An int64_t operand widens the sum, so it goes on to 2147483648.
    static_assert(plus(INT32_MAX, 1) == INT32_MAX && plus(INT32_MIN, -1) == INT32_MIN &&
                  plus(INT32_MAX, int64_t{1}) == 1ll << 31);
    // 0 - INT32_MIN would be 2147483648, one more than fits, and so stops at INT32_MAX.
    static_assert(minus(0, INT32_MIN) == INT32_MAX && minus(INT32_MIN, 1) == INT32_MIN && minus(7, 9) == -2);
    static_assert(product(INT32_MIN, -1) == INT32_MAX && product(1 << 20, -(1 << 20)) == INT32_MIN && product(-3, 4) == -12);
}
