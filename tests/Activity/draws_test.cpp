// Events in which the player tries his luck.
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/GameMain/Activity/Draws/LuckyList.h"
#include "Classes/GameMain/scene/calls/Activity.h"
#include "Classes/public/names/Page.h"
#include "protocol/eventstate.h"
#include "protocol/heropoints.h"
#include "protocol/timehero.h"
#include "server/BareLine.h"
#include "tests/Activity/Events.h"
#include "tests/Shop/DrawShow.h"

namespace {

// ================================================================ The lucky list

class LuckyList : public Events {};

TEST_F(LuckyList, ShowsLongNamesAndTheColourOfAQuality) {
    // 1767225600 is a New Year's midnight in UTC, and eight hours less is the same midnight at
    // UTC+8. The first entry must therefore read 1/1, and the second, one second older, 12/31.
    const int64_t newYear = 1767225600 - 8 * 3600;    // at midnight on the device
    showLuckyList({{"GONGSUN ZHAO", "Scroll of the Heavenly Sovereign x1000", newYear, stage::red},
                   {"諸葛孔明先生", "Jade x1", newYear - 1, {}}});
    look("Activity_XSBX_XYB");
    EXPECT_EQ(text("giftTime", 1), "1/1");
    EXPECT_EQ(text("giftTime", 2), "12/31");
    EXPECT_EQ(play::find("itemName").getColor(), stage::red);
    tap("CloseClick");
}

// ================================================================ Heroes for a limited time

class Legends : public Events {
protected:
    static constexpr int event = 301;

