/*
 * Looks up what a cave yields and how often a VIP level renews the shop.
 */
#include "Classes/public/MiningRules.h"

#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/StaticData/VipTables.h"

int mining::yieldOf(int cave) {
    const auto* row = CrossMiningTableData::getById(cave);
    return row && !row->output.empty() ? row->output.front().count : 0;
}
// Division drops the rest: a yield of 95 gives 9.
int mining::lootOf(int cave) { return yieldOf(cave) / 10; }

int mining::mallRenewals(int vip) {
    const VipTableData* row = VipTableData::getById(vip);
    return row ? row->stoneMallRefreshes : 0;
}
