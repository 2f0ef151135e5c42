/*
 * Checks what a purchase costs, whether it can be made now and how often, and what spending brings
 * in return. A test fills the rows, the bag or the event data first and then asks the static
 * functions of RoleAssist, which take their answers from there. Most checks run over arrays of
 * cases that hold the input and the expected answer together. Card times are set relative to the
 * device's clock, so the days left don't depend on the real date.
 */
#include "tests/model/Model.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "protocol/activity.h"

namespace {
struct Purchases : Model {};
}    // namespace

TEST_F(Purchases, PricesOfAllFamilies) {
    row<MallTableData>(1).rechargeKind = 2000;
    row<MallTableData>(1).prices = {10, 20};
    row<MallTableData>(2).rechargeKind = 1500;    // without prices: not for sale
    row<ActivityTeHuiGiftTableData>(1).recharge = 2001;
    row<ActivityTeHuiGiftTableData>(1).price = 28;
    row<ActivityKaiFuQingDianTableData>(1).recharges = {100, 101, 102};
    // There is one amount fewer than there are recharges. 101 is at index 1 and costs 30, while
    // 102 has no amount of its own and falls back to the first, 6.
    row<ActivityKaiFuQingDianTableData>(1).amounts = {6, 30};
    row<ActivityKaiFuQingDianTableData>(2).recharges = {110};
    row<ActivityKuangHuanTableData>(1).recharge = 400;
    row<ActivityKuangHuanTableData>(1).price = 68;
    row<LimitTimeGiftTableData>(1).purchases = {{1, 3000, 12, 0}, {1, 9999, 98, 0}};
    row<ActivityLoveMiBaoTableData>(1).recharge = 11000;
    row<ActivityLoveMiBaoTableData>(1).price = 128;
    // The price -1 is for kinds that aren't found or have no price list, such as 2002 and 1500.
    // Others, such as 17 and 3001, give 0, so the two answers must be kept apart. For 2000 the
    // number already bought picks the price, and beyond the list the last one stays.
    const struct {
        int kind, bought, price;
    } cases[] = {{2000, 0, 10}, {2000, 5, 20}, {1000, 0, -1},   {1500, 0, -1},  {2001, 0, 28}, {2002, 0, -1},
                 {101, 0, 30},  {102, 0, 6},   {110, 0, -1},    {399, 0, -1},   {400, 0, 68},  {401, 0, -1},
                 {9999, 0, 98}, {3001, 0, 0},  {11000, 0, 128}, {10000, 0, -1}, {11, 0, 1998}, {17, 0, 0},
                 {37, 0, 0},    {38, 0, -1},   {-1, 0, -1},     {11001, 0, -1}};
    for (const auto& c : cases) EXPECT_EQ(RoleAssist::getMoneyOfChongzhiType(c.kind, c.bought), c.price) << c.kind;
    EXPECT_EQ(RoleAssist::getChongzhiName(5), "\xb3\xe4\xd6\xb5-6\xd4\xaa\xb5\xb5");    // GBK
    EXPECT_EQ(RoleAssist::getChongzhiName(38), "");
}

TEST_F(Purchases, WhatCanBeBoughtNow) {
    ROLE_ACTIVITY_INFO info;
    // An entry alone doesn't block a kind: 3 was bought once and is refused, 4 has a count of 0
    // and can still be bought.
    info.purchases = {{3, 1}, {4, 0}};
    info.offer2Buyable = false;
    info.weekCardTime = int(device.second) - 7 * 86400;
    info.superMonthCardTime = int(device.second) - 29 * 86400;
    const std::pair<int, bool> cases[] = {{2, true},   {3, false},   {4, true},    {10, true},  {13, false},
                                          {17, false}, {22, false},  {27, false},  {28, false}, {37, true},
                                          {38, false}, {1000, true}, {2001, false}};
    for (const auto& [kind, available] : cases) EXPECT_EQ(RoleAssist::isChongzhiTypeAvailable(kind, info), available) << kind;
    EXPECT_EQ(RoleAssist::getChongzhiDailyLeftTimes(0, info), 0);
    // 29 of 30 days are gone, so one is left, and that is why kind 22 is refused above.
    EXPECT_EQ(RoleAssist::getChongzhiDailyLeftTimes(22, info), 1);
    // A time that lies a day ahead isn't cut off: 30 + 1 gives 31.
    info.monthCardTime = int(device.second) + 86400;    // bought on another clock
    EXPECT_EQ(RoleAssist::getChongzhiDailyLeftTimes(1, info), 31);
}

