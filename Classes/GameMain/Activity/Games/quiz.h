// The quiz has twenty questions. While a round is under way, it goes on where the player left it.
#pragma once

#include "Classes/public/Kinds.h"

namespace quiz {

inline constexpr int questions = 20;

bool isUnderWay();
bool isOf(ActivityChooseCCB_Type entry);    // two entries of the hub lead to it: one every day, one on holidays

}    // namespace quiz
