// In which ways a hero of the player's can grow right now: what his red dots and bubbles tell.
#pragma once

#include <cstdint>

struct GrowthTips {
    bool level = false, stars = false, awaken = false, breakThrough = false;
    bool flyStar = false, flyClass = false, flySkill = false;

    bool smallStep() const { return level || stars || flyStar || flySkill; }    // has a dot; the great ones have bubbles
};
GrowthTips growthTips(int64_t heroUuid);
