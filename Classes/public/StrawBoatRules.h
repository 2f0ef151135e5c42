// Borrowing arrows with boats of straw: the sizes of the boats, and what each gives. Game and server share it.
#pragma once

namespace strawBoats {

inline constexpr int strawMan = 7304, straw = 117;           // a shot costs the one; the other buys goods
inline constexpr int places = 7, sizes = 4, fullBar = 30;    // of shots: the next one then hits all
inline constexpr int tasksOfBoats = 17;

int dropOf(int size, int event);    // 0: the event has none for it
bool isShowShovelGetRedPoint();     // a task waits
bool waits();                       // that, or a straw man to shoot at

}    // namespace strawBoats
