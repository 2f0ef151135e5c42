// What all heroes of the line-up get alike, worked out when the first of them asks. Whoever builds many fighters at once
// makes one and hands it on; it holds as long as nothing changes.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>

struct LineupBonuses {
    // What heroes in assistant slots add up to.
    struct Helpers {
        int64_t attack = 0, armor = 0, hp = 0, speed = 0;
    };

    std::optional<std::map<int, float>> placedHeroes, handbook, titles, heads;    // by attribute code
    std::optional<std::array<int, 5>> souls;                                      // of equipment, by SoulAttr
    std::optional<Helpers> relations, guards;

    template<class T, class F> static const T& once(std::optional<T>& value, F make) {
        if (!value) value = make();
        return *value;
    }
};