    // The event has to be open before the page is asked for, and the ingots are there to pay for
    // what the tickets don't cover.
    Legends() {
        open(event);
        setValue(RV_YUANBAO, 20000);
        openPage();
    }
    // Kept apart from the constructor because ASSERT_TRUE needs a function that returns void. If
    // it fails here, GoogleTest doesn't run the body of the test.
    void openPage() {
        tap("ClubSSR");
        play::wait(1);
        ASSERT_TRUE(shown("Activity_xssjDetail"));
    }
    // Reads the score off the page, not from the role, so the tests check what the player sees.
    // std::stoi throws if the label holds no number.
    static int points() { return std::stoi(text("Activity_xssjDetail.jifen")); }
};

TEST_F(Legends, TicketsGoFirstAndIngotsPayForTheRest) {
    look("Activity_xssjDetail");
    own(purpleToken, 4);
    play::wait(0.2f);
    EXPECT_EQ(text("cost_10"), std::to_string(held(purpleToken)) + "/10");
    // Taken before the draw, since own adds to what he may already hold. With four tickets in all,
    // six are missing and cost 6 * 100 = 600 ingots.
    const int missing = 10 - held(purpleToken), before = ingots(), coins = value(RV_QIANZHI_COINS);
    tap("Recruit_10");
    play::wait(0.5f);
    look("RecruitTips");
    EXPECT_EQ(text("RecruitTips.silverNum"), "100");
    // This draw uses up the tickets, so the next ten cost the full 1000 ingots and a promise not
    // to ask again would cover another price.
    EXPECT_FALSE(shown("menuCallbackSkip")) << "the next ten cost more";
    tap("accept");
    EXPECT_EQ(ingots(), before - missing * 100);
    EXPECT_EQ(value(RV_QIANZHI_COINS), coins + 100) << "as the question has promised";
    EXPECT_EQ(points(), 100);
    watchDraw();
    // Tells a draw shown in full from one in short: half a second after the tap, the spine node
    // has children only in the full show. The wait is part of the check, so it has to be called
    // right after the tap.
    const auto isInFull = [] {
        play::wait(0.5f);
        return play::find("RecruitBulletin10.SpineNode").getChildrenCount() > 0;
    };
    tap("TenAgain");
    play::wait(0.5f);
    // Ticked before he accepts, so that the later tap on Recruit_10 draws without asking.
    tap("menuCallbackSkip");
    tap("accept");
    EXPECT_FALSE(isInFull()) << "another one from the result is shown in short";
    play::wait(0.5f);
    EXPECT_EQ(points(), 200);
    // No tickets are left for the second ten, so all of it is paid: 10 * 100 = 1000 ingots on top
    // of the first price.
    EXPECT_EQ(ingots(), before - missing * 100 - 1000);
    watchDraw();
    tap("RecruitBulletin10.OK");
    play::wait(0.5f);
    tap("Recruit_10");    // without another question
    EXPECT_TRUE(isInFull()) << "and one from the page isn't";
}

TEST_F(Legends, PointsEarnGiftsAndAPlace) {
    own(purpleToken, 200);
    for (int i = 0; i < 6; ++i) {
        // Drawn by the call itself, past the button and its question. Six times ten draws take 60
        // of the 200 tickets and earn 600 points.
        calls::drawTimeHero(10);
        play::wait(1);
    }
    watchDraw();
    tap("RecruitBulletin10.OK");
    play::wait(0.5f);
    EXPECT_EQ(points(), 600);
    EXPECT_EQ(text("Activity_xssjDetail.paiming"), "1") << "the rivals have hardly begun";
    EXPECT_TRUE(shown("Activity_xssjDetail.tips"));

    tap("Btn_JFB");
    play::wait(0.5f);
    look("Activity_XXSJRewardLayer");
    EXPECT_EQ(count("Activity_XXSJRewardCCB"), 6) << "two more wait until he comes near to them";
    EXPECT_FALSE(enabled("lingquBtn", 5));
    // Counted after the draws and before the gift, so that the difference of two is the gift's
    // alone.
    const int tokens = held(purpleToken);
    tap("lingquBtn", 1);
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(held(purpleToken), tokens + 2);
    EXPECT_TRUE(shown("yilingqu")) << "and stands last";
    tap("closeHandler");

    // The prize for his place is a mail that the closing of the event sends, so he needs the wait
    // before his mails are searched for its title.
    order("event close 301");
    play::wait(1);
    mainScene().enterMainPage();
    const auto& mails = Role::self()->mails;
    EXPECT_TRUE(std::ranges::any_of(mails, [](const auto& mail) { return mail.second.title == "Hero Call"; }));
}

TEST_F(Legends, TheHundredthDrawHoldsOneOfTheThree) {
    own(purpleToken, 300);
    const std::set<int> featured{25030, 25026, 25022};
    // The draws are made on a bare line by another player, so the answers can be read item by item
    // without any screen.
    server::BareLine& other = server().bareLine("veteran");
    // The tickets must go to the player on the bare line, who is looked up by his role id in the
    // world; the player handed to this function is the one at the screen.
    server().happen(
        [&](server::Player&, server::Answer& a) { give(*a.world.player(other.roleId()), {server::inBag(purpleToken, 200)}, a); });
    // since counts the draws after the last featured hero, and longest keeps its highest value.
    // Misses on draws 1 to 40 and a hit on draw 41 leave longest at 40 and since at 0.
    int longest = 0, since = 0;
    // Twelve times ten are 120 draws, more than the hundred within which a featured hero must
    // come, so the limit is put to the test whatever the luck.
    for (int i = 0; i < 12; ++i) {
        const auto drawn =
            other.ask<STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN>(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN{event});
        ASSERT_EQ(drawn.result, 0);
        for (const int id : drawn.itemIds) {
            since = featured.contains(id) ? 0 : since + 1;
            longest = std::max(longest, since);
        }
    }
    EXPECT_LT(longest, 100);
    // At least one draw must have missed, or the check above would also pass on empty answers.
    EXPECT_GE(longest, 1);
    using Log = STRUCT_NS_ACTIVITY_TIME_HERO_ASK_LOG;
    const Log log = other.ask<Log>(STRUCT_NC_ACTIVITY_TIME_HERO_ASK_LOG{event});
    EXPECT_GE(log.entries.size(), 7u) << "his own, and the rivals'";

    // Neither the next event's id nor 0 names the running event, and both are refused with the
    // same -3.
    const struct {
        STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO ask;
        int result;
    } refusals[] = {{{event + 1}, -3}, {{0}, -3}};
    for (const auto& c : refusals) EXPECT_EQ(other.ask<STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO>(c.ask).result, c.result);
}

TEST_F(Legends, ItsCompanionsOpen) {
    for (const auto& [button, screen] : {std::pair{"RankRewardPreview", "Activity_XXSJRankRewardLayer"},
                                         {"Btn_help", "ActivityxssjHelp"},
                                         {"Btn_XYB", "Activity_XSBX_XYB"},
                                         {"OnReachBtnClick", "StandardLayer"}}) {
        tap(button);
        play::wait(0.8f);
        look(screen);
        // Taken away before the next pass, because the next button is on the page underneath.
        dismiss(play::find(screen));
        play::wait(0.5f);
    }
    // Has to follow the loop, whose last button opened the goals; the push that would light the
    // dot comes after he has seen them.
    push(heroGoalsLeft);
    play::wait(0.2f);
    EXPECT_FALSE(shown("tips_standard")) << "he has looked at the goals";
    tap("HeroDetail1");
    EXPECT_TRUE(cameTo("FarmousHeroDetail"));
    // The event ends while the hero's page lies over the event's. Closing that page then has no
    // event page to return to and must lead to the city.
    order("event close 301");
    play::wait(1);
    tap("FarmousHeroDetail.closeClick");
    play::wait(1);
    EXPECT_EQ(mainScene().m_nLayerState, Page::City) << "the way back has ended with the event";
}

TEST_F(Legends, AFreeDrawLightsItsDotInTime) {
    // The free draw is due in five seconds: one second later the dot must still be dark, and after
    // seven seconds in all it must be lit, with no further message from the server.
    server().push(STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_FREE_TIME{.secondsLeft = 5});
    play::wait(1);
    EXPECT_FALSE(Role::self()->hasActivityNotification(HubEntry::TimeHero));
    play::wait(6);
    EXPECT_TRUE(Role::self()->hasActivityNotification(HubEntry::TimeHero));
}

// ================================================================ Lucky boxes

class LuckyBoxes : public Events {
protected:
    static constexpr int event = 754011;

