// The farm: its silver, the forced levy, and what visitors have left.
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Estate/Levy/farms.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/Page.h"
#include "server/answers/Estate/workers.h"
#include "tests/Looks.h"
#include "tests/Owning.h"

#include <numeric>

namespace {

// Plays the farm page against the test server: the tests move the clock, tap bubbles and buttons,
// and compare the role's silver and ingots with the levy state the client keeps. The fixture
// brings the role to level 30 and works out what one hour yields, so that expected amounts can be
// given as multiples of it. Server changes need a moment to reach the page, hence the waits before
// many checks. Where client and server may differ, a test opens the page or enters again to get
// the server's figures.
class Levy : public Owning {
protected:
    Levy() {
        userDefaults().setBool("CollectLayerintrPic", true);
        order("level 30");
        play::wait(3);
        // The store holds five hours of silver, one hour to each of the five bubbles, so a fifth
        // of the maximum is both an hour's yield and a full bubble. The 30 must match the level
        // ordered above.
        hourly = RoleAssist::getMaxZhengShouSliverByLevel(30) / 5;
    }
    static void open() {
        mainScene().enterCollectLayer(false);
        play::wait(0.5f);
    }
    static const RoleZhengShou& state() { return role<RoleLevy>().levy; }
    // Writes the rewards into the server's list and pushes that whole list, so both sides agree
    // when one is taken later. The amounts run upwards from 10 without repeating, so a sum tells
    // which reward is gone.
    void leaveRewards(int count, int32_t kind) {
        server().happen([&](server::Player& p, server::Answer& a) {
            auto& rewards = p.kept<server::Workers>().rewards;
            for (int i = 0; i < count; ++i) rewards.push_back({i + 1, kind, 10 + i, "Lu Su"});
            a.push(STRUCT_NCS_FRIEND_SEND_FRIEND_VISIT_REWARD{rewards});
        });
        play::wait(0.2f);
    }
    int hourly = 0;
};

}    // namespace

TEST_F(Levy, SilverIsDealtIntoFullBubblesAndOneRest) {
    // With 250 stored and 100 to a bubble, two are full, one holds the remaining 50 and two stay
    // empty. Of 900 only 500 can be dealt, and a capacity of 0 must give empty bubbles, not a
    // division by zero.
    const std::tuple<int, int, std::vector<int>> cases[] = {{250, 100, {0, 0, 50, 100, 100}},
                                                            {0, 100, {0, 0, 0, 0, 0}},
                                                            {900, 100, {100, 100, 100, 100, 100}},
                                                            {70, 0, {0, 0, 0, 0, 0}}};
    for (const auto& [stored, capacity, expected] : cases) {
        auto dealt = dealBubbles(stored, capacity);
        // Which bubble gets which amount is left open, so only the sorted amounts are compared.
        std::ranges::sort(dealt);
        EXPECT_TRUE(std::ranges::equal(dealt, expected)) << stored << '/' << capacity;
    }
}

TEST_F(Levy, AnEventThatDoublesSilverIsMarkedAsSoonAsItBegins) {
    open();
    EXPECT_FALSE(shown("CollectLayer.nodeActivity"));
    order("event open 150 1h");
    play::wait(0.5f);
    EXPECT_TRUE(shown("CollectLayer.nodeActivity"));
    // The event lasts one hour, so two hours end it. The page stays open meanwhile and has to drop
    // the mark without being entered again.
    order("skip 2h");
    play::wait(2);
    EXPECT_FALSE(shown("CollectLayer.nodeActivity"));
}

TEST_F(Levy, ABubbleIsPaidOnceAndItsFarmerGoesOnWorking) {
    open();
    ASSERT_EQ(int(state().storedSilver), 5 * hourly);
    const int before = value(RV_SILVER);
    play::tapTwice("CollectBubble.CollectBtnClick");
    play::wait(1.5f);
    EXPECT_EQ(value(RV_SILVER), before + hourly);
    EXPECT_EQ(int(state().storedSilver), 4 * hourly);
    // More is taken here than is stored. The count is unsigned, so it has to stop at 0 and not
    // wrap round to a huge number.
    server().push(STRUCT_NS_ROLE_TAKE_ZHENGSHOU_LIANG{INT32_MAX, 7});
    play::wait(0.2f);
    EXPECT_EQ(state().storedSilver, 0u);

    // The push emptied only the client's figure, while the server still keeps four hours. Three
    // more would make seven, which the cap cuts to five.
    order("skip 3h");
    open();
    EXPECT_EQ(int(state().storedSilver), 5 * hourly);    // the barn holds no more
    for (int i = 0; i < 5; ++i) {
        tap("CollectBubble.CollectBtnClick");
        play::wait(1.5f);
    }
    // One hour came from the first bubble and five from the full store.
    EXPECT_EQ(value(RV_SILVER), before + 6 * hourly);
    order("skip 2h");    // the page is still open
    play::wait(0.5f);
    EXPECT_EQ(int(state().storedSilver), 2 * hourly);
    EXPECT_TRUE(shown("CollectBubble.lblFamerName"));
}

// The server has paid, and its answer is lost with the line.
TEST_F(Levy, ACutLinePaysOnce) {
    open();
    const int before = value(RV_SILVER);
    server().cut(1);
    tap("CollectBubble.CollectBtnClick");
    play::wait(1);
    EXPECT_EQ(value(RV_SILVER), before);
    // Entering again fetches the server's figures, which must show one payment, neither none nor
    // two.
    enter();
    EXPECT_EQ(value(RV_SILVER), before + hourly);
    EXPECT_EQ(int(state().storedSilver), 4 * hourly);
}

