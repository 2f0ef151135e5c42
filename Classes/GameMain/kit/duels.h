// Duels that the server has fought, and the game shows.
#pragma once

#include "protocol/fight.h"

void watchDuel(PVPFightInfo, int fightType);    // against whom the fight itself names
