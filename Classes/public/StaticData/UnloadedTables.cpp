/*
 * Gives the row types of UnloadedTables.h their TABLE lines and column layouts, though the program
 * leaves these tables empty. The numbers run from 1 without a gap, and a field carries the number
 * of its first column in its name, so unused4 is bound at 4. A fixed array of numbers is bound
 * once but covers a column for each element, while a list takes a single column. Where a row has
 * an array it stands last, so no number after it has to skip ahead.
 */
#include "Classes/public/StaticData/UnloadedTables.h"

TABLE(ActivityAnswerTableData)
void ActivityAnswerTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3); }

TABLE(ActivityAutoOpenTableData)
void ActivityAutoOpenTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4); }

TABLE(ActivityAutoOpenTwoTableData)
void ActivityAutoOpenTwoTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4); }

// The one binding covers ten columns, 1 to 10; a field added behind it would start at 11, not at
// 2.
TABLE(ActivityChongZhiSocksTableData)
void ActivityChongZhiSocksTableData::columns(csv::Columns& c) { c(1, unused1); }

TABLE(ActivityCombatBuFaTableData)
void ActivityCombatBuFaTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3); }

TABLE(ActivityLoginRewardTableData)
void ActivityLoginRewardTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2); }

TABLE(ActivityRollTableData)
void ActivityRollTableData::columns(csv::Columns& c) { c(1, unused1); }

TABLE(ActivityShenJianGetGiftTableData)
void ActivityShenJianGetGiftTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4)(5, unused5); }

TABLE(ActivityTreasureHuntBoxTableData)
void ActivityTreasureHuntBoxTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3); }

// Columns 4 to 7 are lists of one cell each, so the numbers go on by one however long a list is.
TABLE(ActivityTreasureHuntCellTableData)
void ActivityTreasureHuntCellTableData::columns(csv::Columns& c) {
    c(1, unused1)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6)(7, unused7);
}

TABLE(ActivityTreasureHuntRandTableData)
void ActivityTreasureHuntRandTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2); }

TABLE(ActivityTreasureHuntShaiziTableData)
void ActivityTreasureHuntShaiziTableData::columns(csv::Columns& c) {
    c(1, unused1)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6);
}

TABLE(ActivityXinFuDouJiTableData)
void ActivityXinFuDouJiTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4); }

TABLE(AnswerRewardTableData)
void AnswerRewardTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4); }

TABLE(BuChangBaoWuTableData)
void BuChangBaoWuTableData::columns(csv::Columns& c) { c(1, unused1); }

TABLE(BuChangChuiZiTableData)
void BuChangChuiZiTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3); }

// Only the column number is given here; the type comes from the field, so unused2 with its 64 bits
// is bound like the two ints beside it.
TABLE(BuChangFamilyTableData)
void BuChangFamilyTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3); }

TABLE(BuChangItemTableData)
void BuChangItemTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3); }

// The same seven columns as BuGua_2CardTableData, but a row type and a table of its own: a change
// to one layout does not reach the other.
TABLE(BuGua_1CardTableData)
void BuGua_1CardTableData::columns(csv::Columns& c) {
    c(1, unused1)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6)(7, unused7);
}

TABLE(BuGua_2CardTableData)
void BuGua_2CardTableData::columns(csv::Columns& c) {
    c(1, unused1)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6)(7, unused7);
}

TABLE(CenterIpTableData)
void CenterIpTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2); }

TABLE(CityFightLiuKouDropTableData)
void CityFightLiuKouDropTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4); }

TABLE(CityFightTaiShouDropTableData)
void CityFightTaiShouDropTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4)(5, unused5); }

TABLE(CompensateTableData)
void CompensateTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4); }

// Eight numbers under one binding, columns 1 to 8.
TABLE(CrossMiningMallGroupTableData)
void CrossMiningMallGroupTableData::columns(csv::Columns& c) { c(1, unused1); }

TABLE(CrossMonsterFamilyRewardTableData)
void CrossMonsterFamilyRewardTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4); }

TABLE(CrossMonsterRewardTableData)
void CrossMonsterRewardTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4); }

TABLE(CrossPvpNpcHeroTableData)
void CrossPvpNpcHeroTableData::columns(csv::Columns& c) { c(1, unused1); }

// unused5 starts at column 5 and has eight numbers, so the row ends at column 12.
TABLE(CrossPvpNpcPlayerTableData)
void CrossPvpNpcPlayerTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4)(5, unused5); }

TABLE(CrossPvpRefreshEnemyTableData)
void CrossPvpRefreshEnemyTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2); }

// Six numbers under one binding, so the row ends at column 6.
TABLE(CrossRankExchangeTableData)
void CrossRankExchangeTableData::columns(csv::Columns& c) { c(1, unused1); }

TABLE(CrossScoreTableData)
void CrossScoreTableData::columns(csv::Columns& c) { c(1, unused1); }
