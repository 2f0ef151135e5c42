// The secret path: searches, boxes, the merchant and the log.
#include "protocol/secretpath.h"
#include "Classes/Core/role/RoleRaid.h"
#include "Classes/public/SecretPathRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "server/BareLine.h"
#include "tests/Hands.h"
#include "tests/OnServer.h"
#include "tests/Owning.h"

static_assert(SecretPath::offerPrice(99, 5) == 50 && SecretPath::offerPrice(99, 10) == 99 && SecretPath::offerPrice(99, 1) == 10);

namespace {

using Search = STRUCT_NC_ROLE_BAOWU_MIDAO_SOUSUO;
using Searched = STRUCT_NS_ROLE_BAOWU_MIDAO_SOUSUO;
using State = STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA;
// The box of five points gives 20 of crystal, the one of ten points one of ash.
constexpr int crystal = 121, ash = 131, tally = 122;

// The tests press what the player sees and compare it with what the client's role has been told.
// Orders set points and time beforehand, so that a limit is reached without long play.
class Path : public Owning {
protected:
    // Searches are refused to a newcomer, so the level comes before the layer is opened. The seed
    // makes the draws repeatable.
    Path() {
        order("level 40");
        order("seed 1");
        play::wait(3);
        open();
    }
    static void open() {
        mainScene().enterBaoWuMysteryLayer();
        play::wait(0.5f);
    }
    // This is a reference and shows the next search once that is answered, so a test that needs
    // the old one copies it.
    static const State& state() { return role<RoleRaid>().mysteryPath; }
    // The walk takes about three seconds, and what it found must be taken before the next search
    // is pressed.
    static void search() {
        press("tansuo", 1, 3.2f);
        press("BaoWuMysteryGiftLayer.takeClick");
    }
    static void closeReward() {
        EXPECT_TRUE(shown("RewardItemInfo"));
        play::tap(stage::Point{320, 100});
        play::wait(1.5f);
        EXPECT_FALSE(shown("GameMainLayer")) << "the city would take taps from below";
    }
};

using PathOnServer = OnServer;

}    // namespace

TEST_F(Path, ThreeSearchesAreFreeAndEachGivesWhatItShows) {
    // The fourth search costs 50, so one less gets him refused first.
    setValue(RV_YUANBAO, 49);
    // This does not wait for the walk to end: the find is already held while the button and the
    // gift are still hidden.
    tap("tansuo");
    const State found = state();
    EXPECT_EQ(held(found.itemId), found.count);
    EXPECT_FALSE(shown("tansuo") || shown("BaoWuMysteryGiftLayer"));
    tap("jinBtn");
    EXPECT_FALSE(cameTo("BagItemInfo")) << "he is walking";
    play::wait(3);
    // Events count from 0 and the nodes from 1, so Merchant, which is 4, is Thing5.
    EXPECT_TRUE(shown(format("Thing%d", found.event + 1)));
    EXPECT_EQ(play::shownText("BaoWuMysteryGiftLayer.item"),
              format("%s x%d", ItemTableData::getById(found.itemId)->name, found.count));
    look("BaoWuMysteryGiftLayer");
    press("BaoWuMysteryGiftLayer.takeClick");

    search();
    EXPECT_TRUE(shown("free"));
    search();
    EXPECT_TRUE(shown("money"));
    press("tansuo");
    EXPECT_TRUE(shown("chongzhiTip"));
    press("CancelButton");
    setValue(RV_YUANBAO, 50);
    search();
    EXPECT_EQ(value(RV_YUANBAO), 0);
    // Four of the day's twelve are used; the one he could not pay for was not counted.
    EXPECT_EQ(play::shownText("tansuotimes"), "8");
    look("BaoWuMysteryLayer");

    order("skip 1d");
    EXPECT_EQ(play::shownText("tansuotimes"), "12");
}

TEST_F(Path, BothBoxesMakeItBeginAgain) {
    order("pathpoints 4");
    // The silver box needs five points. One short of that, a press tells what it is and gives
    // nothing.
    press("yinBtn");
    EXPECT_TRUE(play::reads("Silver Box of the Path"));
    open();
    order("pathpoints 10");
    // At ten points a search is refused until both boxes are taken, which sets the points back to
    // 0.
    tap("tansuo");
    EXPECT_TRUE(says("BAOWUMIDAO_TANSUO_BOX_FULL"));
    press("jinBtn");
    closeReward();
    EXPECT_FALSE(enabled("jinBtn") || shown("jinSun"));
    EXPECT_TRUE(shown("yinSun"));
    press("yinBtn");
    closeReward();
    EXPECT_EQ(held(crystal), 20);
    EXPECT_EQ(held(ash), 1);
    EXPECT_EQ(play::shownText("tansuoexp"), "0");
    EXPECT_TRUE(enabled("jinBtn"));
}

TEST_F(Path, ARefusedSearchLeavesTheBoxesFree) {
    // The refusal must end the walk at once, or the box could not be taken right after it.
    server().answer([](const Search&, server::Answer& a) { a.reply(Searched{1}); });
    order("pathpoints 5");
    tap("tansuo");
    EXPECT_TRUE(says("EQUIP_LVUP_GOLD_UNKNOWN"));
    tap("yinBtn");
    EXPECT_EQ(held(crystal), 20);
}

