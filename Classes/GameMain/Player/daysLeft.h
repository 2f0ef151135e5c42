// How long a frame or a title still lasts.
#pragma once

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/NodeContainer.h"
#include "Classes/GameMain/widgets/Screen.h"

// Whole days, with their word, and at last a clock; both stand in one row.
inline void showDaysLeft(int64_t end, Node& dayWord, Label& time, NodeContainer& row) {
    constexpr int day = 86400;
    const int left = int(std::max<int64_t>(end - int64_t(TimeOffSetManager::getServerUTCSecond()) - 1, 0));
    dayWord.setVisible(left > day);
    time.setString(left > day ? std::to_string(left / day) : clockText(left));
    row.alignItemsHorizontally();
}
