/*
 * Drives scroll views by touches and by calls, and compares where their content then stands. Rows
 * of 100 x 40 are put in through fillList or addCell, and a pressed row adds its number to a text
 * that the rows share. Many expectations use top(), so they speak of the upper edge of the content
 * and not of an offset that changes with its length. Tests that depend on time step the director
 * themselves or give a drag its seconds.
 */
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "tests/ui/Ui.h"

#include <numeric>

using stage::director, stage::touches;

namespace {

// A row with a button that tells its number.
class TestRow : public Screen<TestRow> {
public:
    void fill(int n) {
        number = n;
        auto* menu = ::Menu::create();
        auto* button = stage::MenuItem::create();
        button->setContentSize({100, 40});
        button->setPosition(50, 20);
        button->setTarget({this, [](TestRow* row) {
                               // The number is noted before onPressed runs, because that may
                               // refill the list and delete this very row. Nothing of the row is
                               // touched afterwards.
                               pressed() += std::to_string(row->number);
                               if (onPressed) onPressed();
                           }});
        menu->addChild(button);
        addChild(menu);
        setContentSize({100, 40});
    }
    int number = 0;
    static std::string& pressed() {
        static std::string text;
        return text;
    }
    static inline std::function<void()> onPressed;
};

class Lists : public Ui {
protected:
    // Both are static and outlive a test. An onPressed left from an earlier one would refer to its
    // local variables, which are gone by now.
    Lists() {
        TestRow::pressed().clear();
        TestRow::onPressed = nullptr;
    }
    template<class View = NewScrollViewV2> View& view(Point at, Size size) {
        View* view = View::create();
        view->setViewSize(size);
        view->setPosition(at);
        scene->addChild(view);
        return *view;
    }
    // Rows get the numbers 0 to rows - 1, which TestRow::fill receives one by one. A negative
    // count gives an empty list.
    static void fill(NewScrollViewV2& view, int rows, const Rows& style = {}) {
        std::vector<int> numbers(size_t(std::max(rows, 0)));
        std::iota(numbers.begin(), numbers.end(), 0);
        fillList<TestRow>(view, numbers, &TestRow::fill, style);
    }
    // Height of the content's upper edge above the foot of the view. In a view 100 high, 100 means
    // that the list stands at its start, and 120 that it has moved on by 20.
    static float top(NewScrollViewV2& view) { return view.getContentOffset().y + view.getContainer()->getContentSize().height; }
};

}    // namespace
SCREEN(TestRow)

TEST_F(Lists, CellsAreTappedWhereTheViewShowsThem) {
    // The view spans y 100 to 200 and the five rows are 200 high. Row 0 lies at 160 to 200, row 1
    // at 120 to 160 and row 2 at 80 to 120, its lower half outside.
    auto& left = view({0, 100}, {100, 100});
    auto& right = view({200, 100}, {100, 100});
    fill(left, 5);
    fill(right, 5);
    touch({{50, 180}});     // row 0
    touch({{50, 110}});     // row 2, cut in the middle
    touch({{50, 90}});      // row 2 below the view
    touch({{250, 180}});    // the other list doesn't mind
    EXPECT_EQ(TestRow::pressed(), "020");
    // The finger draws the list up by 40, one row, so row 1 now lies at 180, where row 0 was.
    touch({{50, 150}, {50, 170}, {50, 190}}, 1);
    touch({{50, 180}});
    EXPECT_EQ(TestRow::pressed(), "0201");          // the drag pressed nothing, and moved the list
    TestRow::onPressed = [&] { fill(left, 1); };    // a click may delete its own list
    touch({{50, 180}});
    EXPECT_EQ(left.getItemCount(), 1);
}

TEST_F(Lists, RebuiltListsShowTheTopOrKeepTheirPlace) {
    auto& list = view({0, 0}, {100, 100});
    fill(list, 3, {.keepPos = true});
    EXPECT_EQ(top(list), 100);    // the first time there is nothing to keep
    list.scrollContainerToBottom();
    EXPECT_EQ(top(list), 120);
    // The list grows from 120 to 200, but keepPos counts from the start: the 20 already scrolled
    // stay.
    fill(list, 5, {.keepPos = true});
    EXPECT_EQ(top(list), 120);
    list.scrollContainerToBottom();
    // The top was at 200, the end of five rows. Four are just 160 high, so the list stops at its
    // new end.
    fill(list, 4, {.keepPos = true});
    EXPECT_EQ(top(list), 160);    // the end
    startListsAnew(list);
    fill(list, 4, {.keepPos = true});
    EXPECT_EQ(top(list), 100) << "it is another one";
    fill(list, 1, {.keepPos = true});
    EXPECT_EQ(top(list), 100);
}

