/*
 * Checks static helpers that work out prices, rewards and fight points from table rows, the bag
 * and the numbers passed in. The tests write the rows they need and compare the answers with
 * numbers worked out by hand, with missing rows and the edges of bands among the cases. Within a
 * test the rows and the bag keep what was put there, so later checks build on earlier changes. The
 * Base64 test needs no model and stands apart.
 */
#include "tests/model/Model.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/public/Base64.h"
#include "Classes/public/CityFightAssist.h"
#include "Classes/public/EventPools.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "protocol/lovegod.h"
#include "protocol/luckywheel.h"

namespace {
struct Costs : Model {};
}    // namespace

TEST_F(Costs, SmallCosts) {
    // Whoever has cheered once pays by row 2, the next one. After two cheers row 3 is missing and
    // the cheer costs -1, as it does for currency 2; the price of HP is then 0.
    BossFightTableData& boss = row<BossFightTableData>(2);
    boss.bonus = 15, boss.price = 20, boss.guildPrice = 30, boss.hpPrice = 40;
    const struct {
        int done, currency, price;
    } cheers[] = {{1, 0, 20}, {1, 1, 30}, {1, 2, -1}, {2, 0, -1}};
    for (const auto& c : cheers) EXPECT_EQ(RoleAssist::calculateNeedMoneyToGuwu(c.done, c.currency), c.price);
    EXPECT_EQ(RoleAssist::calculateMoshenGuwuAdditionFactor(2, 3), 21);
    EXPECT_EQ(RoleAssist::calculateNeedMoneyToAddMoshenHp(2), 0);

    row<FamilyMallItemTableData>(1).price = 33;
    EXPECT_EQ(RoleAssist::getFamilyBuyNeedCoinNum(1, 10), 3);
    EXPECT_EQ(RoleAssist::getFamilyBuyNeedCoinNum(1, 0), 1);
    EXPECT_EQ(RoleAssist::getFamilyBuyNeedCoinNum(2, 10), 0);

    // The gold for a place depends on where it lies: rising from 51 to 50 gives 15, from 52 to 51
    // only 9. A rank equal to the best gives nothing.
    const struct {
        int rank, best, gold;
    } ranks[] = {{16, 100, 2520}, {15, 100, 6800}, {2001, 2010, 2}, {2000, 2010, 3}, {5, 5, 0}, {50, 51, 15}, {51, 52, 9}};
    for (const auto& c : ranks) EXPECT_EQ(RoleAssist::getPvpBestRankRewardJinbi(c.rank, c.best), c.gold) << c.rank;

    // The rows aren't sorted by rank, so the tightest band that holds the rank has to win: 10 lies
    // in both bands of level 1 and gets drop 6, 11 only in the wider one.
    const struct {
        int level, rank, drop;
    } bands[] = {{1, 100, 7}, {2, 50, 5}, {1, 10, 6}};
    for (int id = 1; const auto& b : bands) {
        auto& r = row<PvpRankRewardTableData>(id++);
        r.arenaLevel = b.level, r.rank = b.rank, r.dropId = b.drop;
    }
    for (const auto& [rank, drop] : std::vector<std::pair<int, int>>{{1, 6}, {10, 6}, {11, 7}, {101, 0}})
        EXPECT_EQ(RoleAssist::getRewardByArenaLevel(1, rank), drop) << rank;
    EXPECT_EQ(RoleAssist::getRefreshChaoGongNeedYinbiByCount(4), 5);
    // 600 seconds cost 20, and a single second more starts another 20.
    EXPECT_EQ(RoleAssist::getSSCDYuanbao(600), 20);
    EXPECT_EQ(RoleAssist::getSSCDYuanbao(601), 40);
    EXPECT_EQ(RoleAssist::getFamilyWar_ss_id(2, 12), 104022);
    row<PlayerLvTableData>(9).levySilver = 10000;
    EXPECT_EQ(RoleAssist::getZhengShouLingQuByLevelAndTime(9, 3), 30000);
    // 10000 x 490000 is 4.9 billion, more than 32 bits with a sign can hold; the result must still
    // be positive.
    EXPECT_GT(RoleAssist::getZhengShouLingQuByLevelAndTime(9, 490000), 0);    // the time of the last levy isn't known yet
}

