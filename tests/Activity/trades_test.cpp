// The two merchants in the city's streets, and what happy points buy.
#include "tests/Activity/Events.h"

#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "protocol/merchant.h"

namespace {

// Visits both merchants and the happy points page as a player would, and compares the screen with
// RoleDrawEvents, where the client keeps what it knows of them. The greet functions ask the server
// for a shop and give it half a second to appear; trade() then goes through the choice and its
// confirmation. The events have to be opened first, since a greeting to a closed one only brings a
// message. Flags for a merchant who is there and for a shop that is open are checked apart, as
// they end at different times.
class Trades : public Events {
protected:
    static constexpr int mysterious = 753009, walking = 753038, happyPoints = 753051;
    // The refresh cost has to agree with what the server takes: five paid refreshes bring 1000
    // ingots down to 850.
    static constexpr int chickenLeg = 99, refreshCost = 30;

    static RoleDrawEvents& state() { return role<RoleDrawEvents>(); }
    static bool waits() { return state().walkShopFlags[2]; }
    void greetMysterious() { mainScene().NCAskActivityMallLastTime(), play::wait(0.5f); }
    void greetWalking() { mainScene().NCAskWalkMallOpen(), play::wait(0.5f); }
    void trade(int number = 1) {
        tap("duihuan", number);
        play::wait(0.5f);
        tap("queding");
        settle();
    }
};

}    // namespace

TEST_F(Trades, TheMysteriousMerchantTradesUpToHisLimit) {
    open(mysterious);
    EXPECT_TRUE(state().mysteryMerchantFlag && state().mysteryMerchantShown);
    // Without silver the goods in row 4 can't be paid for, whatever the player started with.
    setValue(RV_SILVER, 0);
    greetMysterious();
    EXPECT_EQ(count("duihuan"), 8);
    tap("duihuan", 4);
    EXPECT_TRUE(says("ACTIVITY_MALL_HAVE_NOT_THING"));
    order("give 98 20");
    // Each trade takes the first row and brings three, so five make 15. The row then moves to the
    // eighth and last place, and a sixth call would trade other goods.
    for (int i = 0; i < 5; ++i) trade();
    EXPECT_EQ(held(chickenLeg), 15);
    EXPECT_EQ(text("shengyushuliang", 8), "0") << "what is sold out goes last";
    EXPECT_FALSE(enabled("duihuan", 8));
    tap("guanbi");
    play::wait(0.5f);
    // Closing the shop ends only the shown flag. The merchant himself stays until the event
    // closes, so the hub still leads to him, and the goods sold out are still sold out.
    EXPECT_FALSE(state().mysteryMerchantShown);

    toLimitedHub();
    tap("MysteryMall");
    play::wait(0.5f);
    EXPECT_EQ(text("shengyushuliang", 8), "0");
    close(mysterious);
    EXPECT_FALSE(state().mysteryMerchantFlag);
    mainScene().enterMainPage();
    greetMysterious();
    EXPECT_TRUE(says("ACTIVITY_CLOSED"));
    EXPECT_FALSE(shown("ActivityMall"));
}

TEST_F(Trades, TheWalkingMerchantWaitsWhileHisShopIsOpen) {
    open(walking);
    greetWalking();
    EXPECT_TRUE(waits());
    EXPECT_EQ(count("duihuan"), 6);
    tap("ActivityMallNew.guanbi");
    play::wait(0.5f);
    EXPECT_FALSE(waits());
    EXPECT_FALSE(state().walkShopFlags[1]);

    // Leaving for the main page doesn't go through the shop's own button, yet it has to clear the
    // flag in the same way.
    greetWalking();
    mainScene().enterMainPage();
    play::wait(0.5f);
    EXPECT_FALSE(waits()) << "however it was closed";

    // The level is read from the table, so the test follows a change of the data. One level below
    // it is refused, and the message names the level needed.
    const int level = ActivityTableData::getById(walking)->level;
    setValue(RV_LEVEL, level - 1);
    greetWalking();
    EXPECT_TRUE(play::reads(textOf("WALKMALL_LEVEL", level)));
}