// After a refill without keepPos the list stays where it was if the player still looks at the same
// thing. It starts at the top if a tab, a page, a filter or an absence of some frames has made it
// another.
TEST_F(Lists, StandStillBeforeThePlayersEyesUnlessTheyAreOthers) {
    auto& list = view({0, 0}, {100, 100});
    const Weak<stage::Menu> tabs = createWithArray<MenuBiaoQian>({stage::MenuItem::create(), stage::MenuItem::create()});
    scene->addChild(tabs.get());
    const auto choose = [&](int tab) { dynamic_cast<MenuBiaoQian&>(*tabs).defaultSelect(tab, true); };
    const auto frame = [] { director().step(0.02f); };
    choose(0);
    fill(list, 30);

    constexpr float down = 60;
    Pages pages;
    std::vector<Ref<stage::MenuItem>> filters{stage::MenuItem::create(), stage::MenuItem::create()};
    for (const auto& filter : filters) tabs->addChild(filter.get());
    showChoice(filters, 0);
    // The order matters: "the same tab" and "the same filter" choose what the case before them has
    // already chosen.
    const std::tuple<const char*, float, std::function<void()>> cases[] = {
        {"a refresh", down, [] {}},
        {"its page hides, to be filled", down, [&] { list.setVisible(false), list.setVisible(true); }},
        {"another tab", 0, [&] { choose(1); }},
        {"the same tab", down, [&] { choose(1); }},
        {"another page", 0, [&] { pages.turn(list, 1, 30); }},
        {"the page with his rank", 0, [&] { pages.open(list, 2); }},
        {"another filter", 0, [&] { showChoice(filters, 1); }},
        {"the same filter", down, [&] { showChoice(filters, 1); }},
        {"a tab that leads nowhere, and he scrolls on", down,
         [&] {
             // The finger returns to where it began, so the list is still 60 down, yet scrolling
             // by hand cancels the new start that was asked for.
             startListsAnew(list);
             touch({{50, 50}, {50, 70}, {50, 50}}, 1);
         }},
        {"he comes back later", 0, [&] { list.setVisible(false), frame(), frame(), list.setVisible(true); }},
    };
    // Each case starts 60 below the top, acts and refills. Staying gives 100 + 60 = 160, a new
    // start gives 100.
    for (const auto& [what, expected, act] : cases) {
        frame();
        list.scrollContainerToTop();
        list.setContentOffsetNew(list.getContentOffset() + Point{0, down});
        frame();
        act();
        fill(list, 31);
        EXPECT_EQ(top(list), list.getViewSize().height + expected) << what;
    }
}

TEST_F(Lists, StayWhereTheyAreBelowADialogWithTabs) {
    auto& list = view({0, 0}, {100, 100});
    fill(list, 30);
    const Weak<stage::Menu> tabs = createWithArray<MenuBiaoQian>({stage::MenuItem::create(), stage::MenuItem::create()});
    // A row serves as the dialog here. The tabs hang below it and not beside the list, so choosing
    // one must not send the list to its top. Offset 0 is the end of the list.
    auto* dialog = TestRow::createInstance();
    dialog->addChild(tabs.get());
    scene->addChild(dialog);
    list.scrollContainerToBottom();
    director().step(0.02f);
    dynamic_cast<MenuBiaoQian&>(*tabs).defaultSelect(1, true);
    fill(list, 30);
    EXPECT_EQ(list.getContentOffset().y, 0);
}

