// Battles that nobody watches: they end by the power of both guilds.
#pragma once

#include "server/citywar.h"

namespace server {

bool decideByPower(int32_t cityId, Answer&);      // true: the city has fallen
float defenceOf(int32_t cityId, const World&);    // the might of whoever holds it

}    // namespace server
