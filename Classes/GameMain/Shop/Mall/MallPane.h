// What the mall shows under a tab that is no list of goods. The mall's layout holds one of each.
#pragma once

#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"

class MallPane : public NodeNameLayer {
public:
    virtual void open() {}    // its tab was chosen
};

// Cells stand three in a row: `Row` has them as `items`, and `Cell::setData` takes an entry.
template<class Row, class List> void fillRowsOfThree(NewScrollViewV2& view, const List& entries) {
    view.clearItem();
    for (size_t first = 0; first < entries.size(); first += 3) {
        Row* row = Row::createInstance();
        size_t next = first;
        for (const auto& cell : row->items) {
            cell->setVisible(next < entries.size());
            if (next < entries.size()) cell->setData(entries[next++]);
        }
        view.addItem(row);
    }
    view.align({});
}
