// What players found, such as guilds: each has an id that no other has had, in any zone.
//
//     struct Guilds : Founded<Guild> {};
//     KEPT(Guilds, "guilds")
#pragma once

#include "server/World.h"

namespace server {

template<class T> struct Founded {
    int32_t founded{};    // so many, ever
    std::map<int64_t, T> byId;
    FIELDS(founded, byId)

    T& add(const World& world) {
        constexpr int64_t idsPerZone = 1000000;
        const int64_t id = world.zone * idsPerZone + ++founded;
        T& one = byId[id];
        one.id = id;
        return one;
    }
};

}    // namespace server
