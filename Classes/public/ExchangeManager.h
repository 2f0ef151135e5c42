// What the exchange shops offer, in the order of the table.
#pragma once

#include <vector>

struct ExchangeTableData;

struct ExchangeManager {
    using Goods = std::vector<ExchangeTableData*>;
    static Goods getExchangeItemsByCostItemType(int level, int shop, int page);
    static Goods getExchangeItemsByCostItemTypeAndWeekType(int level, int shop, int week, int page);
    static Goods getExchangeItemsByCostItemid(int level, int costItemId);
};
