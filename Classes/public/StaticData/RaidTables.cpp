/*
 * Maps the rows of the raid, treasure map and mystery path tables onto their structs. The loader
 * runs a table's function for each row and keys the row by its first column. A defender has no
 * table of its own: he is an element of the list in a city's row, so his numbers count parts of
 * that element.
 */
#include "Classes/public/StaticData/RaidTables.h"

TABLE(TreasureFightTableData)
void TreasureFightTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, cities)(4, freeRefreshes)(5, refreshPrice)(6, attempts)(7, unused7)(8, level)(9, dropNames);
    c(10, drops);
}

// factors takes parts 5 to 8, in the order attack, armour, HP, speed, so sayId is part 9.
void TreasureHero::columns(csv::Columns& c) { c(1, heroId)(2, difficulty)(3, level)(4, dropId)(5, factors)(9, sayId); }

TABLE(TreasureCityTableData)
void TreasureCityTableData::columns(csv::Columns& c) { c(1, id)(2, stageNames)(3, defenders); }

TABLE(TreasureFightBuffTableData)
void TreasureFightBuffTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, kind)(5, value)(6, icon)(7, unused7)(8, name);
}

TABLE(TreasureFightSayTableData)
void TreasureFightSayTableData::columns(csv::Columns& c) { c(1, id)(2, text); }

TABLE(TreasureMapTableData)
void TreasureMapTableData::columns(csv::Columns& c) {
    // publisherCounts takes columns 4 to 6, which puts the prices at 7 and 8.
    c(1, id)(2, itemId)(3, joinerCount)(4, publisherCounts)(7, coinPrice)(8, ingotPrice);
}

TABLE(TreasureMiDaoShopTableData)
void TreasureMiDaoShopTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, itemId)(6, count)(7, price)(8, unused8);
}

TABLE(TreasureMiDaoTableData)
void TreasureMiDaoTableData::columns(csv::Columns& c) { c(1, id)(2, event)(3, weight)(4, finds)(5, unused5); }

// The points are the key, so of two boxes with the same points only the first is kept.
TABLE(TreasureMiDaoBoxTableData)
void TreasureMiDaoBoxTableData::columns(csv::Columns& c) { c(1, id)(2, itemId)(3, count)(4, unused4); }

TABLE(TreasureFightLvBaseTableData)
void TreasureFightLvBaseTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6);
}

TABLE(TreasureMapGetProbabilityTableData)
void TreasureMapGetProbabilityTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(TreasureMapLevelTableData)
void TreasureMapLevelTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

// Here unused2 is seven numbers, columns 2 to 8.
TABLE(TreasureMapProbabilityTableData)
void TreasureMapProbabilityTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }
