// What is shown when missed rewards have been bought back.
#include "Classes/GameMain/Player/Reward/buyBack.h"

#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "protocol/exchange.h"
#include "tests/Game.h"

namespace {

using Gifts = std::vector<std::pair<int, int>>;    // items and counts

Gifts giftsOf(int kind, int times) {
    std::vector<giftData> gifts;
    EXPECT_TRUE(addBuyBackGifts(gifts, kind, times));
    Gifts items;
    for (const giftData& gift : gifts) items.emplace_back(gift.id, gift.count);
    return items;
}

TEST_F(Game, EachKindOfBuyBackHasItsOwnGifts) {
    const GetGoodsBackTableData& first = *GetGoodsBackTableData::getById(1);
    EXPECT_EQ(giftsOf(1, 3).at(0), std::pair(first.items.at(0), 3 * first.amount));
    EXPECT_EQ(giftsOf(ByHeroPower, 2).at(0), std::pair(150, 120));
    EXPECT_EQ(giftsOf(ExpDungeon, 2), Gifts());
    role<RoleDailyDungeon>().dailyEventLevels = {{1000, 3}};
    const Gifts once = giftsOf(ExpDungeon, 1);
    ASSERT_EQ(once.size(), 1u);
    EXPECT_EQ(giftsOf(ExpDungeon, 2), (Gifts{{once[0].first, 2 * once[0].second}}));
    role<RoleDailyDungeon>().dailyEventLevels = {{1000, 3}, {1002, 1}, {1010, 1}};
    EXPECT_EQ(bestDungeonLevel(1000), 1002);
}

TEST_F(Game, BuyingAllBackShowsWhatWasLeftUnlessARowIsMissing) {
    role<RoleShops>().buyBack.counts = {{0, 2}, {1, 0}, {40, 1}};
    mainScene().PlayGetGoodsEffct({.result = 1, .all = true});
    mainScene().PlayGetGoodsEffct({.result = 1, .kind = 41, .count = 1});
    play::wait(1);
    EXPECT_FALSE(shown("BagGiftOpenInfo"));

    role<RoleShops>().buyBack.counts[40] = 0;
    mainScene().PlayGetGoodsEffct({.result = 1, .all = true});
    play::wait(1);
    EXPECT_TRUE(shown("BagGiftOpenInfo"));
}

}    // namespace
