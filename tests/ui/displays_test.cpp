/*
 * Checks what players see of dates, countdowns, counts, bars, stars, shakes, flights and rewards,
 * and what they are told when a gate stays shut. Time passes only by hand: a test moves the
 * device's clock or steps the director, and then reads texts, colours and places off the nodes.
 * The nodes hang on the running scene, which keeps them alive and lets their actions advance.
 * Where the game would open something else, a test puts its own function into the game's hook and
 * collects the calls in a static string, which it empties first because it outlives the test.
 */
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/Star.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/Module.h"
#include "protocol/reward.h"
#include "tests/ui/Ui.h"

using stage::director, stage::ProgressTimer;

namespace {
class Displays : public Ui {
protected:
    template<class T = Node, class... A> T& add(A&&... a) {
        T* node = T::create(std::forward<A>(a)...);
        scene->addChild(node);
        return *node;
    }
};
}    // namespace

TEST_F(Displays, DatesAreTheDevices) {
    EXPECT_EQ(dateText("%d-%d-%d", device.second), "2026-1-1");
    // Beginning at the month, the arguments leave out the year, so the first number printed is the
    // month.
    EXPECT_EQ(dateText("%d/%d %02d:%02d", device.second + 3600, DateFrom::Month), "1/1 01:00");
}

TEST_F(Displays, ACountdownEndsOnceWhileItIsShown) {
    Label& label = add<Label>();
    int ended = 0;
    const auto start = [&](int seconds) {
        countdown(label, device.second + seconds, clockText, {&label, [&](Label* l) {
                                                                  ++ended;
                                                                  l->setString("over");
                                                              }});
        return label.getString();
    };
    const auto after = [&](int seconds) {
        device.second += seconds;
        director().step(0.02f);
        return label.getString();
    };
    // 100000 seconds are a day of 86400 and 13600 more, which make 3 hours, 46 minutes and 40
    // seconds.
    EXPECT_EQ(start(100000), "1d 03:46:40");
    EXPECT_EQ(start(3), "00:00:03");    // replaces it
    EXPECT_EQ(after(2), "00:00:01");
    // While the label is hidden its text stands still and the end isn't reported, even a minute
    // late. Once it is visible again, the next frame reports it, though no further time has
    // passed.
    scene->setVisible(false);
    EXPECT_EQ(after(60), "00:00:01");
    scene->setVisible(true);
    EXPECT_EQ(after(0), "over");
    EXPECT_EQ(after(5), "over");
    EXPECT_EQ(ended, 1);
    // An end that has already passed shows zero, not a negative time, and is reported a second
    // later.
    EXPECT_EQ(start(-5), "00:00:00");
    EXPECT_EQ(after(0), "00:00:00");    // an end that asks the server again doesn't do so in each frame
    EXPECT_EQ(after(1), "over");
}

TEST_F(Displays, CountsShowWhatIsShort) {
    Label &have = add<Label>(), &need = add<Label>();
    Sprite& icon = add<Sprite>();
    setCount(have, 2, 3, {.icon = &icon});
    EXPECT_EQ(have.getString(), "2/3");
    EXPECT_EQ(have.getColor(), red);
    EXPECT_TRUE(icon.isGrey());
    // With a label of its own for the need, the two numbers stand apart and the slash goes: "3"
    // and "3" join to "33" here.
    setCount(have, 3, 3, {.need = &need, .enough = stage::green, .icon = &icon});
    EXPECT_EQ(have.getString() + need.getString(), "33");
    EXPECT_EQ(have.getColor(), stage::green);
    EXPECT_FALSE(icon.isGrey());
    // Thousands are shortened from 100000 on, and there is no larger unit. The last one still has
    // 3000000000 before its k, more than an int holds.
    EXPECT_EQ(bigNumber(99999) + " " + bigNumber(100000) + " " + bigNumber(3000000000000), "99999 100k 3000000000k");
}

