#include "Classes/public/TableCache.h"

#include <algorithm>
#include <vector>

static std::vector<TableCaches*>& all() {
    static std::vector<TableCaches*>& list = *new std::vector<TableCaches*>;    // outlives all that is static
    return list;
}

TableCaches::TableCaches() { all().push_back(this); }
TableCaches::~TableCaches() { std::erase(all(), this); }

void TableCaches::empty() {
    for (TableCaches* cache : all()) cache->drop();
}
