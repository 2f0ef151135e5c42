// The lucky run: a light goes round a board of 16 cells. Each of three kinds of dice has a board of its own.
#pragma once

#include <vector>

struct LuckyRunItemTableData;

namespace luckyRun {

inline constexpr int modes = 3, cells = 16;
inline constexpr int tasksForDice = 15, tasksForKeys = 16;    // their groups; the keys are those of the lucky wheel

std::vector<const LuckyRunItemTableData*> boardOf(int mode, int group);    // from the first cell; the event names its group
int diceOf(int mode);                                                      // the item; 0: there is no such mode

bool isShowTips();        // he has dice
bool isshowRedPoint();    // a task of the event waits

}    // namespace luckyRun
