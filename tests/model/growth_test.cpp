/*
 * Checks the growth arithmetic of RoleAssist against small tables that the tests write themselves:
 * levels, stars, refunds, training, awakening, slots, statues, the war flag and books. A test
 * fills rows of the static tables, calls the functions and compares the results with numbers
 * worked out by hand. The recurring question is how a total of experience becomes a step, and the
 * answer differs by table: some thresholds are added up from row to row, others are totals
 * already, and the end of the table is treated differently too. Several checks pack two results
 * into one number, such as level times 100 plus rest.
 */
#include "tests/model/Model.h"

#include "Classes/public/Hero.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "protocol/campaign.h"

namespace {
// The helpers write straight into the static tables. row<T>(id) hands out a row to fill in place,
// and asking twice for one id reaches the same row, on which setting relies.
struct Growth : Model {
    static void level(int id, int exp) {
        auto& r = row<HeroLevelupTableData>(id);
        r.level = id;
        // The column follows the rarity, here 3, but heroes of type 6 read column 6 whatever their
        // rarity. It holds ten times as much, so a lookup in the wrong column shows in the result.
        r.exp[3] = exp;
        r.exp[6] = 10 * exp;
    }
    static void setting(int id, const char* name, const char* value) {
        row<ConfigIntTableData>(id).name = name;
        row<ConfigIntTableData>(id).value = value;
    }
    using Pairs = std::vector<std::pair<int, int>>;
};
}    // namespace

// What the levels need is added up: level 2 begins at 49 and level 3 at 49 + 99 = 148. The missing
// row 4 ends the climb, so even 9999 stays at level 3. Negative experience gives level 0.
TEST_F(Growth, LevelsFollowFromExperience) {
    level(1, 49), level(2, 99), level(3, 30);
    level(5, 500);    // 4 is missing
    const struct {
        int exp, rarity, type, level;
    } cases[] = {
        {-1, 3, 1, 0},  {0, 3, 1, 1},    {48, 3, 1, 1},  {49, 3, 1, 2},  {147, 3, 1, 2},
        {148, 3, 1, 3}, {9999, 3, 1, 3}, {489, 3, 6, 1}, {490, 2, 6, 2},    // a god has his own column
        {0, 7, 1, 3},                                                       // no column, no experience needed
    };
    for (const auto& c : cases) EXPECT_EQ(RoleAssist::getLevelByExp(c.exp, c.rarity, c.type), c.level) << c.exp << " " << c.type;
    EXPECT_EQ(RoleAssist::getBeginExpByLevel(3, 3, 1), 148);
    // At 100 experience 48 are missing to the 148 where level 3 begins. The sum after it is 49 +
    // 99 + 30 + 500, row 5 included.
    EXPECT_EQ(RoleAssist::getNeedExpToNextLevel(2, 100, 3, 1), 48);
    EXPECT_EQ(RoleAssist::getNeedExpToNextLevel(5, 0, 3, 1), 678);    // sums skip the gap

    row<HeroTableData>(1001).rarity = 3;
    // Level 4 does not fit 40 experience. What he gives when fed is taken from his level, while
    // strengthening him works the level out anew from his experience, which shows as a fall from 4
    // to 2.
    Hero& hero = add<Hero>({.itemId = 1001, .level = 4, .exp = 40});
    EXPECT_EQ(RoleAssist::getQianghuaGiveExp(&hero), 1 + 3 + 1 + 200);    // 49/25, 99/25, 30/25 and the bonus of his rarity
    EXPECT_EQ(RoleAssist::getQianghuaGiveExp(&add<Hero>({.itemId = 1001, .level = 2})), 1 + 200);
    // 40 + 9 = 49 is just enough for level 2, which the call returns and also writes into the
    // hero. The 492 below reads as 49 experience and level 2. A uuid that nobody has gives 0.
    EXPECT_EQ(RoleAssist::qianghuaHero(hero.info.uuid, 9, player.bag), 2);
    EXPECT_EQ(hero.info.exp * 10 + hero.info.level, 492);
    EXPECT_EQ(RoleAssist::qianghuaHero(7, 9, player.bag), 0);
}

