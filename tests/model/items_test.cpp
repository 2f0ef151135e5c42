// Things with a growth of their own, and what the player asks about all he has.
#include "tests/model/Model.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/Treasure.h"

namespace {
// The fixture adds nothing of its own: rows, player and device come from Model, and a test writes
// the rows it needs before it adds an item that reads them.
struct Items : Model {};
}    // namespace

TEST_F(Items, BooksStopAtTheLevelOfTheirColour) {
    row<DoubleDutchTableData>(60).colour = 3;    // up to level 15
    row<DoubleDutchTableData>(60).baseExp = 7;
    // There is one row more than the cap of 15, so the stop is due to the colour and not to a
    // missing row. Index 3 is the column of colour 3.
    for (int level = 1; level <= 16; ++level) row<DoubleDutchLevelExpTableData>(level).exp[3] = 10 * level;
    DoubleDutch& book = add<DoubleDutch>({.itemId = 60, .level = 13, .exp = 30});
    EXPECT_EQ(book.addExp(120), 0);    // 150: 140 for level 14
    // Level and exp are packed into one number, so a single check covers both: 14010 is level 14
    // with 10 exp kept.
    EXPECT_EQ(book.info.level * 1000 + book.info.exp, 14010);
    // The 10 kept and the 200 fed make 210. Level 15 takes 150 of it, and the other 60 come back
    // to the caller instead of staying in the book.
    EXPECT_EQ(book.addExp(200), 60);
    EXPECT_EQ(book.info.level * 1000 + book.info.exp, 15000);
    EXPECT_EQ(book.addExp(5), 5);

    book.info.level = 3;
    book.info.exp = 4;
    EXPECT_EQ(book.getEatenExp(), 71);    // 7 + 10 + 20 + 30 + 4
    // 1200 is the sum of the rows 1 to 15, 10 * (1 + 2 + ... + 15).
    EXPECT_EQ(book.getExpMax(), 1136);    // 1200 + 7 - 71
}

TEST_F(Items, MountsRiseThroughTheRowsOfTheirLevels) {
    // The id equals the level here, so itemId can be read as the level reached. The last row has 0
    // as next, which ends the climb.
    for (int level = 1; level <= 10; ++level)
        row<FlagTableData>(level) = {.id = level, .type = 4, .next = level < 10 ? level + 1 : 0, .level = level};
    // No row holds a cost. The expected numbers follow the powers of three: 2187 to leave level 7,
    // 6561 for 8 and 19683 for 9. At the top the fed exp comes back whole and the exp already
    // there stays.
    const struct {
        int level, exp, fed, left, reached, kept, toTop;
    } cases[] = {
        {7, 100, 9000, 0, 9, 352, 19331},    // 9100 - 2187 - 6561
        {9, 0, 20000, 317, 10, 0, 0},
        {10, 5, 9, 9, 10, 5, 0},
        {8, 561, 0, 0, 8, 561, 25683},    // 6561 - 561 + 19683
    };
    for (const auto& c : cases) {
        Flag& mount = add<Flag>({.itemId = c.level, .exp = c.exp});
        EXPECT_EQ(mount.addExp(c.fed), c.left) << c.level;
        EXPECT_EQ(mount.info.itemId, c.reached) << c.level;
        EXPECT_EQ(mount.info.exp, c.kept) << c.level;
        EXPECT_EQ(mount.getMaxNeedExp(), c.toTop) << c.level;
    }
}

TEST_F(Items, MountsTransformAtTheirFirstRank) {
    for (int rank = 0; rank < 16; ++rank) row<ZhuanLingTableData>(rank).exp = 10;
    row<FlagTableData>(5).promoted = 105;
    Flag& mount = add<Flag>({.itemId = 5});
    // Unlike addExp, this returns the total reached and not what was left over.
    EXPECT_EQ(mount.addJieJIExp(9), 9);
    EXPECT_EQ(mount.info.itemId, 5);
    EXPECT_EQ(mount.addJieJIExp(1), 10);
    EXPECT_EQ(mount.info.itemId, 105);
    EXPECT_FALSE(mount.hasZhuanLing());          // 20 for that
    EXPECT_EQ(mount.addJieJIExp(1000), 1010);    // what was reached, though only 160 count
    // The stored total stops at 160, the sum of the sixteen rows of 10, while the return value
    // above runs on.
    EXPECT_EQ(mount.info.mountRankExp, 160);

    row<ZhuanLingTableData>(0).exp = 5;
    row<ZhuanLingTableData>(1) = {.id = 1, .everyExp = 1, .itemCount = 1, .exp = 4};
    // Exp 7 lies past the 5 of rank 0 and is 2 into rank 1. Of the three steps the first two fall
    // in rank 1, whose row asks for one item per step, and the third falls in a row where no item
    // count is set.
    EXPECT_EQ(Flag::getDelItemByExp(3, 0, 7), 2);    // at 2 of 4: two steps with an item each, then a rank that takes none
}

