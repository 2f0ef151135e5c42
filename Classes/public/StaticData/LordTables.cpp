/*
 * Binds the columns of the CSV tables for the lord's side features to the fields of their row
 * types. A TABLE line names a row type, and its columns function pairs column numbers, counted
 * from 1, with fields. A fixed array takes one column for each element, so the next number skips
 * ahead, while a vector stays within one column. The structs without a TABLE line describe one
 * element of such a vector, and their numbers count the parts of that element.
 */
#include "Classes/public/StaticData/LordTables.h"

TABLE(PeachGardenLvTableData)
void PeachGardenLvTableData::columns(csv::Columns& c) { c(1, id)(2, name)(3, expBonus)(4, exp)(5, quality)(6, renownBonus); }

TABLE(PeachGardenMyLvTableData)
void PeachGardenMyLvTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, attack)(4, armor)(5, hp)(6, speed)(7, exp)(8, quality)(9, renownBonus);
}

// The three pairs of costs fill columns 2 to 7, so costs[1][1], the count of the second pair,
// comes from column 5.
TABLE(PeachGardenConsumeTableData)
void PeachGardenConsumeTableData::columns(csv::Columns& c) { c(1, id)(2, costs)(8, unused8); }

void stuActivityInfo::columns(csv::Columns& c) {
    c(1, grade)(2, name)(3, description)(4, target)(5, reputation)(6, itemId)(7, count);
}

TABLE(PeachGardenActivityTableData)
void PeachGardenActivityTableData::columns(csv::Columns& c) { c(1, id)(2, jump)(3, unused3)(4, grades); }

TABLE(PeachGardenRewardTableData)
void PeachGardenRewardTableData::columns(csv::Columns& c) { c(1, id)(2, rewards)(3, reputation); }

TABLE(PeachRefreshTableData)
void PeachRefreshTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, price); }

TABLE(ZhuGongLevelTableData)
void ZhuGongLevelTableData::columns(csv::Columns& c) {
    c(1, id)(2, quality)(3, star)(4, attack)(5, armor)(6, hp)(7, speed)(8, materials)(9, statue)(10, guards);
}

TABLE(ZhuGongQualityTableData)
void ZhuGongQualityTableData::columns(csv::Columns& c) {
    c(1, id)(2, red)(3, green)(4, blue)(5, name)(6, building)(7, icon)(8, background);
}

TABLE(PatrolDropItemTypeTableData)
void PatrolDropItemTypeTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, text);
}

TABLE(PatrolGetItemCountTableData)
void PatrolGetItemCountTableData::columns(csv::Columns& c) {
    c(1, id)(2, counts);
    // Keeps the low eight bits of each count: 300 becomes 44 and -1 becomes 255. It has to follow
    // the reading, since counts starts out empty.
    for (int& count : counts) count = uint8_t(count);
}

void ZhanQiLvlVal::columns(csv::Columns& c) { c(1, level)(2, exp)(3, kind)(4, value); }

// A buffValue of 25 means 2.5 percent.
TABLE(ZhanQiTableData)
void ZhanQiTableData::columns(csv::Columns& c) { c(1, id)(2, buffKind)(3, buffValue)(4, levels)(5, picture); }

// The two ends of the multiplier lie apart, lowest in column 3 and highest in column 9.
TABLE(ZhengShouTableData)
void ZhengShouTableData::columns(csv::Columns& c) {
    c(1, id)(2, cost)(3, lowest)(4, unused4)(5, unused5)(6, unused6)(7, tip)(8, unused8)(9, highest)(10, unused10);
}

TABLE(PatrolDropItemCountBaseTableData)
void PatrolDropItemCountBaseTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(PeachRefreshQulityTableData)
void PeachRefreshQulityTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4); }

TABLE(PeachRefreshQulityGlobalTableData)
void PeachRefreshQulityGlobalTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4); }
