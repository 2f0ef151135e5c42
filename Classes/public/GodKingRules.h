// When the god-king's mode is open, and what waits there for the player.
#pragma once

namespace crossMonster {

bool IsFunctionOpen();
bool IsCanFight();
bool IsHaveFreeReliveTimes();    // for the holder of the seat

}    // namespace crossMonster
