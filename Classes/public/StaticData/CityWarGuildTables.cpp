/*
 * Maps the columns of the guild war's files to row fields. A fixed array takes a column for each
 * element, while a vector sits whole in one column. CarrySoldierData is no table: its numbers
 * count the parts of one element of column 8 in a rank row.
 */
#include "Classes/public/StaticData/CityWarGuildTables.h"

void CarrySoldierData::columns(csv::Columns& c) { c(1, quality)(2, soldiers); }

TABLE(CityFightTitleLvTableData)
void CityFightTitleLvTableData::columns(csv::Columns& c) {
    c(1, id)(2, titleName)(3, experience)(4, rewards)(5, unused5)(6, points)(7, unused7)(8, carrySoldiers);
    // The six attributes fill columns 10 to 15.
    c(9, iconFile)(10, attributes);
}

TABLE(CityFightXianZhenYingTableData)
void CityFightXianZhenYingTableData::columns(csv::Columns& c) { c(1, level)(2, unused2)(3, unused3)(4, attack)(5, armor)(6, hp); }

TABLE(CityFightTaskTableData)
void CityFightTaskTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, target)(4, rewardItem)(5, rewardCount)(6, unused6)(7, text);
}

TABLE(CityFightMallExchangeTableData)
void CityFightMallExchangeTableData::columns(csv::Columns& c) {
    c(1, id)(2, item)(3, count)(4, limit)(5, unused5)(6, price)(7, kind);
}

TABLE(CityFightNpcPlayerTableData)
void CityFightNpcPlayerTableData::columns(csv::Columns& c) {
    // heroes fills columns 8 to 15, so a field added after it would start at 16.
    c(1, id)(2, name)(3, guild)(4, flagWord)(5, level)(6, head)(7, unused7)(8, heroes);
}

TABLE(CityFightNpcHeroTableData)
void CityFightNpcHeroTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

// The seven reward lists stand in columns 2 to 8.
TABLE(CityFightSeasonRankRewardTableData)
void CityFightSeasonRankRewardTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(CityFightWeekRankRewardTableData)
void CityFightWeekRankRewardTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(CityFightTimeBonusTableData)
void CityFightTimeBonusTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }
