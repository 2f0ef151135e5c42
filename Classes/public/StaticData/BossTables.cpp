/*
 * Ties the columns of the boss and mine tables to fields. The world boss and the boss of several
 * servers share the bases BossSteps, BossRankDrop and BossGuildReward, so a new number in a base
 * moves the column in both of their tables at once.
 */
#include "Classes/public/StaticData/BossTables.h"

void BossGuildReward::columns(csv::Columns& c) { c(1, lastRank)(2, rewards); }

void BossRankDrop::columns(csv::Columns& c) { c(1, id)(2, lastRank)(3, drop); }

void BossSteps::columns(csv::Columns& c) {
    c(1, id)(2, bonus)(3, price)(4, unused4)(5, guildPrice)(6, unused6)(7, hpBars)(8, hpPrice)(9, unused9);
}

// This table and the next take their columns from BossSteps.
TABLE(BossFightTableData)

TABLE(CrossShenWangTableData)

TABLE(CrossMonsterTableData)
void CrossMonsterTableData::columns(csv::Columns& c) { c(1, id)(2, bonus)(3, price)(4, unused4)(5, guildPrice)(6, unused6); }

// The two reward tables read through BossRankDrop, the two family tables through BossGuildReward.
TABLE(BossFightRewardTableData)

TABLE(CrossShenWangRewardTableData)

TABLE(BossFightFamilyRewardTableData)

TABLE(CrossShenWangFamilyRewardTableData)

TABLE(CrossMiningTableData)
void CrossMiningTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, unused3)(4, time)(5, output)(6, unused6)(7, unused7)(8, picture)(9, refreshPrice);
}

TABLE(CrossMiningMallItemTableData)
void CrossMiningMallItemTableData::columns(csv::Columns& c) {
    c(1, id)(2, itemId)(3, count)(4, unused4)(5, unused5)(6, currency)(7, price);
}

TABLE(CrossMiningMallRefreshTableData)
void CrossMiningMallRefreshTableData::columns(csv::Columns& c) { c(1, id)(2, price); }

TABLE(CrossMiningMallBuyTableData)
void CrossMiningMallBuyTableData::columns(csv::Columns& c) { c(1, id)(2, luck); }
