// Orders on our server: who may open one, which reports count, and that each is credited once.
#include "server/payments.h"

#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/names/RoleValues.h"
#include "base/Files.h"
#include "base/Signature.h"
#include "protocol/MessageId.h"
#include "protocol/mail.h"
#include "protocol/mall.h"
#include "protocol/rechargegifts.h"
#include "protocol/rechargereturn.h"
#include "server/Clock.h"
#include "server/Store.h"
#include "tests/OnServer.h"
#include "tests/kit/OwnRows.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

// Kinds of purchase as they stand in an order's number. once30 and plain6 cost 30 and 6; the packs
// get their price from the mall's table.
constexpr int once30 = 2, plain6 = 5, weekCard = 0, lifetimeCard = 23, rationPack = 1001, welcomePack = 1011, warlordPack = 1012;

// Plays both sides of a payment against a running server. prepare() opens an order as the game
// does, signedReport() writes what the payment firm would send, and post() delivers it over a real
// connection. What came of it is read from the player on the server. restart() leaves the buyer
// offline until buyer() is used again, which is how the tests report a payment to someone who is
// away.
class Payments : public OnServer {
protected:
    // The key is global to the server's code, so it outlives a test. keyBefore_ is initialised
    // before this body runs and thus still gets the former key, which the destructor puts back.
    Payments() { server::paymentKey = "the key"; }
    ~Payments() override { server::paymentKey = keyBefore_; }

    server::BareLine& buyer() { return line("graduate"); }
    bool prepare(int kind) {
        return buyer().ask<STRUCT_NCS_ROLE_PREPARE_PAY_RESPONSE>(STRUCT_NCS_ROLE_PREPARE_PAY_REQUEST{kind}).success;
    }
    int value(ROLE_ATTR_VALUES kind) {
        int found = 0;
        buyer().happen([&](server::Player& p, server::Answer&) { found = p.value(kind); });
        return found;
    }

    // Adds up the pieces, not the kinds, so that a test can tell whether a pack has come without
    // knowing its contents. Ingots are a value of the role and don't show here.
    int things() {
        int count = 0;
        buyer().happen([&](server::Player& p, server::Answer&) {
            for (const auto& [uuid, thing] : p.items()) count += thing.count;
        });
        return count;
    }