TEST_F(Lists, AnItemIsShownInTheMiddleWhetherItStandsAlreadyOrNot) {
    auto& list = view({0, 0}, {100, 100});
    // Row r has its centre 40r + 20 below the top, and the view has its own at 50, so the top
    // belongs at 70 + 40r: 110 for row 1, 270 for row 5. Row 0 would give 70 and row 9 430, which
    // the ends of the list limit to 100 and 400.
    for (const auto& [row, expected] : std::map<int, float>{{0, 100}, {1, 110}, {5, 270}, {9, 400}}) {
        fill(list, 10);
        list.scrollContainerToBottom();
        list.showItem(*list.getNodeContainer()->getChildren()[size_t(row)]);
        EXPECT_EQ(top(list), expected) << row;
        // The same again while the list is being built: showItem is called before align, and its
        // wish is met there.
        list.clearItem();
        for (int i = 0; i < 10; ++i) {
            auto& cell = addCell<TestRow>(list);
            cell.fill(i);
            if (i == row) list.showItem(cell);
        }
        list.align({});
        EXPECT_EQ(top(list), expected) << row << ", new";
    }
    list.scrollContainerToTop();
    list.align({.keepPos = true});
    EXPECT_EQ(top(list), 100) << "once is enough";
    // showItem for row 0 went to 100; this call leaves the list at its end, 400.
    list.scrollContainerToBottom();
    list.scrollNodeContainerToPos(380);
    EXPECT_EQ(top(list), 400) << "nothing can bring the upper rows to the middle";
    fill(list, 2);    // the whole list has room in the view, and more
    list.showItem(*list.getNodeContainer()->getChildren()[1]);
    EXPECT_EQ(top(list), 100) << "a short one stays at the top";
}

TEST_F(Lists, CellsStandInRowsColumnsAndGrids) {
    auto& list = view({0, 0}, {350, 100});
    const auto places = [&] {
        std::string text;
        for (const auto& cell : list.getContainer()->getChildren())
            text += format("%.0f,%.0f ", cell->getPositionX(), cell->getPositionY());
        return text;
    };
    // Three rows of 40 with two gaps of 10 are 140 high, so the first stands at 100.
    fill(list, 3, {.gap = 10});
    EXPECT_EQ(places(), "0,100 0,50 0,0 ");
    fill(list, 3, {.flow = Flow::Across, .gap = 10});
    EXPECT_EQ(places(), "0,0 110,0 220,0 ");
    EXPECT_EQ(list.getContainer()->getContentSize().width, 350);    // at least the view's
    // In a grid, gap is the space left of the first column, 7, and columnGap the one between
    // columns: 100 + 5 gives steps of 105. The rows follow each other without a gap, at 40 and 0.
    fill(list, 4, {.flow = Flow::Grid, .gap = 7, .columns = 3, .columnGap = 5});
    EXPECT_EQ(places(), "7,40 112,40 217,40 7,0 ");
    fill(list, 0);
    EXPECT_EQ(places(), "");
}

TEST_F(Lists, AShortRowComesBackAfterALongOne) {
    auto& list = view({0, 0}, {200, 40});
    fill(list, 10, {.flow = Flow::Across});
    // Ten cells are 1000 wide, so -700 is within reach. Three are 300 wide in a view of 200, and
    // -100 is the farthest they can go.
    list.setContentOffsetNew({-700, 0});
    fill(list, 3, {.flow = Flow::Across});
    EXPECT_EQ(list.getContentOffset(), (Point{-100, 0}));
}

TEST_F(Lists, ShortContentStandsAtTheChosenEnd) {
    auto& list = view({0, 0}, {100, 100});
    fill(list, 1);
    // One row of 40 in a view of 100 can't scroll. Whatever offset is asked for, it stands at 100
    // - 40 = 60 with m_bTopAlign and at 0 without.
    for (const float y : {-500.f, 500.f}) {
        list.m_bTopAlign = true;
        list.setContentOffsetNew({500, y});
        EXPECT_EQ(list.getContentOffset(), (Point{0, 60}));
        list.m_bTopAlign = false;
        list.setContentOffsetNew({-500, y});
        EXPECT_EQ(list.getContentOffset(), (Point{0, 0}));
    }
}

TEST_F(Lists, AQuickDragCoasts) {
    auto& list = view({0, 0}, {100, 100});
    fill(list, 100);
    // Tells how far the list goes on after the finger has left it, within two seconds. The
    // function passed in is called at the moment of letting go.
    const auto drag = [&](float seconds, std::function<void()> then = {}) {
        list.scrollContainerToTop();
        touch({{50, 10}, {50, 60}, {50, 90}}, seconds);
        const float let = top(list);
        if (then) then();
        director().advance(2);
        return top(list) - let;
    };
    EXPECT_EQ(drag(1), 0);
    EXPECT_GT(drag(0.05f), 100);
    EXPECT_EQ(drag(0.05f, [] { touches().tap(0, {50, 50}); }), 0);    // a finger stops it
    list.m_bInertia = false;
    EXPECT_EQ(drag(0.05f), 0);
}

