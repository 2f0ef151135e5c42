/*
 * Picks the rows of the exchange table that a shop shows. Each public method only supplies a
 * condition; rowsWhere does the walk and also drops the goods for which shops::hasAlready holds,
 * so an empty list can mean that the player has them all.
 */
#include "Classes/public/ExchangeManager.h"

#include "Classes/public/ShopRules.h"
#include "Classes/public/StaticData/MallTables.h"

template<class F> static ExchangeManager::Goods rowsWhere(F holds) {
    ExchangeManager::Goods goods;
    for (auto [id, row] : ExchangeTableData::dataMap)
        if (holds(*row) && !shops::hasAlready(row->itemId)) goods.push_back(row);
    return goods;
}

ExchangeManager::Goods ExchangeManager::getExchangeItemsByCostItemType(int level, int shop, int page) {
    return rowsWhere([=](const auto& row) { return row.level == level && row.shop == shop && row.page == page; });
}

ExchangeManager::Goods ExchangeManager::getExchangeItemsByCostItemTypeAndWeekType(int level, int shop, int week, int page) {
    return rowsWhere(
        [=](const auto& row) { return row.level == level && row.shop == shop && row.week == week && row.page == page; });
}

ExchangeManager::Goods ExchangeManager::getExchangeItemsByCostItemid(int level, int costItemId) {
    // Goods paid with this item are listed whatever the level passed in; for other cost items the
    // level must match exactly.
    constexpr int forAllLevels = 235;
    return rowsWhere(
        [=](const auto& row) { return row.costItemId == costItemId && (row.level == level || costItemId == forAllLevels); });
}
