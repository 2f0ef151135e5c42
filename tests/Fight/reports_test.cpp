// The texts in which reports tell of an enemy.
#include "Classes/Fight/Panel/CommonStaticFunction.h"
#include "stage/Label.h"
#include "tests/Quiet.h"

using namespace stage;

TEST(Reports, AreLaidOutLetterByLetter) {
    const Quiet quiet;    // broken tags are complained about
    const Ref<Node> node(Node::create());
    node->setContentSize({100, 200});
    const auto letters = [&](const std::vector<std::string>& pieces) {
        CommonStaticFunction::initFontInfo(pieces, *node);
        std::string all;
        for (const auto& child : node->getChildren()) {
            const auto& label = dynamic_cast<const Label&>(*child);
            all += format("%s%d%s", label.getString(), int(label.getFontSize()),
                          label.getColor() == red     ? "r"
                          : label.getColor() == black ? "b"
                                                      : "");
        }
        return all;
    };
    EXPECT_EQ(letters({"Hi<size=24><color={255/0/0}>", "中x"}), "H24ri24r中18x18");
    EXPECT_EQ(letters({"a<color={1/2}><size=20>", "b<color={255/0/0", "\xe4\xb8"}).substr(0, 8),
              "a20bb18b");    // broken tags and letters
    letters({"W WWWWW"});     // the word begins a line, in which it has room
    EXPECT_EQ(node->getChildren()[2]->getPositionX(), 0);
    letters({"WWWWWWWWWWWWWWWWWW"});
    const auto& children = node->getChildren();
    const size_t perLine = size_t(std::ceil(100 / children[0]->getContentSize().width));    // the last one crosses the edge
    EXPECT_EQ(children[perLine - 1]->getPositionY(), 200);
    EXPECT_EQ(children[perLine]->getPosition(), (Point{0, 195 - children[0]->getContentSize().height}));
}
