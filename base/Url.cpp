/*
 * Percent-encodes texts byte by byte and decodes them again, so a UTF-8 character of three bytes
 * becomes three codes.
 */
#include "base/Url.h"

#include "base/Format.h"

#include <cctype>
#include <charconv>

std::string urlencode(std::string_view text) {
    std::string out;
    for (const char c : text)
        out += std::isalnum(uint8_t(c)) || c == '-' || c == '.' || c == '_' ? std::string(1, c) : format("%%%02X", uint8_t(c));
    return out;
}

std::string urldecode(std::string_view text) {
    std::string out;
    for (size_t i = 0; i < text.size(); ++i) {
        const char* digits = text.data() + i + 1;
        unsigned char code = 0;
        // Both digits must be there: "%41" gives "A", but "%4" and "%zz" stay as they are.
        if (text[i] == '%' && i + 2 < text.size() && std::from_chars(digits, digits + 2, code, 16).ptr == digits + 2) i += 2;
        else code = static_cast<unsigned char>(text[i] == '+' ? ' ' : text[i]);
        out += char(code);
    }
    return out;
}
