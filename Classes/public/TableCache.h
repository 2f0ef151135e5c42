// What rules work out of the tables once: filled on its first use, emptied by tests that load other rows.
// The game and our server share it: any thread may read.
//
//     static TableCache<std::map<int, int>> highest([](auto& map) { for (auto [id, row] : XTableData::dataMap) ... });
//     highest->find(id)
#pragma once

#include "base/Table.h"

#include <atomic>
#include <cstdint>
#include <unordered_map>

class TableCaches {
public:
    static void empty();    // all of them

protected:
    ~TableCaches();
    void fillOnce();
    virtual void fill() = 0;
    virtual void drop() = 0;

    std::atomic<bool> filled_ = false;
};

template<class T> class TableCache : TableCaches {
public:
    using Fill = void (*)(T&);
    explicit TableCache(Fill fill) : fill_(fill) {}

    const T& get() {
        if (!filled_.load(std::memory_order_acquire)) fillOnce();
        return value_;
    }
    const T* operator->() { return &get(); }
    const T& operator*() { return get(); }

private:
    void fill() override { fill_(value_); }
    void drop() override { value_ = T(); }

    Fill fill_;
    T value_{};
};

// The first row, in the order of the keys, whose two columns hold these values; null when there is none.
//
//     rowByPair<&HeroJueXingTableData::hero, &HeroJueXingTableData::level>(heroId, level)
namespace detail {
template<class T> T rowOf(int T::*);
inline uint64_t pairKey(int a, int b) { return uint64_t(uint32_t(a)) << 32 | uint32_t(b); }
}    // namespace detail
template<auto first, auto second> auto* rowByPair(int a, int b) {
    using T = decltype(detail::rowOf(first));
    static TableCache<std::unordered_map<uint64_t, T*>> rows([](auto& map) {
        for (auto [key, row] : T::dataMap) map.try_emplace(detail::pairKey(row->*first, row->*second), row);
    });
    const auto found = rows->find(detail::pairKey(a, b));
    return found == rows->end() ? static_cast<T*>(nullptr) : found->second;
}
