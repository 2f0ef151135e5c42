// The shop and the exchange: their tabs and coins, limits by the day, and the hero mall.
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Shop/Shops/shopTabs.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/PopLayer.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "protocol/gift.h"
#include "server/BareLine.h"
#include "tests/Shop/Shopping.h"

namespace {

constexpr int arenaCoin = 96, contestCoin = 94, beastTooth = 2100014, bun = 98;
constexpr const char* names = "ShopLayerCCB.itemName";

// Tests on the screens go through open(), buy() and openExchange(); those about the server's rules
// use a bare line and send their requests without the client's checks in between.
class Shops : public Shopping {
protected:
    // The offer to sell spare heroes comes up about a second after the shop, so this waits for it
    // and declines. Left alone, it would lie over the goods the tests want to tap.
    static void open(int position) {
        mainScene().enterShopLayer(position);
        play::wait(1.3f);
        if (!shown("ShopHeroSell")) return;
        tap("CancelButton");
        play::wait(0.4f);
    }
    // Places count from one. Goods of the mall and of the exchange ask in different dialogs, whose
    // confirming buttons differ only in their capitals.
    static void buy(int place, bool all = false) {
        tap("ShopLayerCCB.BuyBtn", place);
        play::wait(0.4f);
        if (all) tap("addBuyNumTen");
        tap(shown("MallBuy") ? "QueDing" : "queding");
    }
    static int coins() { return std::stoi(play::shownText("lblMoney")); }
    static void openExchange(int coin) {
        mainScene().enterExchangeLayer(coin);
        play::wait(0.3f);
    }
};

TEST_F(Shops, EveryPageHasGoodsThatItsCoinsBuy) {
    become("veteran");
    own(arenaCoin, 600);
    role<RoleBosses>().crossGodKingStatus.openTime = 1;
    open(1);
    for (const ShopTab& tab : shopTabs) {
        if (tab.kind == shops::Ingots) continue;
        tap(tab.button);
        play::wait(0.4f);
        if (shown("ShopHeroSell")) tap("CancelButton");
        play::wait(0.4f);
        for (const ShopPage& page : tab.pages) {
            // A tab with fewer pages than the array holds ends at the first null selector.
            if (!page.selector) break;
            SCOPED_TRACE(page.selector);
            tap(page.selector);
            std::vector<int> prices;
            for (const std::string& text : all("lblPrice")) prices.push_back(std::stoi(text));
            ASSERT_GE(prices.size(), 6u);
            // Position in the list plus one is the place on the page: prices 30, 10, 20 give index
            // 1 and place 2. With equal prices the first is taken.
            const auto cheapest = std::ranges::min_element(prices);
            const int before = coins();
            buy(int(cheapest - prices.begin()) + 1);
            EXPECT_TRUE(takeGifts());
            EXPECT_EQ(coins(), before - *cheapest);
        }
    }
}

// Hero coins buy other heroes each week, so "Where to find it" may name one who comes later.
TEST_F(Shops, WhoWasToldWhereToFindAThingSeesIt) {
    become("veteran");
    role<RoleBosses>().crossGodKingStatus.openTime = 1;
    constexpr int shop = 3;
    int told = 0;
    for (const auto& [id, row] : PropsGetTableData::dataMap) {
        // Leaves out things he can't buy now for good reason: those of the changing hero tab and
        // those he has already.
        if (row->kind != shop || shopTabs[row->target].kind == shops::Heroes || shops::hasAlready(row->itemId)) continue;
        // Has to be set before the shop opens, since the shop is built around the thing he is
        // looking for.
        role<RoleScreens>().farmedItem = row->itemId;
        open(row->target);
        EXPECT_GT(placeOf(ItemTableData::getById(row->itemId)->name, names), 0) << id;
        ++told;
    }
    // Guards against a loop that skips everything and so proves nothing.
    EXPECT_GT(told, 20);
}

TEST_F(Shops, TheWayBackLeadsToTheFightsThatPayItsCoins) {
    become("veteran");
    const std::pair<void (*)(), const char*> pages[] = {{[] { mainScene().selectPvp(true); }, "PVPTargetSelector"},
                                                        {[] { mainScene().enterPvpContest(0); }, "ContestPvpLayer"},
                                                        {[] { mainScene().enterMonsterLayer(); }, "MonsterLayer"}};
    // Marks the introductions as seen, or they would lie over the screens at the first visit.
    for (const char* seen : {"ContestPvpLayerIntrPic", "MonsterLayerIntrPic"}) userDefaults().setBool(seen, true);
    for (const auto& [enter, page] : pages) {
        enter();
        play::wait(1);
        open(1);
        tap("closeBtn");
        play::wait(1);
        EXPECT_TRUE(shown(page)) << page;
    }
}

TEST_F(Shops, TheContestRemembersItsHubWhileHeShops) {
    become("veteran");
    userDefaults().setBool("ContestPvpLayerIntrPic", true);
    // Both ways go from the hub to the contest, to its shop and back to the contest. Closing the
    // shop keeps the hub as the place to return to; entering anew through the menu forgets it, and
    // the return ends on the main screen.
    const std::pair<const char*, const char*> ways[] = {{"ShopLayer.closeBtn", "ContestPvpChooseLayer"},
                                                        {"StartPvpBtn", "GameMainLayer"}};    // of the menu
    for (const auto& [way, end] : ways) {
        mainScene().enterContestPvpChooseLayer();
        play::wait(1);
        for (const char* next : {"ContestPvpBtn", "ContestPvpLayer.shopBtnClick", way, "ContestPvpLayer.menuCallbackReturn"}) {
            tap(next);
            play::wait(1.3f);
        }
        EXPECT_TRUE(shown(end)) << way;
    }
}

TEST_F(Shops, TabsOfClosedModesAreHiddenAndTheOthersCloseUp) {
    open(1);
    const auto tabs = [] { return play::buttons("rightMenu"); };
    // Must stop the test here, because the next line reaches for the third tab.
    ASSERT_EQ(tabs().size(), 3u);
    // Equal gaps between neighbours show that a hidden tab leaves no hole.
    EXPECT_EQ(tabs()[0]->getPositionY() - tabs()[1]->getPositionY(), tabs()[1]->getPositionY() - tabs()[2]->getPositionY());
    become("comrade");
    open(1);
    EXPECT_TRUE(shown("Tag_TopPeakBtn") && shown("Tag_TopPVPBtn"));
    EXPECT_FALSE(shown("Tag_TopBattleBtn") || shown("Tag_MonsterCrossBtn"));
}

TEST_F(Shops, GoodsSellOutUntilTheNextDay) {
    become("veteran");
    own(arenaCoin, 600);
    open(2);
    // The limit is five a day. One is bought first, and "all" then gives the remaining four, not a
    // full ten.
    const int place = placeOf("Steamed Bun", names), buns = held(bun);
    buy(place);
    takeGifts();
    buy(place, true);
    takeGifts();
    EXPECT_EQ(held(bun), buns + 5);
    EXPECT_TRUE(shown("SellOutMark"));
    // Enters again, so the mark has to come from what the server remembers and not from the open
    // screen.
    become("veteran");
    open(2);
    buy(place);
    EXPECT_TRUE(play::reads(textOf("PVPCS_SCORE_NO_BUY_COUNT")));
    tap("quxiao");
    // The shop stays open over the change of day and has to renew its goods by itself.
    order("skip 1d");
    EXPECT_FALSE(shown("SellOutMark"));
}

TEST_F(Shops, TheHeroTabChangesWithTheWeek) {
    become("veteran");
    open(0);
    const std::vector<std::string> first = all(names);
    // Remembered before the week changes, as goodsOf() then gives other rows.
    const int gone = shops::goodsOf(shops::Heroes, 1).front()->id;
    order("skip 1w");
    EXPECT_NE(all(names), first);
    // The page no longer offers this row, so the request is sent by hand, as a client that is
    // behind might do. Nothing may be counted as bought.
    mainScene().request(STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST{gone, 1});
    play::wait(0.1f);
    EXPECT_TRUE(play::reads("These goods have left the shop"));
    EXPECT_EQ(role<RoleShops>().exchangeData.exchanges[gone], 0);
    // Together with the first jump this makes three weeks, after which the goods begin again.
    order("skip 2w");
    EXPECT_EQ(all(names), first);
}

TEST_F(Shops, WeakSpareHeroesAreOfferedForSaleOnce) {
    become("veteran");
    // Doesn't use open(), which would decline the very offer this test waits for.
    mainScene().enterShopLayer(0);
    play::wait(0.6f);
    EXPECT_FALSE(shown("ShopHeroSell"));
    play::wait(0.6f);
    tap("OKButton");
    EXPECT_TRUE(cameTo("BagLayer_fastSell"));
    dismiss(play::find("BagLayer_fastSell"));
    play::wait(0.4f);
    // Going to another tab and back must not bring the offer a second time.
    tap("Tag_GHBtn");
    tap("Tag_QZBtn");
    play::wait(1.2f);
    EXPECT_FALSE(shown("ShopHeroSell"));

    become("comrade");    // all of his fight
    mainScene().enterShopLayer(0);
    play::wait(1.3f);
    EXPECT_FALSE(shown("ShopHeroSell"));
}

TEST_F(Shops, SoldOutBunsPointToTheNextVipLevel) {
    become("comrade");
    open(1);
    buy(1, true);
    EXPECT_TRUE(takeGifts());
    EXPECT_EQ(play::shownText("lblNum"), "0");
    // With none left, the button leads to the VIP level that allows more.
    tap("ShopLayerCCB.BuyBtn");
    play::wait(0.4f);
    EXPECT_EQ(play::shownText("lblVIP"), "4");
}

TEST_F(Shops, TheBetterComeFirstAndUseKind5Last) {
    const auto order = [] {
        std::vector<int> items;
        for (const ExchangeTableData* row : shops::goodsOf(shops::Guild, 1)) items.push_back(row->itemId);
        return items;
    };
    EXPECT_EQ(order(), (std::vector{51000, 50250, 801, 255, 250, 98}));
    // These are references into the shared table, so the change is seen by all that read it. It
    // has to be undone at the end of the test, or later tests would sort differently.
    int &first = ItemTableData::getById(51000)->useKind, &second = ItemTableData::getById(50250)->useKind;
    const std::pair before{std::exchange(first, 5), std::exchange(second, 6)};
    // The former first has kind 5 and goes to the end. The former second has kind 6, a higher
    // number, and still stands before it; the other four keep their order.
    EXPECT_EQ(order(), (std::vector{801, 255, 250, 98, 50250, 51000}));
    std::tie(first, second) = before;
}

TEST_F(Shops, WhatHeHasAlreadyIsNotSold) {
    constexpr int luMeng = 25041, captain = 25042, zhaoYun = 25001, dragon = 25021;
    become("veteran");    // whose wolf is a pup yet
    own(22002);           // a tiger that has grown
    // The first pair ties luMeng to captain, the second is empty. The goods that serve this tie
    // are then no longer of use to him.
    own(luMeng, 1, [](auto& card) { card.qianZhi = {{luMeng, captain}, {0, 0}}, card.relationSlot = 3; });
    // Looks in the mall and in one page of the exchange, as either may sell the thing.
    const auto isSold = [](int itemId) {
        return std::ranges::count(mall::rowsOf(mall::Props), itemId, &MallTableData::itemId) +
                   std::ranges::count(shops::goodsOf(shops::Peak, 1), itemId, &ExchangeTableData::itemId) >
               0;
    };
    for (const auto& [itemId, sold] :
         {std::pair{51003, false}, {734001, false}, {734003, true}, {60042, false}, {60043, true}, {60021, true}})
        EXPECT_EQ(isSold(itemId), sold) << itemId;
    constexpr int scrap = 723003;
    // Checked before the change below, so that the later answer can only come from the new tie.
    EXPECT_FALSE(shops::hasAlready(scrap));
    server().happen([](server::Player& p, server::Answer&) {
        // Walks a copy of the items, so that changing a card can't disturb the loop. Only the
        // zhaoYun who stands in the fight gets the tie.
        for (const auto& [uuid, card] : server::Player::Items(p.items()))
            if (card.itemId == zhaoYun && card.fightPos) p.change(uuid)->qianZhi = {{zhaoYun, dragon}, {0, 0}};
    });
    // hasAlready() asks the client's role, which first has to hear of the change.
    play::wait(0.1f);
    EXPECT_TRUE(shops::hasAlready(scrap) && !isSold(60021));
}

TEST_F(Shops, TheServerTakesTheRightCoinsAndKeepsLimits) {
    server::BareLine& comrade = server().bareLine("comrade");    // of level 60
    const auto buys = [&](int row, int count) {
        return comrade.ask<STRUCT_NCS_ROLE_EXCHANGE_ITEM_RESPONSE>(STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST{row, count}).success;
    };
    constexpr int runeForContestCoins = 4101, ofLevel90 = 13201;
    comrade.happen([](server::Player& p, server::Answer& a) {
        give(p, {server::inBag(contestCoin, 999), server::inBag(beastTooth, 999)}, a);
    });
    EXPECT_FALSE(buys(runeForContestCoins, 1));    // those in the bag belong to the tournament
    // He has 999 teeth but only level 60, and the row is for level 90.
    EXPECT_FALSE(buys(ofLevel90, 1));
    // Pays the coins in as a value of the role, which is the form the contest's goods are bought
    // with. An empty answer means the order was carried out.
    EXPECT_EQ(comrade.order("value 31 999"), "");
    // Six is over the limit of five and is refused as a whole, not cut down: the five after it
    // still go through, and one more doesn't.
    EXPECT_FALSE(buys(runeForContestCoins, 6));
    EXPECT_TRUE(buys(runeForContestCoins, 5));
    EXPECT_FALSE(buys(runeForContestCoins, 1));
}

// Prizes hold them as things.
TEST_F(Shops, CoinsOfTheLadderAndTheChampionshipBuyHoweverTheyCame) {
    constexpr struct {
        int coin, row, price;
    } cases[] = {{132, 6101, 20}, {340, 9501, 200}, {341, 9605, 50}};
    constexpr int anyHeroOfSr = 722003, boxOfChoice = 5003;
    server::BareLine& comrade = server().bareLine("comrade");
    const auto buys = [&](int row) {
        return comrade.ask<STRUCT_NCS_ROLE_EXCHANGE_ITEM_RESPONSE>(STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST{row, 1}).success;
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.coin);
        EXPECT_FALSE(buys(c.row));
        // Gives exactly one price, so the first purchase goes through and the second is refused.
        comrade.happen([&](server::Player& p, server::Answer& a) { give(p, {server::inBag(c.coin, c.price)}, a); });
        EXPECT_TRUE(buys(c.row));
        EXPECT_FALSE(buys(c.row));
    }
    comrade.happen([&](server::Player& p, server::Answer&) {    // who has them from earlier
        // addItems() lays the coins into the bag as things, without the way through give() that
        // the prizes above took.
        for (const auto& c : cases) addItems(p, server::newItem(c.coin), c.price);
        addItems(p, server::newItem(anyHeroOfSr), 1);
    });
    // Logging in is what puts the old things in order, so it has to come before the purchases and
    // the look into the bag.
    comrade.logIn();
    for (const auto& c : cases) EXPECT_TRUE(buys(c.row)) << c.coin;
    comrade.happen([&](const server::Player& p, server::Answer&) {
        EXPECT_EQ(held(p, server::inBag(anyHeroOfSr, 0)), 0);
        EXPECT_EQ(held(p, server::inBag(boxOfChoice, 0)), 1) << "it was sold, and is of no use";
    });
}

