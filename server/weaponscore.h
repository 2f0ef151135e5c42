// The points that the boxes of divine weapons give, for their exchange. The card of the smith travels with them.
#pragma once

#include "protocol/shenbing.h"
#include "server/Player.h"

namespace server {

struct WeaponScore : STRUCT_NCS_ROLE_SHENBINGSCORE_DATA_RTN {};
KEPT(WeaponScore, "weaponscore")

}    // namespace server