TEST_F(Lists, PagesEnd) {
    auto& list = view({0, 0}, {100, 100});
    Pages pages{4};
    // The second number is exclusive: 9 entries in pages of 4 give 0-4, 4-8 and 8-9.
    const auto shown = [&](size_t entries) {
        return format("%s:%d-%d ", pages.text(entries), pages.first(entries), pages.end(entries));
    };
    std::string text = shown(9);
    for (int i = 0; i < 3; ++i) text += pages.turn(list, 1, 9) ? shown(9) : "end ";
    EXPECT_EQ(text, "1/3:0-4 2/3:4-8 3/3:8-9 end ");
    // With 5 entries the third page no longer exists, so the last one there is shown. No entries
    // still make one empty page.
    EXPECT_EQ(shown(5) + shown(0), "2/2:4-5 1/1:0-0 ");    // some of the entries have gone
}

TEST_F(Lists, OthersHearOfDrags) {
    struct Ear : MessageHandlerInterface {
        void onLocalMessage(LOCAL_MESSAGE id, const void*) override {
            heard += id == scrollTouched.id ? 't' : id == scrollDragged.id ? 'd' : '?';
        }
        std::string heard;
    } ear;
    auto& list = view({0, 0}, {100, 100});
    fill(list, 5);
    // The finger moves by 10, then by 20, then leaves the view, which is 100 high. Two drags are
    // told, and the list has moved by 30.
    touch({{50, 10}, {50, 20}, {50, 40}, {50, 150}});
    EXPECT_EQ(ear.heard, "tdd");
    EXPECT_EQ(top(list), 130);    // outside the view it doesn't follow
}

TEST_F(Lists, HiddenCellsComeBackWhereverTheListGoes) {
    auto& list = view<NewScrollViewV3>({0, 0}, {100, 70});
    fill(list, 10);
    const auto seen = [&] {
        // A frame without time lets the view bring the visibility of its cells up to date.
        director().step(0);
        std::string text;
        for (const auto& cell : list.getContainer()->getChildren()) text += cell->isVisible() ? '1' : '0';
        return text;
    };
    // A height of 70 shows row 0 whole and 30 of row 1.
    EXPECT_EQ(seen(), "1100000000");
    list.scrollContainerToBottom();
    EXPECT_EQ(seen(), "0000000011");
}

TEST_F(Lists, AStripComesToRestAtAnItem) {
    auto& strip = view<NewScrollViewAuto>({0, 0}, {300, 100});
    strip.setDirection(stage::ScrollView::Horizontal);
    Node* content = Node::create();
    content->setContentSize({1000, 100});
    strip.setContainer(content);
    std::vector<int> chosen;
    strip.setCallBackFunc({&strip, [&](NewScrollViewAuto*, int i) { chosen.push_back(i); }});
    // The callback stays silent too: chosen gets nothing from this drag.
    touch({{250, 50}, {150, 50}}, 1);    // without items it stays
    strip.setContentOffsetNew({});
    // The items are not in order of x. The numbers given to the callback go by place from the
    // left: 150 is 0, 300 is 1, 450 is 2.
    for (const float x : {450.f, 150.f, 300.f, 600.f}) {
        Node* item = Node::create();
        item->setPosition(x, 50);
        content->addChild(item);
        strip.m_vecItems.emplace_back(item);
    }
    const auto drag = [&](float from, float to, float seconds) {
        touch({{from, 50}, {to, 50}}, seconds);
        director().advance(0.3f);
        return strip.getContentOffset().x;
    };
    // An item at x rests in the middle of the view, at offset 150 - x. Moved by 100, the middle is
    // at 250, which is 50 from the item at 300 and 100 from the one at 150.
    EXPECT_EQ(drag(250, 150, 1), -150);       // 300 is the nearest
    // After a way of 20 the item at 300 is still the nearest; the speed alone carries the strip on
    // to 450.
    EXPECT_EQ(drag(250, 230, 0.1f), -300);    // a flick goes one on
    EXPECT_EQ(drag(250, 230, 1), -300);       // a slow move returns
    EXPECT_EQ(drag(10, 290, 1), -0.f);
    EXPECT_EQ(drag(200, 220, 0.1f), -0.f);    // not beyond the end
    // Each of the five drags reports its item, even if the strip returns to the same one.
    EXPECT_EQ(chosen, (std::vector{1, 2, 2, 0, 0}));
}
