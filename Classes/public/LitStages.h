// A hero's fly-up and the forging of a divine weapon go the same way: stage by stage, each with stars to light.
#pragma once

#include "base/Lookup.h"

#include <map>

// The rows of all stages, by hero or weapon and by stage.
template<class Row> using Stages = std::map<int, std::map<int, Row*>>;

template<class Row> const std::map<int, Row*>& stagesOf(const Stages<Row>& all, int owner) {
    static const std::map<int, Row*> none;
    const auto found = all.find(owner);
    return found == all.end() ? none : found->second;
}

template<class Row> Row* stageOf(const Stages<Row>& all, int owner, int stage) {
    const std::map<int, Row*>& rows = stagesOf(all, owner);
    return valueIn(rows, stage);
}

// 1 at the top, 0 below it, -1 for what isn't there.
inline int topReached(int at, int top) { return at == top ? 1 : at >= 0 && at < top ? 0 : -1; }

// All that is lit: the first stars of this stage, and all of those before it. The lists tell an entry's star first.
template<class Row, class Star, class F>
void forEachLit(const Stages<Row>& all, int owner, int stage, int stars, const std::vector<Star> Row::* list, int Star::* number,
                F f) {
    for (auto [at, row] : stagesOf(all, owner)) {
        if (at < 1 || at > stage) continue;
        const int lit = at == stage ? stars : int((row->*list).size());
        for (const Star& star : row->*list)
            if (star.*number >= 1 && star.*number <= lit) f(star);
    }
}
