// Which head pictures and head frames there are, and what the player has of them.
#pragma once

#include <vector>

bool headIsUnlocked(int headId);
bool headIsCanUnlock(int headId);    // a hero's, for which he holds enough pieces

// Of one kind and rarity, or all with -1 for both. All but the plain heads come in their order.
enum : int { allHeads = -1, plainHeads, heroHeads };
std::vector<int> headsOf(int kind, int rarity);

std::vector<int> headFrameItems();    // by id

int powerOfHeads();    // what all unlocked ones add to the line-up