    LuckyBoxes() {
        open(event);
        setValue(RV_YUANBAO, 1000);
        toEntry(toHub, "xianshikaixiang");
    }
};

// Follows the purse through one visit: the free box leaves 1000, a single one costs 88 and leaves
// 912, ten cost 800 and leave 112, and another ten are refused.
TEST_F(LuckyBoxes, TheDaysFirstIsFree) {
    look("Activity_XSBX");
    EXPECT_TRUE(shown("bencimianfei") && !shown("jinbiNum"));
    EXPECT_TRUE(Role::self()->hasActivityNotification(HubEntry::LimitedBoxes));
    const int silver = value(RV_SILVER);
    tap("yici");
    play::wait(2);
    look("Activity_XSBX_effect");
    EXPECT_EQ(ingots(), 1000);
    EXPECT_EQ(text("MoneyNum"), std::to_string(value(RV_SILVER) - silver));
    EXPECT_FALSE(Role::self()->hasActivityNotification(HubEntry::LimitedBoxes));

    tap("retrycallback");
    play::wait(2);
    EXPECT_EQ(ingots(), 912);
    // The place is worked out while the button still exists. The raw touch then lands there after
    // the effect has closed, as a hasty second tap would.
    const stage::Point back = play::find("closecallback").convertToWorldSpace({120, 38});
    tap("closecallback");
    stage::touches().tap(0, back);
    play::wait(2);
    EXPECT_EQ(ingots(), 912) << "his second tap opens no other";
    EXPECT_TRUE(shown("jinbiNum") && !shown("bencimianfei"));
    tap("shici");
    play::wait(2);
    look("Activity_XSBX_effect");
    EXPECT_EQ(ingots(), 112);
    EXPECT_EQ(text("retryyuanbao"), "800");
    // The retry repeats the last kind of draw, ten for 800, which 112 ingots can't pay. The purse
    // must stay as it is and the tip must come up.
    tap("retrycallback");
    play::wait(1);
    EXPECT_EQ(ingots(), 112);
    EXPECT_TRUE(shown("CommonConsumeTip")) << "where ingots are sold";

    order("skip 1d");
    EXPECT_EQ(role<RoleDrawEvents>().limitLotteryFreeState, 1);
}

TEST_F(LuckyBoxes, WhatIsShownIsWhatHeGets) {
    const auto drawn = server().bareLine("veteran").ask<STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_RESPONSE>(
        STRUCT_NC_ACTIVITY_XIANSHICHOUJIANG_REQUEST{event, 1});
    ASSERT_EQ(drawn.rewards.size(), 1u);
    const auto& offered = role<RoleDrawEvents>().limitLotteryInfo.rewards;
    EXPECT_EQ(offered.size(), 12u);
    // Both the item and its count must match one of the twelve offers, as the same item in another
    // amount would be a different reward from those shown.
    EXPECT_TRUE(std::ranges::any_of(
        offered, [&](const RewardItem& r) { return r.id == drawn.rewards[0].id && r.count == drawn.rewards[0].count; }));
    // Two draws at once are neither of the sizes on offer and give 3; an id other than the running
    // event's gives 1.
    for (const auto& [id, times, result] : {std::tuple{event, 2, 3}, {event + 1, 1, 1}})
        EXPECT_EQ(server()
                      .bareLine("veteran")
                      .ask<STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_RESPONSE>(STRUCT_NC_ACTIVITY_XIANSHICHOUJIANG_REQUEST{id, times})
                      .result,
                  result);
    tap("Btn_XYB");
    play::wait(0.6f);
    EXPECT_GE(count("Activity_XSBX_XYBCCB"), 6);
}

// ================================================================ The god of wealth

class Wealth : public Events {
protected:
    static constexpr int usual = 754008, patrons = 754078;

