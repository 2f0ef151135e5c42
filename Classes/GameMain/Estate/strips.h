// Strips of equal cells that scroll sideways, and swipes that turn one cell further.
#pragma once

namespace stage {
class ScrollView;
struct Touch;
}    // namespace stage

void showCell(stage::ScrollView&, int index, int count);    // moves no further than it must
void centerCell(stage::ScrollView&, int index, int count);

int swiped(const stage::Touch&);    // 1: to the left, so the next one comes; -1: to the right; 0: not that far yet
