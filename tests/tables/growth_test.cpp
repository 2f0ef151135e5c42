/*
 * Checks which columns of a table row end up in which field of the growth tables. numbered builds
 * a row whose cells hold their column numbers and runs it through the type's own columns(), so the
 * tests can compare fields directly with column numbers.
 */
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/ItemTables.h"

#include <gtest/gtest.h>

// Every column of a row holds its own number, so each value tells where it came from.
template<class T> static T numbered(int columns, int firstList, int lastList) {
    std::string text;
    for (int i = 1; i <= columns; ++i) {
        const std::string number = std::to_string(i);
        // Columns from firstList to lastList get a quoted list such as "4,1", read as item 4, the
        // others the bare number. With 0 and 0 no column is a list, as counting starts at 1.
        text += i >= firstList && i <= lastList ? '"' + number + ",1\"," : number + ",";
    }
    T row;
    csv::Cells cells(text);
    csv::Columns c(cells);
    row.columns(c);
    EXPECT_FALSE(c.tooShort());
    return row;
}

TEST(HeroGrowth, TakesTheColumnsOfRarityAndOfGods) {
    const auto level = numbered<HeroLevelupTableData>(10, 0, 0);
    const auto star = numbered<HeroStarTableData>(39, 4, 9);
    // Rarity 5 appears with types 3 and 6 because there the type decides as well: columns 8 and 9
    // for the level. Rarity 0 and 99 are outside the known ones and must give zeros, not a
    // neighbour's numbers.
    const struct {
        int rarity, heroType, levelExp, cost, starExp, speed;    // columns; 0 for none
    } cases[] = {
        {1, 0, 3, 0, 0, 0},   {2, 0, 5, 4, 10, 19}, {5, 3, 8, 7, 13, 31}, {6, 12, 10, 9, 15, 39},
        {5, 6, 9, 8, 14, 35}, {0, 0, 0, 0, 0, 0},   {99, 1, 0, 0, 0, 0},
    };
    for (const auto& expected : cases) {
        const int kind = growthClass(expected.rarity, expected.heroType);
        EXPECT_EQ(level.exp[kind], expected.levelExp) << expected.rarity;
        // A class without costs has an empty list, so it is asked before its first entry is read.
        EXPECT_EQ(star.costs[kind].empty() ? 0 : star.costs[kind][0].itemId, expected.cost) << expected.rarity;
        EXPECT_EQ(star.exp[kind], expected.starExp) << expected.rarity;
        EXPECT_EQ(star.bonus[kind][3], expected.speed) << expected.rarity;
    }
}

TEST(ItemStars, TakeFourColumnsForEachStrengthClass) {
    const auto row = numbered<ItemStarTableData>(41, 0, 0);
    // The numbers fit bonus[k][j] in column 10 + 4 * k + j: 14 for [1][0] and 41 for [7][3], the
    // last of the row.
    EXPECT_EQ(row.exp[7], 9);
    EXPECT_EQ(row.bonus[1][0], 14);
    EXPECT_EQ(row.bonus[7][3], 41);
}
