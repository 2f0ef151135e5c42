// Offers that pay back what was recharged, and gifts for levels and for spending.
#include "tests/Activity/Events.h"

#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "protocol/mail.h"

namespace {

// Plays through offers whose rewards hang on money paid, ingots spent or levels reached, and
// checks the figures on the page against the purse and the mail. A test opens an event, pays, and
// walks from the main page through a hub to the event's own page. Two events belong together:
// shares gained in sharedFund are what fundDays later pays out, so they have to run in that order.
class PaidBack : public Events {
protected:
    static constexpr int sharedFund = 753030, fundDays = 753031, moneyTree = 753034, iceGift = 216, levelRush = 753067,
                         spending = 753060;
    static constexpr int monthCard = 1;

    void toMain(const char* entry) {
        mainScene().enterMainPage(), play::wait(0.5f);
        toHub();
        tap(entry);
        play::wait(0.5f);
    }
    void toFund() { toMain("jijin"); }
    void toLimited(const char* entry) {
        mainScene().enterMainPage(), play::wait(0.5f);
        toLimitedHub();
        tap(entry);
        play::wait(0.5f);
    }
    // The answer of gotAGift is dropped, so a test that must know how much gold came has to
    // compare the purse.
    static void waitForGold() { play::wait(2), gotAGift(); }
};

}    // namespace

TEST_F(PaidBack, ARechargeBuysSharesAndIsCelebratedLater) {
    // The report is looked up in the log, so the threshold is lowered to let it in and is raised
    // again after the check.
    log.least = Level::Info;
    recharge(pay6);
    EXPECT_FALSE(log.has("JijinChongzhi")) << "no fund runs";
    open(sharedFund);
    recharge(pay98);
    EXPECT_TRUE(log.has("reports JijinChongzhi: 98"));
    log.least = Level::Error;

    toFund();
    EXPECT_EQ(text("my_money"), "98");
    play::wait(3.5f);
    EXPECT_TRUE(says("ACTIVITY_JIJIN_CHONGZHI_REWARD_SUCCESS"));
    toFund();
    play::wait(3.5f);
    EXPECT_FALSE(says("ACTIVITY_JIJIN_CHONGZHI_REWARD_SUCCESS")) << "once";
}

TEST_F(PaidBack, TheFundGrowsAndPaysInFourParts) {
    order("skip 5d");    // to Monday
    order("skip 14h");
    order(format("event open %d 7d", sharedFund));
    recharge(pay98);
    toFund();
    const std::string before = text("Total_Money");
    play::wait(9);
    EXPECT_GT(text("Total_Money"), before) << "it rolls while he looks";
    EXPECT_FALSE(enabled("lingquBtn")) << "the fund hasn't grown enough for free shares";

    order("skip 6d");
    order("skip 14h");
    logInAgain();
    toFund();
    EXPECT_TRUE(shown("beishu_max"));
    for (int i = 0; i < 5; ++i) tap("lingquBtn");
    EXPECT_TRUE(shown("gift_over"));
    // The taps bring 300 free shares on top of the 98 bought. Free ones don't count towards the
    // limit, so 2000 - 98 leaves 1902. At the highest rate a share pays six: 398 * 6 = 2388.
    EXPECT_EQ(text("my_money"), "398");
    EXPECT_EQ(text("max_money"), "1902") << "he has bought 98 of 2000";
    EXPECT_EQ(text("get_money"), "2388");

    order("skip 10h");
    order(format("event open %d 28d", fundDays));
    toFund();
    const int purse = ingots();
    // A quarter of 2388. Parts that he misses add up: after three more weeks 3 * 597 = 1791 wait
    // for him, and with this first part he has had the whole.
    EXPECT_EQ(text("each_money"), "597");
    tap("lingqu");
    EXPECT_EQ(ingots(), purse + 597);
    EXPECT_TRUE(shown("countDownNode"));
    order("skip 21d");    // two Mondays that he misses
    EXPECT_EQ(text("Now_money"), "1791");
    tap("lingqu");
    EXPECT_EQ(ingots(), purse + 2388);
    EXPECT_TRUE(shown("get_over"));
}

TEST_F(PaidBack, TheMoneyTreeGivesAllItsGold) {
    open(moneyTree);
    toLimited("MoneyTree");
    tap("MoneyTreeClick");
    waitForGold();
    tap("MoneyTreeClick");
    EXPECT_TRUE(says("MONEY_TREE_TAKED_GIFT"));
    recharge(pay98);
    EXPECT_EQ(text("MoneyNum"), "98/1000");
    EXPECT_TRUE(shown("MoneyTreeLv2"));

    order("skip 5d");    // the first day of the harvest has passed
    logInAgain();
    toLimited("MoneyTree");
    const int purse = ingots();
    // In all 98 * 4 = 392 is due, taken in two harvests of 196. The 30 paid during the harvest
    // don't raise it; the 360 are what that recharge itself brings.
    EXPECT_EQ(text("KSHJBCount"), "196");
    recharge(pay30);
    EXPECT_TRUE(shown("ShouHuo")) << "a late recharge leaves the harvest where it is";
    EXPECT_EQ(ingots(), purse + 360);
    tap("ChargeBtn");
    waitForGold();
    EXPECT_FALSE(enabled("ChargeBtn"));
    order("skip 1d");    // and he still looks at it
    tap("ChargeBtn");
    waitForGold();
    EXPECT_EQ(ingots(), purse + 360 + 98 * 4);
    EXPECT_EQ(text("SYJBCount"), "0");
}