TEST_F(Costs, MissionLevelStopsAtTheOpenEventsLast) {
    row<ActivityTableData>(640).type = 64;
    row<ActivityMissionTableData>(1).activity = 640;
    row<ActivityMissionTableData>(1).level = 3;
    EXPECT_EQ(RoleAssist::getMissionLevelByExp(600), 0);    // the event is closed
    player.activities.refreshActivityCommonInfo(640, true, 0, 0);
    // 600 is worth 2 levels and 299 none, so 6000 would be far beyond level 3, the highest row of
    // event 640, where it stops.
    for (const auto& [exp, level] : std::vector<std::pair<int, int>>{{299, 0}, {600, 2}, {6000, 3}})
        EXPECT_EQ(RoleAssist::getMissionLevelByExp(exp), level) << exp;
}

TEST_F(Costs, DeployedHeroesAreCheaperWithAPartner) {
    const auto hero = [](int id, int quality, int group) {
        row<HeroTableData>(id).group = group;
        row<ItemTableData>(id).quality = quality;
    };
    hero(1, 4, 7), hero(2, 5, 7), hero(3, 4, 7), hero(4, 3, 7);
    // The row keeps the last percent it was given. The total at the end relies on this: hero 1
    // still has 80 there.
    const auto costs = [](int id, int percent) {
        row<FightPveHeroTableData>(id).cost = 100;
        row<FightPveHeroTableData>(id).costPercent = percent;
        return RoleAssist::GetRoleFightPveHeroCost(Role::self()->bag, id);
    };
    add<Hero>({.itemId = 4});    // not good enough for anybody
    EXPECT_EQ(costs(1, 0), 100);
    EXPECT_EQ(costs(1, 80), 80);
    // A partner takes 50 points off the percentage: 100 becomes 50, and 80 becomes 30. He must be
    // of at least the hero's own quality.
    add<Hero>({.itemId = 3});
    EXPECT_EQ(costs(1, 0), 50);
    EXPECT_EQ(costs(1, 80), 30);
    EXPECT_EQ(costs(2, 80), 80);    // he is better than the partner
    row<FightPveHeroTableData>(2).cost = 50;
    row<FightPveHeroTableData>(2).costPercent = 53;
    EXPECT_EQ(RoleAssist::GetRoleFightPveHeroCost(player.bag, 2), 27);    // 26.5, rounded
    row<FightPveHeroTableData>(2).costPercent = 80;
    row<FightPveHeroTableData>(2).cost = 33;
    row<FightPveZhanFaTableData>(9).cost = 5;
    EXPECT_EQ(RoleAssist::GetRoleFightPveTotleCost(player.bag, {1, 2, 99}, {9, 99}), 30 + 26 + 5);    // 33 x 0.8 = 26.4
}