TEST_F(Levy, AForcedLevyCostsMoreEachTimeAndAsksUntilItIsToldNotTo) {
    setValue(RV_VIP, 8);
    // Six ingots pay for exactly two levies after the free one: 2, then 4. The fourth attempt
    // finds none left.
    setValue(RV_YUANBAO, 6);
    open();
    const int before = value(RV_SILVER);
    EXPECT_TRUE(shown("NodeNoCost") && !shown("CostYuanBao"));
    tap("StrongCollectButton");
    play::wait(0.2f);
    EXPECT_TRUE(shown("CollectTips.rate_txt"));
    // The test doesn't fix the multiplier, so it is read from the page and the silver gained is
    // measured against it.
    const int multiplier = std::stoi(play::shownText("CollectTips.rate_txt"));
    EXPECT_TRUE(multiplier >= 1 && multiplier <= 5);
    EXPECT_EQ(value(RV_SILVER), before + multiplier * hourly);

    EXPECT_EQ(play::shownText("CostYuanBao"), "2");
    tap("StrongCollectButton");
    play::wait(0.5f);
    EXPECT_NE(play::shownText("StrongCollectTips").find("up to 30 ingots"), std::string::npos)
        << "to which he agrees with the tick";
    look("CommonConsumeTip");
    // The tick has to be set before OK, as it is the answer that carries it. The next levy then
    // takes its 4 ingots without asking.
    tap("CommonConsumeTip.Skip");
    tap("CommonConsumeTip.OKButton");
    play::wait(0.5f);
    EXPECT_EQ(value(RV_YUANBAO), 4);
    tap("StrongCollectButton");
    play::wait(0.5f);
    EXPECT_EQ(value(RV_YUANBAO), 0);
    tap("StrongCollectButton");
    play::wait(0.5f);
    EXPECT_TRUE(play::reads("You haven't enough ingots. Go and get more?"));
    EXPECT_EQ(state().forcedLeviesToday, 3);

    order("skip 1d");
    EXPECT_EQ(state().forcedLeviesToday, 0);
}

TEST_F(Levy, EachLimitHasItsAnswer) {
    setValue(RV_VIP, 0);
    open();
    tap("StrongCollectButton");
    play::wait(2);
    tap("StrongCollectButton");
    EXPECT_TRUE(cameTo("Mall_VIPLow_tip"));
    mainScene().resetSecondPopNode(0);
    // A count equal to the number of rows in the table stands for a day with no levy left.
    role<RoleLevy>().levy.forcedLeviesToday = uint8_t(ZhengShouTableData::dataMap.size());
    open();
    // Set once more after opening, because the server's answer may have put its own count back.
    role<RoleLevy>().levy.forcedLeviesToday = uint8_t(ZhengShouTableData::dataMap.size());
    tap("StrongCollectButton");
    EXPECT_TRUE(says("QIANG_ZHENGSHOU_HIGHT_TIMES"));
}

TEST_F(Levy, IsThePageAgainWhenTheWorkersHaveClosed) {
    open();
    tap("btnDagong");
    tap("CollectDaGongLayer.ReturnClick");
    EXPECT_EQ(mainScene().m_nLayerState, Page::Levy);    // to which a lost line leads back
}

TEST_F(Levy, TheSixthRewardOfAVisitorMovesUp) {
    leaveRewards(6, 6);
    open();
    const int before = value(RV_YUANBAO);
    play::tapTwice("CollectBubble_other.CollectBtnClick");
    play::wait(0.5f);
    const int gained = value(RV_YUANBAO) - before;
    // The five bubbles hold 10 to 14, and any of them may be the one tapped. The sixth reward, 15,
    // is still waiting and can't be gained yet.
    EXPECT_TRUE(gained >= 10 && gained < 15);
    EXPECT_EQ(role<RoleLevy>().visitRewards.size(), 5u);
    EXPECT_FALSE(shown("CollectBubble_other.IMGgold"));
    play::wait(3);
    int sum = 0;
    for (int i = 1; i <= 5; ++i) sum += std::stoi(play::shownText("CollectBubble_other.lblFamerName", i));
    // If 12 was taken, the five bubbles must now add up to 63, which they do only when the 15 has
    // moved into the empty place.
    EXPECT_EQ(sum + gained, 10 + 11 + 12 + 13 + 14 + 15);
}

TEST_F(Looks, TheFarm) {
    userDefaults().setBool("CollectLayerintrPic", true);
    becomeGreat(longName);
    // The prepared answer must be in place before the page opens and asks for its data.
    server().answer([](const STRUCT_NC_ROLE_ASK_ZHENGSHOU_DATA&, server::Answer& a) {
        a.reply(STRUCT_NS_ROLE_ASK_ZHENGSHOU_DATA{{.idleWorkers = 5,
                                                   .workGiftReady = true,
                                                   .farmerNames = std::vector<std::string>(5, "Second Sister Yu"),
                                                   .storedSilver = uint32_t(muchMoney),
                                                   .forcedLeviesToday = 11}});
    });
    server().push(STRUCT_NCS_FRIEND_SEND_FRIEND_VISIT_REWARD{std::vector<CSFriendVisitRewardData>(7, {1, 2, 99999, longName})});
    mainScene().enterCollectLayer(false);
    look("Scene");
    mainScene().enterCollectHelpLayer();
    look("CollectHelp");
}
