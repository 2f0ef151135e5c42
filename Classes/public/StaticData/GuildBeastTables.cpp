/*
 * Maps table columns to the beasts, their stars, and the costs and rewards of summoning and
 * fighting them.
 */
#include "Classes/public/StaticData/GuildBeastTables.h"

TABLE(SSTableData, TableKey::RowNumber)
void SSTableData::columns(csv::Columns& c) {
    // Three lists of speeches take columns 6 to 8, one list per column, so buffKind follows at 9.
    c(1, kind)(2, name)(3, skillNames)(4, skillIcons)(5, skillDescriptions)(6, speeches)(9, buffKind)(10, heroes);
    c(11, durations)(12, limits);
}

TABLE(SSStarTableData)
void SSStarTableData::columns(csv::Columns& c) { c(1, id)(2, exp)(3, unused3)(7, factors)(11, unused11); }

// No single column identifies a row: kind, level band and way do so together, hence the row number
// as key.
TABLE(SSZhaohuanjiangliTableData, TableKey::RowNumber)
void SSZhaohuanjiangliTableData::columns(csv::Columns& c) { c(1, kind)(2, levelBand)(3, way)(4, giftBag)(5, deathDrop); }

TABLE(SSZhaohuanxiaohaoTableData, TableKey::RowNumber)
void SSZhaohuanxiaohaoTableData::columns(csv::Columns& c) {
    c(1, kind)(2, way)(3, scrollItem)(4, scrollCount)(5, gold)(6, pieceItem);
}

TABLE(SSBoxTableData)
void SSBoxTableData::columns(csv::Columns& c) { c(1, id)(2, need)(3, drops); }

TABLE(SSFeedTableData)
void SSFeedTableData::columns(csv::Columns& c) { c(1, id)(2, cost); }

TABLE(SSNanDuTableData)
void SSNanDuTableData::columns(csv::Columns& c) { c(1, id)(2, percent); }
