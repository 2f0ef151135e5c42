// The masters of the mansion: figures by which a player shows himself in rankings, on podiums and in the peach garden.
#pragma once

#include "server/Hooks.h"

namespace server {

int32_t masterOf(const Player&);    // a row of MasterTableData; rivals have one, too
// Those that he has earned by now are his. A feature calls it when something that earns one has changed.
void giveEarnedMasters(Player&, Answer&);

}    // namespace server
