// The goals of the hero for a limited time.
#include "tests/Activity/Events.h"

#include "Classes/Core/role/RoleHeroEvents.h"

namespace {

// The orders put all four tasks at their goal, so each of the three kinds on show has a reward
// ready.
TEST_F(Events, GoalsFillABarThatOpensThreeBoxes) {
    constexpr int timeHero = 301, firstRecruits = 45101, firstBattles = 45104, battlesWanted = 5;
    open(timeHero);
    order(format("task %d %d", firstBattles, battlesWanted));
    for (int i = 0; i < 3; ++i) order(format("task %d 50", firstRecruits + i));
    mainScene().enterStandardLayer();
    play::wait(0.5f);
    EXPECT_EQ(count("StandardLayerCCB"), 3) << "one of each kind";
    EXPECT_EQ(text("needMoreRMBLabel", 1), "Recruit 5 times");
    EXPECT_EQ(text("needMoreRMBLabel", 2), "Win 5 battles");
    EXPECT_EQ(text("StandardLayer.score_txt"), "0/180");

    // The rewards add 10, 20 and 30. The resulting 60 of 180 opens the first box but not the
    // second, which is why a tap on the second gives only a preview.
    for (const char* score : {"10/180", "30/180", "60/180"}) {
        tap("lingquBtn");
        EXPECT_TRUE(gotAGift());
        EXPECT_EQ(text("StandardLayer.score_txt"), score);
    }
    tap("StepBox2.boxicon");
    play::wait(0.5f);
    EXPECT_FALSE(gotAGift()) << "it only shows what is inside";
    EXPECT_TRUE(role<RoleHeroEvents>().timeHeroProgress.boxes.empty());
    mainScene().enterStandardLayer();
    play::wait(0.5f);
    tap("StepBox1.boxicon");
    EXPECT_TRUE(gotAGift());
    EXPECT_TRUE(shown("StepBox1.yilingqu"));

    logInAgain();
    EXPECT_EQ(role<RoleHeroEvents>().timeHeroProgress.progress, 60);
    // The braces make a vector with the single element 0, the index under which StepBox1 is kept,
    // and not an empty one.
    EXPECT_EQ(role<RoleHeroEvents>().timeHeroProgress.boxes, std::vector{0});
    // Progress must outlast a login but not the event, so only closing and opening resets it.
    close(timeHero);
    open(timeHero);
    EXPECT_EQ(role<RoleHeroEvents>().timeHeroProgress.progress, 0) << "a new run begins anew";
}

}    // namespace