TEST_F(Growth, SoldAndRebornHeroesGiveBackAShare) {
    setting(1, "hero_eat_return_chongsheng_tufeiling_xishu", "100");
    setting(2, "hero_eat_return_staritem_xishu2", "50");
    EXPECT_EQ(RoleAssist::getHeroEatReturnLevelItem(1009, false), 161);    // 1009 x 0.8 / 5 = 161.4
    EXPECT_EQ(RoleAssist::getHeroEatReturnLevelItem(1009, true), 201);
    EXPECT_EQ(RoleAssist::getHeroEatReturnStarItem(99, true), 7);    // 7.92
    // 5002 stands first and in two rows, so the result shows that counts of one item are merged
    // and that items come out ordered by id.
    row<HeroStarTableData>(1).costs[3] = {{5002, 3}, {5001, 1}};
    row<HeroStarTableData>(2).costs[3] = {{5002, 2}};
    row<HeroStarTableData>(3).costs[3] = {{5002, 99}};
    // A hero at star row 3 has paid for rows 1 and 2, which makes one 5001 and 3 + 2 = 5 of 5002.
    // The 99 of row 3 would stand out if they were counted. An item whose share rounds down to 0
    // stays in the list.
    const auto items = RoleAssist::getHeroEatReturnStarItem2(3, 3, false, 1);
    ASSERT_EQ(items.size(), 2u);
    EXPECT_EQ(items[0].itemId * 10 + items[0].count, 50010);    // half of 1
    EXPECT_EQ(items[1].itemId * 10 + items[1].count, 50022);    // half of 5

    // Star items come back at the rate for a rebirth, even when he is sold.
    row<HeroTableData>(1001).rarity = 3;
    // Fed heroes are kept in two places, and the list of all items adds them up, 2 + 1 = 3 of item
    // 8, while the shorter list leaves them out. What value5 holds comes back undiminished.
    ROLE_ITEM_INFO info{.itemId = 1001, .exp = 1009, .starExp = 99, .heroStar = 3, .fedHeroes = {{8, 2}}, .value5 = {{9, 1}}};
    info.flyUp.fed = {{8, 1}};
    const Hero& hero = add<Hero>(info);
    using Items = std::map<int, int>;
    // 5 x 0.8 = 4 and 1 x 0.8 rounds down to 0, not the halves of the lookup above. Between these
    // two calls the flag changes the level items alone, from 161 to 201.
    EXPECT_EQ(RoleAssist::getHeroRebornReturnItems(&hero, false), (Items{{9, 1}, {255, 7}, {800, 161}, {5001, 0}, {5002, 4}}));
    EXPECT_EQ(RoleAssist::getHeroRebornReturnAllItems(&hero, true),
              (Items{{8, 3}, {9, 1}, {255, 7}, {800, 201}, {5001, 0}, {5002, 4}}));
    EXPECT_EQ(RoleAssist::getHeroEatReturnStarItem(250, true), 20);

    // All of the class that he has, and the first star on the way to the next.
    row<HeroFlyUpTableData>(1) = {.id = 1, .heroId = 1002, .flyUpClass = 1, .stars = {{1, 731001, 2}, {2, 731001, 3}}};
    row<HeroFlyUpTableData>(2) = {.id = 2, .heroId = 1002, .flyUpClass = 2, .stars = {{1, 731001, 10}, {2, 731002, 20}}};
    ROLE_ITEM_INFO flying{.itemId = 1002};
    flying.flyUp.flyUpClass = flying.flyUp.star = 1;
    // Class 1 cost 2 + 3 and the first star of class 2 ten more, 15 in all, and no share is held
    // back. 731002 belongs to a star he has not lit, so it does not appear.
    EXPECT_EQ(RoleAssist::getHeroRebornReturnItems(&add<Hero>(flying), true), (Items{{731001, 15}}));
}

