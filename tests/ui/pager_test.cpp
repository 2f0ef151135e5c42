/*
 * Taps the two buttons of a page bar and checks the page text, which buttons are enabled and the
 * step told to the owner, 1 for PageDown and -1 for PageUp.
 */
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "platform/Driver.h"
#include "tests/ui/Ui.h"

namespace {

class Pager : public Ui {
protected:
    TopItemPage* add(const Callback<int>& turned = {}) {
        TopItemPage* bar = TopItemPage::createOneInstance(turned);
        scene->addChild(bar);
        return bar;
    }
    static std::string state(const TopItemPage& bar) {
        return bar.Page->getString() + (bar.PageUp->isEnabled() ? " up" : "") + (bar.PageDown->isEnabled() ? " down" : "");
    }
};

}    // namespace

TEST_F(Pager, KeepsItsPageOnceItKnowsIt) {
    TopItemPage& bar = *add();
    // Before setPageInfo a tap changes neither the text nor the buttons.
    play::tap("PageDown");
    EXPECT_EQ(state(bar), "1/1 up down");    // its owner writes all this
    bar.setPageInfo(1, 1);
    EXPECT_EQ(state(bar), "1/1");
    bar.setPageInfo(2, 3);
    EXPECT_EQ(state(bar), "2/3 up down");
    play::tap("PageDown");
    EXPECT_EQ(state(bar), "3/3 up");
    // From 3/3 the bar counts back by itself: 2/3, then 1/3.
    play::tap("PageUp");
    play::tap("PageUp");
    EXPECT_EQ(state(bar), "1/3 down");
}

// Lists make a new bar for each page, and drop the old one while it still tells them.
TEST_F(Pager, MayGoWhileItIsTapped) {
    std::string turns;
    const Callback<int> turned(scene.get(), [&](stage::Scene* s, int by) {
        turns += std::to_string(by) + " ";
        // This takes the bar out of the scene in the middle of its own tap.
        s->removeAllChildren();
    });
    add(turned)->setPageInfo(2, 3);
    play::tap("PageDown");
    add(turned);
    play::tap("PageUp");
    EXPECT_EQ(turns, "1 -1 ");
}