TEST_F(Shops, BeastTeethCallTheImmortalWhoCanBeTrained) {
    constexpr int offer = 13207, token = 50900, immortal = 25090;
    server::BareLine& comrade = server().bareLine("comrade");
    // He starts at level 60, too low for goods of this band.
    EXPECT_EQ(comrade.order("level 90"), "");
    comrade.happen([](server::Player& p, server::Answer& a) { give(p, {server::inBag(beastTooth, 6000)}, a); });
    // Two a day for six days make the twelve tokens that one immortal needs here.
    for (int day = 0; day < 6; ++day) {
        EXPECT_TRUE(comrade.ask<STRUCT_NCS_ROLE_EXCHANGE_ITEM_RESPONSE>(STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST{offer, 2}).success);
        order("skip 1d");
    }
    // The request names the stack by its own number and not by the kind of thing, so that number
    // has to be found in the bag first.
    int64_t tokens = 0;
    comrade.happen([&](const server::Player& p, server::Answer&) {
        for (const auto& [uuid, thing] : p.items())
            if (thing.itemId == token) tokens = uuid;
    });
    const auto made = comrade.ask<STRUCT_NS_ROLE_PIECE_COMPOUND>(STRUCT_NC_ROLE_PIECE_COMPOUND{tokens}).rewards;
    ASSERT_EQ(made.size(), 1u);
    EXPECT_EQ(made[0].id, immortal);
}

