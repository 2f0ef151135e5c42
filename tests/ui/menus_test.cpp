/*
 * Taps, holds and drags on several kinds of menus, checked through a text that gathers a letter
 * for each press. Buttons builds three items from a layout text with the menu class asked for, so
 * the same finger positions serve for all of them: a, b and c have their centres at x 50, 150 and
 * 250. The tests call touch for a whole gesture, and began and ended apart where something happens
 * while the finger is down. The shapes and the input box are built on the plain fixture.
 */
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/ClosedButton.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "stage/Sprite.h"
#include "tests/ui/Ui.h"

using namespace stage;

namespace {

// Three buttons of 100 x 50 side by side, which tell when they are pressed.
class Buttons : public Ui {
protected:
    // M needs its class name in NAME below, since the general one is null and can't be made a
    // string. The attributes go into the tag of the menu as they are.
    template<class M> M& menu(const std::string& attributes = {}) {
        std::string xml = "<menu class=\"" + std::string(NAME<M>) + "\" " + attributes + ">";
        for (int i = 0; i < 3; ++i) xml += format("<item size=\"100 50\" at=\"%d 25\"/>", 50 + 100 * i);
        M& menu = show<M>(xml + "</menu>");
        for (int i = 0; i < 3; ++i) item(menu, i).setTarget({&menu, [this, i](M*) { pressed += char('a' + i); }});
        return menu;
    }
    template<class M> static constexpr const char* NAME = nullptr;
    // A child that is no MenuItem throws std::bad_cast here.
    static MenuItem& item(const Node& menu, int i) { return dynamic_cast<MenuItem&>(*menu.getChildren()[size_t(i)]); }
    static std::string selected(const Node& menu) {
        std::string which;
        for (int i = 0; i < 3; ++i)
            if (item(menu, i).isSelected()) which += char('a' + i);
        return which;
    }
    std::string pressed;
};
template<> constexpr const char* Buttons::NAME<::Menu> = "Menu";
template<> constexpr const char* Buttons::NAME<MenuPush> = "MenuPush";
template<> constexpr const char* Buttons::NAME<MenuBiaoQian> = "MenuBiaoQian";
template<> constexpr const char* Buttons::NAME<MenuBiaoQianV2> = "MenuBiaoQianV2";

}    // namespace

TEST_F(Buttons, OnlyAShortWayIsATap) {
    auto& bar = menu<::Menu>("sound=\"Sound/own.ogg\"");
    // A way of 13 still counts as a tap, one of 14 doesn't.
    touch({{50, 25}, {63, 25}});
    EXPECT_EQ(pressed, "a");
    EXPECT_EQ(audio().played, Texts{"effect Sound/own.ogg"});
    touch({{50, 25}, {64, 25}});
    touches().began(0, {150, 25});
    bar.setVisible(false);    // what the finger holds is gone
    touches().ended(0, {150, 25});
    EXPECT_EQ(pressed, "a");
    EXPECT_EQ(selected(bar), "");
    bar.setVisible(true);
    // The finger lost while the menu was hidden must not block the next one.
    touch({{250, 25}});
    EXPECT_EQ(pressed, "ac");
}

TEST_F(Buttons, AClosedButtonLooksDisabledAndTakesTaps) {
    auto& button = dynamic_cast<MenuItemImage&>(item(menu<::Menu>(), 0));
    const Ref<Node> open(Node::create()), grey(Node::create());
    for (const auto& picture : {open, grey}) picture->setContentSize({100, 50});
    button.setNormalImage(open.get());
    button.setDisabledImage(grey.get());
    // The second true shows that closing twice changes nothing. The tap comes through in all three
    // rounds.
    for (const bool closed : {true, true, false}) {
        showAsClosed(button, closed);
        EXPECT_TRUE(grey->isVisible() == closed && open->isVisible() != closed);
        touch({{50, 25}});
    }
    EXPECT_EQ(pressed, "aaa");
}

