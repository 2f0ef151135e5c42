/*
 * Walks through a row cell by cell and converts the cell of the wanted column into a field.
 * Columns must be asked for in ascending order, since take only goes forward; once the row proves
 * too short, later fields keep their values.
 */
#include "base/Columns.h"

namespace csv {

bool Columns::take(int column, std::string_view& cell) {
    while (!tooShort_ && taken_ < column) {
        // Before the first cell, rowEnded still speaks of the row before, so it counts only from
        // the second on.
        tooShort_ = (taken_ > 0 && cells_.rowEnded()) || !cells_.next(cell);
        ++taken_;
    }
    return !tooShort_;
}

Columns& Columns::operator()(int column, int32_t& v) {
    if (std::string_view cell; take(column, cell)) v = toInt(cell);
    return *this;
}

Columns& Columns::operator()(int column, bool& v) {
    if (std::string_view cell; take(column, cell)) v = toInt(cell) != 0;
    return *this;
}

Columns& Columns::operator()(int column, int64_t& v) {
    if (std::string_view cell; take(column, cell)) v = toInt64(cell);
    return *this;
}

Columns& Columns::operator()(int column, float& v) {
    if (std::string_view cell; take(column, cell)) v = toFloat(cell);
    return *this;
}

Columns& Columns::operator()(int column, double& v) {
    if (std::string_view cell; take(column, cell)) v = toDouble(cell);
    return *this;
}

Columns& Columns::operator()(int column, std::string& v) {
    if (std::string_view cell; take(column, cell)) v.assign(cell);
    return *this;
}

}    // namespace csv
