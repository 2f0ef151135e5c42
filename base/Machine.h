// Clock, calendar, random numbers and log of the device, in one object that a test replaces.
#pragma once

#include "base/Format.h"

#include <cstdint>
#include <ctime>
#include <string_view>

enum class Level : uint8_t { Debug, Info, Warning, Error };

struct Machine {
    virtual ~Machine() = default;
    virtual int64_t microseconds();                                     // wall clock, since 1970
    virtual int64_t steadyMs();                                         // never steps back, never jumps
    virtual bool local(int64_t second, std::tm& out);                   // calendar of the device's time zone; can fail
    virtual long random();                                              // 0 to 2^31 - 1; seeded from the clock
    virtual void log(Level, const char* tag, std::string_view line);    // from any thread
};

extern Machine* machine;    // never null

inline int64_t nowSeconds() { return machine->microseconds() / 1000000; }

template<class... A> void logLine(Level level, const char* tag, std::string_view form, const A&... a) {
    machine->log(level, tag, format(form, a...));
}
template<class... A> void logError(const char* tag, std::string_view form, const A&... a) {
    logLine(Level::Error, tag, form, a...);
}
template<class... A> void logInfo(const char* tag, std::string_view form, const A&... a) {
    logLine(Level::Info, tag, form, a...);
}
