// The common fund, as game and server both need it. Its level is told by getJijinFreeTableDataByJijinNum of EventRules.h.
#pragma once

struct JiJinChongZhiFreeTableData;

const JiJinChongZhiFreeTableData* nextFundLevel(int total);    // null: it has reached the last
int freeFundShares(int level);                                 // of this level and all below it
