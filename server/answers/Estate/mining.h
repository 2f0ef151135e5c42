// What mining and its shop share.
#pragma once

#include "Classes/public/MiningRules.h"
#include "protocol/mining.h"
#include "server/Clock.h"
#include "server/goods.h"

namespace server {

bool mayMine(const Player&);

}    // namespace server
