/*
 * Ties the columns of the book and event tables to fields. A std::array takes as many columns as
 * it has elements, which is why some numbers jump; changing the size of an array therefore shifts
 * the numbers after it. Rows are keyed by id unless TABLE is told to use the row number.
 */
#include "Classes/public/StaticData/BookTables.h"

TABLE(DoubleDutchTableData)
void DoubleDutchTableData::columns(csv::Columns& c) {
    c(1, id)(2, icon)(3, name)(4, attribute)(5, colour)(6, unused6)(7, baseExp);
}

// One column for each of the six colours: exp fills 2 to 7.
TABLE(DoubleDutchLevelExpTableData)
void DoubleDutchLevelExpTableData::columns(csv::Columns& c) { c(1, id)(2, exp); }

// The 25 levels fill columns 2 to 26, so level 1 is at index 0.
TABLE(DoubleDutchLevelAttributeTableData)
void DoubleDutchLevelAttributeTableData::columns(csv::Columns& c) { c(1, id)(2, values); }

TABLE(DoubleDutchGetGeZiTableData)
void DoubleDutchGetGeZiTableData::columns(csv::Columns& c) {
    c(1, id)(2, cells);
    // Must run after the cells are read. It brings signed entries into the range 0 to 255: -1
    // becomes 255, while 100 stays 100.
    for (int& cell : cells) cell = uint8_t(cell);
}

TABLE(DoubleDutchGetSacrificeTableData)
void DoubleDutchGetSacrificeTableData::columns(csv::Columns& c) { c(1, id)(2, price); }

TABLE(DoubleDutchGetItemTypeTableData)
void DoubleDutchGetItemTypeTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(DoubleDutchGuDaoMiBaoDropTableData)
void DoubleDutchGuDaoMiBaoDropTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(DiscoverTreasureItemTableData)
void DiscoverTreasureItemTableData::columns(csv::Columns& c) {
    c(1, id)(2, position)(3, wheel)(4, model)(5, itemId)(6, unused6)(7, count)(8, rare)(9, unused9);
}

// unused2 has 11 elements and fills columns 2 to 12, so itemId is at 13.
TABLE(DiscoverTreasureModelTableData)
void DiscoverTreasureModelTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(13, itemId)(14, count)(15, model); }

void GongPinFrom::columns(csv::Columns& c) { c(1, elite)(2, campaignId)(3, gate); }

void GongPinReward::columns(csv::Columns& c) { c(1, type)(2, itemId)(3, factor); }

TABLE(GongPinTableData)
void GongPinTableData::columns(csv::Columns& c) { c(1, id)(2, itemId)(3, sources)(4, star)(5, rewards)(6, unused6); }

// The three amounts fill columns 4 to 6, and dropId follows at 7.
TABLE(GuaJiTableData)
void GuaJiTableData::columns(csv::Columns& c) { c(1, id)(2, campaignId)(3, gate)(4, amounts)(7, dropId); }

// unused3 has seven elements in columns 3 to 9, hence the step to 10.
TABLE(LuckyRunModelTableData)
void LuckyRunModelTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(10, rareAfter)(11, itemId); }

TABLE(LuckyRunItemTableData)
void LuckyRunItemTableData::columns(csv::Columns& c) {
    c(1, id)(2, cell)(3, group)(4, itemId)(5, unused5)(6, count)(7, mark)(8, weight);
}

TABLE(LuckyRunMessageTableData)
void LuckyRunMessageTableData::columns(csv::Columns& c) {
    c(1, id)(2, text)(3, kind)(4, enabled)(5, showings)(6, red)(7, green)(8, blue);
}

// Item, count, mark and weight have the same numbers as in LuckyRunItemTableData, but 2, 3 and 5
// hold other things.
TABLE(LuckyTurnTableItemTableData)
void LuckyTurnTableItemTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, period)(4, itemId)(5, type)(6, count)(7, mark)(8, weight);
}

TABLE(LuckyTurnTableModelTableData)
void LuckyTurnTableModelTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(8, allowance)(9, keyItem); }

TABLE(OldPlayerBackTableData)
void OldPlayerBackTableData::columns(csv::Columns& c) { c(1, id)(2, tier)(3, level)(4, unused4)(5, unused5)(6, dropId); }

// There is no id column, so the row number serves as the key.
TABLE(LuoDuoTableData, TableKey::RowNumber)
void LuoDuoTableData::columns(csv::Columns& c) { c(1, level); }

TABLE(MerryGoRoundTableData)
void MerryGoRoundTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4); }

// Keyed by row number too: exchangeId is an ordinary field here and does not find a row by itself.
TABLE(DaoCaoRenExchangeTableData, TableKey::RowNumber)
void DaoCaoRenExchangeTableData::columns(csv::Columns& c) {
    c(1, exchangeId)(2, costItemId)(3, costCount)(4, gainItemId)(5, gainCount)(6, limit)(7, unused7)(8, level);
}

TABLE(DeleteCardTableData)
void DeleteCardTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(HammerRoundTableData)
void HammerRoundTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4); }
