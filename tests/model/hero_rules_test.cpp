/*
 * Checks rules that work on tables and plain values, without a fighter: what the fly-up stars
 * behind a hero brought and cost, and what books give through the holes they lie in. The fixture
 * writes three fly-up classes for hero 7, which the first test reads; the second adds its own
 * tables and passes a blob of holes together with the bag's books.
 */
#include "tests/model/Model.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "protocol/bookhole.h"

namespace {

using Bonuses = std::map<int, int>;

struct HeroRules : Model {
    HeroRules() {
        const auto flyUp = [](int flyUpClass, std::vector<FlyUpStarNeedItem> stars) {
            row<HeroFlyUpTableData>(flyUpClass) = {.id = flyUpClass, .heroId = 7, .flyUpClass = flyUpClass, .stars = stars};
        };
        // A star has its number, the item and amount it costs, then a bonus code and its value.
        flyUp(1, {{1, 60, 1, 1, 10}, {2, 61, 1, 3, 10}});
        flyUp(2, {{1, 60, 2, 1, 100}, {2, 60, 2, 2, 100}});
        flyUp(3, {{1, 60, 4, 1, 1000}, {2, 60, 4, 1, 1000}, {3, 60, 4, 1, 1000}});
    }
};

}    // namespace

TEST_F(HeroRules, FlyUpCountsTheStarsLitSoFar) {
    // 1 stands for the last class, 0 for one below it and -1 for one that isn't there.
    for (auto [flyUpClass, reached] : {std::pair{-1, -1}, {0, 0}, {2, 0}, {3, 1}, {4, -1}})
        EXPECT_EQ(HeroFlyUpAssist::isMaxClassLevel(7, flyUpClass), reached);
    EXPECT_EQ(HeroFlyUpAssist::isMaxClassLevel(8, 0), -1);
    EXPECT_EQ(HeroFlyUpAssist::isMaxStarLevel(7, 3, 3), 1);
    EXPECT_EQ(HeroFlyUpAssist::isMaxStarLevel(7, 1, 3), -1);

    EXPECT_EQ(HeroFlyUpAssist::caculHeroFlyUpFixAttr(7, 2, 0), (Bonuses{{1, 10}, {3, 10}}));
    // Classes 1 and 2 count in full, class 3 up to star 2: 10 + 100 + 2 x 1000 for code 1. The
    // cost follows the same path: 1 + 4 + 8 = 13 of item 60.
    EXPECT_EQ(HeroFlyUpAssist::caculHeroFlyUpFixAttr(7, 3, 2), (Bonuses{{1, 2110}, {2, 100}, {3, 10}}));
    EXPECT_EQ(HeroFlyUpAssist::flyUpStartLvAllCost(7, 3, 2), (Bonuses{{60, 13}, {61, 1}}));
    EXPECT_EQ(HeroFlyUpAssist::caculHeroFlyUpFixAttr(7, 0, 5), Bonuses());
}

TEST_F(HeroRules, HolesLimitTheirBooks) {
    // Six holes to a profession: (7 - 1) / 6 is 1, and the remainder 0 makes type 1.
    EXPECT_EQ(std::pair(HoleAssist::GetHoleProfession(7), HoleAssist::GetHoleType(7)), std::pair(1, 1));
    EXPECT_EQ(std::pair(HoleAssist::GetHoleProfession(12), HoleAssist::GetHoleType(12)), std::pair(1, 6));

    row<HoleLevelTableData>(1).maxLevels = {5, 6, 7, 8};
    for (auto [hole, book, level] : {std::tuple{3, 10, 8}, {3, 4, 4}, {4, 10, 0}, {-1, 10, 0}})
        EXPECT_EQ(HoleAssist::GetHoleAndDoubleDutchLevel(hole, book), level);

    row<DoubleDutchTableData>(90) = {.id = 90, .attribute = 2, .colour = 5};
    row<DoubleDutchTableData>(91) = {.id = 91, .attribute = 8, .colour = 5};
    for (int id : {90, 91}) {
        row<DoubleDutchLevelAttributeTableData>(id).values[6] = 70;    // level 7
        row<DoubleDutchLevelAttributeTableData>(id).values[2] = 30;
    }
    const int64_t book = add<DoubleDutch>({.itemId = 90, .level = 10}).info.uuid,
                  low = add<DoubleDutch>({.itemId = 90, .level = 3}).info.uuid;
    const int64_t forAll = add<DoubleDutch>({.itemId = 91, .level = 10}).info.uuid, shifted = int64_t(5) << 32;
    protocol::HoleDBBlob blob;
    blob.groups[0].holes = {{1, {.open = true}}, {2, {.open = true}}};
    // Hole level 2 caps the first book at 7, worth 70, and the low one stays at 3, worth 30. The
    // rest add nothing: attribute 8 is outside the eight, hole 10 isn't filled and 11 isn't open.
    blob.groups[1].holes = {{7, {7, 2, true, true, book}},
                            {8, {8, 2, true, true, low}},
                            {9, {9, 2, true, true, forAll}},
                            {10, {10, 2, true, false, book}},
                            {11, {11, 2, false, true, shifted}}};
    EXPECT_EQ(HoleAssist::GetHoleAttrToHero(blob, 1, player.bag.allBooks), (std::array<int, 8>{0, 0, 100}));
    EXPECT_TRUE(HoleAssist::GetHoleIsFillByDDType(blob, 1, 2));
    EXPECT_FALSE(HoleAssist::GetHoleIsFillByDDType(blob, 0, 2));
    EXPECT_TRUE(HoleAssist::GetHoleIsFill(blob, 11));    // whatever the id of its book
    EXPECT_FALSE(HoleAssist::GetHoleIsFill(blob, 10));
    EXPECT_EQ(HoleAssist::GetHoleFrontIsOpen(blob, 3), 0);
    EXPECT_EQ(HoleAssist::GetHoleFrontIsOpen(blob, 4), 3);
    EXPECT_EQ(HoleAssist::GetHoleFrontIsOpen(blob, 6), 11);
}