TEST_F(Items, TheBestAndHowMany) {
    const auto treasure = [&](int itemId, int level, int quality, int owner = 0) {
        row<ItemTableData>(itemId) = {.id = itemId, .type = 12, .quality = quality};
        return add<Treasure>({.itemId = itemId, .ownerUuid = owner, .level = uint8_t(level)}).info.uuid;
    };
    // 503 and 504 are alike in level and quality, so levelClass is what separates them, while 501
    // loses on quality at the same level.
    row<TreasureTableData>(503).levelClass = 2;
    treasure(501, 5, 3);
    const int64_t worn = treasure(502, 6, 1, 9);
    treasure(504, 5, 4);
    const int64_t best = treasure(503, 5, 4);    // only its class is higher
    // With false the treasure that has an owner is passed over, though its level 6 is the highest
    // in the bag.
    EXPECT_EQ(player.bag.getHightestTreasure(false)->info.uuid, best);
    EXPECT_EQ(player.bag.getHightestTreasure(true)->info.uuid, worn);

    for (int id = 1; id <= 3; ++id) row<FlagTableData>(id) = {.id = id, .type = id == 3 ? 2 : 1, .level = id};
    add<Flag>({.itemId = 1});
    add<Flag>({.itemId = 2, .fightPos = 4});
    add<Flag>({.itemId = 3});
    // Type 0 stands for no particular type, so the mount of type 2 can win here. With type 1 it is
    // left out.
    EXPECT_EQ(player.bag.getHightestHorse(0, false)->info.itemId, 3);
    EXPECT_EQ(player.bag.getHightestHorse(1, false)->info.itemId, 1);
    EXPECT_EQ(player.bag.getHightestHorse(1, true)->info.itemId, 2);
    // The list has nine entries and fightPos is the index. The mounts without a place don't show
    // up at index 0.
    EXPECT_EQ(player.getPvpFightFlagIds(), (std::vector<int>{0, 0, 0, 0, 2, 0, 0, 0, 0}));

    row<ItemTableData>(700) = {.id = 700, .type = 1, .quality = 2, .sellPrice = 5};
    row<ItemTableData>(701) = {.id = 701, .type = 1, .quality = 3, .sellPrice = 5};
    const int64_t cheap = add<Equip>({.itemId = 700}).info.uuid;
    add<Equip>({.itemId = 700, .ownerUuid = 9});
    add<Equip>({.itemId = 701});
    // The price is the same for these items, so it doesn't decide: the second is left out for its
    // owner, the third for its quality of 3.
    EXPECT_EQ(player.getCanSellEquip(), std::vector<int64_t>{cheap});

    for (const int fedOrLocked : {98, 13, 7200, 4}) add<GiftBag>({.itemId = fedOrLocked});
    EXPECT_FALSE(player.hasAvaliabeGift());
    row<GiftBagTableData>(90).keyItem = 4;
    add<GiftBag>({.itemId = 90});
    EXPECT_FALSE(player.hasAvaliabeGift());
    const int64_t box = add<GiftBag>({.itemId = 7}).info.uuid;    // its key is there
    EXPECT_TRUE(player.hasAvaliabeGift());
    // Taking the box out again proves that it alone had turned the answer to true.
    player.deleteItem(box, 0);
    EXPECT_FALSE(player.hasAvaliabeGift());
    add<GiftBag>({.itemId = 91});
    EXPECT_TRUE(player.hasAvaliabeGift());
}

// Attributes 34 to 37 of one hero are for the whole line-up.
TEST_F(Items, PlacedHeroesGiveToAll) {
    // Attribute 1 lies outside 34 to 37 and must not appear in a sum below.
    row<HeroJueXingTableData>(1) = {.id = 1, .heroId = 1001, .level = 1, .attributes = {{34, 10}, {1, 99}, {37, 0.5}}};
    for (int flyUpClass = 1; flyUpClass <= 2; ++flyUpClass)
        row<HeroFlyUpTableData>(flyUpClass) = {.id = flyUpClass,
                                               .heroId = 1001,
                                               .flyUpClass = flyUpClass,
                                               .stars = {{1, 0, 0, 34, flyUpClass * 100}, {2, 0, 0, 35, 7}}};
    Hero& hero = add<Hero>({.itemId = 1001});
    using Sum = std::map<int, float>;
    EXPECT_EQ(player.bag.getAllShangZhenHeroAttr(), Sum());
    // A relationSlot is enough to count as placed; fightPos is never set in this test.
    hero.info.relationSlot = 3;
    EXPECT_EQ(player.bag.getAllShangZhenHeroAttr(), (Sum{{34, 10}, {37, 0.5}}));
    hero.info.flyUp.star = 1;    // on the way to the first class
    EXPECT_EQ(player.bag.getAllShangZhenHeroAttr(), (Sum{{34, 110}, {37, 0.5}}));
    hero.info.flyUp.star = 0;
    hero.info.flyUp.flyUpClass = 2;    // the last one: all that both took
    // 34 gets 10 from the first table, then 100 and 200 from the two classes; 35 gets 7 twice.
    // Star 0 doesn't matter, since a class that was reached counts with its whole list of stars.
    EXPECT_EQ(player.bag.getAllShangZhenHeroAttr(), (Sum{{34, 310}, {35, 14}, {37, 0.5}}));
}