    // The signature covers the text in front of "&sig=". Role 7 buying plain6 gives
    // order=7_5_1_1&money=6. The second makes the order's number unique, so two purchases of one
    // kind need different ones.
    static std::string signedReport(int role, int kind, int money, int second = 1, const char* key = "the key") {
        const std::string text = format("order=%d_%d_1_%d&money=%d", role, kind, second, money);
        return text + "&sig=" + signatureOf(text, key);
    }
    // Whether the server says that the order is credited.
    bool post(const std::string& body) {
        const int s = socket(AF_INET, SOCK_STREAM, 0);
        const sockaddr_in at{.sin_family = AF_INET, .sin_port = htons(server().webPort()), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        EXPECT_EQ(connect(s, reinterpret_cast<const sockaddr*>(&at), sizeof at), 0);
        const std::string request = format("POST /pay HTTP/1.1\r\nContent-Length: %d\r\n\r\n%s", body.size(), body);
        EXPECT_EQ(write(s, request.data(), request.size()), std::ssize(request));
        // Twelve characters for "HTTP/1.1 200" and a closing zero. MSG_WAITALL collects all twelve
        // even if they come in pieces; any other status makes the result false.
        char status[13] = "";
        EXPECT_EQ(recv(s, status, 12, MSG_WAITALL), 12);
        close(s);
        return std::string(status) == "HTTP/1.1 200";
    }

private:
    const std::string keyBefore_ = server::paymentKey;
};

TEST_F(Payments, AnOrderIsCreditedOnceAlsoAfterARestart) {
    const int before = value(RV_YUANBAO);
    ASSERT_TRUE(prepare(plain6));
    const std::string report = signedReport(buyer().roleId(), plain6, 6);
    buyer().forget();
    EXPECT_TRUE(post(report));
    const std::vector<uint32_t> pushes = {MessageId::Activity, MessageId::VipLevelUp, MessageId::PayChannel11};
    EXPECT_EQ(buyer().ids({pushes.begin(), pushes.end()}), pushes);

    ASSERT_TRUE(prepare(plain6));    // an open order doesn't make an old report new
    // The repeated report is answered with 200 as well, since the order is credited, but adds
    // nothing. After three deliveries there are 60 ingots more, and the restart shows that the
    // server has stored which orders are done.
    EXPECT_TRUE(post(report));
    restart();
    EXPECT_TRUE(post(report));
    EXPECT_EQ(value(RV_YUANBAO), before + 60);
    EXPECT_EQ(value(RV_RECHARGED), 6);
}

TEST_F(Payments, OneWhoIsAwayGetsHisGoodsAndHisLevel) {
    const int before = value(RV_YUANBAO), role = buyer().roleId();
    ASSERT_TRUE(prepare(once30));
    restart();
    EXPECT_TRUE(post(signedReport(role, once30, 30)));
    // A second restart before anything is read, so the goods and the level must have been saved
    // when the report came in, not just held in memory.
    restart();
    EXPECT_EQ(value(RV_YUANBAO), before + 600);
    EXPECT_EQ(value(RV_VIP), 1);
    EXPECT_FALSE(prepare(once30));
}

TEST_F(Payments, WhatIsReportedWhileHeIsAwayCountsForThatDaysRebate) {
    constexpr int day = 86400;
    const int role = buyer().roleId();
    order("event open 729079");
    ASSERT_TRUE(prepare(once30) && prepare(plain6));
    EXPECT_TRUE(post(signedReport(role, once30, 30)));
    // Both orders were opened on the first day, and the second is reported a day later while he is
    // away. The new day must start from the 30 of the day before, without the 6 that came in
    // since.
    restart(day);
    EXPECT_TRUE(post(signedReport(role, plain6, 6)));
    EXPECT_EQ(buyer().last<STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUIEVERYDAY_INFO>().startTotal, 30);
}

TEST_F(Payments, WhatIsReportedWhileHeIsAwayCountsForThatDaysReward) {
    constexpr int day = 86400;
    const int role = buyer().roleId();
    order("event open 751019 14d");
    for (const int second : {1, 2}) {
        ASSERT_TRUE(prepare(plain6));
        if (second == 2) restart(day);
        EXPECT_TRUE(post(signedReport(role, plain6, 6, second)));
    }
    // Two days are counted, and the sum is 6 and not 12, because it holds today's payment alone.
    const auto state = buyer().last<STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_SEND_DATA>();
    EXPECT_EQ(state.days, 2);
    EXPECT_TRUE(state.recharged && state.rechargeSum == 6);
}

TEST_F(Payments, WhatIsReportedWhileHeIsAwayBringsThatDaysHammers) {
    constexpr int day = 86400;
    const int role = buyer().roleId();
    order("event open 755010");
    ASSERT_TRUE(prepare(weekCard));
    restart(day);
    EXPECT_TRUE(post(signedReport(role, weekCard, 12)));
    buyer().happen([](server::Player& p, server::Answer&) { EXPECT_EQ(p.role().activity.goldenEggCounter, 1); });
}

TEST_F(Payments, ATierOfTheCelebrationThatIsPaidInTheNextPeriodLeavesTheFirstOpen) {
    constexpr int week = 7 * 86400, firstTier = 100;
    const int role = buyer().roleId();
    ASSERT_TRUE(prepare(firstTier));
    EXPECT_TRUE(post(signedReport(role, firstTier, RoleAssist::getMoneyOfChongzhiType(CHONGZHI_TYPE{firstTier}, 0), 1)));
    ASSERT_TRUE(prepare(firstTier + 1));
    restart(week);
    // Brings him back in the new week before the report arrives, so that the second tier is
    // credited in the new period. The first tier, bought in the old one, must be open again there.
    buyer();
    EXPECT_TRUE(post(signedReport(role, firstTier + 1, RoleAssist::getMoneyOfChongzhiType(CHONGZHI_TYPE{firstTier + 1}, 0), 2)));
    EXPECT_TRUE(prepare(firstTier));
}

// Both have been paid before the server heard of either, and a third was cancelled.
TEST_F(Payments, TheSecondForAOneTimeOfferIsWorthItsMoney) {
    const int before = value(RV_YUANBAO), role = buyer().roleId();
    for (int i = 0; i < 3; ++i) ASSERT_TRUE(prepare(once30));
    // Closes one of the three orders and leaves two, as many as are paid.
    buyer().send(STRUCT_NC_ROLE_CANCEL_PAY{once30});
    EXPECT_TRUE(post(signedReport(role, once30, 30, 1)));
    EXPECT_EQ(value(RV_YUANBAO), before + 600) << "with the bonus of the first time";
    // The same report twice, credited once. It is worth 300, the plain ten for one without the
    // bonus, so 600 and 300 make 900.
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(post(signedReport(role, once30, 30, 2)));
    EXPECT_EQ(value(RV_YUANBAO), before + 900);
}

TEST_F(Payments, WhoWasAwayIsThankedAtHisNextLogin) {
    const int role = buyer().roleId();
    restart();
    for (const int second : {1, 2}) EXPECT_TRUE(post(signedReport(role, plain6, 6, second)));
    const auto thanks = buyer().heard<STRUCT_NCS_ROLE_VIPUP>();
    // Both payments come in one message with two rewards. The second login must not repeat it.
    ASSERT_EQ(thanks.size(), 1u);
    EXPECT_EQ(thanks.front().rewards.size(), 2u);
    EXPECT_TRUE(buyer().last<STRUCT_NS_ROLE_CHANNEL11_PAY_MONEY>().success);
    buyer().logIn();
    EXPECT_TRUE(buyer().heard<STRUCT_NCS_ROLE_VIPUP>().empty());
}

TEST_F(Payments, WhatWasOrderedYesterdayLeavesTodaysLimit) {
    constexpr int allowed = 3;
    const int role = buyer().roleId(), price = RoleAssist::getMoneyOfChongzhiType(CHONGZHI_TYPE{rationPack}, 0);
    ASSERT_TRUE(prepare(rationPack));
    // Taken before the day is skipped, so the order's number dates it to yesterday. Credited
    // today, it leaves today's three purchases untouched, and the fourth is the one refused.
    const int ordered = int(nowSeconds());
    order("skip 1d");
    EXPECT_TRUE(post(signedReport(role, rationPack, price, ordered)));
    for (int i = 0; i < allowed; ++i) EXPECT_EQ(buyer().order(format("pay %d", rationPack)), "") << i;
    EXPECT_FALSE(prepare(rationPack));
}

TEST_F(Payments, YesterdaysPackComesAlsoWhenTodaysWereReportedFirst) {
    const int role = buyer().roleId(), price = RoleAssist::getMoneyOfChongzhiType(CHONGZHI_TYPE{rationPack}, 0);
    const auto thingsFor = [&](int ordered) {
        const int before = things();
        EXPECT_TRUE(post(signedReport(role, rationPack, price, ordered)));
        return things() - before;
    };
    ASSERT_TRUE(prepare(rationPack));
    const int ordered = int(nowSeconds());
    wait(86400);
    ASSERT_TRUE(prepare(rationPack));
    const int ofPack = thingsFor(int(nowSeconds()));
    EXPECT_GT(ofPack, 0);
    // Together with the pack reported before, these two use up today's three. Yesterday's order
    // must still bring the full pack, because it is counted for its own day.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(buyer().order(format("pay %d", rationPack)), "");
    EXPECT_EQ(thingsFor(ordered), ofPack);
    EXPECT_EQ(thingsFor(ordered + 1), 0) << "one that wasn't ordered comes as ingots";
}

TEST_F(Payments, LastWeeksPackComesAlsoWhenThisWeeksWasBoughtFirst) {
    constexpr int secondWind = 203, itsKind = 3012, price = 30;
    const auto orderPack = [&] {
        // Puts the pack on offer for this player first; the order for its kind follows from that.
        EXPECT_EQ(buyer().order(format("pack %d", secondWind)), "");
        EXPECT_TRUE(prepare(itsKind));
        return int(nowSeconds());
    };
    const auto thingsFor = [&](int ordered) {
        const int before = things();
        EXPECT_TRUE(post(signedReport(buyer().roleId(), itsKind, price, ordered)));
        return things() - before;
    };
    const int lastWeek = orderPack();
    wait(7 * 86400);
    const int ofPack = thingsFor(orderPack());
    EXPECT_GT(ofPack, 0);
    EXPECT_EQ(thingsFor(lastWeek), ofPack);
}

TEST_F(Payments, AMonthCardOfAValueRunBringsItsGiftAlsoAfterTheRun) {
    constexpr int event = 729006, monthCard = 1;
    const int role = buyer().roleId(), price = RoleAssist::getMoneyOfChongzhiType(CHONGZHI_TYPE{monthCard}, 0);
    const auto gifts = [&] {
        return std::ranges::count_if(buyer().heard<STRUCT_NS_ROLE_MAIL_ADD>(),
                                     [](const auto& m) { return m.mail.title == "Value month card"; });
    };
    order(format("event open %d 1d", event));
    ASSERT_TRUE(prepare(monthCard));
    const int ordered = int(nowSeconds());
    wait(2 * 86400);
    buyer().forget();
    // Only the first report matches the order, which was opened while the event ran. The second, a
    // second later, belongs to no order and must bring no further gift.
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(post(signedReport(role, monthCard, price, ordered + i)));
    EXPECT_EQ(gifts(), 1);
}

// He has ordered on neither of these days.
TEST_F(Payments, AChangedGameBuysNoMoreThanADayAllows) {
    const int role = buyer().roleId(), price = RoleAssist::getMoneyOfChongzhiType(CHONGZHI_TYPE{rationPack}, 0);
    ASSERT_TRUE(prepare(rationPack));
    // One report for each of the last three days, on which nothing was ordered. With no order to
    // match they count for today and use up its three packs.
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(post(signedReport(role, rationPack, price, int(nowSeconds()) - 86400 * (i + 1))));
    EXPECT_FALSE(prepare(rationPack));

    wait(86400);
    ASSERT_TRUE(prepare(rationPack));    // but doesn't pay
    const int ordered = int(nowSeconds());
    wait(86400);
    // One of the four matches yesterday's order and is counted there. The other three fall on
    // today, whose limit is then reached.
    for (int i = 0; i < 4; ++i) EXPECT_TRUE(post(signedReport(role, rationPack, price, ordered + i)));
    EXPECT_FALSE(prepare(rationPack)) << "only one was ordered yesterday";
}

// It was open when the server didn't note the days yet.
TEST_F(Payments, AnOrderOfAnOlderWorldLeavesTodaysLimit) {
    const int role = buyer().roleId(), price = RoleAssist::getMoneyOfChongzhiType(CHONGZHI_TYPE{rationPack}, 0);
    // The server has to be down while its store is written to, or it could save its own state over
    // the entry. The entry holds kind and price but no day.
    running.reset();
    server::Store(files::writablePath() + store + ".db")
        .write({{format("zone 1 player %d", role), {{"payorders", format("[%d %d] [] []", rationPack, price)}}}});
    const int ordered = int(nowSeconds());
    restart(86400);
    buyer();
    EXPECT_TRUE(post(signedReport(role, rationPack, price, ordered)));
    for (int i = 0; i < 3; ++i) EXPECT_EQ(buyer().order(format("pay %d", rationPack)), "") << i;
    EXPECT_FALSE(prepare(rationPack));
}

// The second costs more, and he has had all that he may buy before either is reported.
TEST_F(Payments, AnEarlierOrderLeavesTheNextOneOpen) {
    OwnRows<MallTableData> rows;
    MallTableData& pack = rows.add(301);
    pack.tab = mall::Packs, pack.itemId = 728011, pack.currency = mall::Money, pack.rechargeKind = rationPack;
    pack.limitKind = 1, pack.limit = 2, pack.prices = {7, 12};
    // Each round opens an order and then buys the pack by another way, so the two open orders
    // stand at different prices, 7 and 12, and the limit of 2 is used up before either is
    // reported.
    for (int bought = 0; bought < 2; ++bought) {
        ASSERT_TRUE(prepare(rationPack));
        EXPECT_EQ(buyer().order(format("pay %d", rationPack)), "");
    }
    const auto ingotsFor = [&](int price) {
        const int before = value(RV_YUANBAO);
        // The price also serves as the second, which gives the two reports different numbers. The
        // report for 7 pays ten ingots for one, thus 70, and must not close the order for 12.
        EXPECT_TRUE(post(signedReport(buyer().roleId(), rationPack, price, price)));
        return value(RV_YUANBAO) - before;
    };
    EXPECT_EQ(ingotsFor(7), 70) << "in the place of the pack";
    EXPECT_EQ(ingotsFor(12), 60) << "among its goods";
}

TEST_F(Payments, ReportsThatDontFitChangeNothing) {
    const int before = value(RV_YUANBAO), role = buyer().roleId(), other = line("comrade").roleId(), rival = 1001;
    ASSERT_TRUE(prepare(once30));
    std::string altered = signedReport(role, once30, 30);
    // Changes the second after signing, so the text no longer fits its signature.
    altered.replace(altered.find("_1_1"), 4, "_1_2");
    // Reports with a wrong signature or none, with a sum or a kind that doesn't fit the open
    // order, and for players who have ordered nothing. The order for once30 is open, so its
    // absence can't be why they are refused.
    for (const std::string& report :
         {signedReport(role, once30, 30, 1, "another key"), signedReport(role, once30, 30, 1, ""), altered,
          signedReport(role, once30, 1), signedReport(role, once30, 0), signedReport(role, plain6, 30),
          signedReport(other, 1999, 1), signedReport(rival, once30, 30), signedReport(role + 99, once30, 30),
          format("order=%d_2_1_1&money=30", role), std::string("&sig=")})
        EXPECT_FALSE(post(report)) << report;
    EXPECT_EQ(value(RV_YUANBAO), before);
    EXPECT_EQ(value(RV_RECHARGED), 0);
}

TEST_F(Payments, WithoutAKeyNoOrderIsTaken) {
    ASSERT_TRUE(prepare(plain6));
    // Taken away while an order is open, to check both ends: the report doesn't count any more,
    // and no new order is opened that couldn't be credited.
    server::paymentKey = "";
    EXPECT_FALSE(post(signedReport(buyer().roleId(), plain6, 6, 1, "")));
    EXPECT_FALSE(prepare(plain6));
}

TEST_F(Payments, OnlyWhatHeMayBuyOpensAnOrder) {
    for (const int kind : {-1, 17, 38, 1999, warlordPack}) EXPECT_FALSE(prepare(kind)) << kind;
    // Each kind is bought as often as it may be, and the next order is refused. A day later the
    // daily pack is free again, while the one sold once per player is not.
    for (const auto& [kind, times] : {std::pair{lifetimeCard, 1}, {welcomePack, 1}, {rationPack, 3}}) {
        for (int i = 0; i < times; ++i) EXPECT_EQ(buyer().order(format("pay %d", kind)), "");
        EXPECT_FALSE(prepare(kind)) << kind;
    }
    order("skip 1d");
    EXPECT_TRUE(prepare(rationPack));
    EXPECT_FALSE(prepare(welcomePack));
}

TEST_F(Payments, APackThatHasLeftTheTableIsPaidOutInIngots) {
    const int before = value(RV_YUANBAO), price = RoleAssist::getMoneyOfChongzhiType(CHONGZHI_TYPE{rationPack}, 0);
    ASSERT_TRUE(prepare(rationPack));
    // An empty table takes the place of the real one after the order was opened. The price is read
    // before that, while the pack's row is still there.
    const OwnRows<MallTableData> none;
    EXPECT_TRUE(post(signedReport(buyer().roleId(), rationPack, price)));
    EXPECT_EQ(value(RV_YUANBAO), before + price * 10);
}

TEST_F(Payments, WhatIsReportedAfterItsEventIsPaidOutInIngots) {
    constexpr int loginPrivilege = 30, cake = 18;
    for (const auto& [kind, event] : {std::pair{loginPrivilege, 752066}, {cake, 752052}}) {
        order(format("event open %d 7d", event));
        ASSERT_TRUE(prepare(kind));
        order(format("event close %d", event));
        const int before = value(RV_YUANBAO), price = RoleAssist::getMoneyOfChongzhiType(CHONGZHI_TYPE{kind}, 0);
        EXPECT_TRUE(post(signedReport(buyer().roleId(), kind, price)));
        // The event is closed before the report, so the money comes back as ingots at ten for one.
        // At least that much is asked for, since a payment may bring other ingots as well.
        EXPECT_GE(value(RV_YUANBAO), before + price * 10) << kind;
    }
}

TEST_F(Payments, ACardThatStillRunsGetsLonger) {
    const auto buyCard = [&] {
        EXPECT_EQ(buyer().order(format("pay %d", weekCard)), "");
        return buyer().last<STRUCT_NS_ROLE_ACTIVITY_UPDATE>().activity.weekCardTime;
    };
    const int first = buyCard();
    order("skip 3d");
    // Seven days are added to the end of the running card. Counted from the purchase on the third
    // day, the end would move by 3 days only. Days are compared because the two purchases don't
    // fall on the same second.
    EXPECT_EQ(server::dayOf(buyCard()), server::dayOf(first) + 7);
}

}    // namespace
