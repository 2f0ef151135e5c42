/*
 * Reckons with the books' holes, the terms of the gold palace and its sequences of lights, all
 * from static tables. Where a row or a column is missing, the numbers come out as 0.
 */
#include "Classes/public/BookRules.h"

#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventId.h"
#include "base/Lookup.h"

namespace books {

const protocol::Hole* holeAt(const protocol::HoleDBBlob& all, int profession, int position) {
    const protocol::HoleGroup* group = findIn(all.groups, profession);
    return group ? findIn(group->holes, holeKey(profession, position)) : nullptr;
}

int highestLevel(int position, int grade) {
    const HoleLevelTableData* row = HoleLevelTableData::getById(position);
    // A negative grade becomes a huge size_t, so this one comparison turns it away too.
    return row && size_t(grade) < row->maxLevels.size() ? row->maxLevels[size_t(grade)] : 0;
}

static int term(size_t which) {
    const ActivityTableData* row = ActivityTableData::getById(EventId::GoldPalace);
    return row && which < row->values.size() ? row->values[which] : 0;
}

int discountTenths() { return term(0); }
int jadeQuota(bool discount) { return term(discount ? 2 : 1); }

int priceOfLight(int light, bool discount) {
    // Multiplying before dividing keeps the tenths: a price of 25 at 7 tenths is 175 / 10, so 17.
    const DoubleDutchGetSacrificeTableData* row = DoubleDutchGetSacrificeTableData::getById(light);
    if (!row) return 0;
    return discount ? row->price * discountTenths() / 10 : row->price;
}

int lightAt(int sequence, int position) {
    const DoubleDutchGetGeZiTableData* row = DoubleDutchGetGeZiTableData::getById(sequence);
    return row && size_t(position) < row->cells.size() ? row->cells[size_t(position)] : 0;
}

int lightAfter(int position) {
    constexpr int last = 300;
    // Positions run from 0 to 300: 299 leads to 300, and 300 back to 0, as does anything out of
    // range.
    return position >= 0 && position < last ? position + 1 : 0;
}

}    // namespace books