TEST_F(Displays, ABarStandsWhereItsPictureStood) {
    Sprite& picture = add<Sprite>();
    picture.setPosition(30, 40);
    picture.setScaleX(2);
    const Weak<Sprite> kept(&picture);
    // The timer takes over the picture's place and scale, and the scene has one child as before.
    // The picture itself must live on.
    Gauge exp = gauge(picture, Grow::Right);
    ASSERT_TRUE(exp.timer() && kept);
    EXPECT_EQ(exp.timer()->getPosition(), (Point{30, 40}));
    EXPECT_EQ(exp.timer()->getScaleX(), 2);
    EXPECT_EQ(scene->getChildrenCount(), 1);
    // 7 of 4 would be 175 percent and is held at 100; a negative value gives 0, and so does a
    // whole of 0, instead of a division by it.
    for (const auto& [value, of, percent] : {std::tuple{1, 4, 25}, {7, 4, 100}, {5, 0, 0}, {-1, 4, 0}}) {
        exp.set(value, of);
        EXPECT_EQ(exp.timer()->getPercentage(), float(percent));
    }
    exp.timer()->removeFromParent();
    director().step(0);
    exp.set(1, 2);    // gone with its screen
}

TEST_F(Displays, StarsBlinkOnceAtATime) {
    auto& star = show<Star>(
        R"(<layer class="Star"><node name="starLableNode"/><sprite name="starBg"/><bitmap name="lblNumStar"/><sprite name="xingxing1"/></layer>)");
    Node& ground = *star.getMapNode()["starBg"];
    star.show(0);
    EXPECT_FALSE(star.getMapNode()["starLableNode"]->isVisible());
    // Turning it on twice must not stack a second blink. Turning it off halfway through a fade
    // brings back full opacity.
    for (int i = 0; i < 2; ++i) star.setblinkElement(true);
    EXPECT_EQ(ground.numberOfRunningActions(), 1);
    director().advance(0.15f);
    EXPECT_LT(ground.getOpacity(), 200);
    star.setblinkElement(false);
    EXPECT_EQ(ground.getOpacity(), 255);
    EXPECT_EQ(ground.numberOfRunningActions(), 0);
}

TEST_F(Displays, AShakenNodeReturnsWithTheLastOfItsShakes) {
    device.draws = {29, 29, 0, 0};
    Node& node = add();
    node.setPosition(100, 100);
    GameShake::doShake(&node, 2, false);
    director().step(0);
    director().step(0.05f);
    // If the second shake took the present position for the node's home, the node would stay
    // displaced for good.
    GameShake::doShake(&node, 9, false);    // begins away from its place
    EXPECT_FALSE(node.getPosition() == (Point{100, 100}));
    director().advance(2);
    EXPECT_EQ(node.getPosition(), (Point{100, 100}));
    GameShake::doShake(&node, 1, true);    // no battle here
    director().step(0);
    director().step(0.05f);
    EXPECT_EQ(node.getPosition(), (Point{100, 100}));
}

TEST_F(Displays, FlightsTurnAlongTheirWay) {
    Node& node = add();
    const auto turned = [&](stage::Action* flight) {
        node.setPosition(0, 0);
        node.runAction(flight);
        director().step(0);
        std::string text;
        for (int i = 0; i < 4; ++i) {
            director().step(0.25f);
            text += format("%.0f ", node.getRotation());
        }
        return text;
    };
    // The step of 0 starts the flight, and four quarters fill its second. It turns by 45 degrees
    // in each: up from 180 to 360 on the way right, down from 180 to 0 on the way left.
    EXPECT_EQ(turned(NewBezierBy::create(1, {0, 0}, {100, 0})), "225 270 315 360 ");
    EXPECT_EQ(turned(NewJumpTo::create({0, 0}, {-100, 0}, 1, 1)), "135 90 45 0 ");
    EXPECT_NEAR(NewBezierBy::getHeightByDelta({30, 40}), 31.58, 0.01);
}

// ---- Gates

