/*
 * Maps table columns to the records of guild levels, donations, sciences, shop, campaigns and
 * wars. Rows that hold lists of records rely on a second columns() for the entries:
 * FamilyKeJiTableData on FamilyKeJiAttr, and FamilyPveTableData on FamilyNpcTower.
 */
#include "Classes/public/StaticData/GuildTables.h"

TABLE(FamilyTableData)
void FamilyTableData::columns(csv::Columns& c) {
    // The six values of unused9 fill columns 9 to 14, so dailyExp comes at 15. Changing the size
    // of that array moves dailyExp too.
    c(1, id)(2, exp)(3, memberLimit)(4, topGrade)(5, unused5)(6, unused6)(7, flag)(8, unused8)(9, unused9)(15, dailyExp);
}

TABLE(FamilyBootyLevelTableData, TableKey::RowNumber)
void FamilyBootyLevelTableData::columns(csv::Columns& c) { c(1, itemId)(2, level); }

TABLE(FamilyDonateTableData)
void FamilyDonateTableData::columns(csv::Columns& c) { c(1, id)(2, currency)(3, cost)(4, coins)(5, activity)(6, exp); }

TABLE(FamilyHuoYueRewardTableData)
void FamilyHuoYueRewardTableData::columns(csv::Columns& c) { c(1, id)(2, activity)(3, dropId); }

// One science within a level. The entry carries its own cost, so sciences of the same level can
// differ in price.
void FamilyKeJiAttr::columns(csv::Columns& c) { c(1, kind)(2, value)(3, cost); }

TABLE(FamilyKeJiTableData)
void FamilyKeJiTableData::columns(csv::Columns& c) { c(1, id)(2, sciences); }

TABLE(FamilyMallItemTableData)
void FamilyMallItemTableData::columns(csv::Columns& c) {
    c(1, id)(2, itemId)(3, count)(4, unused4)(5, unused5)(6, currency)(7, price);
}

TABLE(FamilyMallRefreshTableData)
void FamilyMallRefreshTableData::columns(csv::Columns& c) { c(1, id)(2, price); }

TABLE(FamilyMallBuyTableData)
void FamilyMallBuyTableData::columns(csv::Columns& c) { c(1, id)(2, luck); }

// The eight values start at column 1 and leave no column for an id, so the row number is the key.
TABLE(FamilyMallGroupTableData, TableKey::RowNumber)
void FamilyMallGroupTableData::columns(csv::Columns& c) { c(1, unused1); }

TABLE(FamilyCampaignTableData)
void FamilyCampaignTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, gates)(4, reward)(5, bonusReward)(6, awards)(7, resetCost)(8, guildLevel)(9, campaignId);
    c(10, unused10)(11, picture)(12, unused12);
}

// Eight parts of one tower, numbered within its entry; all towers of a gate together take only
// column 7 of the row.
void FamilyNpcTower::columns(csv::Columns& c) {
    c(1, slot)(2, heroId)(3, attack)(4, strengthLevel)(5, rangeLevel)(6, coolDownLevel)(7, attackLevel)(8, state);
}

TABLE(FamilyPveTableData)
void FamilyPveTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, battleFile)(4, unused4)(5, dropId)(6, timeLimit)(7, towers)(8, effect)(9, unused9)(10, unused10);
}

TABLE(FamilyWarShengWangChengHaoTableData)
void FamilyWarShengWangChengHaoTableData::columns(csv::Columns& c) { c(1, id)(2, reputation)(3, title); }

TABLE(FamilyWarSeassonTableData)
void FamilyWarSeassonTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(FamilyWarShengWangExchangeTableData)
void FamilyWarShengWangExchangeTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3); }

TABLE(FamilyWarWinGiftTableData)
void FamilyWarWinGiftTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6)(7, unused7);
}

TABLE(FansTableData)
void FansTableData::columns(csv::Columns& c) { c(1, id)(2, silver)(3, unused3)(4, unused4)(5, gold)(6, unused6)(7, unused7); }
