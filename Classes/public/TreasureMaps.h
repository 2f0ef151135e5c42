// What game and server must agree on about the treasure maps of a guild.
#pragma once

#include "Classes/public/StaticData/RaidTables.h"

namespace maps {

inline constexpr int itemType = 18;

inline constexpr std::array seats{3, 5, 10};    // of the parties that look for one treasure, by kind
inline int seatsOf(int kind) { return unsigned(kind) < seats.size() ? seats[size_t(kind)] : 0; }

// What the publisher gets of the treasure; each who joins gets `joinerCount`.
inline int publisherCount(const TreasureMapTableData& map, int kind) {
    return unsigned(kind) < map.publisherCounts.size() ? map.publisherCounts[size_t(kind)] : 0;
}

}    // namespace maps
