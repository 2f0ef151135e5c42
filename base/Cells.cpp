#include "base/Cells.h"

#include "base/Buffer.h"

#include <cstdlib>
#include <limits>
#include <stdexcept>

namespace csv {

bool Cells::next(std::string_view& cell) {
    if (atEnd()) return false;
    quoteOpen_ = false;
    const size_t from = at_;
    if (text_[from] == '"') {
        cell = unusual(from);
        return true;
    }
    for (; at_ < text_.size(); ++at_) {
        const char c = text_[at_];
        if (c == ',' || c == '\n') break;
        if (c == '\r') {
            cell = unusual(from);
            return true;
        }
    }
    cell = text_.substr(from, at_ - from);
    rowEnded_ = at_ == text_.size() || text_[at_] == '\n' || at_ + 1 == text_.size();
    if (at_ < text_.size()) ++at_;
    return true;
}

// Puts a cell together byte by byte: one with quotes or carriage returns.
std::string_view Cells::unusual(size_t from) {
    own_.clear();
    bool quoted = false;
    for (at_ = from; at_ < text_.size();) {
        const char c = text_[at_++];
        if (c == '\r') continue;
        if (quoted) {
            if (c != '"') own_ += c;
            else if (at_ < text_.size() && text_[at_] == '"') own_ += text_[at_++];
            else quoted = false;
        } else if (c == '"' && own_.empty()) {
            quoted = true;
        } else if (c == ',' || c == '\n') {
            rowEnded_ = c == '\n' || atEnd();
            return own_;
        } else {
            own_ += c;
        }
    }
    rowEnded_ = true;
    quoteOpen_ = quoted;
    return own_;
}

void Cells::skipRow() {
    std::string_view cell;
    while (!rowEnded_ && next(cell)) {}
}

int64_t toInt64(std::string_view s) {
    size_t at = s.find_first_not_of(" \t\n\v\f\r");
    if (at == std::string_view::npos) return 0;
    const bool negative = s[at] == '-';
    if (negative || s[at] == '+') ++at;
    uint64_t value = 0;
    const uint64_t most = uint64_t(std::numeric_limits<int64_t>::max()) + negative;
    for (; at < s.size() && s[at] >= '0' && s[at] <= '9'; ++at) {
        const uint64_t digit = uint64_t(s[at] - '0');
        value = value > (most - digit) / 10 ? most : value * 10 + digit;
    }
    return negative ? int64_t(0 - value) : int64_t(value);
}

int toInt(std::string_view s) {
    const int64_t v = toInt64(s);
    return v > std::numeric_limits<int>::max()   ? std::numeric_limits<int>::max()
           : v < std::numeric_limits<int>::min() ? std::numeric_limits<int>::min() : int(v);
}

float toFloat(std::string_view s) {
    char text[64];        // longer than any number worth reading
    const size_t length = s.copy(text, sizeof text - 1);
    text[length] = 0;
    return float(std::strtod(text, nullptr));
}

namespace {

// Takes one cell out of a buffer, for those who read a text cell by cell.
std::string takeCell(Buffer& b) {
    if (b.pos < 0 || b.pos >= b.end) throw std::out_of_range("no cell left");
    Cells cells({reinterpret_cast<const char*>(b.base + b.pos), size_t(b.end - b.pos)});
    std::string_view cell;
    cells.next(cell);
    b.pos += int(cells.position());
    return std::string(cell);
}

}        // namespace

std::string Reader::readNextToken(Buffer& b, bool) { return takeCell(b); }
bool Reader::isLineStart(const Buffer& b) { return b.pos <= 0 || b.pos >= b.end || b.base[b.pos - 1] == '\n'; }
int Reader::ReadInt(Buffer& b) { return toInt(takeCell(b)); }
long long Reader::ReadLongLong(Buffer& b) { return toInt64(takeCell(b)); }
float Reader::ReadFloat(Buffer& b) { return toFloat(takeCell(b)); }
void Reader::ReadString(Buffer& b, std::string& out) { out = takeCell(b); }

}        // namespace csv