TEST_F(Trades, OtherGoodsAreFreeTwiceADayAndPaidFiveTimes) {
    open(walking);
    greetWalking();
    const auto renew = [&] { tap("refresh"), play::wait(0.5f); };
    // These two are free, so the next one is the first that costs ingots.
    renew(), renew();
    setValue(RV_YUANBAO, refreshCost);
    renew();
    EXPECT_TRUE(says("WALKMALL_NOMONEY")) << "he needs more than it costs";
    setValue(RV_YUANBAO, 1000);
    // Every paid refresh asks for a confirmation, which the free ones didn't. After the fifth
    // neither the free nor the paid label is left.
    for (int i = 0; i < 5; ++i) renew(), confirm();
    EXPECT_EQ(ingots(), 1000 - 5 * refreshCost);
    EXPECT_FALSE(shown("NodeFree") || shown("NodeGold"));
    renew();
    EXPECT_TRUE(says("WALKMALL_REFRESH_MAX"));
    order("skip 1d");
    EXPECT_EQ(text("freetime"), "2/2");
}

// The device's clock doesn't count, and a piece in use is held but can't be given.
TEST_F(Trades, TheWalkingMerchantRefusesWhatCannotBe) {
    open(walking);
    greetWalking();
    // Pushes a refusal as if the server had sent it, for the goods that come first in the client's
    // list. The count of used trades must stay at 0.
    const auto answer = [&](int result) {
        server().push(STRUCT_NS_ACTIVITY_WALKSHOP_DUIHUAN{state().walkShop.goods.begin()->first, result});
        play::wait(0.1f);
    };
    answer(-2);
    EXPECT_TRUE(says("WALKMALL_NOTIME"));
    answer(-3);
    EXPECT_TRUE(says("WALKMALL_NONEED"));
    EXPECT_EQ(state().walkShop.goods.begin()->second.used, 0);
    // Moves the beginning 30 days back in the client's own state, so that the shop has run out by
    // its dates while the event is still open.
    state().walkShop.beginTime -= 30 * 86400;
    tap("duihuan");
    EXPECT_TRUE(says("WALKMALL_CLOSED"));
}

TEST_F(Trades, HappyPointsBuyUpToEachLimitAndSocksOpen) {
    open(happyPoints);
    recharge(pay98);
    EXPECT_TRUE(Role::self()->hasActivityNotification(HubEntry::HappyPoints));
    toHub();
    tap("HappyPoint");
    EXPECT_FALSE(Role::self()->hasActivityNotification(HubEntry::HappyPoints));
    EXPECT_EQ(text("CoinNum"), "x0");
    play::wait(2);
    // A sock comes for every ¥30: 98 makes three and leaves 8, so 22 are missing for the fourth.
    // The counter starts from x0 and rises to x3 while he watches.
    EXPECT_EQ(text("CoinNum"), "x3");
    EXPECT_EQ(text("MoneyNum"), "22");
    // Each yuan brings ten points, 980 for 98, and the daily gift adds 50.
    EXPECT_EQ(text("HappyPoint.Num1"), "980");
    tap("lingquBtn");
    EXPECT_EQ(text("HappyPoint.Num1"), "1030");
    EXPECT_FALSE(enabled("lingquBtn")) << "once a day";

    const auto buy = [](int number) { tap("getBtn", number), play::wait(0.5f), tap("OK"), play::wait(2); };
    buy(6), buy(6);
    EXPECT_EQ(text("HappyPointCCB.Num1", 6), "2/3");
    // Two of three are bought, so it is the points that stop the third and not the limit.
    tap("getBtn", 6);
    EXPECT_TRUE(says("HappyPoint_jifenbuzu"));

    tap("gaishu");
    play::wait(2);
    EXPECT_EQ(count("BagGiftOpenInfoCCB"), 3);
    // The first sock is already open, and these two taps open the other two. The next try finds
    // none and names the 22 yuan that are missing.
    tap("OpenMoreBtn"), play::wait(2);
    tap("OpenMoreBtn"), play::wait(2);
    tap("sure2Btn"), play::wait(0.5f);
    tap("gaishu");
    EXPECT_TRUE(play::reads(textOf("HappyPoint_libaobuzu", 22)));

    recharge(pay30);    // a sock that he sees, and never opens
    toEntry(toHub, "HappyPoint");
    // The wait lets him see the new sock, so that the client could remember it. If that lasted
    // into the next run, the counter there would start at x1.
    play::wait(2);
    close(happyPoints);
    mainScene().enterMainPage(), play::wait(0.5f);
    order("skip 1d");
    open(happyPoints);
    recharge(pay30);
    toHub();
    tap("HappyPoint");
    EXPECT_EQ(text("CoinNum"), "x0") << "the next run's first sock is a new one";
}