TEST_F(Ui, GatesTellWhyThePlayerMayNot) {
    row<ActivityTableData>(1).type = row<ActivityTableData>(2).type = 49;
    player.activities.refreshActivityCommonInfo(1, false, 0, 0);
    EXPECT_FALSE(activityOpen(EventType::MallSale));
    // Both rows have the type behind MallSale; one open activity is enough, although the other is
    // closed.
    player.activities.refreshActivityCommonInfo(2, true, 0, 0);
    EXPECT_TRUE(activityOpen(EventType::MallSale));
    EXPECT_TRUE(serverAllows(Module::Mail));
    player.forbidProtocols = {12};
    EXPECT_TRUE(serverAllows(Module::Mail));    // whose tutorial has not begun
    player.SetRoleValue(RV_GUIDE, 99);
    EXPECT_FALSE(serverAllows(Module::Mail));
    player.SetRoleValue(RV_LEVEL, 39);
    EXPECT_FALSE(levelFrom(40));
    EXPECT_FALSE(levelFrom(40, nullptr));
    EXPECT_TRUE(levelFrom(39));
    // One notice for each refusal, in order. The second levelFrom(40) adds none, since nullptr
    // keeps it silent.
    EXPECT_EQ(notices(), (::Texts{textOf("ACTIVITY_CLOSED"), textOf("GAME_PROTOCOL_FORBIDDEN"), "Opens at level 40"}));
}

TEST_F(Ui, TheBagTakes900Entries) {
    for (int i = 0; i < 899; ++i) add<Material>({.itemId = 7, .count = 99});
    EXPECT_TRUE(bagRoom(1));
    EXPECT_FALSE(bagRoom(2, nullptr));
    // 899 and one more make 900, which still fits. Here a plain sum would overflow into a negative
    // number and let the request pass.
    EXPECT_FALSE(bagRoom(INT_MAX));
    EXPECT_EQ(notices(), ::Texts{textOf("BAG_NEAR_FULL")});
}

TEST_F(Ui, WhoLacksIngotsMayBuySome) {
    static std::string offered;
    offered.clear();
    game.offerRecharge = [](int64_t price) { offered += std::to_string(price) + " "; };
    player.SetRoleValue(RV_YUANBAO, 50);
    player.SetRoleValue(RV_SILVER, 50);
    EXPECT_TRUE(holds(RV_YUANBAO, 50));
    EXPECT_FALSE(holds(RV_YUANBAO, 51));
    // The price is beyond 32 bits: cut down to an int it would be negative, and 50 would seem to
    // cover it.
    EXPECT_FALSE(holds(RV_YUANBAO, 3000000000, nullptr));
    EXPECT_FALSE(holds(RV_SILVER, 51));
    // Neither the silent question nor the lack of silver leads to an offer.
    EXPECT_EQ(offered, "51 ");
}

// ---- Rewards

TEST_F(Displays, RewardsFillTheirSlots) {
    row<ItemTableData>(7).name = "Sword";
    row<ItemTableData>(16).name = "Silver";    // what currency 2 shows as
    row<ItemQualityColorTableData>(1);
    // Item 999 has no row. It is left out without a gap, so the silver moves up to the second
    // slot.
    const std::vector<RewardItem> rewards{{.kind = DropKind::Item, .id = 7, .count = 1},
                                          {.kind = DropKind::Item, .id = 999},
                                          {.kind = DropKind::Silver, .count = 30}};
    RewardSlot slots[4];
    for (RewardSlot& slot : slots)
        slot = {.holder = &add(), .count = &add<Label>(), .name = &add<Label>(), .button = &add<MenuItem>()};
    const auto shown = [&](const Slots& style) {
        showRewards(slots, rewards, style);
        std::string text;
        for (const RewardSlot& slot : slots)
            text += slot.holder->isVisible()
                        ? slot.name->getString() + (slot.count->isVisible() ? slot.count->getString() : "") + ","
                        : "-,";
        return text;
    };
    EXPECT_EQ(shown({}), "Sword1,Silver30,-,-,");
    // Two rewards in four slots: from the right they take the last two and keep their order; in
    // the middle they begin at (4 - 2) / 2 = 1. countFrom = 2 hides the count of the single sword.
    EXPECT_EQ(shown({.from = From::Right, .count = "x%d", .countFrom = 2}), "-,-,Sword,Silverx30,");
    EXPECT_EQ(shown({.from = From::Middle}), "-,Sword1,Silver30,-,");

    static std::string told;
    told.clear();
    game.showItem = [](int item, int layer) { told += format("%d in %d ", item, layer); };
    // The slots are as the last style left them, so the third holds the silver, which is shown as
    // item 16.
    slots[2].button->activate();
    EXPECT_EQ(told, "16 in 2 ");
}
