// Guild coins. They are the player's own, and he keeps them when he leaves.
#pragma once

#include "server/goods.h"

namespace server {

Amount guildCoins(int64_t count);    // to pay or give
int32_t guildCoinsOf(const Player&);

}    // namespace server
