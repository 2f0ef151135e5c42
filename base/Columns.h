// Reads the cells of one row into the fields of a record: c(1, id)(2, title)(4, price). Columns count from 1.
#pragma once

#include "base/Cells.h"

#include <array>
#include <cstdint>
#include <string>
#include <vector>

namespace csv {

class Columns {
public:
    explicit Columns(Cells& cells) : cells_(cells) {}

    Columns& operator()(int column, int32_t& v);
    Columns& operator()(int column, bool& v);
    Columns& operator()(int column, int64_t& v);
    Columns& operator()(int column, float& v);
    Columns& operator()(int column, double& v);
    Columns& operator()(int column, std::string& v);

    // A cell that is itself a small table: an element for each of its rows, either a value or a record with columns.
    template<class E> Columns& operator()(int column, std::vector<E>& list) {
        std::string_view cell;
        if (!take(column, cell)) return *this;
        list.clear();
        for (Cells rows(cell); !rows.atEnd(); rows.skipRow()) {
            E element{};
            Columns inner(rows);
            if constexpr (requires { element.columns(inner); }) element.columns(inner);
            else inner(1, element);
            if (inner.tooShort()) tooShort_ = true;
            if (tooShort_) return *this;
            list.push_back(std::move(element));
        }
        return *this;
    }

    // Neighbouring columns of one kind: c(5, drops) fills an array of ten from columns 5 to 14. Arrays of arrays too.
    template<class E, size_t N> Columns& operator()(int column, std::array<E, N>& run) {
        for (E& element : run) {
            (*this)(column, element);
            column = taken_ + 1;
        }
        return *this;
    }

    bool tooShort() const { return tooShort_; }    // the row ended before its record did
    int taken() const { return taken_; }           // columns so far, skipped ones too

private:
    bool take(int column, std::string_view& cell);

    Cells& cells_;
    int taken_ = 0;
    bool tooShort_ = false;
};

}    // namespace csv
