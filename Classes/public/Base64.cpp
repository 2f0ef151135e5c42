/*
 * Turns bytes into Base64 text and back, three bytes to four signs.
 */
#include "Classes/public/Base64.h"

#include <cstdint>

static constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string base64_encode(std::string_view bytes) {
    std::string text;
    for (size_t at = 0; at < bytes.size(); at += 3) {
        const size_t count = std::min<size_t>(bytes.size() - at, 3);
        uint32_t group = 0;
        for (size_t i = 0; i < 3; ++i) group = group << 8 | (i < count ? uint8_t(bytes[at + i]) : 0);
        // One byte fills two signs and two bytes fill three; "=" takes the rest. "M" becomes
        // "TQ==".
        for (size_t i = 0; i < 4; ++i) text += i <= count ? alphabet[group >> (18 - 6 * i) & 63] : '=';
    }
    return text;
}

std::string base64_decode(std::string_view text) {
    std::string bytes;
    uint32_t group = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        const size_t value = alphabet.find(text[i]);
        // The "=" signs aren't in the alphabet, so padding ends the text here, and text without
        // padding decodes just as well.
        if (value == alphabet.npos) break;
        group = group << 6 | uint32_t(value);
        if (i % 4) bytes += char(group >> (6 - 2 * (i % 4)));    // every sign after the first of its four completes a byte
    }
    return bytes;
}
