/*
 * Ties the numbered columns of the event table to fields, and does the same for the structures
 * packed into its cells. Each structure counts its own parts from 1. The numbers are positions in
 * the data, so a field may be renamed freely, but its number must change only together with the
 * data.
 */
#include "Classes/public/StaticData/ActivityTable.h"

void ActivityGift::columns(csv::Columns& c) { c(1, id)(2, count); }

void TimeHeroStruct::columns(csv::Columns& c) {
    c(1, unused1)(2, rankDrop)(3, price)(4, unused4)(5, unused5)(6, unused6)(7, unused7)(8, unused8)(9, unused9);
    c(10, unused10)(11, unused11);
}

void ChouJiangStruct::columns(csv::Columns& c) {
    c(1, unused1)(2, price)(3, tenfoldPrice)(4, unused4)(5, unused5)(6, unused6)(7, unused7);
}

void DaQianddaoFight::columns(csv::Columns& c) { c(1, difficulty)(2, level)(3, gate)(4, unused4); }

void ChongZhiHuiKuiStruct::columns(csv::Columns& c) { c(1, id)(2, cost)(3, drop)(4, forIngots); }

void DoubleTipAndDes::columns(csv::Columns& c) { c(1, tip)(2, description); }

void TotalCostRewards::columns(csv::Columns& c) { c(1, days)(2, drop)(3, cardDrop); }

void ItemExchange::columns(csv::Columns& c) { c(1, id)(2, costItem)(3, costCount)(4, rewardDrop)(5, limit)(6, kind); }

TABLE(ActivityTableData)
void ActivityTableData::columns(csv::Columns& c) {
    // Columns 10, 15, 16, 19, 21 and 27 to 29 hold lists of the structures above.
    c(1, id)(2, unused2)(3, type)(4, level)(5, unused5)(6, values)(7, exchange)(8, title)(9, description);
    c(10, timeHeroes)(11, timeHeroGift)(12, timeHeroShowHero)(13, pictures)(14, holidayExchanges)(15, gifts);
    c(16, draws)(17, fixedDraws)(18, rechargeGoal)(19, stages)(20, unused20)(21, rebates)(22, unused22)(23, featured);
    c(24, unused24)(25, unused25)(26, prize)(27, doubleTips)(28, totals)(29, exchanges)(30, banner);
    c(31, bannerThreshold)(32, missionDrop)(33, gates)(34, tasks);
}
