/*
 * Builds a text from a format and a list of arguments. The loop in formatText copies plain text
 * and hands what follows a % to a Directive, which first parses itself and then appends the next
 * argument, converted and padded. What doesn't parse, or doesn't fit its argument, is copied as
 * written. Widths and precisions above a limit are refused while parsing, and the fixed buffers
 * used later rely on that.
 */
#include "base/Format.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace {
constexpr int widest = 400;    // no format asks for more on purpose
}

// One directive of a format: what stands between % and its letter.
struct Directive {
    bool left = false, zero = false, plus = false, blank = false;
    // Precision -1 means that none was given, which differs from 0: %.0s shows nothing of a text,
    // %s the whole.
    int width = 0, precision = -1;
    char letter = 0;

    // Reads a directive that begins behind the %; gives the place behind it, or npos when it is none.
    size_t parse(std::string_view form, size_t at) {
        for (; at < form.size(); ++at) {
            const char c = form[at];
            if (c == '-') left = true;
            else if (c == '0') zero = true;
            else if (c == '+') plus = true;
            else if (c == ' ') blank = true;
            else break;
        }
        // Flags were read first, so in "08" the 0 is a flag and the width is 8.
        width = number(form, at);
        // A point without digits gives precision 0, as in C.
        if (at < form.size() && form[at] == '.') precision = number(form, ++at);
        while (at < form.size() && std::string_view("hlzjt").find(form[at]) != std::string_view::npos) ++at;
        // The length marks were skipped without a look, since an argument brings its own type and
        // size. The test for the end must come first, or form[at] would be read behind it.
        if (at == form.size() || std::string_view("diuxXcsfg").find(form[at]) == std::string_view::npos)
            return std::string_view::npos;
        letter = form[at];
        // number() stops at widest + 1, so a larger value is still seen as too large here.
        return width > widest || precision > widest ? std::string_view::npos : at + 1;
    }

    // False means that nothing was appended, so the caller can put the directive's own text there.
    bool put(std::string& out, const FormatArg& arg) const {
        if (letter == 's') {
            std::string_view text = arg.text_;
            // This string must live until pad() is done, because text then points into it.
            const std::string number = arg.kind_ == FormatArg::Text ? std::string() : plainNumber(arg);
            if (arg.kind_ != FormatArg::Text) text = number;
            pad(out, "", precision >= 0 ? text.substr(0, size_t(precision)) : text, false);
            return true;
        }
        if (arg.kind_ == FormatArg::Text) return false;
        if (letter == 'f' || letter == 'g') putReal(out, arg);
        else putInteger(out, arg);
        return true;
    }

private:
    static int number(std::string_view form, size_t& at) {
        int n = 0;
        // The cap in each step keeps n from overflowing however many digits come: 9999 goes 9, 99,
        // 401, 401. The digits are still consumed.
        for (; at < form.size() && form[at] >= '0' && form[at] <= '9'; ++at) n = std::min(n * 10 + (form[at] - '0'), widest + 1);
        return n;
    }

    static std::string plainNumber(const FormatArg& arg) {
        if (arg.kind_ == FormatArg::Signed) return std::to_string(arg.integer_);
        if (arg.kind_ == FormatArg::Unsigned) return std::to_string(uint64_t(arg.integer_));
        char text[400];
        // snprintf returns the length it wanted, or a negative number on failure, so the length is
        // held within the buffer.
        return {text, size_t(std::clamp(std::snprintf(text, sizeof text, "%g", arg.real_), 0, int(sizeof text) - 1))};
    }

    static int64_t integerOf(const FormatArg& arg) {
        if (arg.kind_ != FormatArg::Real) return arg.integer_;
        // Converting a double outside the range of int64_t is undefined, so such values end at the
        // range's ends. The negated comparison also catches NaN, which becomes 0.
        if (!(std::fabs(arg.real_) < 9.2e18)) return arg.real_ > 0 ? INT64_MAX : arg.real_ < 0 ? INT64_MIN : 0;
        return int64_t(arg.real_);
    }

