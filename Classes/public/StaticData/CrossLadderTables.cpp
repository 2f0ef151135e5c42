/*
 * Binds the rows of the ladder, score fights and melee to their file columns. Most tables use the
 * default key, while two ask for the row number instead. The reward tables without a layout here
 * inherit their fields from RankDrop or RankPrize.
 */
#include "Classes/public/StaticData/CrossLadderTables.h"

TABLE(CrossRankDuanWeiTableData)
void CrossRankDuanWeiTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, score)(4, unused4)(5, rewards)(6, icon)(7, picture);
}

TABLE(CrossRankDailyWinNumTableData)
void CrossRankDailyWinNumTableData::columns(csv::Columns& c) { c(1, wins)(2, rewards); }

TABLE(CrossRankRankRewardTableData)

TABLE(CrossRankBeforeThreeRewardTableData)

TABLE(CrossRankBuyCountTableData)
void CrossRankBuyCountTableData::columns(csv::Columns& c) { c(1, id)(2, vipLevel)(3, price); }

TABLE(CrossRankGiveUpTableData)
void CrossRankGiveUpTableData::columns(csv::Columns& c) { c(1, id)(2, price); }

// Keyed by the row's place in the file. Column 1 is still read into number, but as a plain field,
// not as the key.
TABLE(BuyCrossTableData, TableKey::RowNumber)
void BuyCrossTableData::columns(csv::Columns& c) { c(1, number)(2, vipLevel)(3, price)(4, unused4); }

TABLE(CrossWorshipTableData, TableKey::RowNumber)
void CrossWorshipTableData::columns(csv::Columns& c) { c(1, level)(2, unused2)(3, cost)(4, gain); }

TABLE(CrossPvpRankRewardTableData)

TABLE(CrossPvpBeforeThreeRewardTableData)

TABLE(CrossMeleeRankRewardTableData)

TABLE(CrossMeleeScoreRewardTableData)
void CrossMeleeScoreRewardTableData::columns(csv::Columns& c) { c(1, score)(2, drop); }
