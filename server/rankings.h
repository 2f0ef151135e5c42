// Rankings: lists with the best first, of which the game asks for ten places at a time.
#pragma once

#include "server/Profile.h"
#include "server/World.h"
#include "server/whoIs.h"

#include <algorithm>
#include <cstdint>
#include <functional>
#include <vector>

namespace server {

// From 1; 0: nobody there has this value.
template<class List, class Value, class Of = std::identity>
int32_t rankAmong(const List& ranking, const Value& value, Of of = {}) {
    const auto place = std::ranges::find(ranking, value, of);
    return place == ranking.end() ? 0 : int32_t(place - ranking.begin()) + 1;
}

// Before the first who is weaker. Sorted by their scores, equal ones then stand in the order of their strength.
template<class Place> void addByStrength(const World& world, std::vector<Place>& ranking, const Place& place) {
    const int32_t power = powerOf(whoIs(world, place.id));
    ranking.insert(std::ranges::find_if(ranking, [&](const Place& p) { return powerOf(whoIs(world, p.id)) < power; }), place);
}

// Pages count from 0. Whoever asks for one beyond an end gets the nearest.
struct RankPage {
    int32_t number, last;
    size_t begin, end;    // its places, from 0 on
};
inline RankPage tenOf(size_t places, int32_t asked) {
    constexpr size_t onPage = 10;
    const auto last = int32_t((std::max<size_t>(places, 1) - 1) / onPage), number = std::clamp(asked, 0, last);
    const size_t begin = size_t(number) * onPage;
    return {number, last, begin, std::min(begin + onPage, places)};
}

}    // namespace server
