// When the final ladder is fought.
#pragma once

namespace peak {

enum Phase { Unset, Closed, Eve, Fights, Worship, Over };
int CheckTopPeakState();

}    // namespace peak
