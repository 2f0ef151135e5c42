// Where a list stands after it has been filled anew.
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "stage/Director.h"
#include "stage/Layer.h"
#include "tests/SharedLog.h"

#include <gtest/gtest.h>

namespace {

struct Row : stage::Node {
    static Row* createInstance() {
        Row* row = stage::create<Row>();
        row->setContentSize({100, 20});
        return row;
    }
    void show(int) {}
};

class ListPlace : public testing::Test {
protected:
    ListPlace() {
        page->addChild(list);
        page->addChild(tabs);
        stage::director().reset();
        auto* scene = stage::Scene::create();
        scene->addChild(page.get());
        stage::director().run(scene);
        list->setViewSize({100, 100});
        tabs->defaultSelect(0, true);
        fill();
    }
    ~ListPlace() override { stage::director().reset(); }

    static void nextFrame() { stage::director().step(0.02f); }
    void fill(const Rows& rows = {}) { fillList<Row>(*list, std::vector<int>(size_t(entries)), &Row::show, rows); }
    // Where it stands when the player has scrolled, and `act` comes before it is filled anew.
    float afterScrolling(
        const std::function<void()>& act = [] {}, const Rows& rows = {}) {
        nextFrame();
        list->setContentOffsetNew({0, top() + scrolled});
        nextFrame();
        act();
        fill(rows);
        return list->getContainer()->getPositionY() - top();
    }
    float top() const { return list->getViewSize().height - list->getContainer()->getContentSize().height; }

    SharedLog& log = SharedLog::get();    // which keeps still
    static constexpr float scrolled = 60;
    int entries = 30;
    const Ref<stage::Node> page{stage::Node::create()};
    NewScrollViewV2* const list = NewScrollViewV2::create();
    MenuBiaoQian* const tabs = createWithArray<MenuBiaoQian>({stage::MenuItem::create(), stage::MenuItem::create()});
};

}    // namespace

TEST_F(ListPlace, StaysUnlessItIsAnotherList) {
    EXPECT_EQ(afterScrolling(), scrolled);
    EXPECT_EQ(afterScrolling([&] { entries = 40; }), scrolled);
    EXPECT_EQ(afterScrolling([&] { page->setVisible(false), page->setVisible(true); }), scrolled)
        << "its page is opened anew where it stands";

    EXPECT_EQ(afterScrolling([&] { tabs->defaultSelect(1, true); }), 0);
    EXPECT_EQ(afterScrolling([&] { tabs->defaultSelect(1, true); }), scrolled) << "the same tab";
    Pages pages{.perPage = 10};
    EXPECT_EQ(afterScrolling([&] { pages.turn(1, 40); }), 0);
    EXPECT_EQ(afterScrolling([] {}, {.keepPos = false}), 0);
    const auto comeBack = [&] {
        page->setVisible(false);
        nextFrame();
        nextFrame();
        page->setVisible(true);
    };
    EXPECT_EQ(afterScrolling(comeBack), 0);
}
