// The celebration of the opening, the daily recharge and the holiday's exchange.
#include "tests/Activity/Events.h"
#include "tests/Berlin.h"
#include "tests/OnServer.h"

#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/Activity/Goals/Celebration/ActOpenDaysCCB.h"
#include "Classes/GameMain/widgets/PopLayer.h"
#include "protocol/MessageId.h"
#include "protocol/celebration.h"
#include "protocol/event.h"
#include "protocol/gift.h"
#include "protocol/guild.h"
#include "protocol/rechargegifts.h"
#include "server/goods.h"
#include "server/mail.h"

namespace {

// Tests the gifts of the opening celebration, the daily recharge and the holiday's exchange, first
// by messages to the server and then on the page. Celebrated keeps one player whose days count
// from its constructor, and its helpers turn a request into yes or no: an order is accepted when
// its answer is empty, a gift is granted when rewards come back. Many of the checks change the
// player's state, so their order matters, also within one expectation. The tests on the page use
// the Events fixture and skip days under an open dialog.
struct Celebrated : OnServer {
    Celebrated() { him(); }

    server::BareLine& him() { return line("Zhao Yun"); }
    void his(const std::string& text) { EXPECT_EQ(him().order(text), ""); }
    // This really pays when it can; it doesn't merely ask.
    bool canPay(int kind) { return him().order(format("pay %d", kind)).empty(); }
    template<class Reply> bool pays(const auto& ask) { return !him().template ask<Reply>(ask).rewards.empty(); }

