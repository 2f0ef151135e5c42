// Formatted texts. Formats come from data files too, so nothing in them can do harm.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

class FormatArg {
public:
    template<class T>
        requires std::is_integral_v<T> || std::is_enum_v<T>
    FormatArg(T v)
        : kind_(std::is_signed_v<T> || std::is_enum_v<T> ? Signed : Unsigned), width_(sizeof(T)), integer_(int64_t(v)) {}
    FormatArg(double v) : kind_(Real), real_(v) {}
    FormatArg(const char* v) : kind_(Text), text_(v ? v : "") {}
    FormatArg(std::string_view v) : kind_(Text), text_(v) {}
    FormatArg(const std::string& v) : kind_(Text), text_(v) {}

private:
    friend std::string formatText(std::string_view, std::span<const FormatArg>);
    friend struct Directive;
    enum Kind : uint8_t { Signed, Unsigned, Real, Text };

    Kind kind_;
    uint8_t width_ = 8;
    int64_t integer_ = 0;
    double real_ = 0;
    std::string_view text_;
};

std::string formatText(std::string_view form, std::span<const FormatArg>);

// %d %i %u %x %c %s %f, with width, precision, "-", "+", "0" and C's length marks, take the arguments in turn.
// One that finds no argument, or a text where it wants a number, stays as written. Numbers convert; spare
// arguments are ignored; %% is %.
// An object, since calls of a function that pass a std::string would find std::format, too.
inline constexpr auto format = [](std::string_view form, const auto&... a) {
    if constexpr (sizeof...(a) == 0) return formatText(form, {});
    else {
        const FormatArg list[] = {FormatArg(a)...};
        return formatText(form, list);
    }
};
