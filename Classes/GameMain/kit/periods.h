// When an event runs, in words.
#pragma once

#include <cstdint>
#include <string>

namespace protocol {
struct STRUCT_NS_ACTIVITY_REFRESH;
}

// The text behind the key takes month and day of both dates, and for each what `upTo` adds to them. One of days alone ends with
// its last one, not with the midnight after it.
enum class UpTo : uint8_t { Day = 2, Hour, Minute };
std::string periodText(const char* key, int64_t begin, int64_t end, UpTo);

std::string periodText(const protocol::STRUCT_NS_ACTIVITY_REFRESH& run);    // to the minute
std::string periodTextToTheHour(const protocol::STRUCT_NS_ACTIVITY_REFRESH& run);
std::string periodTextWithDash(int64_t begin, int64_t seconds);     // to the hour
std::string periodTextWithYears(int64_t begin, int64_t seconds);    // to the minute
