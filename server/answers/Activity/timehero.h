// The draw of a hero for a limited time, for the request that it shares with other features.
#pragma once

#include "protocol/timehero.h"

namespace server {

class Player;

STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE timeHeroStateOf(const Player&);    // without an event no second is left

}    // namespace server