// These thresholds are totals and are not added up: with 100, 200 and 300 in the rows, 299 is
// still row 3. The row found is the first whose threshold lies above the experience, and -1 marks
// the end. Without experience there is no row.
TEST_F(Growth, StarsFollowFromExperience) {
    const struct {
        int star, step, exp;
    } rows[] = {{1, 1, 100}, {1, 2, 200}, {2, 1, 300}, {2, 2, -1}};
    for (int id = 1; const auto& r : rows) {
        auto& star = row<HeroStarTableData>(id++);
        star.star = r.star, star.step = r.step, star.exp[4] = r.exp;
    }
    const auto idOf = [](const HeroStarTableData* r) { return r ? r->id : 0; };
    for (const auto& [exp, id] : Pairs{{0, 0}, {99, 1}, {100, 2}, {299, 3}, {300, 4}, {99999, 4}})
        EXPECT_EQ(idOf(RoleAssist::getHeroStarData(exp, 4, 1)), id) << exp;
    EXPECT_EQ(RoleAssist::getHeroStarData(5, 1, 1)->id, 4);    // thresholds 0: the last row
    // A star is represented by its last row. Star 1 ends with row 2, so its maximum is 200; star 2
    // ends with the -1 of row 4, which comes out as 0.
    EXPECT_EQ(idOf(RoleAssist::getHeroStarDataByStarLevel(1)), 2);
    EXPECT_EQ(RoleAssist::getHeroMaxExpByQuality(1, 4, 1), 200);
    EXPECT_EQ(RoleAssist::getHeroMaxExpByQuality(2, 4, 1), 0);
    // The first argument is a row id here. Full means a row without a further threshold, or no
    // such row at all, as with 77.
    EXPECT_TRUE(RoleAssist::isHeroStarFull(4, 4, 1));
    EXPECT_FALSE(RoleAssist::isHeroStarFull(3, 4, 1));
    EXPECT_TRUE(RoleAssist::isHeroStarFull(77, 4, 1));

    // Capped: at a row that closes its star, else at the next one that takes items.
    EXPECT_EQ(idOf(RoleAssist::getHeroStarDataLimitJie(350, 4, 2, 1)), 2);
    // The third argument is the row he stands on. From row 1 nothing holds 350 back from row 4
    // until row 3 gets a price in items; then he stops there. The cap only lowers: 150 asked from
    // row 3 is row 2, where the experience puts him.
    EXPECT_EQ(idOf(RoleAssist::getHeroStarDataLimitJie(350, 4, 1, 1)), 4);
    row<HeroStarTableData>(3).costs[3] = {{5001, 1}};
    EXPECT_EQ(idOf(RoleAssist::getHeroStarDataLimitJie(350, 4, 1, 1)), 3);
    EXPECT_EQ(idOf(RoleAssist::getHeroStarDataLimitJie(150, 4, 3, 1)), 2);

    // With this row, the one that stage 1 wants exists and is not reached. A wanted row that does
    // not exist bars nobody.
    row<HeroStarTableData>(5).exp[4] = -1;
    EXPECT_FALSE(RoleAssist::isHeroCanTransform(350, 4, 1, 1));    // row 4, and stage 1 wants row 5
    EXPECT_TRUE(RoleAssist::isHeroCanTransform(350, 4, 1));        // there is no row 20
}

// Worth is a base by quality plus 60% of the star experience, rounded down: quality 4 with 333
// gives 125 + 199. The base is 25 at quality 3 and 3125 at quality 6, but quality 7 has none,
// which leaves 6 for 10 experience.
TEST_F(Growth, AFedHeroIsWorthHisQualityAndThreeFifthsOfHisExperience) {
    // An empty row is enough to make 25001 a hero. Item 5001 has none and is worth 0 despite its
    // experience.
    row<HeroTableData>(25001);
    for (const auto& [quality, experience, worth] :
         {std::array{0, 0, 1}, {3, 10, 31}, {4, 333, 324}, {6, 1000, 3725}, {7, 10, 6}}) {
        row<ItemTableData>(25001).quality = quality;
        EXPECT_EQ(starExpOf({.itemId = 25001, .starExp = experience}), worth) << quality;
    }
    EXPECT_EQ(starExpOf({.itemId = 5001, .starExp = 1000}), 0) << "no hero";
}

