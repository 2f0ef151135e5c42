// What gathers while a player is away.
#include "tests/Game.h"
#include "tests/OnServer.h"

#include "Classes/Core/role/RoleBosses.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/IdleRules.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/exploration.h"

namespace {

// Checks the idle rewards in three places: the amounts that the server saves up and pays, the
// rules that set their rate, and the page with its clock and box. The server's tests move the time
// and read the state it sends; the page's tests tap through the scene or push a state of their
// own. A full box at twelve hours is the limit that both the server's and the page's tests meet.
constexpr int hour = 3600;

struct IdleServer : OnServer {
    using State = STRUCT_NS_ROLE_GUAJI_DATA_RTN;

    // Logs in before it reads the newest state on the line, so the amounts belong to the present
    // time and not to an earlier login.
    State stateAfterLogin() {
        line("veteran").logIn();
        return line("veteran").last<State>();
    }
    std::vector<RewardItem> collect() {
        return line("veteran").ask<STRUCT_NCS_ROLE_GUAJI_GETGIFT_RTN>(STRUCT_NCS_ROLE_GUAJI_GETGIFT{}).rewards;
    }
    // A thing that isn't in the list counts as 0. Only its first entry is read; several of one id
    // aren't added up.
    static int countOf(const std::vector<RewardItem>& all, int itemId) {
        const auto found = std::ranges::find(all, itemId, &RewardItem::id);
        return found == all.end() ? 0 : found->count;
    }
    static constexpr int silver = 16;
};

TEST_F(IdleServer, ItGrowsForTwelveHoursAlsoWhileHeIsAway) {
    line("veteran");
    // The first call clears away whatever the veteran had gathered before, and the second proves
    // that the count begins at nothing.
    collect();
    EXPECT_TRUE(collect().empty());
    line("veteran").logOut();
    restart(6 * hour);
    const int half = countOf(stateAfterLogin().idleItems, silver);
    EXPECT_GT(half, 0);
    wait(6 * hour);
    const int full = countOf(stateAfterLogin().idleItems, silver);
    EXPECT_NEAR(full, 2 * half, 2);
    // Sixty hours have gone by now, but the amount must be exactly that of twelve.
    wait(48 * hour);
    EXPECT_EQ(countOf(stateAfterLogin().idleItems, silver), full);
    const auto given = collect();
    const auto paid = std::ranges::find(given, uint8_t(DropKind::Silver), &RewardItem::kind);
    ASSERT_NE(paid, given.end());
    EXPECT_EQ(paid->count, full);
    EXPECT_LE(countOf(stateAfterLogin().idleItems, silver), 1);
    wait(1200);
    EXPECT_GT(countOf(line("veteran").last<State>().idleItems, silver), 0) << "before the first hour is over";
}

TEST(IdleRules, TheCardAddsAFifthAndTheHighestTierCounts) {
    loadStaticData();
    const auto base = [](int campaign, int gate, bool card) { return idle::baseRewards({1, campaign, gate}, card); };
    EXPECT_EQ(base(0, 0, false), (std::array<int, 3>{}));
    EXPECT_GT(base(1, 0, false)[0], 0);
    // Multiplied before it is divided, in whole numbers: 101 would become 606 / 5 = 121.
    EXPECT_EQ(base(5, 0, true)[0], base(5, 0, false)[0] * 6 / 5);
    // Gates won inside a campaign don't raise the rate; the next campaign does.
    EXPECT_EQ(base(4, 3, false), base(4, 0, false));
    EXPECT_GT(base(5, 0, false)[0], base(4, 3, false)[0]);
}

struct IdlePage : Game {
    IdlePage() : Game(false) {
        userDefaults() = {};
        // The flags below have the role's id in their names, so they can be set only after he has
        // entered.
        enter("veteran");
        userDefaults().setBool(format("IdleRewardIntrPic%d", AccountData::s_iRoleID), true);
        userDefaults().setBool(format("IdleRewardWeek%d", AccountData::s_iRoleID), true);
    }
    static void open() {
        tap("StartPveBtn");
        play::wait(0.5f);
        tap("box_btn");
        play::wait(0.5f);
    }
};

TEST_F(IdlePage, CollectingFillsTheBagAndEmptiesTheBox) {
    order("level 60");
    order("value 1 99999999");    // he is about to rise
    open();
    const int silver = Role::self()->GetRoleValue(RV_SILVER);
    tap("get_btn");
    play::wait(1);
    ASSERT_TRUE(shown("BagGiftOpenInfo"));
    EXPECT_GT(Role::self()->GetRoleValue(RV_SILVER), silver);
    // Several prompts may follow each other. The limit of three taps lets the test fail, rather
    // than hang, if one never closes.
    for (int i = 0; i < 3 && shown("BagGiftOpenInfo"); ++i) tap("BagGiftOpenInfo.OK"), play::wait(1);
    EXPECT_TRUE(shown("PlayerLevelUp"));
    play::tap(stage::Point{320, 300});
    play::wait(0.5f);
    EXPECT_TRUE(shown("nothing_txt"));
}

TEST_F(IdlePage, TheClockStopsWhenItIsFull) {
    // Pushes a state that began so many seconds before the server's present time, and returns what
    // the clock then shows.
    const auto since = [&](int seconds) {
        server().push(STRUCT_NS_ROLE_GUAJI_DATA_RTN{int32_t(TimeOffSetManager::getServerUTCSecond()) - seconds});
        play::wait(0.2f);
        return play::shownText("idleTime_txt");
    };
    open();
    EXPECT_EQ(since(12 * hour - 2), "11:59:58");
    // Two seconds were left until twelve hours, so the clock passes the limit while the page is
    // open and must change to the text by itself.
    play::wait(2.5f);
    EXPECT_EQ(play::shownText("idleTime_txt"), textOf("IDLE_GATE_REWARD_MAX"));

    tap("OnDropBtnClick");
    play::wait(0.5f);
    EXPECT_TRUE(shown("lock_img"));    // he hasn't won the last campaign
}

}    // namespace
