// What Timetable.cpp tells the calendar about journeys of the device.
#pragma once

#include <cstdint>

namespace server {

// From the journey on until the clock on the wall has come as far again as it had been.
struct Standstill {
    int32_t from{}, until{};
    bool operator==(const Standstill&) const = default;
};
void standStill(const Standstill&);    // for this thread

int32_t zoneAt(int64_t time);    // of the device, in seconds from UTC

}    // namespace server
