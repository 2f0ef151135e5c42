/*
 * Hands out room in a window of bytes and moves binary values, texts and quoted cells through it.
 * Reads and writes both go through take, which enlarges a growing buffer if needed and lets
 * advance check and move the position. Bytes that don't fit are logged and give null, on which a
 * reader leaves its text empty and a writer sets overflowed.
 */
#include "base/Buffer.h"

#include <algorithm>
#include <bit>

static_assert(std::endian::native == std::endian::little, "values are copied as they lie in memory");

namespace csv {

void report(const std::string& message) {
    machine->log(Level::Error, "csv", message);
    machine->log(Level::Error, "csv", "Assert failed: " + message);
}

Buffer::Buffer(unsigned size, Growth growth)
    : storage(new unsigned char[std::min(size, 0x7fffffffu)]), base(storage.get()), cap(int(std::min(size, 0x7fffffffu))),
      growing(growth == Growing) {}

Buffer::Buffer(std::shared_ptr<unsigned char[]> s, unsigned char* b, int length)
    : storage(std::move(s)), base(b), end(std::max(length, 0)), cap(end) {}

// Shares the bytes, but the window ends at o.end: from end 40 and cap 1024 comes a cap of 40 that
// can't grow.
Buffer::Buffer(const Buffer& o) : storage(o.storage), base(o.base), end(o.end), pos(o.pos), cap(o.end) {}

Buffer Buffer::view(std::string_view bytes) {
    const auto* from = reinterpret_cast<const unsigned char*>(bytes.data());
    return Buffer(nullptr, const_cast<unsigned char*>(from), int(std::min<size_t>(bytes.size(), 0x7fffffff)));
}

unsigned char& Buffer::operator[](int index) {
    static thread_local unsigned char nowhere;
    const int64_t at = int64_t(pos) + index;
    if (at >= 0 && at < cap) return base[at];
    report(format("out of range index=%d, pos=%d, cap=%d", index, pos, cap));
    return nowhere = 0;
}

void Buffer::advance(int n) {
    const int64_t to = int64_t(pos) + n;
    if (n >= 0 && to <= cap) {
        pos = int(to);
        return;
    }
    report(format("advance assert pos(%d) > cap(%d), num=%d", to, cap, n));
    // With cap 10, 4 bytes at position 8 move it to 12, so later takes from a fixed buffer fail
    // too.
    if (n > 0) pos = int(std::min<int64_t>(to, 0x7fffffff));    // never back
}

unsigned char* Buffer::take(int n) {
    if (n < 0 || pos < 0) return nullptr;
    if (growing && n > cap - pos) {
        const int64_t wanted = std::max<int64_t>(int64_t(pos) + n, int64_t(cap) * 2);
        const int size = int(std::min<int64_t>(wanted, 0x7fffffff));
        std::shared_ptr<unsigned char[]> larger(new unsigned char[size_t(size)]);
        // Bytes behind the position are not carried over, and pointers from earlier takes still
        // point into the old storage.
        std::memcpy(larger.get(), base, size_t(std::min(pos, cap)));
        storage = std::move(larger);
        base = storage.get();
        cap = size;
    }
    const int from = pos;
    advance(n);
    // The second test is for a position cut to 0x7fffffff, which may equal cap though the bytes
    // didn't fit.
    return pos <= cap && n <= cap - from ? base + from : nullptr;
}

void Reader::ReadBinString(Buffer& b, int count, std::string& out) {
    out.clear();
    if (count < 0) return report(format("text of %d bytes", count));
    if (const unsigned char* from = b.take(count)) out.assign(reinterpret_cast<const char*>(from), size_t(count));
}

void Writer::WriteBinString(Buffer& b, std::string_view text) {
    const int length = int(std::min<size_t>(text.size(), 0x7fffffff));
    WriteBinBase<int>(b, length);
    if (unsigned char* to = b.take(length)) std::memcpy(to, text.data(), size_t(length));
    else b.overflowed = true;
}

void Writer::WriteString(Buffer& b, const char* value, int length) {
    const std::string_view text(value, size_t(std::max(length, 0)));
    // Two outer quotes, a comma and a second quote for each inner one: a"b needs 3 + 1 + 3 = 7
    // bytes.
    const int size = int(text.size() + size_t(std::count(text.begin(), text.end(), '"')) + 3);
    unsigned char* to = b.take(size);
    if (!to) {
        b.overflowed = true;
        return;
    }
    *to++ = '"';
    for (const char c : text) {
        *to++ = static_cast<unsigned char>(c);
        if (c == '"') *to++ = '"';
    }
    *to++ = '"';
    *to = ',';
}

}    // namespace csv
