// How events tell their times, and that they are over.
#pragma once

#include <cstdint>
#include <string>

namespace protocol {
struct STRUCT_NS_ACTIVITY_REFRESH;
}

// The text behind the key takes month and day of both dates, and before the second what `upTo` adds to the first.
enum class UpTo : uint8_t { Day = 2, Hour, Minute };
std::string periodText(const char* key, int64_t begin, int64_t end, UpTo);
std::string periodText(const protocol::STRUCT_NS_ACTIVITY_REFRESH&);    // to the minute

// Both go on below zero.
std::string daysText(int rest);           // "0d 05:03:09"
std::string daysOrHoursText(int rest);    // without the days on the last

bool orClosed(bool open);    // hands it on, and tells the player when it is false
