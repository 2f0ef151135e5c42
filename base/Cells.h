// Cuts comma-separated text into rows and cells.
//
// A cell ends at a comma, a row at a line feed or at the end of the text. A cell whose first byte is a double quote
// keeps commas and line feeds until the closing one; two quotes in a row stand for one. Carriage returns are dropped.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace csv {

class Cells {
public:
    explicit Cells(std::string_view text) : text_(text) {}

    bool atEnd() const { return at_ >= text_.size(); }
    bool rowEnded() const { return rowEnded_; }      // the cell taken last was the last of its row
    bool quoteOpen() const { return quoteOpen_; }    // it began with a quote that nothing closed
    size_t position() const { return at_; }

    // The next cell, valid until the next call. False when no text is left.
    bool next(std::string_view& cell);
    void skipRow();    // what is left of the row that was begun

private:
    std::string_view unusual(size_t from);

    std::string_view text_;
    size_t at_ = 0;
    bool rowEnded_ = true;
    bool quoteOpen_ = false;
    std::string own_;    // a cell that does not stand in the text as it reads
};

// Numbers as C reads them: leading blanks, a sign, digits up to the first other byte; else 0.
int toInt(std::string_view);
int64_t toInt64(std::string_view);
float toFloat(std::string_view);
double toDouble(std::string_view);

}    // namespace csv
