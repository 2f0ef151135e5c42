// Table rows: one struct for each data table, kept by key for the whole run.
//
//     struct GiftBagTableData : Row<GiftBagTableData> {
//         int id{}, drop{};
//         std::string title;
//         void columns(csv::Columns&);
//     };
//     // in the source file
//     TABLE(GiftBagTableData)
//     void GiftBagTableData::columns(csv::Columns& c) { c(1, id)(2, title)(4, drop); }
#pragma once

#include "base/Columns.h"

#include <cstddef>
#include <iterator>
#include <vector>

// The rows of one table in ascending order of their keys. Rows keep their place in memory.
class RowIndex {
public:
    struct Entry {
        int key;
        void* row;
    };

    bool insert(int key, void* row);    // false when the key is taken: the first row stays
    void* find(int key) const;
    size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }
    const Entry* begin() const { return entries_.data(); }
    const Entry* end() const { return entries_.data() + entries_.size(); }
    const Entry* atLeast(int key) const;    // the first with this key or a higher one, or the end
    void clear() { entries_.clear(); }

private:
    std::vector<Entry>& entries_ = *new std::vector<Entry>;    // never destroyed: the rows live to the end
};

// Reads like a map from key to row: for (auto [id, row] : ItemTableData::dataMap)
template<class T> class RowMap {
public:
    struct value_type {
        int first;
        T* second;
        const value_type* operator->() const { return this; }
    };
    class iterator {
    public:
        using difference_type = std::ptrdiff_t;
        using value_type = RowMap::value_type;
        using reference = value_type;
        using pointer = void;
        using iterator_category = std::bidirectional_iterator_tag;    // else std::prev takes it for one-way, and never ends
        iterator() = default;
        explicit iterator(const RowIndex::Entry* at) : at_(at) {}
        value_type operator*() const { return {at_->key, static_cast<T*>(at_->row)}; }
        value_type operator->() const { return **this; }
        iterator& operator++() { return ++at_, *this; }
        iterator& operator--() { return --at_, *this; }
        iterator operator++(int) { return iterator(at_++); }
        iterator operator--(int) { return iterator(at_--); }
        bool operator==(const iterator&) const = default;

    private:
        const RowIndex::Entry* at_ = nullptr;
    };

    iterator begin() const { return iterator(index.begin()); }
    iterator end() const { return iterator(index.end()); }
    iterator find(int key) const {
        const iterator at = lower_bound(key);
        return at != end() && (*at).first == key ? at : end();
    }
    iterator lower_bound(int key) const { return iterator(index.atLeast(key)); }
    size_t count(int key) const { return index.find(key) ? 1 : 0; }
    size_t size() const { return index.size(); }
    bool empty() const { return index.empty(); }
    T* last() const { return empty() ? nullptr : static_cast<T*>((index.end() - 1)->row); }    // of the highest key

    RowIndex index;
};

template<class T> struct Row {
    static RowMap<T> dataMap;
    static T* getById(int key);    // null when there is none
};

// What the loader and the tests know about a table.
struct TableInfo {
    const char* name;
    RowIndex& rows;
    bool byRow;    // keyed by the number of the row, not by its first column
    void* (*make)();
    void (*remove)(void* row);
    void (*columns)(void* row, csv::Columns&);

    static const std::vector<TableInfo*>& all();
    static TableInfo* find(std::string_view name);
    TableInfo(const char* name, RowIndex& rows, bool byRow, void* (*make)(), void (*remove)(void*),
              void (*columns)(void*, csv::Columns&));
    int columnCount() const;    // that a row must have
    void clear();               // for tests: deletes the rows
};

enum class TableKey : bool { Id, RowNumber };

#define TABLE(T, ...)                                                                                               \
    template<> RowMap<T> Row<T>::dataMap{};                                                                         \
    template<> T* Row<T>::getById(int key) { return static_cast<T*>(dataMap.index.find(key)); }                     \
    static TableInfo table_##T(                                                                                     \
        #T, Row<T>::dataMap.index, TableKey(__VA_ARGS__) == TableKey::RowNumber, []() -> void* { return new T(); }, \
        [](void* row) { delete static_cast<T*>(row); }, [](void* row, csv::Columns& c) { static_cast<T*>(row)->columns(c); });

// Rows found by another column, in the order of their keys. Null when there is none: the caller says what that means.
template<class T, class F> T* firstWhere(F holds) {
    for (auto [key, row] : T::dataMap)
        if (holds(*row)) return row;
    return nullptr;
}
template<class T, class C, class V> T* firstWhere(C T::* column, const V& value) {
    return firstWhere<T>([&](const T& row) { return row.*column == value; });
}
template<class T, class C, class V> T* firstAtLeast(C T::* column, const V& value) {
    return firstWhere<T>([&](const T& row) { return row.*column >= value; });
}
template<class T, class C, class V> T* firstAbove(C T::* column, const V& value) {
    return firstWhere<T>([&](const T& row) { return row.*column > value; });
}
template<class T, class C, class V> T* lastAtMost(C T::* column, const V& value) {
    T* found = nullptr;
    for (auto [key, row] : T::dataMap)
        if (row->*column <= value) found = row;
    return found;
}
// The row in which the sum of a column over it and all before it passes a value: weights, and experience for levels.
template<class T, class C> T* runningSum(C T::* column, int64_t value) {
    int64_t sum = 0;
    return firstWhere<T>([&](const T& row) { return (sum += row.*column) > value; });
}
