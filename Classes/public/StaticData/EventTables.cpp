/*
 * Maps the numbered columns of the event tables to the fields of their records. A columns() chains
 * calls on one csv::Columns, and each call pairs a column number with a field, so the numbers
 * decide what is read where and the order of declaration does not. A vector takes one column
 * however long it is, while a fixed array takes one column per element. Records that only stand in
 * lists, such as RankRewardInfo, have no TABLE line, and their numbers count within one entry.
 */
#include "Classes/public/StaticData/EventTables.h"

TABLE(WorldBossTableData)
void WorldBossTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, heroId)(4, dropId)(5, unused5); }

// Parts 1 to 3 of one entry of ranks; the whole list stands in column 4 of its row.
void RankRewardInfo::columns(csv::Columns& c) { c(1, from)(2, to)(3, dropId); }

TABLE(WorldBossRankRewardTableData)
void WorldBossRankRewardTableData::columns(csv::Columns& c) { c(1, id)(2, levelFrom)(3, levelTo)(4, ranks); }

TABLE(WorldBossAchievementRewardTableData)
void WorldBossAchievementRewardTableData::columns(csv::Columns& c) { c(1, id)(2, need)(3, kind)(4, dropId)(5, state); }

// The array of drops begins at column 4 and has three values, so it also takes 5 and 6; a new
// field would have to start at 7.
TABLE(SigninRewardTableData)
void SigninRewardTableData::columns(csv::Columns& c) { c(1, id)(2, period)(3, day)(4, drops); }

TABLE(ShareTableData)
void ShareTableData::columns(csv::Columns& c) { c(1, id)(2, count)(3, rewards); }

// Rows are keyed by their number although there is an id, so an id must not be used as the key,
// and moving rows changes their keys.
TABLE(ReceiveCardRewardTableData, TableKey::RowNumber)
void ReceiveCardRewardTableData::columns(csv::Columns& c) { c(1, id)(2, cards)(3, dropId)(4, icon)(5, name); }

TABLE(ShipTypeRewardTableData, TableKey::RowNumber)
void ShipTypeRewardTableData::columns(csv::Columns& c) { c(1, boat)(2, dropId)(3, group)(4, unused4); }

// The row number is the key, so several rows can name the same egg, each with its own text.
TABLE(ZJDMaoPaoTableData, TableKey::RowNumber)
void ZJDMaoPaoTableData::columns(csv::Columns& c) { c(1, egg)(2, text)(3, weight); }

TABLE(RecommendTableData)
void RecommendTableData::columns(csv::Columns& c) {
    c(1, id)(2, title)(3, heroes)(4, pveHeroes)(5, pvpHeroes)(6, pveDescription)(7, pvpDescription);
}

TABLE(ProfessionalBookShopTableData)
void ProfessionalBookShopTableData::columns(csv::Columns& c) { c(1, id)(2, dropId)(3, unused3)(4, price); }

TABLE(PropsGetTableData)
void PropsGetTableData::columns(csv::Columns& c) {
    c(1, id)(2, itemId)(3, title)(4, place)(5, kind)(6, target)(7, secondTarget)(8, cityMenu);
}

TABLE(PublicTableData)
void PublicTableData::columns(csv::Columns& c) { c(1, id)(2, text)(3, unused3)(4, colours)(5, background)(6, unused6); }

void WeatherPicPoint::columns(csv::Columns& c) { c(1, x)(2, y); }

TABLE(WeatherPicPointTableData)
void WeatherPicPointTableData::columns(csv::Columns& c) {
    // Column 3 is missing here because keys has two values and takes 2 and 3. The lists after it
    // need one column each, whatever their length.
    c(1, id)(2, keys)(4, weather)(5, pictures)(6, points)(7, scales)(8, rotations);
}

TABLE(QiXingXuYuanTableData)
void QiXingXuYuanTableData::columns(csv::Columns& c) { c(1, id)(2, itemId)(3, count); }

TABLE(TaskTableData)
void TaskTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2); }

TABLE(SkyGiftTableData)
void SkyGiftTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4); }

TABLE(SigninBoxRewardTableData)
void SigninBoxRewardTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(SummerLcyTableData)
void SummerLcyTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(ShootBallCostMoneyTableData)
void ShootBallCostMoneyTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(ShootBallRoundsRandTableData)
void ShootBallRoundsRandTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3); }

TABLE(ShootBallProgressRewardTableData)
void ShootBallProgressRewardTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4); }

// The four values of unused2 fill columns 2 to 5, which is why the next number is 6.
TABLE(ShootBallRewardTableData)
void ShootBallRewardTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(6, unused6)(7, unused7); }

TABLE(QiXingXuYuanItemTableData)
void QiXingXuYuanItemTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(PocketProductTableData)
void PocketProductTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4); }

TABLE(WalkingShopRefreshTableData)
void WalkingShopRefreshTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

// Two lists take one column each, then the five values of the array take 4 to 8.
TABLE(WalkingShopTableData)
void WalkingShopTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4); }

TABLE(XianShiDuiHuanTableData)
void XianShiDuiHuanTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6);
}

TABLE(XianShiDuiHuanKaiFuTableData)
void XianShiDuiHuanKaiFuTableData::columns(csv::Columns& c) {
    // Same numbers as in XianShiDuiHuanTableData, but written out separately, so a change of
    // layout in one does not reach the other.
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6);
}
