// Buying back the rewards of missed days.
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/public/BuyBackRules.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "server/BareLine.h"
#include "tests/Shop/Shopping.h"

namespace {

using Gifts = std::vector<std::pair<int, int>>;    // items and counts
using Texts = std::vector<std::string>;

constexpr int bun = 98, chickenLeg = 99, trainingScroll = 800, trainingBook = 801, trainingCanon = 802, purse = 723001;

class BuyBack : public Shopping {
protected:
    void open(const char* account = "veteran") {
        // Enters anew each time, so the list of missed days comes fresh from the server.
        become(account);
        tap("ZhuiHuiBtn.click");
        play::wait(0.3f);
    }
    static void choose(int place) {
        // The place counts the rows from 1 as they are shown, not the kinds, and it changes when a
        // finished row moves.
        tap("mibackBack", place);
        play::wait(0.4f);
    }
    static Gifts giftsOf(int kind, int times) {
        std::vector<giftData> gifts;
        EXPECT_TRUE(buyBack::addGifts(gifts, kind, times));
        Gifts items;
        for (const giftData& gift : gifts) items.emplace_back(gift.id, gift.count);
        return items;
    }
};

TEST_F(BuyBack, EachKindHasItsOwnGifts) {
    const GetGoodsBackTableData& first = *GetGoodsBackTableData::getById(1);
    // The table gives the gifts of one day, so three days bring three times the amount.
    EXPECT_EQ(giftsOf(1, 3).at(0), std::pair(first.items.at(0), 3 * first.amount));
    EXPECT_EQ(giftsOf(buyBack::GuildRewards, 2), (Gifts{{150, 120}, {trainingCanon, 2}}));    // at least one, however weak he is
    // Before any dungeon level is known this kind brings nothing, though the call still succeeds.
    EXPECT_EQ(giftsOf(buyBack::ExpDungeon, 2), Gifts());
    role<RoleDailyDungeon>().dailyEventLevels = {{1000, 3}};
    const Gifts once = giftsOf(buyBack::ExpDungeon, 1);
    ASSERT_EQ(once.size(), 1u);
    EXPECT_EQ(giftsOf(buyBack::ExpDungeon, 2), (Gifts{{once[0].first, 2 * once[0].second}}));
    // Three levels are open, but only the highest counts: its gifts come alone, not added to those
    // of the lower ones.
    role<RoleDailyDungeon>().dailyEventLevels = {{1000, 3}, {1005, 1}, {1010, 1}};
    EXPECT_EQ(giftsOf(buyBack::ExpDungeon, 1), (Gifts{{trainingBook, 6}, {trainingCanon, 3}}))
        << "all that the highest level brings";
}

TEST_F(BuyBack, BuyingAllShowsWhatWasLeftUnlessARowIsMissing) {
    // Kind 40 has a missed day but no row in the table, so the gifts can't be listed completely
    // and no prompt appears. The same holds for kind 41 taken alone.
    role<RoleShops>().buyBack.counts = {{0, 2}, {1, 0}, {40, 1}};
    mainScene().PlayGetGoodsEffct({.result = 1, .all = true});
    mainScene().PlayGetGoodsEffct({.result = 1, .kind = 41, .count = 1});
    EXPECT_FALSE(takeGifts());

    // With a count of 0 the kind without a row is passed over, and the two days of kind 0 are
    // enough for the prompt.
    role<RoleShops>().buyBack.counts[40] = 0;
    mainScene().PlayGetGoodsEffct({.result = 1, .all = true});
    EXPECT_TRUE(takeGifts());
}

TEST_F(BuyBack, KindsAreTakenFreeBoughtByCountOrAllAtOnce) {
    open();
    const int silver = value(RV_SILVER), before = ingots(), buns = held(bun), legs = held(chickenLeg), purses = held(purse),
              scrolls = held(trainingScroll), guildCoins = role<RoleGuild>().guildCoins;
    // Eight kinds, each with two missed days.
    EXPECT_EQ(all("lblTimes"), Texts(8, "2"));
    choose(1);
    EXPECT_TRUE(takeGifts());
    EXPECT_EQ(value(RV_SILVER), silver + 4000);
    // The finished kind is now the last row and can't be chosen. That is why the next choose(1)
    // reaches another kind.
    EXPECT_FALSE(enabled("mibackBack", 8));

    choose(1);
    // The count begins at 1, and with two missed days a single step up already reaches the end.
    EXPECT_FALSE(enabled("decBuyNumOne")) << "less than one";
    tap("addBuyNumOne");
    EXPECT_FALSE(enabled("addBuyNumOne")) << "more than he has missed";
    tap("decBuyNumOne");
    EXPECT_EQ(play::shownText("ZhuihuiBuy.lblGold"), "30");
    EXPECT_EQ(all("lblRes"), Texts(2, "1")) << "a bun and a leg";
    tap("queding");
    EXPECT_TRUE(takeGifts());
    EXPECT_EQ(std::tuple(ingots(), held(bun), held(chickenLeg)), std::tuple(before - 30, buns + 1, legs + 1));

    tap("nodeBtn.menuCallbackBack");
    play::wait(0.4f);
    // Buying all costs four fifths of the single prices: 310 * 0.8 = 248.
    EXPECT_EQ(play::shownText("lblResBack"), "248");    // of 310
    tap("OKButton");
    EXPECT_TRUE(takeGifts());
    EXPECT_EQ(ingots(), before - 30 - 248);
    // The amounts were read before the first purchase, so of the 4 buns one was bought alone and 3
    // came with all the rest.
    EXPECT_EQ(std::tuple(held(bun), held(purse), held(trainingScroll)), std::tuple(buns + 4, purses + 4, scrolls + 164));
    EXPECT_EQ(role<RoleGuild>().guildCoins, guildCoins + 120);
    EXPECT_TRUE(shown("lblNone"));
    tap("miBack");
    EXPECT_FALSE(shown("ZhuiHuiBtn"));
}

TEST_F(BuyBack, TheButtonCountsDownAndIsNewOnlyOnce) {
    become("veteran");
    EXPECT_TRUE(shown("ZhuiHuiBtn.tips"));
    open();
    // The same account enters again: the mark was used up by opening the dialog and must not come
    // back.
    become("veteran");
    EXPECT_FALSE(shown("ZhuiHuiBtn.tips"));
    // The offer lasts a day, 86400 seconds. After 22 hours just under 2 are left, so the clock
    // begins with 01:59.
    order("skip 22h");
    play::wait(1);
    EXPECT_TRUE(play::shownText("ZhuiHuiBtn.daojishi").starts_with("01:59:"));
    // Sets the time to 2 seconds before the end, so that the button is still there now and gone
    // after the wait.
    order(format("skip %ds", role<RoleShops>().buyBack.startTime + 86400 - 2 - TimeOffSetManager::getServerUTCSecond()));
    EXPECT_TRUE(shown("ZhuiHuiBtn"));
    play::wait(3.5f);
    EXPECT_FALSE(shown("ZhuiHuiBtn"));
}

TEST_F(BuyBack, EachRefusalHasItsText) {
    open();
    // One less than two days of this kind cost, at 30 each.
    setValue(RV_YUANBAO, 59);
    choose(2);
    tap("addBuyNumOne");
    tap("queding");
    EXPECT_TRUE(play::reads(textOf("PROMOTE_NO_MONEY_BY_GOODS")));
    // Changes only the client's copy, while the dialog still asks for two. The server goes on
    // counting 2, so its refusal further down is still about money.
    role<RoleShops>().buyBack.counts[1] = 1;
    tap("queding");
    EXPECT_TRUE(play::reads(textOf("PROMOTE_NO_BUY_TIME")));
    tap("quxiao");
    play::wait(0.4f);
    tap("nodeBtn.menuCallbackBack");
    play::wait(0.4f);
    tap("OKButton");
    EXPECT_TRUE(play::reads(textOf("PROMOTE_NO_BUY_RESULT")));
    tap("CancelButton");

    // Sends the request past the dialog, so that the server's own checks answer. The wait lets the
    // last text vanish, as two refusals in a row have the same one.
    const auto refused = [](const STRUCT_NCS_ROLE_GETGOODS_RECEIVE& ask, const char* key) {
        play::wait(3.5f);
        mainScene().request(ask);
        play::wait(0.1f);
        EXPECT_TRUE(play::reads(textOf(key))) << key;
    };
    refused({.kind = 0, .count = 3}, "PROMOTE_GETGOODS_TIMELAST");
    refused({.kind = 1, .count = 2}, "PROMOTE_NO_MONEY_BY_GOODS");
    refused({.all = true}, "PROMOTE_NO_MONEY_BY_GOODS");
    // The kinds run from 0 to 7, so 8 is the first that doesn't exist.
    refused({.kind = 8, .count = 1}, "PROMOTE_GETGOODS_ALL");
    order("skip 1d");
    refused({.kind = 0, .count = 1}, "PROMOTE_GETGOODS_TIMEOVER");
    EXPECT_TRUE(shown("lblTimeEnd"));
    // None of the refusals may have taken anything: the 59 are still whole.
    EXPECT_EQ(ingots(), 59);
    become("comrade");
    refused({.kind = 0, .count = 1}, "PROMOTE_GETGOODS_LASTTIME");
    setValue(RV_LEVEL, 44);
    refused({.kind = 0, .count = 1}, "PROMOTE_GETGOODS_LV");
    // Even with missed days there is no button at level 44.
    order("missed 2");
    EXPECT_FALSE(shown("ZhuiHuiBtn"));
}

TEST_F(BuyBack, OnlyWholeDaysAwayCountAndThreeAtMost) {
    server::BareLine& comrade = server().bareLine("comrade");
    // Logs out, lets the time pass and logs in again. It returns the last announcement, which is
    // the one of this login.
    const auto after = [&](const char* skip) {
        comrade.logOut();
        order(skip);
        comrade.logIn();
        return comrade.last<STRUCT_NC_GETGOODS_IS_OPEN>();
    };
    // One day later there is no whole day between the two logins. Two days later there is one, and
    // after nine there are eight, of which three can be bought back.
    EXPECT_FALSE(after("skip 1d").open);
    EXPECT_EQ(after("skip 2d").counts, (buyBack::Counts{{0, 1}, {1, 1}, {2, 1}, {3, 1}, {4, 1}}));    // no guild, no dungeon
    const STRUCT_NC_GETGOODS_IS_OPEN late = after("skip 9d");
    EXPECT_EQ(std::pair(late.day, late.counts.at(0)), std::pair(8, 3));
    // At level 44 the offer stays closed, although the three days away would be enough.
    EXPECT_EQ(comrade.order("value 0 44"), "");
    EXPECT_FALSE(after("skip 3d").open);
}

}    // namespace
