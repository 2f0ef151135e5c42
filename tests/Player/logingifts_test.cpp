// The gifts for the first days on which a player logs in.
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "tests/Shop/Shopping.h"

namespace {

// Follows the login gifts, whose records have the ids 1000 to 1013, one for each of fourteen days.
// The first test takes them on the page while days pass; the second writes the records straight
// into the role and asks which week the button should show. The last looks at a player who is
// already on his eighth day.
constexpr int firstGift = 1000, lastGift = 1013, heroOfDayTwo = 25015;

class LoginGifts : public Shopping {
protected:
    static void openGifts() {
        mainScene().enter7DayLayer();
        play::wait(0.5f);
    }
    static void take() {
        tap("ContinuousLoginLayer.Ok");
        play::wait(1.2f);
        tap("BagGiftOpenInfo.OK");
        play::wait(1);
    }
};

TEST_F(LoginGifts, EachDayBringsOneAndShowsTheNext) {
    openGifts();
    EXPECT_EQ(play::shownText("lblTitle"), textOf("LOGIN_TODAY_CAN_GET"));
    take();
    EXPECT_TRUE(shown("ContinuousLoginLayerPreview.Node_hero") || shown("ContinuousLoginLayerPreview.NodeItem"));
    play::tap(stage::Point{20, 20});    // outside
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("lblTitle"), textOf("LOGIN_TOMORROW_CAN_GET"));
    // The fourth gift can be looked at ahead of its day, but its button stays locked.
    tap("itemBtn", 4);
    EXPECT_EQ(play::shownText("lblTitle"), textOf("LOGIN_X_CAN_GET", 4));
    EXPECT_FALSE(enabled("ContinuousLoginLayer.Ok"));

    order("skip 2d");
    EXPECT_EQ(play::shownText("lblTitle"), textOf("LOGIN_TODAY_CAN_GET")) << "his page was open at midnight";
    // Two days have passed, but the gift that is due is the second, not the third.
    take();
    EXPECT_EQ(held(heroOfDayTwo), 1);
    EXPECT_TRUE(shown("RecruitSetPainting")) << "his painting comes before the next day's gift";
}

TEST_F(LoginGifts, TheButtonFollowsTheWeeksAndGoes) {
    EXPECT_EQ(calls::CheckNeewShowWeekNum(), 1);
    auto& records = role<RoleTasks>().achievements;
    // Marks the gifts from the first up to this id as taken, without the server: id 1005 gets 6 as
    // its second value.
    const auto takeUpTo = [&](int last) {
        for (int id = firstGift; id <= last; ++id) records[uint16_t(id)] = {uint16_t(id), id - firstGift + 1, true};
    };
    takeUpTo(firstGift + 5);
    EXPECT_EQ(calls::CheckNeewShowWeekNum(), 1);
    // The seventh gift ends the first week; with six taken it was still week 1.
    takeUpTo(firstGift + 6);
    EXPECT_EQ(calls::CheckNeewShowWeekNum(), 2);
    takeUpTo(lastGift);
    EXPECT_FALSE(Role::self()->hasContinusLoginALLTakeGift());
    // Without any records there is no week to show, which gives 0 and not 1.
    records.clear();
    EXPECT_EQ(calls::CheckNeewShowWeekNum(), 0);
}

TEST_F(LoginGifts, TheVeteranIsInHisSecondWeek) {
    become("veteran");
    const stage::Node& button = play::find("7days");
    // The button's right edge, reckoned from its middle, must lie within a width of 640.
    EXPECT_LE(button.getPositionX() + button.getContentSize().width / 2, 640) << "it has got the picture of that week";
    openGifts();
    EXPECT_EQ(play::shownText("lblDaith"), "8");
    EXPECT_EQ(play::shownText("lblTitle"), textOf("LOGIN_TODAY_CAN_GET"));
}

}    // namespace