TEST_F(Costs, WhatTheTreasureSearchStillHolds) {
    const struct {
        int place, item, count, rare;
    } places[] = {{1, 50, 1, 2}, {2, 50, 1, 2}, {3, 50, 5, 1}, {4, 60, 1, 0}, {4, 70, 1, 0}};
    for (int id = 1; const auto& p : places)
        row<DiscoverTreasureItemTableData>(
            id) = {.id = id, .position = p.place, .wheel = 3, .model = 2, .itemId = p.item, .count = p.count, .rare = p.rare},
          ++id;
    std::vector<reward_item_info> pool;
    // Rows 1 and 2 make one entry, as item and count are alike, and losing row 2 leaves 1 of 2.
    // The 4 takes only item 60, though 70 lies at the same place.
    ActivityStaticTableAssist::PreviewRewardPool(2, 3, {{10, 2}, {11, 4}}, pool);
    std::string left;
    for (const auto& info : pool)
        left += format("%d x%d: %d of %d, %d; ", info.itemId, info.count, info.left, info.total, info.rareKind);
    EXPECT_EQ(left, "50 x1: 1 of 2, 2; 50 x5: 1 of 1, 2; 60 x1: 0 of 1, 0; 70 x1: 1 of 1, -1; ");
    int item = 0, count = 0, place = 0;
    ActivityStaticTableAssist::getUltimateReward(2, 3, item, count);
    ActivityStaticTableAssist::getMaxDiscoverTreasureLattice(2, 3, place);
    EXPECT_EQ(item * 10 + place, 604);
    std::map<int, int> overplus{{9, 9}};
    // Of kind 1 more were taken than there were: 2 - 3 stops at 0. Key 9 isn't in the first list
    // and keeps its value.
    ActivityStaticTableAssist::caculOverPlusRare({{1, 2}, {2, 5}}, {{1, 3}}, overplus);
    EXPECT_EQ(overplus, (std::map<int, int>{{1, 0}, {2, 5}, {9, 9}}));

    row<LuckyTurnTableItemTableData>(1) = {.id = 1, .period = 4, .itemId = 50, .type = 1, .count = 2, .mark = 3};
    ActivityTableData& event = row<ActivityTableData>(830);
    // The event is found by prize 4, not by the 5 among its tasks.
    event.type = 83, event.prize = 4, event.gifts = {{10, 77}, {20, 88}}, event.tasks = {5};
    std::map<int, int> boxes{{1, 1}};
    ActivityStaticTableAssist::getLuckyTurnTableGiftBox(5, boxes);
    EXPECT_EQ(boxes.size(), 1u);    // no such period: as it was
    ActivityStaticTableAssist::getLuckyTurnTableGiftBox(4, boxes);
    EXPECT_EQ(boxes, (std::map<int, int>{{10, 77}, {20, 88}}));
}

TEST_F(Costs, SoldiersOfTheCityFight) {
    // Below 100 the morale is half of the share, 99 x 0.005 = 0.495, and jumps to 1 at 100.
    const std::pair<int, float> morale[] = {{0, 0}, {99, 0.495f}, {100, 1}};
    for (const auto& [grain, value] : morale) EXPECT_EQ(CityFightAssist::calcShiQiByLiangCaoNum(grain), value);
    EXPECT_EQ(CityFightAssist::getCityFightBuildIndexByTypeAndLevel(9, 30), 930);
    EXPECT_EQ(CityFightAssist::getCityFightBuildIndexByTypeAndLevel(1, 31), -1);

    row<CityFightTitleLvTableData>(2).carrySoldiers = {{3, 99}, {4, 10}};
    row<CityFightXianZhenYingTableData>(1) = {.level = 1, .attack = 3, .armor = 2, .hp = 100};
    row<ItemTableData>(1001).quality = 4;
    add<Hero>({.itemId = 1001, .fightPos = 1});
    add<Hero>({.itemId = 1001});
    // At 500 attack and armor are 3 x 10 and 2 x 10, ten being what quality 4 carries. Ten times
    // the grain only doubles the points, from 290 to 580.
    const std::pair<float, int> points[] = {{0, 0}, {50, 2 * (15 + 3 * 10) + 200}, {500, 2 * (30 + 3 * 20) + 400}};
    for (const auto& [grain, value] : points)
        EXPECT_EQ(CityFightAssist::calcCityFightSoldierFightPoint(player.bag, grain, 2, 1), value) << grain;
}

TEST(Base64, ThereAndBack) {
    // Lengths 1 to 4 go through each kind of padding, and the bytes above 127 would go wrong if
    // the sign of a char were spread.
    const std::pair<const char*, const char*> texts[] = {{"", ""},        {"f", "Zg=="},        {"fo", "Zm8="},
                                                         {"foo", "Zm9v"}, {"foob", "Zm9vYg=="}, {"\xff\xfe", "//4="}};
    for (const auto& [plain, coded] : texts) {
        EXPECT_EQ(base64_encode(plain), coded);
        EXPECT_EQ(base64_decode(coded), plain);
    }
    // Decoding stops at the first character outside the alphabet.
    EXPECT_EQ(base64_decode("Zm9v Zm9v"), "foo");
}