TEST_F(Purchases, MallPricesRiseAndLimitsMayBeThoseOfTheVipLevel) {
    MallTableData& goods = row<MallTableData>(1);
    goods.prices = {10, 20, 30};
    // The price rises with each piece and stays at the last one: from 0 two pieces cost 10 + 20,
    // from 2 three cost 30 each, and from 99 two cost 30 each.
    const struct {
        int bought, count, price;
    } prices[] = {{0, 2, 30}, {2, 3, 90}, {0, 0, 0}, {99, 2, 60}};
    for (const auto& c : prices) EXPECT_EQ(RoleAssist::getBuyTotalPrice(&goods, c.bought, c.count), c.price) << c.bought;

    row<VipTableData>(4).mallAllowances = {11, 12, 13, 14, 15, 16};
    // Kind 0 takes the limit as it is. With kind 2 the limit is a position from 1 to 6 in the VIP
    // row, so 3 leads to 13. Position 7 and a VIP level without a row fall back to the limit
    // itself. Other kinds allow none.
    const struct {
        int kind, limit, vip, count;
    } limits[] = {{0, 3, 4, 3}, {2, 3, 4, 13}, {2, 6, 4, 16}, {2, 7, 4, 7}, {2, 3, 5, 3}, {3, 3, 4, 0}, {-1, 3, 4, 0}};
    for (const auto& c : limits) {
        goods.limitKind = c.kind, goods.limit = c.limit;
        EXPECT_EQ(RoleAssist::getCanBuyCountPerDay(&goods, c.vip), c.count) << c.kind << " " << c.limit;
    }
}

TEST_F(Purchases, EnvelopesBoxesAndLuck) {
    // The whole way to 10000 earns 11, and its last step gives 5. At 3500 there are 6 of them,
    // with 6500 to go. What was passed before the purchase doesn't count again, so 500 to 999
    // earns nothing.
    const struct {
        int before, after, earned, toNext, next;
    } cases[] = {{400, 3500, 6, 6500, 5}, {500, 999, 0, 1, 2}, {0, 10000, 11, 0, 0}};
    for (const auto& c : cases) {
        // Both start at -1, so the zeros of the last case prove that they were written.
        int toNext = -1, next = -1;
        EXPECT_EQ(RoleAssist::CalculateRedEnvelopeFromCost(c.before, c.after, toNext, next), c.earned) << c.after;
        EXPECT_EQ(toNext * 10 + next, c.toNext * 10 + c.next) << c.after;
    }

    for (const int item : {3, 6}) {
        row<ConfigIntTableData>(item).name = "Item_" + std::to_string(item);
        row<ConfigIntTableData>(item).value = std::to_string(item * 10);
    }
    add<OtherItem>({.itemId = 3, .count = 9});
    add<OtherItem>({.itemId = 6, .count = 2});
    std::map<int, int> used;
    // A box takes one of item 3 and one of item 6. Five boxes find enough of the first but two of
    // the second, so three have to be paid for.
    EXPECT_EQ(RoleAssist::getNeedYuanbaoByOpenBox(2, 5, player.bag, &used), 180);    // three boxes at 60
    EXPECT_EQ(used, (std::map<int, int>{{3, 5}, {6, 2}}));

    row<FamilyMallBuyTableData>(1).luck = 5;
    row<FamilyMallBuyTableData>(2).luck = 7;
    row<FamilyMallBuyTableData>(4).luck = 9;
    // Two purchases give 100 + 5 + 7. Row 3 is missing, and the gap spoils 4 as well, although
    // that row exists.
    const std::pair<int, int> luck[] = {{-1, -1}, {0, 100}, {2, 112}, {3, -1}, {4, -1}};
    for (const auto& [count, value] : luck)
        EXPECT_EQ(RoleAssist::calculateFamilyXingyunzhiFromFamilyBuyCount(count), value) << count;
}