TEST_F(Buttons, AHeldButtonRepeatsFasterAndFaster) {
    auto& bar = menu<MenuPush>();
    touches().began(0, {50, 25});
    std::vector<int> frames;    // of 1/100 s
    // Four seconds in steps of 1/100 s; a step in which the text grows is a repeat. The first
    // comes after about 0.52 s, then the pauses shrink from 0.28 s to 0.10 s.
    for (int i = 1; i <= 400; ++i) {
        const size_t before = pressed.size();
        director().step(0.01f);
        if (pressed.size() > before) frames.push_back(i);
    }
    // An ASSERT, because the lines below index into the list.
    ASSERT_GE(frames.size(), 12u);
    EXPECT_NEAR(frames[0], 52, 2);
    EXPECT_NEAR(frames[1] - frames[0], 28, 2);
    EXPECT_NEAR(frames[2] - frames[1], 26, 2);
    EXPECT_NEAR(frames.back() - frames[frames.size() - 2], 10, 2);
    const size_t before = pressed.size();
    touches().ended(0, {50, 25});
    director().advance(1);
    EXPECT_EQ(pressed.size(), before + 1);    // the tap itself

    pressed.clear();
    // A way of 11 lies between the two limits: it stops the repeats, while a tap may go up to 13.
    touch({{50, 25}, {61, 25}}, 1);    // drawn too far to repeat, but still a tap
    EXPECT_EQ(pressed, "a");
    // Hidden before the first repeat is due, the button must not start repeating.
    touches().began(0, {50, 25});
    bar.setVisible(false);
    director().advance(1);
    EXPECT_EQ(pressed, "a");
}

TEST_F(Buttons, OfTabsOneStaysSelected) {
    auto& tabs = menu<MenuBiaoQian>("sound=\"Sound/own.ogg\"");
    // With false the tab is selected without a call, so pressed stays empty.
    tabs.defaultSelect(2, false);
    EXPECT_EQ(selected(tabs) + pressed, "c");
    touch({{50, 25}});
    // Drawn by 30, this is no tap, and the selection is a as before.
    touch({{150, 25}, {180, 25}});    // drawn
    EXPECT_EQ(selected(tabs) + pressed, "aa");
    // Tabs play this sound and not the one in their attribute, and the drawn finger plays none.
    EXPECT_EQ(audio().played, Texts{"effect Sound/btnOver.ogg"});
    // There are no such tabs: neither the selection nor the text changes.
    tabs.defaultSelect(5, true);
    tabs.defaultSelect(-1, true);
    EXPECT_EQ(selected(tabs) + pressed, "aa");
    tabs.defaultSelect(1, true);
    EXPECT_EQ(selected(tabs) + pressed, "bab");
}

TEST_F(Buttons, AFingerSlidesToAnotherTab) {
    auto& tabs = menu<MenuBiaoQianV2>();
    // The finger comes down on a, slides to c and leaves upwards. c stays selected and is called
    // once, a not at all.
    touch({{50, 25}, {250, 25}, {250, 300}});
    EXPECT_EQ(selected(tabs) + pressed, "cc");
}

TEST_F(Ui, AShapeIsFeltWhereItsPictureIsOpaque) {
    Image half(100, 50);    // the right half is opaque
    for (int y = 0; y < 50; ++y)
        for (int x = 50; x < 100; ++x) half.at(x, y)[3] = 255;
    Texture* texture = Texture::create(half);
    auto* menu = MenuShape::create();
    scene->addChild(menu);
    std::string pressed;
    // Both pictures are 100 wide and overlap. a covers 0 to 100 and is opaque from 50, b covers 40
    // to 140 and is opaque from 90. At 70 b has only its empty half, so the tap goes to a.
    for (const char name : {'a', 'b'}) {
        auto* item = MenuItemImage::create(Sprite::createWithTexture(texture));
        item->setPosition(name == 'a' ? 50 : 90, 25);
        item->setTarget({menu, [&pressed, name](MenuShape*) { pressed += name; }});
        menu->addChild(item);
    }
    for (const float x : {20, 70, 110}) touch({{x, 25}});    // nothing there; opaque in a alone; in b alone
    EXPECT_EQ(pressed, "ab");
}

TEST_F(Ui, AnInputBoxFillsItsFrame) {
    NewEditBox* box = NewEditBox::inside(show("<node size=\"200 60\" at=\"100 100\"/>"));
    // Two opposite corners, 5 from the edges, show that the box reaches over the 200 x 60 of its
    // frame. The second text is added to the first.
    for (const Point corner : {box->getParent()->convertToWorldSpace({5, 5}), box->getParent()->convertToWorldSpace({195, 55})}) {
        touch({corner});
        keyboard().type("ab");
        keyboard().close();
    }
    EXPECT_EQ(box->getString(), "abab");
}
