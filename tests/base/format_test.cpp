#include "base/Format.h"

#include <gtest/gtest.h>

#include <cmath>

TEST(Format, TakesArgumentsInTurnAndLeavesWhatDoesNotFit) {
    const std::pair<std::string, const char*> cases[] = {
        {format("%d/%d", 3, 10), "3/10"},
        {format("%05d|%-4d|%+d|%.3d", 12, 7, 5, 4), "00012|7   |+5|004"},
        {format("%02d:%02d:%02d", 1, 2, -3), "01:02:-3"},
        {format("%lld %llu", INT64_MIN, UINT64_MAX), "-9223372036854775808 18446744073709551615"},
        {format("%u", -1), "4294967295"},
        {format("%.2f %5.1f %f", 1.005, 2.25f, 3), "1.00   2.2 3.000000"},
        {format("%s %s %s", "text", 42, 1.5), "text 42 1.5"},
        {format("%d", 7.9), "7"},
        {format("%d", NAN), "0"},
        {format("100%% %d%", 5), "100% 5%"},
        {format("%d %s", "word", "next"), "%d next"},
        {format("%d and %d", 1), "1 and %d"},
        {format("%", 1), "%"},
        {format("%n %p %*d", 1), "%n %p %*d"},
        {format("%999999999999d %.5s", 1, "longer"), "%999999999999d 1"},
        {format("%s", static_cast<const char*>(nullptr)), ""},
    };
    for (const auto& [is, expected] : cases) EXPECT_EQ(is, expected);
}
