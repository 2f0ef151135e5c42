/*
 * Splits a count of seconds into days, hours, minutes and seconds for countdown texts.
 */
#include "Classes/GameMain/Pvp/clocks.h"

#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"

std::string timeLeftText(const char* key, int64_t rest) {
    const int64_t days = rest / 86400, hours = rest / 3600 % 24, minutes = rest / 60 % 60;
    return days > 0 ? textOf(key, days, hours, minutes) : textOf(std::string(key) + '1', hours, minutes, rest % 60);
}

// Runs one second ahead: 61 shows as 60, and both 1 and 0 show as zero.
std::string finalClockText(int rest) { return clockText(std::max(rest - 1, 0) % 86400); }
