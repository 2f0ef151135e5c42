// The mall as a player uses it: paying money, props and their limits, the sale, cards, VIP levels and the first recharge.
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/calls/Activity.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Page.h"
#include "Classes/public/names/TaskType.h"
#include "app/play/Eye.h"
#include "protocol/shenbing.h"
#include "server/BareLine.h"
#include "server/Web.h"
#include "tests/Shop/Shopping.h"

namespace {

using Texts = std::vector<std::string>;

// Ids under which the tests count and hand out items. They have to match the rows the mall lists
// by name, since a test picks "Green Token" by its label and then counts it with held(greenToken).
constexpr int bun = 98, greenToken = 10, purpleToken = 133, marchingOrder = 93, amethyst = 100, boxOfChoice = 5003, sword = 10001;
// The number in each name is the price in money. After once30 is bought its offer leaves the
// recharge pane, so the list of prices shrinks from 12 to 11; plain6 can be bought again.
constexpr CHONGZHI_TYPE plain6{5}, once30{2};

// Plays the mall through its screens: order() arranges the world, open() and choose() lead to a
// dialog, confirm() presses its button, and the checks read the role, the shown texts and the
// money the phone took. The waits let animations and the server's answers through, so a check
// placed before them would still see the old state. Where a test sends a request itself, it asks
// whether the server refuses what the screen no longer offers.
class Mall : public Shopping {
protected:
    // Starts from the city, where the recharge button is. The wait comes before the tab is tapped
    // because the tabs belong to the mall that is just opening. Without a tab the mall stays on
    // the pane it opens with.
    static void open(const char* tab = nullptr) {
        tap("MainRecharge");
        play::wait(0.6f);
        if (tab) tap(tab);
    }
    // Finds the goods by label, so a test doesn't depend on their order. Places count from 1 and 0
    // means that the name isn't listed. The assertion leaves only this helper; the test that
    // called it goes on.
    static void choose(const char* name) {
        const int place = placeOf(name, "MallItemLayer.Name");
        ASSERT_NE(place, 0) << name;
        tap("MallItemLayer.BuyBtn", place);
        play::wait(0.4f);
    }
    static void confirm(const char* button = "QueDing") {
        tap(button);
        play::wait(0.5f);
    }
    // The mishap comes between the server's consent and the phone's report.
    static void payAfter(const std::function<void()>& mishap, CHONGZHI_TYPE kind) {
        // A reference into the phone's table, so that assigning to it replaces the answer to
        // "Recharge". The former answer is copied first; had it been taken by reference, the
        // wrapper would call itself.
        auto& method = simulatedPhone().methods["Recharge"];
        const auto recharge = method;
        method = [&](const SimulatedPhone::Arguments& order) {
            mishap();
            return recharge(order);
        };
        doBuy(kind);
        play::wait(1);
        // The wrapper holds references to locals of this call, so it must be gone before the
        // helper returns. The wait above has to be long enough for the order to pass the server
        // and reach the phone.
        method = recharge;
    }
    // The event is opened before the mall, so that the mall comes up with the sale in it. Callers
    // read the list of goods straight away, without tapping a tab.
    void openSale() {
        order("event open 728049");
        open();
    }
};

// ================================================================ Money

TEST_F(Mall, ThePhoneGetsTheOrderAsTheFirmWantsIt) {
    doBuy(CHONGZHI_TYPE{8});
    // Read right after the purchase because the second is part of the order's number. A wait
    // before it could put the expected number one second ahead of the real one.
    const int64_t second = TimeOffSetManager::getServerUTCSecond();
    play::wait(0.1f);
    const int role = AccountData::s_iRoleID;
    const auto& calls = simulatedPhone().calls;
    // Searched from the end to get the latest order, whatever the phone was asked before.
    const auto call = std::find_if(calls.rbegin(), calls.rend(), [](const std::string& c) { return c.starts_with("Recharge"); });
    ASSERT_NE(call, calls.rend());
    // The order's number joins role, kind, 1 and second, so role 7 buying kind 8 at second 500
    // gives 7_8_1_500. The payment reports name the order in the same form.
    EXPECT_EQ(*call, format(R"(Recharge %d_8_1_%d 1 30 8 Goods for 30 yuan Ingots and goods for your realm 1 %d Zhao Yun %d  )"
                            R"({"payType":8,"channel":"wrux","roleid":%d} 0)",
                            role, second, value(RV_LEVEL), role, role));
}

TEST_F(Mall, APaymentThatDoesNotComeAboutChangesNothing) {
    const int before = ingots();
    open();
    // Silence is the hard one: no answer comes that could take the waiting layer away, and yet it
    // must be gone after 1.1 seconds, or the player couldn't touch the game any more.
    for (const auto answer : {SimulatedPhone::Refusal, SimulatedPhone::Cancel, SimulatedPhone::Silence}) {
        simulatedPhone().payment = answer;
        tap("MallRechargeCCB.BuyBtn");
        play::wait(1.1f);
        EXPECT_FALSE(mainScene().isWaittingLayerOn());
    }
    // From here on the phone would pay, so the zero at the end proves that these three orders were
    // stopped before they got to it.
    simulatedPhone().payment = SimulatedPhone::Success;
    doBuy(plain6, 1);    // a game that names a price of its own
    play::wait(0.3f);
    // The server opens no order of this kind. The player is told so with the offline text, and the
    // phone isn't asked.
    doBuy(CHONGZHI_TYPE{17});
    play::wait(0.3f);
    EXPECT_TRUE(play::reads(textOf("PAYSERVER_OFFLINE")));
    expectError("kind 1999 is not for sale");
    doBuy(CHONGZHI_TYPE{1999});
    EXPECT_FALSE(mainScene().isWaittingLayerOn());

    EXPECT_EQ(ingots(), before);
    EXPECT_EQ(moneyTaken(), 0);
    // The list still has its 12 offers; had a failed payment been booked as a purchase, a one-time
    // offer would be missing from it.
    EXPECT_EQ(all("MallRechargeCCB.Price").size(), 12u);
}

TEST_F(Mall, ThePhoneIsAskedOnlyForTheOrderThatTheServerHasOpened) {
    doBuy(plain6);
    doBuy(CHONGZHI_TYPE{9});    // while the first is due
    play::wait(1.1f);
    // Cleared so that any call recorded below must come from the pushed consent. No order is due
    // at that moment, and a consent that belongs to none must not start a payment. The 6 taken are
    // those of the first order; the second was dropped while the first was due.
    simulatedPhone().calls.clear();
    server().push(STRUCT_NCS_ROLE_PREPARE_PAY_RESPONSE{true});
    play::wait(0.2f);
    EXPECT_TRUE(simulatedPhone().calls.empty());
    EXPECT_EQ(moneyTaken(), 6);

    expectError("");
    // The reply arrives but carries no verdict. It has to count as a refusal that the player gets
    // to see, rather than leave the order pending.
    server().answer([](server::Player&, const STRUCT_NCS_ROLE_PREPARE_PAY_REQUEST&, server::Answer& a) { a.empty(); });
    doBuy(plain6);
    play::wait(0.2f);
    EXPECT_TRUE(play::reads(textOf("PAYSERVER_OFFLINE")));
}

TEST_F(Mall, TwoPurchasesInOneSecondTakeMoneyOnce) {
    const int before = ingots();
    // Waits for the clock to turn, so that both purchases, a quarter of a second apart, fall into
    // the same second. They then have the same order number, which is the case under test; begun
    // late in a second, they could get two numbers and both be paid.
    for (const int64_t second = TimeOffSetManager::getServerUTCSecond(); second == TimeOffSetManager::getServerUTCSecond();)
        play::wait(0.02f);
    for (int i = 0; i < 2; ++i) {
        doBuy(plain6);
        play::wait(0.25f);
    }
    EXPECT_EQ(moneyTaken(), 6);
    EXPECT_EQ(ingots(), before + 60);
}

TEST_F(Mall, WhatIsPaidWhileTheLineIsCutIsThereAfterTheReconnect) {
    const int before = ingots();
    open();
    // The cut falls after the server has opened the order, so the phone takes the 30 while the
    // game can't hear of the goods. The ingots therefore stay as they were until the reconnect.
    payAfter([&] { server().cut(); }, once30);
    EXPECT_EQ(moneyTaken(), 30);
    EXPECT_EQ(ingots(), before);
    tap("Reconnect.miOK");
    play::wait(3);
    // 600 and not 300: the usual rate is ten ingots for one of money, and the first purchase of
    // this offer doubles it. The pop-up after the reconnect names the same 600.
    EXPECT_EQ(ingots(), before + 600);
    EXPECT_EQ(value(RV_VIP), 1);
    EXPECT_EQ(play::shownText("BagGiftOpenInfoCCB.num"), "600");
    tap("BagGiftOpenInfo.OK");
    play::wait(0.5f);
    tap("Activity_shouchong.close_btn");    // the city offers the gift for a first payment
    play::wait(0.5f);
    open();
    EXPECT_EQ(all("MallRechargeCCB.Price").size(), 11u);
}

TEST_F(Mall, WhatIsPaidWhileTheServerIsDownIsCreditedWhenItIsBack) {
    const int before = ingots();
    payAfter(OwnServer::stop, plain6);
    play::wait(6);    // the second report fails, too
    // The name is made from that of the running test, so that the server comes back with the
    // players it had. The order opened before the stop has to be among their data, or the later
    // report would find nothing to credit.
    OwnServer::start(std::string("players-") + testing::UnitTest::GetInstance()->current_test_info()->name());
    play::wait(6);
    tap("Reconnect.miOK");
    play::wait(3);
    EXPECT_EQ(moneyTaken(), 6);
    EXPECT_EQ(ingots(), before + 60);
}

TEST_F(Mall, WhenTheVerdictIsLostTheMoneyStaysPaidAndTheGoodsComeOnce) {
    const int before = ingots();
    // Shared and atomic because the page's handler counts on the server's side and may still be
    // held there when the test's body has ended. That is also why the lambda copies the pointer.
    const auto reports = std::make_shared<std::atomic<int>>(0);
    server().page("/pay", [reports](const server::Query& report) {
        // The regular page does its work first, so the order is already credited when the first
        // verdict is replaced by a 504. The phone has to report again, and the second report must
        // add nothing: 60 ingots, not 120.
        const server::Page verdict = (*server::Pages::find("/pay"))(report);
        return ++*reports == 1 ? server::Page{"", 504} : verdict;
    });
    doBuy(plain6);
    play::wait(12);
    EXPECT_EQ(*reports, 2);
    EXPECT_EQ(moneyTaken(), 6);
    EXPECT_EQ(ingots(), before + 60);
}

TEST_F(Mall, APhoneThatKnowsNobodyToReportToTakesNoMoney) {
    // Without an address for the report the payment could not be credited later, so the phone has
    // to stop before it takes the money.
    simulatedPhone().metaData.erase("PAY_URL");
    doBuy(plain6);
    play::wait(0.3f);
    EXPECT_EQ(moneyTaken(), 0);
}

TEST_F(Mall, AFirmThatAnswersWithANumberCanCancelTheOrder) {
    open();
    // The phone keeps quiet, so the order can be ended only by the numbers passed in below: 0
    // leaves the request standing, 1 ends it as failed, and 8089 brings up a tip of its own.
    simulatedPhone().payment = SimulatedPhone::Silence;
    doBuy(plain6);
    play::wait(0.1f);
    onPayCallback(0, 0);
    EXPECT_TRUE(play::reads(textOf("PAY_RESULT_REQUESTING")));
    onPayCallback(1, 0);
    play::wait(0.5f);
    EXPECT_FALSE(play::reads(textOf("PAY_RESULT_REQUESTING")));
    EXPECT_TRUE(play::reads(textOf("PAY_FAILED")));
    onPayCallback(8089, 0);
    play::wait(0.5f);
    EXPECT_TRUE(shown("GameEnterTip"));
}

TEST_F(Mall, PacksGiveWhatTheirDialogListsAndSellOut) {
    order("level 12");    // the smith's is for later
    open("packBtn1Click");
    // This order gives the places used further down: the Tutor Pack is at 2 and the Welcome Pack
    // at 4. A pack that is sold out keeps its place and has its button disabled.
    EXPECT_EQ(all("MallItemLayer.Name"), (Texts{"Ration Pack", "Tutor Pack", "Tavern Pack", "Welcome Pack"}));
    const int before = held(purpleToken);
    choose("Welcome Pack");
    EXPECT_TRUE(play::reads("Purple Token"));
    confirm();
    EXPECT_TRUE(takeGifts());
    play::tap(stage::Point{320, 60});    // the new VIP level
    play::wait(0.5f);
    EXPECT_EQ(held(purpleToken), before + 2);
    EXPECT_EQ(moneyTaken(), 12);
    EXPECT_FALSE(enabled("MallItemLayer.BuyBtn", 4));

    choose("Tutor Pack");
    confirm();
    takeGifts();
    EXPECT_FALSE(enabled("MallItemLayer.BuyBtn", 2));
    // The new day tells the two limits apart: the Tutor Pack can be bought again, while the
    // Welcome Pack stays sold out.
    order("skip 1d");
    EXPECT_TRUE(enabled("MallItemLayer.BuyBtn", 2));
    EXPECT_FALSE(enabled("MallItemLayer.BuyBtn", 4));
}

// ================================================================ Props

TEST_F(Mall, PricesRiseWithinTheDayAndLimitsEndWithIt) {
    become("veteran");
    const int silver = value(RV_SILVER), tokens = held(greenToken);
    open("PropBtn1Click");
    choose("Green Token");
    tap("addBuyNumOne");
    tap("addBuyNumOne");
    // The dialog starts at a count of 1, so two taps make three, and the price is the sum of three
    // rising steps. The next two tokens cost 80000 together, which brings the total to the 125000
    // checked below.
    EXPECT_EQ(play::shownText("MallBuy.Price"), "45000");
    confirm();
    EXPECT_EQ(value(RV_SILVER), silver - 45000);
    EXPECT_EQ(held(greenToken), tokens + 3);

    choose("Green Token");
    tap("addBuyNumOne");
    EXPECT_FALSE(play::reads(textOf("MALL_BUGCOUNT_LIMIT")));
    // Five a day are allowed and three are bought, so this tap would ask for a sixth. The count
    // stays at 2 and the text tells why.
    tap("addBuyNumOne");
    EXPECT_TRUE(play::reads(textOf("MALL_BUGCOUNT_LIMIT")));
    EXPECT_EQ(play::shownText("buyNum"), "2");
    confirm();
    EXPECT_EQ(value(RV_SILVER), silver - 125000);
    EXPECT_TRUE(shown("CanNotBuy"));

    choose("Box of Choice");    // only one, ever: it asks again
    confirm();
    confirm("OKButton");
    EXPECT_FALSE(shown("MallBuy"));
    EXPECT_EQ(held(boxOfChoice), 1);

    order("skip 1d");
    // The first round reads the counts the running game holds after the change of day, the second
    // those it gets from a new login. Both must agree: the daily count is back at 0, and that of
    // the box, which is limited for good, is still 1.
    for (int login = 0; login < 2; ++login) {
        EXPECT_EQ(mall::getBuyCountPerDay(greenToken), 0);
        EXPECT_EQ(mall::getBuyCountPerDay(boxOfChoice), 1);
        become("veteran");
    }
}

TEST_F(Mall, AnOpenDialogHasThePriceOfTheNewDay) {
    become("veteran");
    open("PropBtn1Click");
    choose("Green Token");
    const std::string first = play::shownText("MallBuy.Price");
    confirm();
    choose("Green Token");
    EXPECT_NE(play::shownText("MallBuy.Price"), first);
    // The day changes while the dialog is open. It must fall back to the first price by itself, or
    // the player would agree to a price that no longer holds.
    order("skip 1d");
    play::wait(0.2f);
    EXPECT_EQ(play::shownText("MallBuy.Price"), first);
}

TEST_F(Mall, WithoutALimitTheCountEndsAt99AndWithLimit0ItIsOneAtATime) {
    become("veteran");
    open("PropBtn1Click");
    choose("Purple Token");
    EXPECT_FALSE(shown("canBuyCount"));
    // Ten steps of ten from 1 would give 101; the count stops at 99 and the button goes dead.
    for (int i = 0; i < 10; ++i) tap("addBuyNumTen");
    EXPECT_EQ(play::shownText("buyNum"), "99");
    EXPECT_FALSE(enabled("addBuyNumTen"));
    // A hundred less than 99 ends at 0, not below. Confirming a count of 0 must be refused by the
    // dialog, with no ingots spent.
    for (int i = 0; i < 10; ++i) tap("decBuyNumTen");
    const int before = ingots(), amethysts = held(amethyst);
    confirm();
    EXPECT_TRUE(says("MALL_BUY_NONE"));
    EXPECT_EQ(ingots(), before);
    confirm("MallBuy.OKClick");

    // Goods sold one at a time bring up a question instead of the counter. Three rounds show that
    // buying one doesn't use up the offer.
    for (int i = 1; i <= 3; ++i) {
        choose("Amethyst");
        EXPECT_TRUE(play::reads("Buy one Amethyst?"));
        confirm("OKButton");
        EXPECT_EQ(held(amethyst), amethysts + i);
    }
}

TEST_F(Mall, EachLackIsToldAlsoWithoutTheMall) {
    const auto tryToBuy = [](int row) {
        mainScene().enterMallBuyLayer(MallTableData::getById(row), 1, true);
        play::wait(0.4f);
        confirm();
    };
    setValue(RV_VIP, 3);
    setValue(RV_SILVER, 9999);
    tryToBuy(220);
    EXPECT_TRUE(play::reads("Not enough silver"));
    // One ingot short of the 50 that row 200 costs. With 500 the same purchase goes through and
    // leaves 450.
    setValue(RV_YUANBAO, 49);
    tryToBuy(200);
    EXPECT_TRUE(shown("chongzhiTip"));
    confirm("CancelButton");

    const int buns = held(bun);
    setValue(RV_YUANBAO, 500);
    tryToBuy(200);
    EXPECT_EQ(held(bun), buns + 1);
    // Fills the bag, so that the last try fails for want of room although the ingots would do. The
    // 450 below show that this refusal costs nothing.
    own(sword, 900);
    tryToBuy(200);
    EXPECT_TRUE(play::reads(textOf("BAG_NEAR_FULL")));
    EXPECT_EQ(ingots(), 450);
}

TEST_F(Mall, AHundredMarchingOrdersAreEnough) {
    order("level 35");
    open("PropBtn1Click");
    // Brings him to 99 exactly, where the dialog still opens. With one more the mall refuses at
    // the choice itself, before a dialog appears.
    own(marchingOrder, 99 - held(marchingOrder));
    choose("Marching Order");
    confirm("MallBuy.OKClick");
    own(marchingOrder);
    choose("Marching Order");
    EXPECT_TRUE(play::reads(textOf("CHUZHENGLING_SHANGXIAN")));
    EXPECT_FALSE(shown("MallBuy"));
}

TEST_F(Mall, ACountAbove255IsKept) {
    // 300 doesn't fit into one byte: cut to eight bits it would come out as 44, and the game would
    // believe that most of a limit was still free.
    server().push(STRUCT_NS_MALL_BUY_ITEM_RES{.mallItemId = 200, .count = 1, .success = true, .boughtToday = 300, .quiet = true});
    play::wait(0.1f);
    EXPECT_EQ(mall::getBuyCountPerDay(bun), 300);
}

TEST_F(Mall, TheServerSellsOnlyWhatTheMallWouldLetHimBuy) {
    // Speaks to the server without the game, so the checks of the screens can't hide a missing one
    // on the server.
    server::BareLine& comrade = server().bareLine("comrade");    // of level 60 and VIP 3
    // Pairs of row and count. Row 200 shows the edge: 5 are refused and 4 are sold afterwards, so
    // the refused try must not have used up any of the limit. A count of 0 is refused, too.
    const std::pair<int, int> refused[] = {{1, 1},   {301, 1}, {311, 1}, {200, 5}, {221, 100},
                                           {229, 2}, {232, 1}, {508, 1}, {506, 2}, {200, 0}};
    for (const auto& [row, count] : refused)
        EXPECT_FALSE(comrade.ask<STRUCT_NS_MALL_BUY_ITEM_RES>(STRUCT_NC_MALL_BUY_ITEM{row, count}).success) << row;
    EXPECT_TRUE(comrade.ask<STRUCT_NS_MALL_BUY_ITEM_RES>(STRUCT_NC_MALL_BUY_ITEM{200, 4}).success);

    const auto buysOnSale = [&](int entry, int count) {
        return comrade.ask<STRUCT_NCS_ACTIVITY_MALLSALE_GETGIFT_RESPONSE>(STRUCT_NCS_NCS_ACTIVITY_MALLSALE_GETGIFT{entry, count})
                   .result == 0;
    };
    // Asked before the event is opened, so the refusal is due to the closed sale; the same entry
    // is sold once the event runs, up to 5 pieces and not 6.
    EXPECT_FALSE(buysOnSale(1, 1));
    order("event open 728049");
    for (const auto& [entry, count] : {std::pair{1, 6}, {5, 2}, {6, 1}, {7, 1}, {8, 1}})
        EXPECT_FALSE(buysOnSale(entry, count)) << entry;
    EXPECT_TRUE(buysOnSale(1, 5));
}

// ================================================================ The sale

TEST_F(Mall, TheSaleListsWhatHeCanBuyFirstAndEndsWhileHeLooks) {
    become("veteran");
    // The sale makes a buyer wait between two purchases. Setting the time of the last one to zero
    // keeps that pause from refusing the first purchase here.
    role<RoleShops>().lastSalePurchase = 0;
    openSale();
    const auto listed = [] {
        Texts names = all("MallItemLayer.Name");
        std::erase(names, "Book of War I");    // with the campaign that brings them
        return names;
    };
    // What can't be bought stands at the end: the Phoenix Ash is last and its button is dead.
    // Goods move there as soon as they are sold out, as the Purple Token and later the box do.
    EXPECT_EQ(listed(), (Texts{"Purple Token", "Training Canon", "Steamed Bun", "Green Token", "Box of Choice", "Recruit Bag",
                               "Heaven Seal", "Phoenix Ash"}));
    EXPECT_FALSE(enabled("MallItemLayer.BuyBtn", placeOf("Phoenix Ash", "MallItemLayer.Name")));

    const int before = ingots();
    choose("Purple Token");
    tap("addBuyNumTen");
    confirm();
    EXPECT_EQ(ingots(), before - 700);
    EXPECT_EQ(listed().back(), "Purple Token");

    choose("Steamed Bun");
    confirm();
    // The second purchase comes too soon and is refused, but the dialog stays open, so the same
    // count can be tried again after the pause. Taken down to 0 it buys nothing, and back at 1 it
    // costs 40, which makes 740 in all.
    EXPECT_TRUE(says("MALL_BUY_SOON"));
    EXPECT_EQ(ingots(), before - 700);
    play::wait(5);
    tap("decBuyNumOne");
    confirm();
    EXPECT_TRUE(says("MALL_BUY_NONE"));
    tap("addBuyNumOne");
    confirm();
    EXPECT_EQ(ingots(), before - 740);

    choose("Box of Choice");
    confirm("OKButton");
    EXPECT_EQ(listed().back(), "Box of Choice");

    // Closing the event takes the tab from under the player, who must land on the recharge pane.
    // Opened again, the sale starts with fresh limits, so the Purple Token is back in front.
    order("event close 728049");
    EXPECT_FALSE(shown("SaleBtnClick"));
    EXPECT_TRUE(shown("MallRecharge"));
    order("event open 728049");
    EXPECT_EQ(listed().front(), "Purple Token");
}

TEST_F(Mall, WarBooksAreOnSaleOnlyAfterTheirCampaign) {
    openSale();
    EXPECT_EQ(placeOf("Book of War I", "MallItemLayer.Name"), 0);
    // The book's row is there once among the role's sales, so its absence from the list is a
    // matter of hiding it and not of a missing row.
    EXPECT_EQ(std::ranges::count(role<RoleShops>().mallSales, 260, &sMallSaleData::itemId), 1);
}

// ================================================================ Cards

TEST_F(Mall, ACardPaysOnceADayAndRunsOut) {
    become("veteran");
    const int before = ingots();
    open("monthCard1Click");
    EXPECT_FALSE(shown("monthCardTip1"));
    for (const char* button : {"buybtn_weekClick", "buybtn_wholeClick"}) {
        tap(button);
        EXPECT_TRUE(takeGifts());
    }
    // The purchase itself brings ingots, 120 and 1980. The daily gifts are apart from these and
    // add 160 for the two cards together.
    EXPECT_EQ(ingots(), before + 120 + 1980);
    EXPECT_EQ(play::shownText("lblCount_week"), "7");
    EXPECT_EQ(play::shownText("lblCount_whole"), "For life");
    EXPECT_TRUE(shown("monthCardTip1"));

    for (const char* button : {"getbtn_week", "getbtn_whole"}) {
        tap(button);
        EXPECT_TRUE(takeGifts());
        EXPECT_FALSE(enabled(button));
    }
    EXPECT_EQ(ingots(), before + 2100 + 160);
    EXPECT_FALSE(shown("monthCardTip1"));

    // The day of purchase counts as the first of seven, so six days later one is left and its gift
    // can still be taken. One more day ends the week card, while the other one goes on.
    order("skip 6d");
    EXPECT_EQ(play::shownText("lblCount_week"), "1");
    EXPECT_TRUE(enabled("getbtn_week"));
    order("skip 1d");
    EXPECT_TRUE(shown("NodeBuy_week"));
    EXPECT_TRUE(enabled("getbtn_whole"));
    // Asks for the gift of the card that has run out, past the button that is no longer there. The
    // server has to refuse it.
    mainScene().NCTakeAchievement(mall::taskOf(mall::weekCard));
    EXPECT_FALSE(takeGifts());
    EXPECT_EQ(ingots(), before + 2100 + 160);
}

TEST_F(Mall, TheWeaponCardHasThirtyGifts) {
    become("veteran");
    constexpr int starIron = 520;
    const int before = held(starIron);
    mainScene().enterSongWeaponLayer_Card();
    play::wait(0.4f);
    confirm("rechargeBtn");
    EXPECT_EQ(moneyTaken(), 68);
    EXPECT_EQ(play::shownText("day"), "30");
    tap("lingqu");
    EXPECT_TRUE(takeGifts());
    EXPECT_EQ(play::shownText("day"), "29");
    EXPECT_FALSE(mall::weaponCardGiftWaits());
    mainScene().request(STRUCT_NCS_ROLE_SHENBINGSCORE_GETGIFT{});
    EXPECT_FALSE(takeGifts());

    // Lands on the thirtieth day, the last with a gift. The days in between are lost: two gifts
    // taken in all bring 4 star iron, two each.
    order("skip 29d");
    EXPECT_EQ(play::shownText("day"), "1");
    tap("lingqu");
    takeGifts();
    EXPECT_TRUE(shown("lingwan"));
    EXPECT_EQ(held(starIron), before + 4);
    order("skip 1d");
    EXPECT_TRUE(shown("rechargejindu"));
}

TEST_F(Mall, AnOfferCellShowsACardThatRuns) {
    order("pay 1");
    takeGifts();
    for (const int kind : {1, 0}) {
        const Ref<stage::Node> cell = calls::makeRechargeOffer(kind);
        mainScene().addChild(cell.get());
        EXPECT_EQ(play::shownText("DailyDiamond"), kind == 1 ? "100 ingots a day" : "60 ingots a day");
        EXPECT_EQ(enabled("MallRechargeCCB.BuyBtn"), kind == 0);
        EXPECT_EQ(all("lblDayCount"), kind == 1 ? Texts{"30"} : Texts{});
        // Taken out before the next round, or the lookups by name would find the old cell beside
        // the new one.
        cell->removeFromParent(true);
    }
}

// ================================================================ VIP

TEST_F(Mall, EachPageOfPrivilegesAgreesWithItsRow) {
    open("vip1Tequan");
    ASSERT_EQ(VipTableData::dataMap.size(), 16u);
    // Relies on the map giving the levels upward from 0, because each tap on NextTequan turns one
    // page. The first page is that of the player's own level.
    for (const auto [level, row] : VipTableData::dataMap) {
        EXPECT_EQ(play::shownText(format("vip%d", level)),
                  format("%d\n%d\n%d\n%d\n%d\n%d\n%d\n%d", row->mallAllowances[0], row->mallAllowances[1], row->forcedLevies,
                         row->eliteAttempts, row->arenaResets, row->arenaCoolDown, row->guildPrayers, row->guildMallRefreshes));
        // The page before this one must be gone. Adding 15 modulo 16 steps back by one and wraps
        // around: level 1 gives 0, and level 0 gives 15.
        EXPECT_FALSE(shown(format("vip%d", (level + 15) % 16)));
        EXPECT_TRUE(shown("freeBox") && shown("NodeVIPBox")) << level;
        if (level < 15) tap("NextTequan");
    }
    EXPECT_FALSE(enabled("NextTequan"));
    EXPECT_TRUE(shown("vip15"));
}

TEST_F(Mall, WhatTheHighestLevelAllowsHasAPriceToItsLastUnit) {
    constexpr int goods = 6;    // of a shop, each time they are new
    const VipTableData& top = *VipTableData::getById(int(VipTableData::dataMap.size()) - 1);
    const auto prices = [](const char* setting) { return int(CMakeConfigInt::GetValueToInts(setting).size()); };
    const auto rows = [](const auto& table) { return int(table.size()); };
    // Pairs what the top level allows with the number of prices there are for it. The purchases
    // are counted for one stock more than there are refreshes, since the first stock can be bought
    // as well: with 2 refreshes that is 6 * 3 = 18. A table that is longer than needed does no
    // harm; one that is shorter leaves a last purchase without a price.
    const struct {
        const char* what;
        int allowed, priced;
    } limits[] = {
        {"forced levies", top.forcedLevies, rows(ZhengShouTableData::dataMap)},
        {"new goods of the guild", top.guildMallRefreshes, rows(FamilyMallRefreshTableData::dataMap)},
        {"their luck", goods * (top.guildMallRefreshes + 1), rows(FamilyMallBuyTableData::dataMap)},
        {"new goods for ore", top.stoneMallRefreshes, rows(CrossMiningMallRefreshTableData::dataMap)},
        {"their luck", goods * (top.stoneMallRefreshes + 1), rows(CrossMiningMallBuyTableData::dataMap)},
        {"offerings to the beasts", top.beastFeedings, rows(SSFeedTableData::dataMap)},
        {"cheers against the demon god", top.guildBossInspires, rows(BossFightTableData::dataMap)},
        {"cheers against demon bosses", top.guildBossInspires, rows(CrossMonsterTableData::dataMap)},
        {"cheers against the god-king", top.monsterInspires, rows(CrossShenWangTableData::dataMap)},
        {"fights of hero stories", top.heroStoryAttempts, prices("hero_story_buyChallengeCost")},
        {"climbs of the tower", top.towerPurchases[0], prices("pvpTower_vipBuyCostYuanBao1")},
        {"climbs of the fourth tower", top.towerPurchases[3], prices("pvpTower_vipBuyCostYuanBao4")},
    };
    for (const auto& limit : limits) EXPECT_LE(limit.allowed, limit.priced) << limit.what;
}

TEST_F(Mall, TheBoxesOfALevelAreHisOnceHeHasIt) {
    become("comrade");
    constexpr int giftOf3 = 728103, chestOf3 = 728123;
    const int before = ingots();
    open("vip1Tequan");
    tap("freeBox");
    play::wait(0.4f);
    EXPECT_EQ(play::shownText("lblBuyBtn"), "Take");
    EXPECT_FALSE(shown("NodeCost"));
    confirm();
    tap("BuyBoxBtn");
    EXPECT_EQ(std::pair(held(giftOf3), held(chestOf3)), std::pair(1, 1));
    EXPECT_EQ(ingots(), before - 188);
    // These boxes are given once per level, not per day, so a new day must not bring them back.
    order("skip 1d");
    EXPECT_FALSE(shown("freeBox"));
    EXPECT_TRUE(shown("markGot2"));

    tap("MallVIPCellCCB.Btn", 5);
    tap("BuyBoxBtn");
    EXPECT_TRUE(play::reads(textOf("VIP_NUT_ENOUGH")));
    EXPECT_EQ(ingots(), before - 188);
}

TEST_F(Mall, TheDailyGiftsComeBackEachDay) {
    become("comrade");
    const int before = ingots();
    open("vipWelfare1Click");
    for (int day = 1; day <= 2; ++day) {
        EXPECT_TRUE(shown("vipWelfareTip1"));
        for (const char* button : {"gift1_btn", "gift2_btn"}) {
            tap(button);
            EXPECT_TRUE(takeGifts());
            EXPECT_FALSE(shown(button));
        }
        // Asks again for the free gift although its button is gone. A second gift on the same day
        // would also upset the sum below, which is 15 gained and 150 paid per day: 135 less after
        // the first, 270 less after the second.
        mainScene().request(STRUCT_NC_ROLE_VIP_DAY_GIFT_GET{0});
        EXPECT_FALSE(takeGifts());
        EXPECT_EQ(ingots(), before + day * (15 - 150));
        EXPECT_FALSE(shown("vipWelfareTip1"));
        order("skip 1d");
    }
    // One short of the 150 that the second gift costs, on a third day on which it is on offer
    // again.
    setValue(RV_YUANBAO, 149);
    tap("gift2_btn");
    EXPECT_TRUE(cameTo("chongzhiTip"));
}

TEST_F(Mall, TheDailyGiftThatCostsIngotsIsAPurchase) {
    constexpr int buySomething = 6202, free = 0, paid = 1;
    become("graduate");
    // The free gift has to come first. Once the paid one has fulfilled the task it could be
    // claimed in either case, and the check on the free gift would say nothing.
    for (const int gift : {free, paid}) {
        mainScene().request(STRUCT_NC_ROLE_VIP_DAY_GIFT_GET{gift});
        EXPECT_TRUE(takeGifts());
        EXPECT_EQ(Role::self()->canTakeAchievementReward(buySomething), gift == paid);
    }
}

TEST_F(Mall, EveryWayInLandsOnItsTabWithAndWithoutTheSale) {
    become("veteran");
    for (const char* sale : {"", "event open 728049"}) {
        if (*sale) order(sale);
        // Goes back to the main page after each check, so that every way in starts from the same
        // place and can't pass because the pane was still open.
        const auto leadsTo = [](const char* pane) {
            play::wait(0.6f);
            EXPECT_TRUE(shown(pane)) << pane;
            mainScene().enterMainPage();
            play::wait(0.6f);
        };
        tap("addDemondBtn");
        leadsTo("MallRecharge");
        mainScene().enterMallRecharge(true);
        leadsTo("MallRecharge");
        Role::self()->taskJumpLayer(firstWhere(&AchievementTableData::type, TaskType::Spending)->id);
        leadsTo("MallItemLayer");
        EXPECT_FALSE(shown("MallRecharge")) << "he has ingots to spend";
        tap("VipB");
        leadsTo("vip9");
        tap("VIPBtnClick");
        leadsTo("vip8");
        mainScene().enterMall_VIPLow_tip(9);
        play::wait(0.4f);
        EXPECT_EQ(play::shownText("lblVIP"), "9");
        tap("Mall_VIPLow_tip.OK");
        leadsTo("MallRecharge");
        tap("VIPBtnClick");
        play::wait(0.6f);
        tap("rechargeBtnClick");
        leadsTo("MallRecharge");
        setValue(RV_VIP, 6);
        tap("monthCard");
        leadsTo("MallCards");
        // Put back for the second round, where the checks for vip8 and vip9 depend on his level
        // being 8.
        setValue(RV_VIP, 8);
    }
}

TEST_F(Mall, APackThatWaitsComesAfterTheLevelUnlessHeGoesToTheMall) {
    for (const bool toMall : {false, true}) {
        role<RoleShops>().limitPackWaits = true;
        server().push(STRUCT_NCS_ROLE_VIPUP{0, 1, {{.kind = 5, .id = bun, .count = 1}}});
        EXPECT_TRUE(takeGifts());
        EXPECT_TRUE(shown("Mall_VIPLevelUP"));
        // The pack must keep waiting while the new level is on show. Both ways out clear the flag,
        // so the page vip1 tells them apart: it is there only if he went to the mall.
        EXPECT_TRUE(role<RoleShops>().limitPackWaits);
        if (toMall) tap("gotoBtn");
        else play::tap(stage::Point{320, 60});
        play::wait(0.6f);
        EXPECT_FALSE(role<RoleShops>().limitPackWaits);
        EXPECT_EQ(shown("vip1"), toMall);
    }
}

TEST_F(Mall, PopUpsThatOnlyTellShowTheirRows) {
    const auto look = [](const char* screen) {
        play::wait(0.5f);
        EXPECT_EQ(play::misplaced(play::find(screen)), "") << screen;
    };
    mainScene().enterVipTequan(15);
    look("VIPtequan");
    EXPECT_EQ(play::shownText("VIPMoney"), "Recharge ¥100000");
    EXPECT_TRUE(shown("vip15"));
    mainScene().enterVipGiftYulan(728011);
    look("VipGiftYulan");
    EXPECT_EQ(all("VipGiftYulanCCB.name"), (Texts{"Ingots", "Steamed Bun", "Chicken Leg", "Silver"}));
    mainScene().enterMallFirstRecharge();
    look("MallRechargeFirstLayer");
    confirm("lingqu");
    EXPECT_TRUE(shown("MallLayer"));

    mainScene().enterPlayerLayer();
    play::wait(0.5f);
    tap("qqvipBtn");
    look("QQVIP");
    EXPECT_EQ(all("lblSVip"), (Texts{"100000 silver", "Training Canon x2", "Purple Token x1", "Experience x500"}));
    EXPECT_EQ(all("lblVipPay").size(), 2u);
    confirm("miClose");
    tap("menuCallbackQQGameCenter");
    look("TX_tequan");
}

TEST_F(Mall, NothingIsCutWithTheLargestNumbers) {
    become("veteran");
    setValue(RV_VIP, 14);
    setValue(RV_VIP_RECHARGED, 80000);
    openSale();
    // With the sale open the tabs go by names without the 1 that the other tests use, as in
    // PropBtnClick beside PropBtn1Click.
    for (const char* tab :
         {"SaleBtnClick", "RechargeBtnClick", "PropBtnClick", "monthCardClick", "packBtnClick", "vipWelfareClick", "vipTequan"}) {
        tap(tab);
        EXPECT_EQ(play::misplaced(play::find("MallLayer")), "") << tab;
    }
    tap("BuyBoxBtn");
    play::wait(4);
    EXPECT_EQ(play::misplaced(play::find("MallLayer")), "");
    mainScene().enterMallVIPLevelUp(15);
    play::wait(1);
    EXPECT_EQ(play::misplaced(play::find("Mall_VIPLevelUP")), "");
}

// ================================================================ The first recharge

TEST_F(Mall, TheFirstRechargeSellsThenGivesOnce) {
    constexpr int jiaXu = 25014;
    const int heroes = held(jiaXu), mails = int(Role::self()->mails.size());
    // Asked for before anything is paid, so the server has to refuse. The same request after the
    // gift has been taken must be refused as well, which leaves one hero more and not two.
    mainScene().request(STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT{0});
    EXPECT_FALSE(takeGifts());

    tap("firstRecharge");
    play::wait(0.4f);
    tap("buy_btn");
    EXPECT_TRUE(takeGifts());
    order("pay 8");    // a VIP level, whose pop-up doesn't push this one away
    takeGifts();
    EXPECT_EQ(value(RV_VIP), 1);
    EXPECT_FALSE(shown("buy_btn"));
    tap("get_btn");
    EXPECT_TRUE(takeGifts());
    EXPECT_FALSE(shown("RecruitSetPainting"));
    EXPECT_FALSE(shown("firstRecharge"));

    mainScene().request(STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT{0});
    EXPECT_FALSE(takeGifts());
    EXPECT_EQ(held(jiaXu), heroes + 1);
    ASSERT_EQ(Role::self()->mails.size(), size_t(mails + 1));
    // The mail with the highest key is the new one; the part of the gift that comes by mail are
    // its two annexes.
    EXPECT_EQ(Role::self()->mails.rbegin()->second.annexes.size(), 2u);
}

TEST_F(Mall, APaymentLeadsOutOfTheHubsPanelToTheGift) {
    mainScene().enterActivityLayer();
    play::wait(1);
    // Chooses the entry inside the hub, where the offer has no close button of its own. The
    // payment therefore has to leave the hub by itself and end in the city.
    broadcast(hubEntryChosen, HubEntry::FirstRecharge);
    play::wait(1);
    EXPECT_FALSE(shown("close_btn"));
    tap("buy_btn");
    play::wait(1);
    EXPECT_EQ(mainScene().m_nLayerState, Page::City);
}

}    // namespace
