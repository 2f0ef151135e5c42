// How the player looks to others: titles, head frames and head pictures.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/profile.h"

struct RoleAppearance {
    std::vector<RoleHeadFrameInfo> titles, headFrames;
    std::vector<int> unlockedHeads;
};
