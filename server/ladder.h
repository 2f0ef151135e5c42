// Scores on the ladder across servers: of its players, and of forty rivals elsewhere.
#pragma once

#include "server/Player.h"

namespace server {

int32_t ladderScoreOf(const Player&);

}    // namespace server
