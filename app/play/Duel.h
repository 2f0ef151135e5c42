// A duel of any type without its mode, for scripts, tests and the bench.
#pragma once

#include "protocol/fight.h"

namespace play {

// Worked out by our server for whoever plays: against a boss or a beast where the type has one, else against the rival who
// is closest to him in power. Four for a series.
std::vector<PVPFightInfo> sampleDuel(int32_t fightType, int32_t seed = 1);

void startDuel(const std::vector<PVPFightInfo>&, int contestWinMode = 0);    // ends when the replay is up

}    // namespace play
