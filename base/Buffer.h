// The byte buffer behind every message and every data table: a window on shared bytes, with a position.
#pragma once

#include "base/Machine.h"

#include <cstdint>
#include <cstring>
#include <memory>
#include <string>
#include <type_traits>

namespace csv {

// Reports a failed condition as an error line, and goes on.
void report(const std::string& message);
template<class... A> void Assert(bool condition, const char* form, const A&... a) {
    if (!condition) report(format(form, a...));
}
template<class... A> void Log(const char* form, const A&... a) { machine->log(Level::Info, "csv", format(form, a...)); }

class Buffer {
public:
    enum Growth { Fixed, Growing };    // messages have a limit; tables grow

    explicit Buffer(unsigned size, Growth = Fixed);
    Buffer(std::shared_ptr<unsigned char[]> storage, unsigned char* base, int length);    // a received body
    Buffer(const Buffer&);                                                                // sees only what the source holds now
    Buffer& operator=(const Buffer&) = default;
    virtual ~Buffer() = default;

    static Buffer view(std::string_view bytes);    // borrowed: the bytes must outlive it, and are only read

    // The byte at position + index. Outside the window: a report, and a byte that nobody reads.
    virtual unsigned char& operator[](int index);
    void advance(int n);

    // Room for the next n bytes, or null: then nothing may be touched. Moves the position behind them.
    unsigned char* take(int n);
    int left() const { return end - pos; }

    std::shared_ptr<unsigned char[]> storage;
    unsigned char* base = nullptr;
    int end = 0;    // of the meaningful data
    int pos = 0;    // of the next byte to read or write
    int cap = 0;    // of the window
    bool growing = false;
    bool overflowed = false;    // a write found no room: the content is not whole
};

// Binary values are little-endian, without padding; what lies outside the window reads as 0 and is never written.
class Reader {
public:
    template<class T> static T ReadBinBase(Buffer& b) {
        static_assert(std::is_arithmetic_v<T>);
        unsigned char bytes[sizeof(T)] = {};
        if (const unsigned char* from = b.take(sizeof(T))) std::memcpy(bytes, from, sizeof(T));
        if constexpr (std::is_same_v<T, bool>) return bytes[0] != 0;
        T value;
        std::memcpy(&value, bytes, sizeof(T));
        return value;
    }
    static void ReadBinString(Buffer&, int count, std::string& out);

    // Text cells of comma-separated data: see Cells.h for the rules. They throw when no cell is left.
    static std::string readNextToken(Buffer&, bool = false);
    static bool isLineStart(const Buffer&);
    static int ReadInt(Buffer&);
    static long long ReadLongLong(Buffer&);
    static float ReadFloat(Buffer&);
    static void ReadString(Buffer&, std::string& out);
};

class Writer {
public:
    template<class T> static void WriteBinBase(Buffer& b, T value) {
        static_assert(std::is_arithmetic_v<T>);
        if (unsigned char* to = b.take(sizeof(T))) std::memcpy(to, &value, sizeof(T));
        else b.overflowed = true;
    }
    static void WriteBinString(Buffer&, std::string_view text);
    static void WriteString(Buffer&, const char* value, int length);    // one quoted cell
};

}    // namespace csv
