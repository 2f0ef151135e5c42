/*
 * Keeps each table's rows sorted by key in a vector, for binary search, and lists the tables,
 * which register themselves when their TableInfo is constructed.
 */
#include "base/Table.h"

#include <algorithm>

const RowIndex::Entry* RowIndex::atLeast(int key) const {
    return std::lower_bound(begin(), end(), key, [](const Entry& e, int k) { return e.key < k; });
}

bool RowIndex::insert(int key, void* row) {
    if (entries_.empty() || entries_.back().key < key) {    // files are mostly sorted
        entries_.push_back({key, row});
        return true;
    }
    const Entry* at = atLeast(key);
    // Can't be the end, as the last key is at least this one. With keys 1, 3 and 5, a 4 goes
    // before the 5 and a second 3 is refused.
    if (at->key == key) return false;
    entries_.insert(entries_.begin() + (at - begin()), {key, row});
    return true;
}

void* RowIndex::find(int key) const {
    const Entry* at = atLeast(key);
    return at != end() && at->key == key ? at->row : nullptr;
}

static std::vector<TableInfo*>& tables() {
    // Made on first use, because TableInfo objects in several source files register during static
    // initialization, in no fixed order.
    static auto& list = *new std::vector<TableInfo*>;
    return list;
}

const std::vector<TableInfo*>& TableInfo::all() { return tables(); }

TableInfo* TableInfo::find(std::string_view name) {
    const auto at = std::ranges::find_if(tables(), [&](const TableInfo* t) { return t->name == name; });
    return at == tables().end() ? nullptr : *at;
}

TableInfo::TableInfo(const char* n, RowIndex& r, bool b, void* (*m)(), void (*d)(void*), void (*c)(void*, csv::Columns&))
    : name(n), rows(r), byRow(b), make(m), remove(d), columns(c) {
    tables().push_back(this);
}

void TableInfo::clear() {
    // The index holds bare pointers, so the rows must go before their entries do.
    for (const auto& entry : rows) remove(entry.row);
    rows.clear();
}

int TableInfo::columnCount() const {
    const std::string commas(200, ',');    // longer than any
    csv::Cells cells(commas);
    csv::Columns taker(cells);
    void* row = make();
    columns(row, taker);
    remove(row);
    return taker.taken();
}