    bool free(int day) { return pays<STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT_RTN>(STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT{day}); }
    bool buy(int day, int pack) {
        return pays<STRUCT_NCS_ROLE_QINGDIAN_BUY_TEHUI_GIFT_RTN>(STRUCT_NCS_ROLE_QINGDIAN_BUY_TEHUI_GIFT{day, pack});
    }
    bool last(int gift) { return pays<STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT_RTN>(STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT{gift}); }
    // Pushes the task far ahead and then claims it, so a refusal comes from the claim, for
    // instance because its day hasn't come.
    bool finishes(int task) {
        his(format("task %d 100000", task));
        return him()
            .ask<STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE>(STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{uint16_t(task)})
            .success;
    }
};

// He comes on the day before, and half an hour after the midnight that follows it is his third.
TEST_F(Celebrated, ADayBeginsAtMidnightAlsoAfterTheClocksHaveChanged) {
    const Berlin berlin;
    // 14 hours before the change is noon of the day before it.
    restart(double(Berlin::spring - 14 * 3600 - nowSeconds()));
    const auto takes = [&](int day) {
        using Reply = STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT_RTN;
        return !line("Ma Chao").ask<Reply>(STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT{day}).rewards.empty();
    };
    EXPECT_TRUE(takes(1));
    // 35.5 hours after noon would be 23:30 of the second day, but the lost hour makes it 00:30 of
    // the third. Counting days of 24 hours would still give day 2.
    wait(35.5 * 3600);
    EXPECT_TRUE(takes(3));
}

TEST_F(Celebrated, EachDayHasItsGiftsAndAPeriodBeginsAnew) {
    constexpr int firstTask = 45130, tasksOfADay = 9, firstKind = 100;
    his("value 3 10000");
    EXPECT_TRUE(free(1));
    // Refused are a second gift on the same day, tomorrow's, and a day that doesn't exist.
    EXPECT_FALSE(free(1) || free(2) || free(0));
    EXPECT_TRUE(buy(1, 0));
    EXPECT_FALSE(buy(1, 0) || buy(1, 3) || buy(1, -1) || buy(2, 0));
    EXPECT_FALSE(canPay(firstKind + 1)) << "the payments have their order";
    // The order within the && counts: the first kind must be paid before the second is accepted.
    EXPECT_TRUE(canPay(firstKind) && canPay(firstKind + 1));
    EXPECT_TRUE(finishes(firstTask));
    EXPECT_FALSE(finishes(firstTask + tasksOfADay)) << "that is for tomorrow";

    order("skip 2d");
    EXPECT_FALSE(free(2)) << "missed";
    // A free gift is lost with its day, but the pack of a day gone by can still be bought.
    EXPECT_TRUE(free(3) && buy(2, 0));
    EXPECT_FALSE(last(0));
    for (int i = 1; i < 2 * tasksOfADay; ++i) EXPECT_TRUE(finishes(firstTask + i));
    // All 18 tasks of two days are claimed, at 15 points each.
    EXPECT_TRUE(last(0)) << "270 points";
    EXPECT_FALSE(last(0) || last(1) || last(-1));

    order("skip 5d");
    // Two and five days have been skipped, so this is the eighth day, the first of a new period.
    // Gifts and tasks are there again, and the points start from nothing.
    EXPECT_TRUE(free(1) && finishes(firstTask)) << "the next period";
    EXPECT_FALSE(last(0));
}

TEST_F(Celebrated, SilverIsNotIngots) {
    constexpr uint16_t spend200Ingots = 45138;
    const auto spend = [&](const server::Amount& price) {
        // Gives exactly the price before it is paid, so the player's purse has no influence.
        him().happen([&](server::Player& p, server::Answer& a) {
            server::give(p, {price}, a);
            EXPECT_TRUE(server::pay(p, {price}, a));
        });
        return him()
            .ask<STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE>(STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{spend200Ingots})
            .success;
    };
    // 5000 silver is far above the 200 of the task and must still not advance it.
    EXPECT_FALSE(spend(server::silver(5000)));
    EXPECT_TRUE(spend(server::ingots(200)));
}

TEST_F(Celebrated, SevenDaysWithARechargeOpenTheBox) {
    constexpr int pay6 = 5;
    const auto reward = [&] {
        return him()
                   .ask<STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKE>(MessageId::DailyRechargeTake,
                                                                STRUCT_NC_FAMILY_ASK_CHANGE_NAME_DATA{})
                   .result == 0;
    };
    const auto box = [&] {
        return pays<STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOXRESULT>(STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOX{0});
    };
    order("event open 751019 14d");
    for (int day = 0; day < 7; ++day) {
        EXPECT_FALSE(reward() || box()) << day;
        // Two payments on one day must count as one day. If payments were counted, the box would
        // open at the start of the fifth day, after eight of them.
        EXPECT_TRUE(canPay(pay6) && canPay(pay6));
        EXPECT_TRUE(reward());
        EXPECT_FALSE(reward());
        // No skip after the seventh day: the box must open on that same day.
        if (day < 6) order("skip 1d");
    }
    EXPECT_TRUE(box());
    EXPECT_FALSE(box());
}

TEST_F(Celebrated, TheHolidayTradesItsMaterial) {
    // The event and the item that it takes share their number.
    constexpr int festival = 751004, mooncake = 751004;
    const auto trade = [&](int id, int gift) {
        return him().ask<STRUCT_NS_ACTIVITY_EXCHANGE_TAKE_GIFT>(STRUCT_NC_ACTIVITY_EXCHANGE_TAKE_GIFT{id, gift}).result == 0;
    };
    his(format("give %d 30", mooncake));
    EXPECT_FALSE(trade(festival, 0)) << "it is closed";
    order(format("event open %d 7d", festival));
    EXPECT_TRUE(trade(festival, 0));
    EXPECT_FALSE(trade(festival, 1)) << "20 are left of the 25 that it takes";
    EXPECT_FALSE(trade(festival, 3) || trade(festival, -1) || trade(0, 0));
    // A trade of gift 0 takes 10, so these two use up the last 20.
    EXPECT_TRUE(trade(festival, 0) && trade(festival, 0));
    EXPECT_FALSE(trade(festival, 0));

    const auto had = [&](int item) {
        int64_t count = 0;
        him().happen([&](const server::Player& p, server::Answer&) { count = held(p, server::items(item, 1)); });
        return count;
    };
    // Gift, price and item. The material is used up, so each trade has to get by with exactly the
    // price it is given.
    for (const auto& [gift, price, item] : {std::array{0, 10, 133}, {1, 25, 722011}, {2, 60, 25010}}) {
        const int64_t before = had(item);
        his(format("give %d %d", mooncake, price));
        EXPECT_TRUE(trade(festival, gift)) << gift;
        EXPECT_EQ(had(item), before + 1) << gift;
    }
}

TEST_F(Celebrated, TheHolidayAlsoPaysForDaysAway) {
    constexpr int festival = 751004;
    const auto lastMail = [&] {
        int count = 0;
        // The newest mail is the last in the list, and its first annex holds the material.
        him().happen([&](server::Player& p, server::Answer&) { count = server::mailsOf(p).back().annexes.front().count; });
        return count;
    };
    order(format("event open %d 7d", festival));
    EXPECT_EQ(lastMail(), 10);
    him().logOut();
    order("skip 3d");
    him().logIn();
    // The three days away come together in one mail: 3 * 10 = 30.
    EXPECT_EQ(lastMail(), 30);
    order("skip 1d");
    EXPECT_EQ(lastMail(), 10);
}

// ================================================================ On the page

TEST_F(Events, MidnightOpensTheNextDayAndTheNextPeriodLeadsHome) {
    mainScene().enterKaiFuQingDianInfoUI(1);
    play::wait(0.5f);
    const std::string first = text("ActOpenInfoLayer.lblDaysCount");
    order("skip 1d");
    play::wait(1);
    // Days run from 1 to 7 and then start again, hence the remainder before the + 1.
    EXPECT_EQ(std::stoi(text("ActOpenInfoLayer.lblDaysCount")), std::stoi(first) % 7 + 1);
    // The page stays open through day 7; the last skip goes beyond it and must lead back to the
    // city.
    for (int day = std::stoi(first) + 1; day <= 7; ++day) {
        EXPECT_TRUE(shown("ActOpenInfoLayer")) << day;
        order("skip 1d");
        play::wait(1);
    }
    EXPECT_FALSE(shown("ActOpenInfoLayer"));
    EXPECT_TRUE(shown("GameMainLayer"));
}

TEST_F(Events, ATileOfTheCelebrationOpensOnItsDay) {
    const Ref<ActOpenDaysCCB> tile = ActOpenDaysCCB::createInstance();
    tile->setPosition(240, 900);    // above all buildings
    mainScene().addChild(tile.get(), 1000);
    PopNodeLayer::setSonTouchPriority(tile.get(), -300);
    // Day 2 isn't open yet, so a tap only gives the message and no page.
    tile->setInfo(2, false);
    tap("ActOpenDaysCCB.day");
    EXPECT_TRUE(says("KAIFUQINGDIANNOTOPEN"));
    tile->setInfo(1, true);
    tap("ActOpenDaysCCB.day");
    EXPECT_TRUE(cameTo("ActOpenInfoLayer"));
    // The tile hangs on the scene and not on a page, so changing pages doesn't remove it.
    tile->removeFromParent();
}

TEST_F(Events, TheRushOfAllLeadsToTheCampaign) {
    constexpr int rush = 232;
    open(rush);
    toHub();
    choose(HubEntry::PlayerRush);
    // The first of seven days, followed by the time that is left.
    EXPECT_TRUE(text("PlayerRushPanel.daojishi").starts_with("1/7 "));
    tap("PlayerRushPanel.okbtn");
    EXPECT_TRUE(cameTo("ChoosePveLayer"));
}

}    // namespace
