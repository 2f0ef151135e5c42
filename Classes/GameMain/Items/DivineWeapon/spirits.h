// The spirits of bound weapons, one for each hero who has one. Their stars follow from their level.
#pragma once

#include "protocol/rolestate.h"

struct SpiritStar {
    int row = 0, steps = 0;    // of ShenBingStarTableData, and how many of its steps are done
};
SpiritStar spiritStarOf(const protocol::ShenBingInfoClient&);
int starBonusOf(const SpiritStar&);    // in per cent