TEST_F(Shops, TheHeroMallSellsEachOfferOnceAndRefreshesThreeTimes) {
    become("comrade");
    calls::enterHeroMall();
    play::wait(1.3f);
    ASSERT_EQ(all(names).size(), 6u);
    // He has no coins yet, so this refusal is about the price; the one further down is about the
    // number of refreshes.
    tap("fresh_btnClick");
    EXPECT_TRUE(play::reads(textOf("SHOP_REFESHITEMLIMIT")));
    setValue(RV_QIANZHI_COINS, 1000);

    const int price = std::stoi(play::shownText("lblPrice"));
    tap("ShopLayerCCB.BuyBtn");
    play::wait(0.4f);
    tap("ShopHeroItemTip.OKButton");
    EXPECT_TRUE(takeGifts());
    EXPECT_EQ(coins(), 1000 - price);
    // What is sold no longer opens its dialog.
    tap("ShopLayerCCB.BuyBtn");
    EXPECT_FALSE(cameTo("ShopHeroItemTip"));

    // Three refreshes go through and cost 140 together; the fourth meets the limit and takes
    // nothing.
    for (int i = 0; i < 4; ++i) tap("fresh_btnClick");
    EXPECT_TRUE(play::reads(textOf("SHOP_REFESHLIMIT")));
    EXPECT_EQ(play::shownText("lblfreshCount"), "3/3");
    EXPECT_EQ(coins(), 1000 - price - 140);
    // The new offers replace the sold one, and its mark goes with it.
    EXPECT_FALSE(shown("SellOutMark"));
}

