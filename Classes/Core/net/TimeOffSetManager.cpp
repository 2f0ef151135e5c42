#include "Classes/Core/net/TimeOffSetManager.h"

#include "base/Machine.h"

#include <algorithm>

Sandboxed<int64_t> TimeOffSetManager::s_ServerClientTimeOffset;

int64_t TimeOffSetManager::utcSecond() { return nowSeconds(); }

// The game counts seconds in 32 bits: a false time must leave room for what is added to it.
void TimeOffSetManager::ProofTime(int64_t serverSecond) {
    constexpr int64_t year = 366 * 86400;
    const int64_t offset = std::clamp<int64_t>(serverSecond, 0, INT32_MAX - year) - utcSecond();
    s_ServerClientTimeOffset = s_ServerClientTimeOffset == 0 ? offset : std::max<int64_t>(offset, s_ServerClientTimeOffset);
}

int64_t TimeOffSetManager::getServerUTCSecond() { return utcSecond() + s_ServerClientTimeOffset; }

// All zero when the time can't be converted.
static std::tm serverCalendar() {
    std::tm date{};
    return machine->local(TimeOffSetManager::getServerUTCSecond(), date) ? date : std::tm{};
}

int TimeOffSetManager::getHour() { return serverCalendar().tm_hour; }
int TimeOffSetManager::getWeekday() { return serverCalendar().tm_wday; }
