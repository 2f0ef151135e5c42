// The daily dungeons, each known by the type of its event.
#pragma once

#include "Classes/public/Kinds.h"

// Of today. 0: none, but another can be bought; -1: nor that.
int dungeonChallengesLeft(ActivityType dungeon);
