/*
 * Gathers the rows that features register at start-up and finds one by node name; the first
 * registered wins, else the caller's own.
 */
#include "Classes/GameMain/kit/CitySigns.h"

#include <algorithm>
#include <vector>

static std::vector<CitySign>& rows() {
    // Made on first use, as static objects in different files have no fixed order of construction.
    static auto& all = *new std::vector<CitySign>;
    return all;
}

CitySigns::CitySigns(std::initializer_list<CitySign> signs) { rows().insert(rows().end(), signs); }

CitySign CitySigns::orElse(const CitySign& own) {
    const auto found = std::ranges::find(rows(), own.node, &CitySign::node);
    return found == rows().end() ? own : *found;
}
