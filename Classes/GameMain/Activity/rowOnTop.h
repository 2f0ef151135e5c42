// Lists that open at the row which is the player's next.
#pragma once

#include "Classes/GameMain/widgets/NewScrollView.h"

// That row, from 1 on, stands on top, as far as the list reaches.
inline void rowOnTop(NewScrollViewV2& list, int row) {
    const auto& rows = list.getNodeContainer()->getChildren();
    if (row < 1 || row > std::ssize(rows)) return;
    const stage::Node& first = *rows[size_t(row - 1)];
    const float top = first.getPositionY() + first.getContentSize().height;
    list.setContentOffsetNew({0, std::min(list.getViewSize().height - top, 0.0f)});
}
