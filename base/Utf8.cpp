/*
 * Walks UTF-8 texts character by character, with takeCharacter() as the one decoder beneath
 * counting, cutting, searching and converting. It takes at least one byte off a text that isn't
 * empty, so the loops built on it end even on broken input. Results that are views point into the
 * caller's text and live no longer than it.
 */
#include "base/Utf8.h"

#include <iconv.h>
#include <locale.h>
#include <wctype.h>

char32_t takeCharacter(std::string_view& text) {
    if (text.empty()) return 0;
    const auto byte = [&](size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned char lead = byte(0);
    // 0x80 to 0xbf only continue a character, 0xc0 and 0xc1 could only begin overlong forms, and
    // from 0xf5 on the result would pass 0x10ffff: all these get length 0.
    const size_t length = lead < 0x80                   ? 1
                          : lead >= 0xc2 && lead < 0xe0 ? 2
                          : (lead & 0xf0) == 0xe0       ? 3
                          : lead >= 0xf0 && lead < 0xf5 ? 4
                                                        : 0;
    // Drops the length bits of the lead. For c3 a9, 0xc3 & 0x1f is 3, and 3 << 6 | 0x29 gives
    // 0xe9.
    char32_t c = length < 2 ? lead : lead & (0x7fu >> length);
    bool good = length > 0 && length <= text.size();
    for (size_t i = 1; good && i < length; ++i) {
        good = (byte(i) & 0xc0) == 0x80;
        c = c << 6 | (byte(i) & 0x3f);
    }
    constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    // Refuses overlong forms, such as e0 80 80 for 0, and surrogates.
    good = good && c >= smallest[length] && c <= 0x10ffff && (c < 0xd800 || c > 0xdfff);
    // After a broken byte only that byte goes, so in e2 41 the "A" is still found.
    text.remove_prefix(good ? length : 1);
    return good ? c : brokenCharacter;
}

size_t countCharacters(std::string_view text) {
    size_t count = 0;
    for (; !text.empty(); ++count) takeCharacter(text);
    return count;
}

std::string_view firstCharacters(std::string_view text, size_t count) {
    std::string_view rest = text;
    while (count-- > 0 && !rest.empty()) takeCharacter(rest);
    return text.substr(0, text.size() - rest.size());
}

std::string_view withoutLastCharacter(std::string_view text) {
    std::string_view rest = text;
    size_t last = 0;
    while (!rest.empty()) {
        // Ends as the number of bytes from the start of the last character to the end of the text;
        // 0 for an empty text.
        last = rest.size();
        takeCharacter(rest);
    }
    return text.substr(0, text.size() - last);
}

std::string_view utf8_trim(std::string_view text, size_t most) {
    for (std::string_view rest = text; !rest.empty();) {
        const std::string_view from = rest;
        // A real U+FFFD in the text takes three bytes and may stay; a broken byte takes one.
        if (takeCharacter(rest) != brokenCharacter || from.size() - rest.size() > 1) continue;
        text = text.substr(0, text.size() - from.size());
        break;
    }
    constexpr std::string_view blanks = " \t\n\v\f\r";
    // With nothing but blanks, find_first_not_of gives npos, which min turns into the whole
    // length.
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    return firstCharacters(text.substr(0, text.find_last_not_of(blanks) + 1), most);
}

// In any language, unless it takes more or fewer bytes: what is found is as long as what was sought.
static char32_t capitalOf(char32_t letter) {
    // Without this locale letters stay as they are, and the search heeds capitals.
    static const locale_t languages = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    const auto capital = languages ? char32_t(towupper_l(wint_t(letter), languages)) : letter;
    const auto bytes = [](char32_t c) { return c < 0x80 ? 1 : c < 0x800 ? 2 : 3; };
    return bytes(capital) == bytes(letter) ? capital : letter;
}

static bool beginsIgnoringCapitals(std::string_view text, std::string_view part) {
    while (!part.empty())
        if (text.empty() || capitalOf(takeCharacter(text)) != capitalOf(takeCharacter(part))) return false;
    return true;
}

size_t findIgnoringCapitals(std::string_view text, std::string_view part) {
    for (std::string_view rest = text;; takeCharacter(rest)) {
        // Asked before the test for the end, so an empty part is found at 0 even in an empty text.
        if (beginsIgnoringCapitals(rest, part)) return text.size() - rest.size();
        if (rest.empty()) return text.npos;
    }
}

std::string toGbk(std::string_view text) {
    struct Converter {
        ~Converter() { iconv_close(to); }
        iconv_t to = iconv_open("GBK", "UTF-8");
    };
    // An iconv descriptor carries conversion state, so threads must not share one.
    thread_local Converter converter;
    std::string out;
    while (!text.empty()) {
        const std::string_view rest = text;
        takeCharacter(text);
        // Converts one character at a time, so a failure costs a single "?". GBK needs at most two
        // bytes for each.
        char bytes[8], *in = const_cast<char*>(rest.data()), *end = bytes;
        size_t left = rest.size() - text.size(), room = sizeof bytes;
        const bool done = iconv(converter.to, &in, &left, &end, &room) != size_t(-1);
        done ? out.append(bytes, end) : out.append("?");
    }
    return out;
}
