// How the files of features get into the package.
#include "tools/pack/Sample.h"

#include "base/Files.h"
#include "base/PropertyList.h"
#include "tests/tools/Tree.h"

#include <gtest/gtest.h>

// A layout loses its folders in the package, so two named Buy.xml collide wherever they lie. A
// drawing keeps its last folder and becomes a png, which collides with a ready one there.
TEST(Sample, LayoutsAndDrawingsHaveOneSourceEach) {
    const auto sources = findSources(sampleOf({{"layouts/Shop/Mall/Buy.xml", ""}, {"layouts/Shop/Mall/cart.svg", ""}}));
    EXPECT_TRUE(sources.contains("UI/Buy.xml") && sources.contains("UI/Mall/cart.png"));
    EXPECT_ANY_THROW(findSources(sampleOf({{"layouts/Shop/Mall/Buy.xml", ""}, {"layouts/Pve/Buy.xml", ""}})));
    EXPECT_ANY_THROW(findSources(sampleOf({{"layouts/Shop/Mall/cart.svg", ""}, {"UI/Mall/cart.png", ""}})));
}

TEST(Sample, TextsAreJoinedUnlessTheyContradictEachOther) {
    const std::string first = "<dict><key>A</key><string>1 &lt; %d </string></dict>";
    const auto joined = [&](const std::string& second) {
        return joinTexts(sampleOf({{"texts/a.xml", first}, {"texts/B/c.xml", second}}));
    };
    // A key may come twice with the same text. Reading the result back shows that the escaped
    // bracket and the space at the end survive.
    ASSERT_TRUE(
        files::write("joined.xml", joined("<dict><key>B</key><string>b</string><key>A</key><string>1 &lt; %d </string></dict>")));
    const PropertyList texts = PropertyList::read(files::writablePath() + "joined.xml");
    EXPECT_EQ(texts["A"].text(), "1 < %d ");
    EXPECT_EQ(texts["B"].text(), "b");
    // A second text for A, a key without any, an unclosed dict and two roots are refused.
    for (const char* faulty :
         {"<dict><key>A</key><string>2</string></dict>", "<dict><key>B</key></dict>", "<dict>", "<dict/><dict/>"})
        EXPECT_ANY_THROW(joined(faulty)) << faulty;
}
