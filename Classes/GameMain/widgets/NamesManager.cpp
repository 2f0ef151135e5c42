/*
 * Joins two independent weighted draws over the same table, both limited to rows of the asked sex.
 */
#include "Classes/GameMain/widgets/NamesManager.h"

#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/GuideTables.h"

#include <algorithm>

// One of the names of that sex; the empty text when there is none.
static std::string draw(bool female, int NameTableData::* weight, std::string NameTableData::* name) {
    const auto share = [=](const NameTableData& row) { return (row.sex != 0) == female ? std::max(row.*weight, 0) : 0; };
    int sum = 0;
    for (auto [id, row] : NameTableData::dataMap) sum += share(*row);
    if (sum <= 0) return {};
    int left = FunctionInterface::getRand(sum);
    // With weights 2, 0 and 3 and left at 2, the rows leave 0, 0 and -3, so the third is drawn; a
    // weight of 0 never brings left below zero.
    const NameTableData* drawn = firstWhere<NameTableData>([&](const auto& row) { return (left -= share(row)) < 0; });
    return drawn->*name;
}

std::string NamesManager::getName(bool female) {
    return draw(female, &NameTableData::firstWeight, &NameTableData::first) +
           draw(female, &NameTableData::secondWeight, &NameTableData::second);
}