// He pays, and takes nothing of what that brings. Without a payment there is nothing to send.
TEST_F(PaidBack, WhatHeHasNotTakenInTimeComesByMail) {
    constexpr int happyPoints = 753051, treasureHunt = 753033, oracle = 756040, dailyRecharge = 751019;
    for (const int event :
         {happyPoints, moneyTree, treasureHunt, oracle, dailyRecharge, rebate, dailyRebate, rechargeDays, fundDays, skyGifts}) {
        SCOPED_TRACE(event);
        for (const bool pays : {false, true}) {
            open(event == fundDays ? sharedFund : event);
            if (pays) recharge(pay98);
            // The fund has to run first, for the shares. It is closed before the mails are
            // counted, so whatever its own end may send stays out of the count.
            if (event == fundDays) close(sharedFund), open(event);
            const size_t mails = Role::self()->mails.size();
            close(event);
            // Here pays counts as 0 or 1: a run without a payment sends nothing, a run with one
            // sends a single mail. A failure stops the test at once, because the code below reads
            // the last mail and needs it to be there.
            ASSERT_EQ(Role::self()->mails.size(), mails + pays);
        }
        const ROLE_MAIL_INFO& mail = Role::self()->mails.rbegin()->second;
        EXPECT_EQ(mail.title, ActivityTableData::getById(event)->title);
        EXPECT_FALSE(mail.annexes.empty());
    }
    order(format("event open %d 5d", dailyRecharge));
    recharge(pay98);
    const size_t mails = Role::self()->mails.size();
    order("skip 1d");
    EXPECT_EQ(Role::self()->mails.size(), mails + 1) << "of a day that is over";
    // Nothing was paid on the day that ends here, so no second mail comes.
    order("skip 1d");
    EXPECT_EQ(Role::self()->mails.size(), mails + 1);
}

TEST_F(PaidBack, TheDailyRechargeIsMarkedUntilItsRewardIsTaken) {
    const auto marked = [] { return Role::self()->hasActivityNotification(HubEntry::DailyFirstRecharge); };
    open(751019);
    recharge(pay6);
    toEntry(toLimitedHub, "meirishouchong");
    EXPECT_TRUE(marked());
    tap("lingquBtn");
    settle();
    EXPECT_FALSE(marked());
}

TEST_F(PaidBack, WhoIsTooYoungForATreeGetsNoneOfItsGold) {
    open(moneyTree);
    recharge(pay98);
    // The level falls after the payment, so what he paid is on record and his level at the close
    // decides.
    setValue(RV_LEVEL, 1);
    const size_t mails = Role::self()->mails.size();
    close(moneyTree);
    EXPECT_EQ(Role::self()->mails.size(), mails);
}

TEST_F(PaidBack, TheIceGiftGivesTwice) {
    open(iceGift);
    toMain("IceGift");
    tap("buy");
    EXPECT_TRUE(says("ACTIVITY_ICEGIFT_BUYTIPS"));
    tap("Recharge");
    settle();
    EXPECT_EQ(moneyTaken(), 40);
    // Once he has paid, this button stands for the second gift, which comes after three days,
    // while the other one hands out the first at once.
    tap("buy");
    EXPECT_FALSE(gotAGift()) << "the ice holds";
    tap("Recharge");
    EXPECT_TRUE(gotAGift());
    EXPECT_FALSE(enabled("Recharge"));
    order("skip 3d");
    EXPECT_TRUE(Role::self()->hasActivityNotification(HubEntry::IceGift));
    toMain("IceGift");
    tap("buy");
    EXPECT_TRUE(gotAGift());
    EXPECT_FALSE(enabled("buy"));
}

TEST_F(PaidBack, TheMonthCardAlsoPaysForEarlierLevels) {
    open(levelRush);
    toLimited("Chongjilibao");
    EXPECT_EQ(count("Activity_monthExclusive_CCB"), 8);
    const int purse = ingots();
    tap("lingquBtn");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(ingots(), purse) << "the ingots are the card's";
    recharge(monthCard);
    // Read after the card is bought, so that ingots from the recharge itself aren't counted. The
    // first level then adds the card's 30, and the next gives its own gift together with the
    // card's 40.
    const int withCard = ingots();
    EXPECT_EQ(text("progress"), "15/15") << "the first level has something again";
    tap("lingquBtn");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(ingots(), withCard + 30);
    tap("lingquBtn");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(ingots(), withCard + 70) << "both at once";

    // The reply names a level but carries no rewards, and the page must go on offering that level.
    server().push(STRUCT_NCS_ROLE_GET_LIMITLEVEL_GIFT_RTN{.level = 35});
    play::wait(0.1f);
    EXPECT_EQ(text("progress"), "35/35") << "a refusal marks nothing";
}

TEST_F(PaidBack, SpendingCountsWhereverItIsDone) {
    open(spending);
    // The ingots are spent on the server without a visit to a shop. The 120 fill the first goal,
    // which shows no more than 100/100, and count as 120/500 towards the second.
    server().happen([](server::Player& p, server::Answer& a) { EXPECT_TRUE(pay(p, {server::ingots(120)}, a)); });
    toLimited("totalCost");
    EXPECT_EQ(text("progress"), "100/100");
    EXPECT_EQ(text("progress", 2), "120/500");
    tap("lingquBtn");
    EXPECT_TRUE(gotAGift());
    // Once claimed, the first goal moves down to the fifth place, and the first button now belongs
    // to the unfinished goal of 500.
    EXPECT_EQ(text("progress", 5), "100/100");
    EXPECT_FALSE(enabled("lingquBtn"));
}
