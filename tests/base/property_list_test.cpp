/*
 * Tries the reading of XML property lists, with typed values, lookup by key and items in file
 * order. Whatever is missing or broken gives an empty value that counts as false, so lookups can
 * be chained without a check at each step.
 */
#include "base/PropertyList.h"

#include <gtest/gtest.h>

namespace {
PropertyList list(const std::string& inside) {
    return PropertyList::parse("<?xml version=\"1.0\"?><plist>" + inside + "</plist>");
}
}    // namespace

TEST(PropertyList, KeepsTheOrderOfTheFileAndOneValueForEachKey) {
    const PropertyList all = list(R"(<dict>
        <key>z</key><string>last &amp; first</string>
        <key>twice</key><integer>1</integer>
        <key>a</key><array><real>-0.5</real><true/><dict><key>in</key><string>7up</string></dict></array>
        <key>twice</key><integer>2</integer>
        <key>lost</key>
        <key>b</key><string/>
        <key>twice</key><integer>3</integer>
    </dict>)");
    std::string keys;
    for (const PropertyList& item : all.items()) keys += item.key() + " ";
    // "twice" keeps its first place but takes its last value, 3. "lost" is dropped, since another
    // key follows it instead of a value.
    EXPECT_EQ(keys, "z twice a b ");
    EXPECT_EQ(all["z"].text(), "last & first");
    EXPECT_EQ(all["twice"].integer(), 3);
    ASSERT_EQ(all["a"].items().size(), 3u);
    EXPECT_FLOAT_EQ(all["a"].items()[0].real(), -0.5f);
    EXPECT_TRUE(all["a"].items()[1].truth());
    EXPECT_EQ(all["a"].items()[2]["in"].integer(), 7);
    EXPECT_EQ(all["b"].kind(), PropertyList::Text);
    EXPECT_FALSE(all["lost"]);
    EXPECT_FALSE(all["missing"]["further"]["in"]);
}

TEST(PropertyList, BrokenOnesAreNothing) {
    for (const char* inside : {"", "<dict><key>a</key>", "text", "</plist><plist>"}) EXPECT_FALSE(list(inside)) << inside;
    // Nesting this deep could use up the stack of a parser that calls itself for each level.
    std::string deep;
    for (int i = 0; i < 100000; ++i) deep += "<array>";
    EXPECT_FALSE(list(deep));
    // An integer too large stops at the limit, while a real too large for a float becomes 0.
    EXPECT_EQ(list("<integer>99999999999999999999</integer>").integer(), 2147483647);
    EXPECT_EQ(list("<real>1e99</real>").real(), 0);
}
