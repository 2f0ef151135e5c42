/*
 * Computes the CRC-32 of a frame and masks bytes in place by XOR with a one-byte key.
 */
#include "protocol/Frame.h"

#include <cryptopp/crc.h>

uint32_t frame::checksum(const unsigned char* bytes, size_t count) {
    uint32_t sum = 0;
    // The digest is four bytes long and fills sum exactly.
    CryptoPP::CRC32().CalculateDigest(reinterpret_cast<unsigned char*>(&sum), bytes, count);
    return sum;
}

void frame::mask(unsigned char* bytes, size_t count, uint8_t key) {
    for (size_t i = 0; i < count; ++i) bytes[i] ^= key;
}