// ================================================================ The exchange

TEST_F(Shops, TheExchangeHasPagesKeepsItsPlaceAndLeadsBack) {
    become("veteran");
    own(arenaCoin, 600);
    openExchange(arenaCoin);
    EXPECT_EQ(all("PvpExchangeCCB.Name").size(), 15u);
    EXPECT_FALSE(enabled("PrePage"));
    const int before = held(arenaCoin), price = std::stoi(play::shownText("PvpExchangeCCB.Num", 10));
    // The tap scrolls the list down to the tenth row, so the position is read after it. The
    // purchase redraws the list and has to leave it there.
    tap("OpenButton", 10);
    const auto place = [] { return dynamic_cast<NewScrollViewV2&>(play::find("MallItems")).getContainer()->getPositionY(); };
    const float scrolled = place();
    play::wait(0.4f);
    tap("queding");
    takeGifts();
    EXPECT_NEAR(place(), scrolled, 1);
    EXPECT_EQ(play::shownText("PvpExchangeCCB.time", 10), "1/5");
    EXPECT_TRUE(play::reads(std::to_string(before - price)));

    // Fifteen rows fill the first page, and two are left for the second.
    tap("NextPage");
    EXPECT_EQ(play::shownText("Page"), "2/2");
    EXPECT_EQ(all("PvpExchangeCCB.time").size(), 1u);    // the other of the two has no limit
    EXPECT_FALSE(enabled("NextPage"));
    tap("Back");
    EXPECT_TRUE(cameTo("PVPTargetSelector"));
}