TEST_F(Path, TheMerchantsEventWalksFurtherAndMayOpenHisShop) {
    server().push(Searched{
        .state = {.searchesLeft = 5, .event = SecretPath::Merchant, .itemId = tally, .count = 1, .merchantAppeared = true}});
    play::wait(2);
    EXPECT_TRUE(shown("BaoWuMysteryMall"));
    play::wait(1);
    EXPECT_TRUE(shown("Thing5"));
}

TEST_F(Path, TheMerchantSellsEachOfferOnceUntilHeLeaves) {
    setValue(RV_YUANBAO, 5000);
    EXPECT_FALSE(shown("mall"));
    order("pathmerchant");
    EXPECT_TRUE(shown("mallSun"));
    press("mallBtn");
    look("BaoWuMysteryMall");
    const TreasureMiDaoShopTableData& row = *TreasureMiDaoShopTableData::getById(role<RoleRaid>().mysteryShop.goods.at(3).id);
    const int price = std::stoi(play::shownText("item4.Price"));
    press("item4.BuyBtn");
    EXPECT_EQ(play::shownText("Mystery_Buy"), std::to_string(price));
    press("OKButton");
    closeReward();
    EXPECT_EQ(held(row.itemId), row.count);
    EXPECT_EQ(value(RV_YUANBAO), 5000 - price);
    EXPECT_FALSE(enabled("item4.BuyBtn"));

    // The question outlasts him.
    press("item1.BuyBtn");
    // He stays 3600 seconds. The question was asked in time, but the answer comes after he has
    // left, so it must cost nothing.
    order("skip 1h");
    tap("OKButton");
    EXPECT_TRUE(says("BAOWUMIDAO_TANSUO_SHOP_TIME"));
    play::wait(3);
    EXPECT_EQ(play::shownText("BaoWuMysteryMall.Time"), "00:00:00");
    tap("item1.BuyBtn");
    EXPECT_TRUE(says("BAOWUMIDAO_TANSUO_SHOP_TIME"));
    EXPECT_EQ(value(RV_YUANBAO), 5000 - price);
    press("miBack");
    EXPECT_FALSE(shown("mall"));
}

TEST_F(Path, TheLogHasTheLatestFirstUnderItsDay) {
    press("LOGClick");
    EXPECT_TRUE(shown("nothingYet"));
    const auto now = int32_t(TimeOffSetManager::getServerUTCSecond());
    // They are sent oldest first and shown latest first, so the first entry reads x3. Two share a
    // day, so the three stand under two headings, 7 before 6.
    server().push(STURCT_NS_ROLE_BAOWU_MIDAO_LOG_ASK{
        {{tally, 1, SecretPath::Box, now - 86400}, {tally, 2, SecretPath::Box, now - 5}, {tally, 3, SecretPath::Box, now}}});
    play::wait(0.1f);
    EXPECT_EQ(play::shownText("timeri", 1) + play::shownText("timeri", 2), "76");
    for (const int n : {1, 2, 3}) EXPECT_EQ(play::shownText("baoxiangName", n), format("Tiger Tally x%d", 4 - n));
    look("BaoWuMysteryLog");
}

TEST_F(PathOnServer, TwelveSearchesADayAreKeptOverARestart) {
    EXPECT_NE(line("Zhao Yun").ask<Searched>(Search{}).result, 0) << "a newcomer";
    std::set<int> events;
    order("seed 1");
    for (int day = 0; day < 4; ++day) {
        order("skip 1d");
        for (int n = 0; n < 12; ++n) {
            // A search adds one point, and at ten the next is refused, so the points are put back
            // to 9 each time.
            EXPECT_EQ(line("veteran").order("pathpoints 9"), "");
            const Searched r = line("veteran").ask<Searched>(Search{});
            EXPECT_EQ(r.state.points, 10);
            if (r.state.event == SecretPath::Merchant) EXPECT_EQ(r.state.merchantSecondsLeft, 3600);
            events.insert(r.state.event);
        }
    }
    EXPECT_EQ(events, (std::set{0, 1, 2, 3, 4}));

    restart();
    server::BareLine& veteran = line("veteran");
    const auto takeBox = [&](int box) {
        return veteran.ask<STRUCT_NS_ROLE_BAOWU_MIDAO_TAKE_BOX>(STRUCT_NC_ROLE_BAOWU_MIDAO_TAKE_BOX{box}).result == 0;
    };
    EXPECT_TRUE(takeBox(5));
    EXPECT_FALSE(takeBox(5));
    EXPECT_TRUE(takeBox(10));
    EXPECT_FALSE(takeBox(5));
    // The points are at 0 again, so this refusal comes from the day's twelve searches, which the
    // restart must not give back.
    EXPECT_NE(veteran.ask<Searched>(Search{}).result, 0);
    EXPECT_EQ(veteran.ask<STURCT_NS_ROLE_BAOWU_MIDAO_LOG_ASK>(STURCT_NC_ROLE_BAOWU_MIDAO_LOG_ASK{}).log.size(), 48u);
}
