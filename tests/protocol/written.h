/*
 * Writes a record into a buffer that starts at 64 bytes and grows, and returns just the bytes up
 * to its position.
 */
#pragma once

#include "base/Walk.h"

inline std::string written(const wire::Field& record) {
    csv::Buffer b(64, csv::Buffer::Growing);
    wire::write(record, b);
    return {b.base, b.base + b.pos};
}
