// When the final ladder is fought.
#pragma once

namespace finalLadder {

enum Phase { Unset, Closed, Eve, Fights, Worship, Over };
int CheckTopPeakState();

}    // namespace finalLadder
