// The heroes of the first two days: one for each of three goals, and a last one for all of them.
#pragma once

#include <cstdint>

namespace stepHero {

inline constexpr int goals[] = {6200, 6201, 6202};
inline constexpr int lastGiftTaken = 2;    // the state of the last gift

int goalsDone();
bool isAllTakeGift();
int64_t endTime();    // of the second day; the first counts whole, however late in it he came

}    // namespace stepHero
