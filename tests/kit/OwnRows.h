// Rows of a test's own, in the place of a table's. The sample's are back when the test ends.
#pragma once

#include "base/Table.h"

#include <deque>

template<class T> class OwnRows {
public:
    OwnRows() { index().clear(); }
    ~OwnRows() {
        index().clear();
        addSample();
    }
    void addSample() {
        for (const RowIndex::Entry& entry : sample_) index().insert(entry.key, entry.row);
    }
    T& add(int id) {
        T& row = rows_.emplace_back();
        row.id = id;
        index().insert(id, &row);
        return row;
    }

private:
    static RowIndex& index() { return T::dataMap.index; }

    std::deque<T> rows_;
    const std::vector<RowIndex::Entry> sample_{index().begin(), index().end()};
};
