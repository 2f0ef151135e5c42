#include "protocol/Frame.h"

#include <boost/crc.hpp>

uint32_t frame::checksum(const unsigned char* bytes, size_t count) {
    boost::crc_32_type crc;
    crc.process_bytes(bytes, count);
    return crc.checksum();
}

void frame::mask(unsigned char* bytes, size_t count, uint8_t key) {
    for (size_t i = 0; i < count; ++i) bytes[i] ^= key;
}
