/*
 * Encodes a mixed text, decodes it back, and feeds the decoder broken percent codes.
 */
#include "base/Url.h"

TEST(Url, TakesAnyText) {
    const std::string text = "a-b_c.d e&f/é~", part = "a-b_c.d%20e%26f%2F%C3%A9%7E";
    EXPECT_EQ(urlencode(text), part);
    EXPECT_EQ(urldecode(part), text);
    EXPECT_EQ(urldecode("one+two%3d%zz%4"), "one two=%zz%4");    // what is no code stays
}