TEST_F(Growth, FlyUpTrainingCountsItsWeakestPart) {
    // Row n asks for 100n of the first value and 10n of the other three. A value that reaches the
    // last row's 300 does not stay at the top but gives step 0.
    for (int id = 1; id <= 3; ++id) row<HeroFlyLvTableData>(id).thresholds = {100 * id, 10 * id, 10 * id, 10 * id};
    row<HeroFlyLvTableData>(1).bonusKind = 1, row<HeroFlyLvTableData>(1).bonus = 10;
    row<HeroFlyLvTableData>(2).bonusKind = 2, row<HeroFlyLvTableData>(2).bonus = 7, row<HeroFlyLvTableData>(2).secondBonus = 8;
    for (const auto& [value, step] : Pairs{{99, 0}, {100, 1}, {299, 2}, {300, 0}})
        EXPECT_EQ(RoleAssist::getHeroFlyStep(1, value), step) << value;
    EXPECT_EQ(RoleAssist::getHeroFlyMaxValueByStep(1, 2), 100);
    EXPECT_EQ(RoleAssist::getHeroFlyMaxValueByStep(1, 3), -1);
    EXPECT_FALSE(RoleAssist::getHeroFlyIsMaxStep(1, 99999));    // there is no row 10
    // 205 and both 25 are at step 2, but the 15 is at step 1 and holds the whole there. Kind 1 of
    // that row adds 10%: 205 x 1.1 and 15 x 1.1, cut to 225 and 16. With 25 as the last value step
    // 2 counts, and its kind 2 gives penetration 7 and resistance 8 as they stand in the row.
    Flyhero_AddData data = RoleAssist::getHeroFlyTotalData(205, 25, 25, 15);
    EXPECT_EQ(data.attack * 100 + data.speed, 22516);    // 225.5 and 16.5
    EXPECT_EQ(data.penetration, 0);
    data = RoleAssist::getHeroFlyTotalData(205, 25, 25, 25);
    EXPECT_EQ(data.penetration * 10 + data.penetrationResist, 78);
}

// An awakening beyond what a rarity knows gives -1 without marks, such as 8 at rarity 3 or 17 at
// rarity 5, yet rarity 2 still answers quality 4 at 20.
TEST_F(Growth, AwakeningShowsInQualityAndMarks) {
    row<ItemTableData>(1001).quality = 3;
    const struct {
        int rarity, awakening, quality, marks;
    } cases[] = {
        {2, 1, -1, 0}, {2, 2, 4, 0},  {2, 3, 4, 1},  {2, 20, 4, 0},  {3, 2, -1, 1}, {3, 7, 5, 2},  {3, 8, -1, 0},
        {4, 5, 4, 2},  {6, 12, 6, 3}, {5, 16, 7, 3}, {5, 17, -1, 0}, {1, 5, -1, 0}, {7, 5, -1, 0},
    };
    for (const auto& c : cases) {
        row<HeroTableData>(1001).rarity = c.rarity;
        // No case expects a 9, so an output that the call leaves untouched is noticed.
        int quality = 9, marks = 9;
        RoleAssist::getHeroJuexingSpliter(1001, c.awakening, quality, marks);
        EXPECT_EQ(quality * 10 + marks, c.quality * 10 + c.marks) << c.rarity << " " << c.awakening;
    }
}

