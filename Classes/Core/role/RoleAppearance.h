// How the player looks to others: titles, head frames and head pictures.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/profile.h"

struct RoleAppearance {
    std::vector<RoleHeadFrameInfo> titles, headFrames;
    int64_t titlesCameAt = 0, framesCameAt = 0;    // their seconds left count from here
    std::vector<int> unlockedHeads;
};
