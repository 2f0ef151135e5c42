// The arena's numbers, for the game and for our server.
#pragma once

#include "Classes/public/FightBoxes.h"
#include "Classes/public/Kinds.h"

#include <vector>

namespace arena {

inline constexpr int coinItem = 96, level = 1;    // there is one level of arenas
inline constexpr int challengesADay = 5, sweepsInASeries = 5;
inline constexpr int coolDownPrice = 10, resetPrice = 50;    // ingots
inline constexpr int ranksAPage = 10, rankPages = 10;

// RV_ARENA_CHALLENGES
inline int challengesLeft(int counter) { return counter % 100; }
inline int resetsBought(int counter) { return counter / 100; }

int resetsLeft(int counter, int vipLevel);
int coolDown(int vipLevel);    // seconds

const std::vector<FightBox>& boxes();

bool mayLikeMore(size_t likedToday);
int likesADay();
int ingotsOfALike();

}    // namespace arena
