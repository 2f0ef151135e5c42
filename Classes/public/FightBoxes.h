// The boxes that open after so many fights of a day, in the arena and in the contest.
#pragma once

#include <vector>

struct FightBox {
    int fights, dropId;
};

// By the names of two settings, which list the fights and the drops.
std::vector<FightBox> fightBoxes(const char* fights, const char* drops);
bool boxWaits(const std::vector<FightBox>&, int fights, const std::vector<int>& opened);
