/*
 * Walks the rows of JiJinChongZhiFreeTableData; a total equal to a level's fund has reached it, so
 * the next level must ask for more.
 */
#include "Classes/public/FundRules.h"

#include "Classes/public/StaticData/MallTables.h"

const JiJinChongZhiFreeTableData* nextFundLevel(int total) {
    return firstWhere<JiJinChongZhiFreeTableData>([=](const auto& level) { return level.fund > total; });
}

int freeFundShares(int level) {
    int shares = 0;
    for (const auto& [id, row] : JiJinChongZhiFreeTableData::dataMap)
        if (id <= level) shares += row->freeShares;
    return shares;
}
