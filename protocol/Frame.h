// How messages lie on the line between game and server. Numbers are little-endian.
//
//     to the server: u32 length of the whole frame, u32 id, body, u64 sequence number, u32 checksum of all before it;
//                    once a login has brought a key, the bytes behind the id go out masked with it
//     to the game:   u32 length of the whole frame, u32 id, body
#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>

namespace frame {

inline constexpr int head = 8;
inline constexpr int trailer = 12;
inline constexpr int longestRequest = 6144;
inline constexpr int longestMessage = 2 << 20;

inline constexpr uint32_t ping = 1001;        // the id of an empty message, which the server sends back

template<class T> T peek(const unsigned char* bytes) {
    T value;
    std::memcpy(&value, bytes, sizeof value);
    return value;
}
uint32_t checksum(const unsigned char* bytes, size_t count);        // CRC-32
void mask(unsigned char* bytes, size_t count, uint8_t key);         // the same call unmasks

}        // namespace frame
