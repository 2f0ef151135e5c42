// The gifts for heroes and weapons that grow. Each tab is an event of its own, with a chain of tasks and some beside it.
#pragma once

#include <vector>

struct ActivityDevelopTableData;

namespace greatGift {

inline constexpr int tasksOfGifts = 70;    // their group
enum Kind : int { Heroes = 1, Weapons };

std::vector<const ActivityDevelopTableData*> openTabs(int kind);
int currentTask(const ActivityDevelopTableData&);    // the first of the chain that isn't claimed, or its last one; 0: none
bool waits(const ActivityDevelopTableData&);
bool isShowTips(int kind);    // something waits on one of its tabs

}    // namespace greatGift