    void putReal(std::string& out, const FormatArg& arg) const {
        const double v = arg.kind_ == FormatArg::Real       ? arg.real_
                         : arg.kind_ == FormatArg::Unsigned ? double(uint64_t(arg.integer_))
                                                            : double(arg.integer_);
        // The largest double has 309 digits before the point. With the point and 400 decimals that
        // makes 710 characters, which fit.
        char text[800];
        const char* form = letter == 'g' ? "%.*g" : "%.*f";
        const int length = std::snprintf(text, sizeof text, form, precision >= 0 ? precision : 6, std::fabs(v));
        // The sign goes in apart from the digits, so that zeros can stand between them: -3.5 with
        // %06.1f gives -003.5. Infinity and NaN are padded with blanks instead.
        pad(out, sign(std::signbit(v)), {text, size_t(std::clamp(length, 0, int(sizeof text) - 1))}, zero && std::isfinite(v));
    }

    void putInteger(std::string& out, const FormatArg& arg) const {
        const int64_t v = integerOf(arg);
        if (letter == 'c') return pad(out, "", std::string(1, char(v)), false);
        const bool isSigned = (letter == 'd' || letter == 'i') && arg.kind_ != FormatArg::Unsigned;
        uint64_t bits = uint64_t(v);
        // Subtracting in unsigned arithmetic gives the right magnitude even for the lowest
        // int64_t, where -v would overflow.
        if (isSigned && v < 0) bits = 0 - bits;
        else if (!isSigned && v < 0 && arg.width_ <= 4) bits = uint32_t(v);    // as C shows a negative int
        char text[32];
        const int length = std::snprintf(text, sizeof text,
                                         letter == 'x'   ? "%llx"
                                         : letter == 'X' ? "%llX"
                                                         : "%llu",
                                         static_cast<unsigned long long>(bits));
        std::string digits(text, size_t(length));
        // Precision is the least number of digits: -7 with %.3d gives -007. As in C, a given
        // precision turns off the 0 flag.
        if (precision > length) digits.insert(0, size_t(precision - length), '0');
        pad(out, isSigned ? sign(v < 0) : "", digits, zero && precision < 0);
    }

    const char* sign(bool negative) const { return negative ? "-" : plus ? "+" : blank ? " " : ""; }

    // At most one of the three gaps is filled. The "-" flag wins over zeros, which would change
    // the number if they stood behind it.
    void pad(std::string& out, std::string_view sign, std::string_view text, bool zeros) const {
        const size_t length = sign.size() + text.size(), wanted = size_t(width);
        const size_t gap = wanted > length ? wanted - length : 0;
        if (!left && !zeros) out.append(gap, ' ');
        out += sign;
        if (!left && zeros) out.append(gap, '0');
        out += text;
        if (left) out.append(gap, ' ');
    }
};

std::string formatText(std::string_view form, std::span<const FormatArg> args) {
    std::string out;
    out.reserve(form.size() + 16 * args.size());
    size_t next = 0;
    for (size_t at = 0; at < form.size();) {
        const size_t mark = form.find('%', at);
        // Without a further % the length is huge, and substr cuts it to the rest of the form.
        out += form.substr(at, mark - at);
        if (mark == std::string_view::npos) break;
        if (mark + 1 < form.size() && form[mark + 1] == '%') {
            out += '%';
            at = mark + 2;
            continue;
        }
        Directive d;
        const size_t end = d.parse(form, mark + 1);
        if (end == std::string_view::npos) {    // a lone % is text
            // No argument is used up, and reading goes on right behind the %, so the characters
            // there are copied as plain text.
            out += '%';
            at = mark + 1;
            continue;
        }
        if (next >= args.size() || !d.put(out, args[next])) out += form.substr(mark, end - mark);
        // An argument counts as used even when it didn't fit, so later directives keep their
        // partners.
        ++next;
        at = end;
    }
    return out;
}
