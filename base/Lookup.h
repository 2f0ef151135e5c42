// Look-ups in maps, for keys that may be missing.
#pragma once

template<class Map, class Key> auto* findIn(Map& map, const Key& key) {    // null without the key
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

template<class Map, class Key>
typename Map::mapped_type valueIn(const Map& map, const Key& key, const typename Map::mapped_type& absent = {}) {
    const auto* value = findIn(map, key);
    return value ? *value : absent;
}
