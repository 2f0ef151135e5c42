/*
 * Puts menus and scroll views on the stage, sends them touches by hand and checks what they make
 * of them. The button tests touch a button at its place and then ask how often it was tapped.
 * Several tap once more at the end, since a touch that broke off must not leave the button deaf.
 * The list tests compare where the content stands with offsets worked out beforehand.
 */
#include "stage/Menu.h"
#include "stage/ScrollView.h"
#include "stage/SecondTap.h"
#include "stage/Sprite.h"
#include "stage/scrolling.h"
#include "tests/stage/Stage.h"

using namespace stage;

namespace {

// One button, in a menu, in another node.
struct Button {
    explicit Button(Scene* scene) {
        item->setNormalImage(ColorLayer::create(red, 255, {60, 40}));
        item->setPosition(100, 100);
        item->setTarget({item, [](MenuItem*) { ++taps; }});
        around->setContentSize({640, 1136});
        around->addChild(menu);
        scene->addChild(around);
        taps = 0;
    }
    // Gives the taps since the last count and sets them back to zero, so each call speaks for
    // itself.
    static int tap() {
        touches().tap(0, {100, 100});
        return std::exchange(taps, 0);
    }
    static inline int taps;
    // Must stand before the menu, as members are built in this order and the menu is made with the
    // item.
    MenuItemImage* item = MenuItemImage::create();
    Menu* menu = Menu::create({item});
    Node* around = Node::create();
};

class Buttons : public Stage {
protected:
    Button button{scene.get()};
};

}    // namespace

TEST_F(Stage, ButtonsTakeTapsWhileTheyCanBePressed) {
    struct Case {
        const char* what;
        void (*change)(Button&);
        int taps;
    };
    // The tap goes to (100, 100). The clipping case leaves 90 by 90 of the surroundings, so that
    // point is cut off; a scale of zero leaves nothing to hit.
    const Case cases[] = {
        {"as it is", [](Button&) {}, 1},
        {"transparent: many buttons are", [](Button& b) { b.item->setOpacity(0); }, 1},
        {"disabled", [](Button& b) { b.item->setEnabled(false); }, 0},
        {"hidden", [](Button& b) { b.item->setVisible(false); }, 0},
        {"flattened", [](Button& b) { b.item->setScaleY(0); }, 0},
        {"a disabled menu", [](Button& b) { b.menu->setEnabled(false); }, 0},
        {"hidden with all around", [](Button& b) { b.around->setVisible(false); }, 0},
        {"cut off by what is around", [](Button& b) { b.around->setClipping(true), b.around->setContentSize({90, 90}); }, 0},
        {"deaf with all around", [](Button& b) { b.around->setDeaf(true); }, 0},
    };
    for (const Case& c : cases) {
        Button b(scene.get());
        c.change(b);
        EXPECT_EQ(b.tap(), c.taps) << c.what;
        // Or the next case's tap would meet this button as well, and both count into the same
        // number.
        b.around->removeFromParent();
    }
}

TEST_F(Buttons, OfAnExemptDialogWorkWhenAllIsLocked) {
    const TouchLock lock(scene.get());
    EXPECT_EQ(button.tap(), 0);
    TouchLock::exempt(button.around);
    EXPECT_EQ(button.tap(), 1);
}

TEST_F(Buttons, AreNotPressedByAFingerThatSlidesOff) {
    touches().began(0, {100, 100});
    // 100 up, off a button that is 40 high. It lets go during the move already, not just at the
    // end.
    touches().moved(0, {100, 200});
    EXPECT_FALSE(button.item->isSelected());
    touches().ended(0, {100, 200});
    EXPECT_EQ(button.taps, 0);
}

