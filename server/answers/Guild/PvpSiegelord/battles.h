// How strong both sides of a battle are. One that nobody watches ends by it.
#pragma once

#include "server/citywar.h"

namespace server {

bool decideByPower(int32_t cityId, Answer&);      // true: the city has fallen
float defenceOf(int32_t cityId, const World&);    // the might of its guild, or of its garrison

}    // namespace server
