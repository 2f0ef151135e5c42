// The wheel of hero cards, and taps that come quickly.
#include "Classes/GameMain/kit/Heroes/FightHeroInfoPoint.h"
#include "Classes/GameMain/kit/Strengthen/RapidTap.h"
#include "Classes/public/Hero.h"
#include "tests/Game.h"

namespace {

// Gives the digits of the cards with a nonzero opacity in index order, not in the order on screen.
// In "01267" cards 6 and 7 stand to the left of card 0, where the ring closes.
std::string inView(const CardWheel& wheel) {
    std::string cards;
    for (int i = 0; i < CardWheel::cards; ++i)
        if (wheel.opacity(i)) cards += char('0' + i);
    return cards;
}

// By a finger at the height of the cards' feet, in small moves.
void turnBy(CardWheel& wheel, int way) {
    for (int moved = 0; moved < std::abs(way); ++moved) wheel.turn({0, 699}, {way > 0 ? 1.f : -1.f, 699});
}

TEST(CardWheel, ARingTurnsWithoutEndAndFadesAtItsSides) {
    CardWheel wheel;
    // With card 0 in the middle, card 7 lies one spacing to its left, at about -73, and card 2 two
    // spacings to its right.
    wheel.layRing(0);
    EXPECT_EQ(inView(wheel), "01267");
    EXPECT_NEAR(wheel.place(7).x, -73.07, 0.01);
    EXPECT_NEAR(wheel.place(2).y, 683.73, 0.01);

    // Half a spacing is about 36.5, so a turn of 30 keeps card 0 in the middle and ten more bring
    // card 1 there. Meanwhile card 6 fades out on the left, about 176 from the middle, while card
    // 3 comes in on the right, about 189 away and so fainter.
    turnBy(wheel, -30);
    EXPECT_EQ(wheel.middle(), 0);
    EXPECT_NEAR(wheel.opacity(6), 169, 3);
    EXPECT_NEAR(wheel.opacity(3), 121, 3);
    turnBy(wheel, -10);
    EXPECT_EQ(wheel.middle(), 1);
    turnBy(wheel, -8 * 73);    // once round
    EXPECT_EQ(wheel.middle(), 1);
}

TEST(CardWheel, AStripEndsWithItsCards) {
    CardWheel wheel;
    wheel.layStrip(2, 3);
    EXPECT_EQ(inView(wheel), "012");
    EXPECT_TRUE(wheel.stripEnds(true) && wheel.stripEnds(false));

    // Of seven cards the last five are in view, so the strip ends on one side and cards 0 and 1
    // wait on the other. Turning by two spacings of 73 brings them in.
    wheel.layStrip(6, 7);
    EXPECT_EQ(inView(wheel), "23456");
    EXPECT_EQ(wheel.middle(), 2);
    EXPECT_TRUE(wheel.stripEnds(false));
    EXPECT_FALSE(wheel.stripEnds(true));
    turnBy(wheel, 2 * 73);
    EXPECT_TRUE(wheel.stripEnds(true));
}

struct Wheel : Game {
    Wheel() : Game(false) { enter("veteran"); }
};

TEST_F(Wheel, TheBattleStripGivesTheStrongestIdleHeroAndTakesHimBack) {
    auto* strip = FightHeroInfoPoint::createInstance();
    mainScene().addChild(strip);
    // Lays the strip out anew before it looks, so that the answer reflects who is idle now.
    const auto leftmost = [&] {
        strip->setCardPositionAndZOrder(CREATE_CENTER_POINT_TYPE::Battle, 0);
        return strip->getTouchHeadByPTouch({.location = {175, 900}});
    };
    Hero* strongest = std::ranges::max(Role::self()->getChosedHeroArray(), {},
                                       [](const Hero* hero) { return hero->getHeroFightPointWithoutEquip(true); });
    ASSERT_EQ(leftmost(), strongest);
    EXPECT_EQ(strip->getTouchHeadByPTouch({.location = {175, 700}}), nullptr);

    // Picking him marks the strip, while assigning him makes him busy. The way back below undoes
    // both.
    strip->SelectOneHero(strongest);
    Role::self()->assign(strongest, 1, 0);
    EXPECT_TRUE(strip->picked);
    EXPECT_NE(leftmost(), strongest);

    strip->UnSelectOneHero(strongest);
    Role::self()->dismiss(strongest);
    EXPECT_FALSE(strip->picked);
    EXPECT_EQ(leftmost(), strongest);
}

TEST_F(Wheel, RapidTapsGrowUntilAPauseOrATurn) {
    struct Cell : Node {
        RapidTap taps{*this};
    };
    const Ref<Cell> cell = make<Cell>();
    mainScene().addChild(cell.get());
    const auto run = [&](int count) {
        int moved = 0;
        for (int i = 0; i < count; ++i) {
            moved += cell->taps.add(1000);
            play::wait(0.3f);
        }
        return moved;
    };
    // The first four taps move 1 and the next ones 6, so six taps move 16. Changing direction
    // starts again at 1, which is why five taps after the removal move 10.
    EXPECT_EQ(run(6), 4 + 6 + 6);
    EXPECT_EQ(cell->taps.remove(16), 1);
    EXPECT_EQ(run(5), 4 + 6);
    // Together with the wait that ends each run this makes 0.6 seconds, long enough to count as a
    // pause.
    play::wait(0.3f);
    EXPECT_EQ(run(1), 1);
    run(40);
    const int step = run(1);
    EXPECT_GT(step, 24);
    // The step has stopped growing by now. The argument of add is a limit, so 3 cuts this large
    // step to 3, and 0 moves nothing.
    EXPECT_EQ(run(10), 10 * step);
    EXPECT_EQ(cell->taps.add(3), 3);
    EXPECT_EQ(cell->taps.add(0), 0);
}

}    // namespace
