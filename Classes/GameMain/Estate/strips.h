// Strips of equal cells that scroll sideways.
#pragma once

namespace stage {
class ScrollView;
}

void showCell(stage::ScrollView&, int index, int count);    // moves no further than it must
void centerCell(stage::ScrollView&, int index, int count);
