// What mining and its shop share.
#pragma once

#include "protocol/mining.h"
#include "server/Clock.h"
#include "server/goods.h"

namespace server {

constexpr int32_t miningOre = 2300001;    // what mines yield, and the shop's coin
bool mayMine(const Player&);

}    // namespace server