TEST_F(Shops, ALockedBandLeadsToTheFirstOrToAnEmptyList) {
    setValue(RV_LEVEL, 30);
    openExchange(arenaCoin);
    tap("OpenButton");
    EXPECT_TRUE(play::reads("You haven't enough: Arena Coin"));
    tap("mengjiang");
    EXPECT_EQ(play::shownText("Page"), "1/1");
    // This band opens at level 50, so at level 30 the tap names the level and goes to the first
    // band with its two pages.
    tap("shenwu");
    EXPECT_TRUE(play::reads(textOf("PVP_EXCHANGE_NEED_ROLELEVEL", 50)));
    EXPECT_EQ(play::shownText("Page"), "1/2");

    // At level 30 no band of these goods is open, so there is no first one to go to. The list
    // stays empty and counts as one page, not as none.
    openExchange(beastTooth);
    EXPECT_TRUE(play::reads(textOf("PVP_EXCHANGE_NEED_ROLELEVEL", 75)));
    EXPECT_FALSE(shown("PvpExchangeCCB"));
    EXPECT_EQ(play::shownText("Page"), "1/1");
}

TEST_F(Shops, ExchangesWithoutAButtonListTheirGoodsAndKnowTheirMode) {
    become("veteran");
    userDefaults().setBool("MonsterLayerIntrPic", true);
    // Pairs each coin with the screen of the mode that pays it. Two of the coins belong to the
    // same screen.
    for (const auto& [coin, screen] : {std::pair{12, "MonsterLayer"}, {235, "MonsterLayer"}, {54, "PvpRankLayer"}}) {
        openExchange(coin);
        EXPECT_EQ(all("PvpExchangeCCB.Name").size(), 6u) << coin;
        EXPECT_EQ(play::picture("yongshilingicon"), ItemTableData::getById(coin)->icon);
        tap("Back");
        EXPECT_TRUE(cameTo(screen)) << coin;
    }
}

}    // namespace