TEST_F(Growth, PlayerLevelOpensSlots) {
    // Row 166 is slot 1, and 1_30 opens slot 2 at player level 30. The result is the place of the
    // highest open slot, not a count: level 60 gives 6 through row 171, though 170 is not set.
    // Neither the negative level in 168 nor the kind 2 in 169 opens anything.
    setting(166, "", "0"), setting(167, "", "1_30"), setting(168, "", "1_-5"), setting(169, "", "2_3"), setting(171, "", "1_60");
    for (const auto& [level, open] : Pairs{{1, 1}, {29, 1}, {30, 2}, {60, 6}})
        EXPECT_EQ(RoleAssist::getHeroCountOpenByPlayerLevel(level), open) << level;
    // One slot is open from the start, the second comes at 50 and one more every 5 levels after
    // it, until 100 gives the twelfth and last.
    for (const auto& [level, open] : Pairs{{-3, 1}, {49, 1}, {50, 2}, {54, 2}, {55, 3}, {99, 11}, {100, 12}, {200, 12}})
        EXPECT_EQ(RoleAssist::getRelationCountOpenByPlayerLevel(level), open) << level;
    // This is not the reverse of the lookup above: 1 asks for 45, 10 for 90, but 12 for only 20. 0
    // and 15 lie outside and give 0. 11 depends on stars and is tested below.
    for (const auto& [count, level] : Pairs{{0, 0}, {1, 45}, {10, 90}, {12, 20}, {13, 95}, {14, 100}, {15, 0}})
        EXPECT_EQ(RoleAssist::getNeedLevelByRelationOpenCount(count), level) << count;

    // 208 gates with 3 stars, once normal and once elite, make 2 x 624 = 1248, and the campaign
    // below adds the last ones. Below 1250 stars the answer for 11 is the number of stars needed;
    // once they are reached it is 1.
    for (int gate = 0; gate < 208; ++gate)
        player.campaigns[1].stars[uint8_t(gate)] = player.campaigns[2].eliteStars[uint8_t(gate)] = 3;
    player.campaigns[3].stars[0] = 1;
    EXPECT_EQ(RoleAssist::getNeedLevelByRelationOpenCount(11), 1250);    // 1249 stars
    player.campaigns[3].stars[0] = 2;
    EXPECT_EQ(RoleAssist::getNeedLevelByRelationOpenCount(11), 1);
}

TEST_F(Growth, LoveLevels) {
    // Love experience adds up, so level 3 begins at 10 + 20 = 30, and 29 is level 2 with 19 left.
    // The -1 marks the top, where the rest is 0 however much comes in.
    for (const auto& [id, exp] : Pairs{{1, 10}, {2, 20}, {3, -1}}) row<HeroLoveLevelTableData>(id).exp = exp;
    const struct {
        int exp, level, rest;
    } cases[] = {{9, 1, 9}, {10, 2, 0}, {29, 2, 19}, {30, 3, 0}, {99, 3, 0}};
    for (const auto& c : cases) {
        int level = 0, rest = 0;
        RoleAssist::GetHeroTuJianLoveLevelInfo(c.exp, level, rest);
        EXPECT_EQ(level * 100 + rest, c.level * 100 + c.rest) << c.exp;
    }
    row<HeroTableData>(1001).heroType = 2;
    row<HeroLoveItemTableData>(1).heroType = 2;
    row<HeroLoveItemTableData>(1).items = {7, 8};
    // Items and experience are matched by position. Item 8 has no number at its place and gives 0.
    row<HeroLoveItemTableData>(1).exp = {50};
    row<HeroLoveItemTableData>(2) = {.id = 2, .heroType = 2, .items = {9}, .exp = {60}};    // hidden by the first
    for (const auto& [item, exp] : Pairs{{7, 50}, {8, 0}, {9, 0}})
        EXPECT_EQ(RoleAssist::GetHeroTuJianLoveAddExp(1001, item), exp) << item;
}