TEST_F(Buttons, ThatComeUpUnderTheFingerSkipItsSecondTapOnly) {
    EXPECT_EQ(button.tap(), 1);
    // A skip holds for one tap, at the place of the last one, for a short while. Here it eats the
    // next tap. After the tap at (300, 300) it no longer fits this place, so both taps count, and
    // after 0.6 seconds it has run out.
    skipSecondTap();
    EXPECT_EQ(button.tap(), 0);
    touches().tap(0, {300, 300});
    skipSecondTap();
    EXPECT_EQ(button.tap() + button.tap(), 2) << "the last tap was elsewhere";
    skipSecondTap();
    director().step(0.6f);
    EXPECT_EQ(button.tap(), 1);
}

TEST_F(Buttons, SwitchedOffUnderTheFingerTakeLaterTaps) {
    touches().began(0, {100, 100});
    EXPECT_TRUE(button.item->isSelected());
    button.menu->setTouchEnabled(false);
    EXPECT_FALSE(button.item->isSelected());
    touches().ended(0, {100, 100});
    EXPECT_EQ(button.taps, 0);
    // The touch that was broken off must be forgotten by now, or the menu would still wait for its
    // end and miss the new one.
    button.menu->setTouchEnabled(true);
    EXPECT_EQ(button.tap(), 1);
}

// A page turns, and the bar with its buttons stands on the next one.
TEST_F(Buttons, ThatAnotherOneTakesAwayAndBringsBackTakeLaterTaps) {
    const Ref<Node> bar(button.around);
    Menu* above = Menu::create({MenuItem::create()});
    // Both menus must get the same touch, so neither may keep it to itself. The one above takes
    // the bar away before the button can act on the end of the touch, hence no tap.
    for (Menu* menu : {above, button.menu}) menu->setTouchSwallow(false);
    MenuItem& other = dynamic_cast<MenuItem&>(*above->getChildren().front());
    other.setContentSize({640, 1136});
    other.setTarget({bar.get(), [](Node* n) { n->removeFromParent(); }});
    scene->addChild(above);
    EXPECT_EQ(button.tap(), 0);
    EXPECT_FALSE(bar->getParent());
    above->removeFromParent();
    scene->addChild(bar.get());
    EXPECT_EQ(button.tap(), 1);
}

// A guide lets a touch through to the button below, and takes it back when it leads elsewhere.
TEST_F(Buttons, LetGoWhenAnotherCancelsTheTouch) {
    struct Guide : Layer {
        bool ccTouchBegan(Touch&) override { return true; }
        void ccTouchMoved(Touch& t) override {
            if (whileMoving) touches().cancelled(t.id);
        }
        void ccTouchEnded(Touch& t) override { touches().cancelled(t.id); }
        bool whileMoving = false;
    };
    const auto guide = make<Guide>();
    // The guide has to hear the end before the menu does: were the button told first, it would
    // count a tap before the cancel.
    guide->setTouchPriority(-768);
    guide->setTouchSwallow(false);
    guide->setTouchEnabled(true);
    scene->addChild(guide.get());
    for (const bool whileMoving : {false, true}) {
        guide->whileMoving = whileMoving;
        touches().began(0, {100, 100});
        EXPECT_TRUE(button.item->isSelected());
        // One pixel, still on the button, so it is the cancel and not the sliding that lets go.
        touches().moved(0, {101, 100});
        EXPECT_EQ(button.item->isSelected(), !whileMoving);
        touches().ended(0, {101, 100});
        EXPECT_FALSE(button.item->isSelected());
        EXPECT_EQ(button.taps, 0);
    }
    guide->removeFromParent();
    EXPECT_EQ(button.tap(), 1);
}

