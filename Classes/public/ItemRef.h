// Holds a thing of the bag by its unique id. Syncs and pushes delete things at any time, so it is looked up at every use:
//
//     HeroRef hero_;
//     if (Hero* h = hero_.get()) ...
#pragma once

#include <cstdint>

class Equip;
class Flag;
class Hero;
class Item;
class Pet;
class ShenBing;
class Treasure;

template<class T> class ItemRef {
public:
    ItemRef() = default;
    ItemRef(int64_t uuid) : uuid(uuid) {}
    ItemRef(const T*);
    T* get() const;    // null when the bag doesn't hold it
    explicit operator bool() const { return get(); }
    bool operator==(const ItemRef&) const = default;

    int64_t uuid = 0;
};

using HeroRef = ItemRef<Hero>;
