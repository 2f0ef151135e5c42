// How the championship and the melee tell what time is left.
#pragma once

#include <cstdint>
#include <string>

// By the text behind the key, with days, hours and minutes; below a day by that of the key with a 1 at its end, with seconds.
std::string timeLeftText(const char* key, int64_t rest);

std::string finalClockText(int rest);    // it stands at zero for its last second