TEST_F(Buttons, TakeNewPicturesInTheirPlace) {
    button.item->setOpacity(50);
    button.item->addChild(Node::create());
    Node* larger = ColorLayer::create(blue, 255, {200, 100});
    button.item->setNormalImage(larger);
    EXPECT_EQ(button.item->getContentSize(), (Size{200, 100}));
    EXPECT_EQ(button.item->getPosition(), (Point{100, 100}));
    EXPECT_EQ(button.item->getChildren().front(), larger);
    // The new picture and the plain node. The old picture is gone, and the new one took over its
    // place as first child and the opacity set before.
    EXPECT_EQ(button.item->getChildrenCount(), 2);
    EXPECT_EQ(larger->getOpacity(), 50);
    button.item->setOpacity(70);
    EXPECT_EQ(larger->getOpacity(), 70);
    Node* disabled = Node::create();
    button.item->setDisabledImage(disabled);
    button.item->setEnabled(false);
    EXPECT_TRUE(disabled->isVisible() && !larger->isVisible());
}

TEST_F(Stage, ListsScrollToWhatIsPointedAt) {
    struct Case {
        const char* what;
        float height, row, room,
            offset;    // of the list; the lower edge of a row of 20, what shall show beside it; where it ends
    };
    // A list of 300 at its top stands at 100 - 300 = -200 and shows 200 to 300. To bring up a row
    // at 140, its lower edge goes to the bottom of the view: -140. Row 0 with a room of 60 would
    // need 60, but the list ends at 0. A list of 40 rests at 100 - 40 = 60.
    const Case cases[] = {
        {"in the middle", 300, 140, 0, -140},
        {"at the end, whatever room is asked for", 300, 0, 60, 0},
        {"a short list stays at its top", 40, 20, 60, 60},
    };
    for (const Case& c : cases) {
        ScrollView* view = ScrollView::create({100, 100});
        scene->addChild(view);
        Node *list = Node::create(), *row = Node::create();
        list->setContentSize({100, c.height});
        row->setContentSize({100, 20});
        row->setPosition(0, c.row);
        list->addChild(row);
        view->setContainer(list);
        view->toTop();
        scrollIntoView(*row, c.room);
        EXPECT_EQ(view->getContentOffset(), (Point{0, c.offset})) << c.what;
        view->removeFromParent();
    }
}

TEST_F(Stage, ScrollViewsFollowTheFinger) {
    struct Case {
        const char* what;
        ScrollView::Direction direction;
        bool bounces;
        Point way, offset, rest;    // of the finger; where the content stands then, and at last
    };
    // Each starts at -200, the top of the list. A way of 13 is too short for a drag. One of 60
    // leads to -140, and the list glides on to its end after the finger is gone. One of 300 would
    // lead to 100: without bouncing it stops at 0, with it the list goes there and comes back.
    // Sideways there is no room, as list and view are both 100 wide.
    const Case cases[] = {
        {"a tap moves nothing", ScrollView::Both, true, {0, 13}, {0, -200}, {0, -200}},
        {"up the list, and on", ScrollView::Vertical, false, {50, 60}, {0, -140}, {0, 0}},
        {"not beyond its end", ScrollView::Vertical, false, {0, 300}, {0, 0}, {0, 0}},
        {"or beyond, and back", ScrollView::Vertical, true, {0, 300}, {0, 100}, {0, 0}},
        {"no wider than the view", ScrollView::Horizontal, false, {-50, 50}, {0, -200}, {0, -200}},
    };
    for (const Case& c : cases) {
        ScrollView* view = ScrollView::create({100, 100});
        scene->addChild(view);
        view->addChild(Node::create());
        Node* list = Node::create();
        list->setContentSize({100, 300});
        view->setContainer(list);
        EXPECT_EQ(view->getChildrenCount(), 1) << c.what;    // it alone
        view->setDirection(c.direction);
        view->setBounceable(c.bounces);
        view->toTop();
        touches().began(0, {50, 50});
        touches().moved(0, Point{50, 50} + c.way);
        EXPECT_EQ(view->getContentOffset(), c.offset) << c.what;
        touches().ended(0, Point{50, 50} + c.way);
        director().advance(5);
        EXPECT_NEAR(view->getContentOffset().x, c.rest.x, 0.5f) << c.what;
        EXPECT_NEAR(view->getContentOffset().y, c.rest.y, 0.5f) << c.what;
        view->removeFromParent();
    }
}
