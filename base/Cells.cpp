#include "base/Cells.h"

#include "base/Buffer.h"

#include <algorithm>
#include <charconv>
#include <limits>
#include <stdexcept>

namespace csv {

// Where a cell ends that has no quotes from here on. Most bytes are letters and digits, which come after the comma.
static size_t endOfCell(std::string_view text, size_t at) {
    while (at < text.size() && (uint8_t(text[at]) > ',' || (text[at] != ',' && text[at] != '\n' && text[at] != '\r'))) ++at;
    return at;
}

// The closing quote of a cell that stands in the text as it reads; else npos.
static size_t plainClosingQuote(std::string_view text, size_t opening) {
    size_t at = opening + 1;
    while (at < text.size() && text[at] != '"' && text[at] != '\r') ++at;
    return at < text.size() && text[at] == '"' && endOfCell(text, at + 1) == at + 1 ? at : text.npos;
}

bool Cells::next(std::string_view& cell) {
    if (atEnd()) return false;
    quoteOpen_ = false;
    const std::string_view text = text_;
    const size_t from = at_, quoted = text[from] == '"';
    const size_t last = quoted ? plainClosingQuote(text, from) : endOfCell(text, from);
    const size_t after = last + quoted;
    if (last == text.npos || (after < text.size() && text[after] == '\r')) return cell = unusual(from), true;
    cell = {text.data() + from + quoted, last - from - quoted};
    rowEnded_ = after + 1 >= text.size() || text[after] == '\n';
    at_ = std::min(after + 1, text.size());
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
    const size_t safe = at + 18;    // so many digits always fit
    for (; at < s.size() && s[at] >= '0' && s[at] <= '9'; ++at) {
        const uint64_t digit = uint64_t(s[at] - '0');
        value = at >= safe && value > (most - digit) / 10 ? most : value * 10 + digit;
    }
    return negative ? int64_t(0 - value) : int64_t(value);
}

int toInt(std::string_view s) {
    if (s.size() <= 9) {    // nearly every cell is a few digits and nothing else
        int value = 0;
        size_t at = 0;
        for (; at < s.size() && s[at] >= '0' && s[at] <= '9'; ++at) value = value * 10 + (s[at] - '0');
        if (at == s.size()) return value;
    }
    const int64_t v = toInt64(s);
    return v > std::numeric_limits<int>::max()   ? std::numeric_limits<int>::max()
           : v < std::numeric_limits<int>::min() ? std::numeric_limits<int>::min()
                                                 : int(v);
}

double toDouble(std::string_view s) {
    s.remove_prefix(std::min(s.find_first_not_of(" \t\n\v\f\r"), s.size()));
    if (s.starts_with('+')) s.remove_prefix(1);
    double value = 0;
    std::from_chars(s.data(), s.data() + s.size(), value);
    return value;
}

float toFloat(std::string_view s) { return float(toDouble(s)); }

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

}    // namespace

std::string Reader::readNextToken(Buffer& b, bool) { return takeCell(b); }
bool Reader::isLineStart(const Buffer& b) { return b.pos <= 0 || b.pos >= b.end || b.base[b.pos - 1] == '\n'; }
int Reader::ReadInt(Buffer& b) { return toInt(takeCell(b)); }
long long Reader::ReadLongLong(Buffer& b) { return toInt64(takeCell(b)); }
float Reader::ReadFloat(Buffer& b) { return toFloat(takeCell(b)); }
void Reader::ReadString(Buffer& b, std::string& out) { out = takeCell(b); }

}    // namespace csv