    void openEdition(int event, const char* entry) {
        open(event);
        toEntry(toLimitedHub, entry);
    }
};

TEST_F(Wealth, FiveReelsStopOnWhatHeReturns) {
    setValue(RV_YUANBAO, 500);
    openEdition(usual, "caishenlaile");
    look("Activity_caishenlaile");
    EXPECT_EQ(text("gongfengjinbi"), "50");
    EXPECT_EQ(text("shengyucishu"), "8");
    tap("gongfengBtn");
    // The server has settled the offering by now: 500 - 50 = 450, and whatever lies above that is
    // what he returned. The screen goes on showing 500 until the reels stop.
    const int amount = ingots() - 450;
    EXPECT_GE(amount, 53);
    EXPECT_LE(amount, 95);
    tap("gongfengBtn");    // he is still busy
    play::wait(3);
    EXPECT_EQ(text("gongfengjinbi"), "50") << "the next price shows last";
    EXPECT_EQ(text("RoleInfoLayer.YuanBao"), "500") << "nor does the purse tell what the reels don't";
    play::wait(3);
    EXPECT_EQ(text("RoleInfoLayer.YuanBao"), std::to_string(ingots()));
    EXPECT_EQ(text("Activity_caishenlaileEnd.zuigaojinbi"), std::to_string(amount));
    EXPECT_EQ(text("CountInfo"), "1");
    dismiss(play::find("Activity_caishenlaileEnd"));
    play::wait(1);
    EXPECT_EQ(text("gongfengjinbi"), "100");
    // The second tap would have cost 100 more; the sum shows that it was dropped while the reels
    // ran.
    EXPECT_EQ(ingots(), 450 + amount) << "one offering only";
}

TEST_F(Wealth, WhoLeavesAndOffersAgainHearsOfBoth) {
    setValue(RV_YUANBAO, 500);
    openEdition(usual, "caishenlaile");
    tap("gongfengBtn");
    // He leaves while the reels of the first offering still turn, so its result is still owed to
    // him when he comes back and makes the second.
    mainScene().enterMainPage();
    toEntry(toLimitedHub, "caishenlaile");
    tap("gongfengBtn");
    EXPECT_FALSE(shown("Activity_caishenlaileEnd"));
    // The results come one after the other, in the order of the offerings, and the second appears
    // once the first is dismissed.
    for (const char* offering : {"1", "2"}) {
        play::wait(4);
        EXPECT_EQ(text("CountInfo"), offering);
        dismiss(play::find("Activity_caishenlaileEnd"));
    }
}

TEST_F(Wealth, ACutLineStopsTheReels) {
    setValue(RV_YUANBAO, 500);
    openEdition(usual, "caishenlaile");
    // Cut before the tap, so the offering gets no answer that could stop the reels.
    server().cut();
    play::rest = 0;
    expectError("");
    tap("gongfengBtn");
    play::rest = 0.5f;
    play::wait(12);
    // The dialog about the lost line may or may not be up by now, so it is confirmed only if it is
    // there.
    if (shown("miOK")) tap("miOK"), play::wait(5);
    toEntry(toLimitedHub, "caishenlaile");
    // A button that can be pressed again shows that the page doesn't still think itself busy.
    EXPECT_TRUE(enabled("gongfengBtn"));
}

TEST_F(Wealth, HeRefusesWhoLacksSomething) {
    setValue(RV_VIP, 0);
    setValue(RV_YUANBAO, 20);
    openEdition(patrons, "CaishenlaileV3");
    tap("gongfengBtn");
    EXPECT_EQ(ingots(), 20);
    EXPECT_TRUE(shown("CommonConsumeTip"));

    // Puts the page at a given turn by a push, without paying for the turns before it. Popups on
    // both levels are cleared, so that the tip of the previous refusal can't be taken for the next
    // one.
    const auto atTurn = [&](int turn) {
        server().push(STRUCT_NS_ACTIVITY_GET_YAOCAISHEN_INFO{.turn = turn});
        play::wait(0.2f);
        mainScene().resetPopNode(-1);
        mainScene().resetSecondPopNode(-1);
        play::wait(0.5f);
    };
    // Turns 2, 3 and 9 have different obstacles: a VIP level, another condition with its own tip,
    // and no offerings left at all.
    atTurn(2);
    EXPECT_TRUE(shown("NodeVIP") && !shown("NodeLimit"));
    tap("gongfengBtn");
    EXPECT_TRUE(cameTo("Mall_VIPLow_tip"));
    atTurn(3);
    EXPECT_TRUE(shown("NodeLimit") && !shown("NodeVIP"));
    tap("gongfengBtn");
    EXPECT_TRUE(shown("CommonConsumeTip_new"));
    atTurn(9);
    EXPECT_EQ(text("shengyucishu"), "0");
    EXPECT_EQ(text("gongfengjinbi"), "--");
    tap("gongfengBtn");
    EXPECT_TRUE(says("ACTIVITY_CAISHEN_MAX_COUNT"));
}

}    // namespace