TEST_F(Growth, StarsOfEquipmentDependOnQualityAndGrade) {
    for (int id = 1; id <= 3; ++id) {
        row<ItemStarTableData>(id).exp[2] = 10 * id;
        row<ItemStarTableData>(id).bonus[2] = {1, 2, 3, 4};
    }
    // The key 512 is quality 5 x 100 + grade 12. Its cap makes row 2 the maximum, 20 and not 30.
    // Unlike with heroes, the row found is the last one whose threshold is reached, so 29 gives
    // row 2 and 9 gives none.
    row<EquipQualityTableData>(512).starCap = 2;
    EXPECT_EQ(RoleAssist::getItemMaxExpByQuality(5, 12), 20);
    EXPECT_EQ(RoleAssist::getItemStarData(29, 5, 12)->id, 2);
    EXPECT_EQ(RoleAssist::getItemStarData(9, 5, 12), nullptr);
    EXPECT_EQ(RoleAssist::getItemStarData(29, 4, 7), nullptr);    // no row of that class
    // The bonus is not held back by the cap: 3 is answered though only 2 stars can be reached.
    // Without a row for quality and grade the result is empty.
    EXPECT_EQ(RoleAssist::getItemStarQualityPinJieDataMap(3, 5, 12).hp, 3);
    EXPECT_EQ(RoleAssist::getItemStarQualityPinJieDataMap(3, 4, 8).exp, 0);
    // From 255 on an item is worth five times the one before it, so 258 gives 10 x 5 x 5 x 5 =
    // 1250. 250 starts another run at 10. Kind 0 takes 255 and kind 1 takes 254, not the other way
    // round.
    for (const auto& [item, exp] : Pairs{{249, 0}, {250, 10}, {255, 10}, {258, 1250}, {259, 6250}, {260, 0}})
        EXPECT_EQ(RoleAssist::getStrengthItemExp(item), exp);
    EXPECT_TRUE(RoleAssist::isStrengthItem(255, 0) && RoleAssist::isStrengthItem(254, 1));
    EXPECT_FALSE(RoleAssist::isStrengthItem(254, 0) || RoleAssist::isStrengthItem(255, 1) || RoleAssist::isStrengthItem(255, 2));
}

TEST_F(Growth, StatuesAndWarFlag) {
    for (int level = 1; level <= 3; ++level) {
        auto& r = row<MasterShenXiangTableData>(10 + level);
        r.statue = 2, r.level = level, r.exp = 10 * level, r.attributes = {float(level), 0, 0, 0};
    }
    const struct {
        // next is what is still missing: of 35, levels 1 and 2 take 30, 5 are left, and 30 - 5 =
        // 25 lead to level 3. At the top the surplus stays in rest, unlike with love levels.
        // INT32_MIN counts as no experience; subtracting it from a threshold would overflow.
        int exp, level, rest, next;
    } cases[] = {{INT32_MIN, 0, 0, 10}, {9, 0, 9, 1}, {10, 1, 0, 20}, {35, 2, 5, 25}, {60, 3, 0, 0}, {70, 3, 10, 0}};
    for (const auto& c : cases) {
        int rest = -1, next = -1;
        RoleAssist::getMasterShenXiangCurLvExpByExp(2, c.exp, rest, next);
        EXPECT_EQ(std::make_tuple(RoleAssist::getMasterShenXiangLevelByExp(2, c.exp), rest, next),
                  std::make_tuple(c.level, c.rest, c.next))
            << c.exp;
    }
    EXPECT_EQ(RoleAssist::getShenXiangAttr(2, 3)[0], 3);
    EXPECT_EQ(RoleAssist::getShenXiangAttr(2, 4)[3], -1);
    // The second argument below is experience, and 30 makes level 2, which the first special asks
    // for. It adds 150 / 100 = 1.5 at index 6. The special marked true adds nothing, though it
    // asks for level 0.
    row<MasterShenXiangAdditionTableData>(2).specials = {{false, 2, 6, 150}, {true, 0, 0, 9}};
    EXPECT_EQ(RoleAssist::getShenXiangSprcialAdditionAttr(2, 10)[6], 0);
    EXPECT_EQ(RoleAssist::getShenXiangSprcialAdditionAttr(2, 30), (std::array<float, 8>{0, 0, 0, 0, 0, 0, 1.5f, 0}));

    for (int stage = 1; stage <= 2; ++stage) {
        auto& r = row<ZhanQiTableData>(stage);
        r.buffKind = 9, r.buffValue = stage;
        for (int level = 1; level <= 10; ++level) r.levels.push_back({level, 10 * stage, 1, 5});
    }
    const struct {
        // 125 fills stage 1 with 100; the other 25 are level 1 of stage 2 and 5 over. Attributes
        // count all 11 levels, 55, while the buff counts finished stages: 1 there, and 1 + 2 = 3
        // at 300, where the call returns false because no level is left.
        int exp, stage, level, rest;
        bool more;
        int value, buff;
    } flags[] = {{INT32_MIN, 1, 0, 0, true, 0, 0}, {9, 1, 0, 9, true, 0, 0},     {10, 1, 1, 0, true, 5, 0},
                 {125, 2, 1, 5, true, 55, 1},      {299, 2, 9, 19, true, 95, 1}, {300, 2, 10, 0, false, 100, 3}};
    for (const auto& c : flags) {
        STRUCT_ZHANQI_CURZHANQIDATA now;
        EXPECT_EQ(RoleAssist::GetCurZhanQiData(c.exp, now), c.more) << c.exp;
        EXPECT_EQ(std::make_tuple(now.stage, now.level, now.exp), std::make_tuple(c.stage, c.level, c.rest)) << c.exp;
        EXPECT_EQ(RoleAssist::GetZhanQiTotlePropVal(c.exp)[1] * 10 + RoleAssist::GetZhanQiBuffVal(c.exp)[9],
                  c.value * 10 + c.buff)
            << c.exp;
    }
}

