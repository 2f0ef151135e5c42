/*
 * Ties the fields of the championship rows to the columns of their files, counted from 1. The
 * three ranking rewards declare no fields of their own, so their layout comes from the RankDrop or
 * RankPrize base.
 */
#include "Classes/public/StaticData/ChampionshipTables.h"

TABLE(CrossFinalRankRewardTableData)

TABLE(CrossFinalBeforeThreeRewardTableData)

TABLE(CrossZhengBaRankRewardTableData)

TABLE(CrossZhengBaRoundTableData)
void CrossZhengBaRoundTableData::columns(csv::Columns& c) {
    c(1, round)(2, drop)(3, stake)(4, rightReward)(5, wrongReward)(6, unused6);
}

// prizes has two elements and fills columns 2 and 3, so the next field is at 4.
TABLE(CrossZhengBaSaiQuTableData)
void CrossZhengBaSaiQuTableData::columns(csv::Columns& c) { c(1, zone)(2, prizes)(4, unused4); }

TABLE(CrossLeitaiBtnTypeTableData)
void CrossLeitaiBtnTypeTableData::columns(csv::Columns& c) {
    c(1, id)(2, status)(3, fourSeasOpen)(4, bracketStatus)(5, eightWildsOpen)(6, subtitle);
}

TABLE(CrossLeiTaiRoundTableData)
void CrossLeiTaiRoundTableData::columns(csv::Columns& c) {
    c(1, id)(2, winRewards)(3, loseRewards)(4, bets)(5, winText)(6, loseText)(7, unused7)(8, unused8);
}

TABLE(CrossLeiTaiGuessTableData)
void CrossLeiTaiGuessTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, cost)(4, reward)(5, rewards); }
