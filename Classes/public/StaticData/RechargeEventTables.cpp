/*
 * Lays out the rows of the tables behind paid events. Structs with columns but no TABLE are either
 * elements of a list in another row or, like EventPack, a base that lends its layout to tables.
 */
#include "Classes/public/StaticData/RechargeEventTables.h"

void EventPack::columns(csv::Columns& c) {
    c(1, id)(2, kind)(3, price)(4, recharge)(5, drop)(6, limit)(7, name)(8, description)(9, unused9)(10, oldPrice)(11, activity);
}

void TeHuiZuanData::columns(csv::Columns& c) { c(1, price)(2, oldPrice)(3, drop); }

void QingDianScoreGiftData::columns(csv::Columns& c) { c(1, score)(2, drop); }

void sLiBao::columns(csv::Columns& c) { c(1, unused1)(2, price)(3, item); }

// This table and the next inherit the columns of EventPack, so a change there moves both files'
// layouts, while their rows stay apart.
TABLE(ActivityKuangHuanTableData)

TABLE(ActivityLoveMiBaoTableData)

TABLE(ActivityTeHuiGiftTableData)
void ActivityTeHuiGiftTableData::columns(csv::Columns& c) {
    c(1, id)(2, period)(3, unused3)(4, price)(5, recharge)(6, drop)(7, limit)(8, unused8)(9, unused9)(10, title);
    c(11, vipToBuy)(12, level)(13, vipToSee)(14, discount)(15, openServerDays);
}

TABLE(ActivityKaiFuQingDianTableData)
void ActivityKaiFuQingDianTableData::columns(csv::Columns& c) {
    // Position pairs amounts, recharges and drops: the second amount goes with the second recharge
    // and the second drop, so an entry must be added to or taken from all three together.
    c(1, id)(2, period)(3, day)(4, titlePicture)(5, freeDrop)(6, amounts)(7, recharges)(8, drops)(9, tasks);
    c(10, newcomerTasks)(11, advancedTasks)(12, offers)(13, maxScore)(14, scoreGifts);
}

TABLE(ActivityChongZhiScoreTableData)
void ActivityChongZhiScoreTableData::columns(csv::Columns& c) {
    c(1, id)(2, cost)(3, unused3)(4, item)(5, unused5)(6, count)(7, limit);
}

TABLE(ChongZhiLiBaoTableData)
void ChongZhiLiBaoTableData::columns(csv::Columns& c) { c(1, id)(2, gifts); }

// The level is the first column and thus the key, which allows one row for a level.
TABLE(ActivityChengZhangJiJinTableData)
void ActivityChengZhangJiJinTableData::columns(csv::Columns& c) { c(1, level)(2, ingots); }

TABLE(ActivityRechargeDaysTableData)
void ActivityRechargeDaysTableData::columns(csv::Columns& c) { c(1, id)(2, kind)(3, days)(4, drop); }

TABLE(ActivityMonthTableData)
void ActivityMonthTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, picture); }