TEST_F(Growth, BooksRefiningAndPromotion) {
    row<DoubleDutchTableData>(21).colour = 3;
    // Level 1 reads the first value, and fractions are cut, so 10.9 gives 10. A level without a
    // value gives 0, but a missing need below gives 99999, since 0 would read as free.
    row<DoubleDutchLevelAttributeTableData>(21).values = {10.9f, 12.7f};
    row<DoubleDutchLevelExpTableData>(15).exp = {1, 2, 3, 4, 5, 6};
    for (const auto& [level, value] : Pairs{{0, 0}, {1, 10}, {2, 12}, {16, 0}})
        EXPECT_EQ(RoleAssist::getDoubleDutchSupplyAttr(21, level), value) << level;
    EXPECT_EQ(RoleAssist::getDoubleDutchLevelUpNeedExp(15, 3), 4);
    EXPECT_EQ(RoleAssist::getDoubleDutchLevelUpNeedExp(16, 3), 99999);
    EXPECT_EQ(RoleAssist::getDoubleDutchLevelUpNeedExp(1, 9), 99999);

    // The last row only ends the one before it: 30 falls back to step 0, and the highest step of
    // three rows is 2.
    for (int id = 1; id <= 3; ++id) row<ZhuangBeiXiuLianTableData>(id).exp = 10 * id;
    for (const auto& [exp, step] : Pairs{{9, 0}, {10, 1}, {29, 2}, {30, 0}})
        EXPECT_EQ(RoleAssist::getHongZhuangJingLianStep(exp), step) << exp;
    EXPECT_EQ(RoleAssist::getHongZhuangJingLianMaxJIE(), 2);

    // Here the last step does count and is kept, at 30 as at 31. Steps are numbered from 1, so
    // step 0 has no entry.
    row<SuitPromotionTableData>(1).steps = {{10, 1, 1, 1, 1}, {30, 2, 2, 2, 2}};
    for (const auto& [exp, step] : Pairs{{9, 0}, {10, 1}, {29, 1}, {30, 2}})
        EXPECT_EQ(RoleAssist::getPromotionByExp(1, exp), step) << exp;
    EXPECT_EQ(RoleAssist::getSuitPromotionByExp(1, 31)->attack, 2);
    EXPECT_EQ(RoleAssist::getPromotionInfo(1, 0), nullptr);
}
