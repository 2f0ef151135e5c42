// What a rank earns, by a table whose rows each hold for all ranks after the row before.
#pragma once

#include "base/Table.h"

// Null: nothing.
template<class Table> const Table* bandOf(int rank) {
    return rank > 0 ? firstWhere<Table>([=](const Table& band) { return band.lastRank >= rank; }) : nullptr;
}

template<class Table> int dropOfRank(int rank) {
    const Table* band = bandOf<Table>(rank);
    return band ? band->drop : 0;
}
