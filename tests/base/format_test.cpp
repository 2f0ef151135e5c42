/*
 * Tries the text helpers: format, which checks each argument against its placeholder, and the
 * UTF-8 functions, which must get through any bytes. Neither may fail on bad input: a placeholder
 * that cannot be filled stays in the text, and a stray byte becomes U+FFFD.
 */
#include "base/Format.h"
#include "base/Utf8.h"

#include <gtest/gtest.h>

#include <cmath>

TEST(Format, TakesArgumentsInTurnAndLeavesWhatDoesNotFit) {
    // An argument of the wrong type is still used up: "word" cannot fill %d, so %s gets "next". A
    // placeholder that isn't understood takes none, so behind the overlong width %.5s gets the 1.
    // 1.005 gives 1.00 because the nearest double lies just below it.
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

TEST(Utf8, EveryByteBelongsToSomeCharacter) {
    const std::pair<std::string_view, std::u32string> cases[] = {
        {"a\u66f9\u00e9\U0001f600", U"a\u66f9\u00e9\U0001f600"},
        {"\xe6\x9b", U"\ufffd\ufffd"},    // cut off
        {"\xe6z\x80", U"\ufffdz\ufffd"},
        {"\xc0\xaf", U"\ufffd\ufffd"},              // longer than needed
        {"\xed\xa0\x80", U"\ufffd\ufffd\ufffd"},    // half of a pair
        {"\xf4\x90\x80\x80\xff", U"\ufffd\ufffd\ufffd\ufffd\ufffd"},
    };
    for (const auto& [text, expected] : cases) {
        std::u32string read;
        // takeCharacter has to shorten rest each time, even on a broken byte, or this loop would
        // never end.
        for (std::string_view rest = text; !rest.empty();) read += takeCharacter(rest);
        EXPECT_TRUE(read == expected) << text;
        EXPECT_EQ(countCharacters(text), expected.size()) << text;
    }
    EXPECT_EQ(firstCharacters("\u66f9\u64cda", 2), "\u66f9\u64cd");
    EXPECT_EQ(firstCharacters("a", 9), "a");
    EXPECT_EQ(utf8_trim("  ab \u66f9 \n"), "ab \u66f9");
    // The blank in front is trimmed before the two characters are counted.
    EXPECT_EQ(utf8_trim("\t\u66f9\u64cdb", 2), "\u66f9\u64cd");
    EXPECT_EQ(utf8_trim(" \t "), "");
    // A broken byte ends the text, and the blank before it is trimmed.
    EXPECT_EQ(utf8_trim("a \xff b"), "a");
    EXPECT_EQ(findIgnoringCapitals("Azure Dragon", "dRAG"), 6u);
    EXPECT_EQ(findIgnoringCapitals("Azure", "azures"), std::string_view::npos);
    EXPECT_EQ(findIgnoringCapitals("", ""), 0u);
    // Places are counted in bytes: three for the first character and one for the blank make 4.
    EXPECT_EQ(findIgnoringCapitals("龍 Éva", "éVA"), 4u);
    EXPECT_EQ(findIgnoringCapitals("Артём", "АРТЁМ"), 0u);
    EXPECT_EQ(findIgnoringCapitals("Ύψιλος", "ύΨΙΛΟΣ"), 0u);
    EXPECT_EQ(withoutLastCharacter("a\u66f9"), "a");
    EXPECT_EQ(withoutLastCharacter(""), "");
}
