// When the god-king's mode is open, and what waits there for the player.
#pragma once

#include <cstdint>

namespace crossMonster {

bool IsFunctionOpen();
int64_t fightsLeft();    // today, with those that were bought
bool IsCanFight();
bool IsHaveFreeReliveTimes();    // for the holder of the seat

}    // namespace crossMonster
