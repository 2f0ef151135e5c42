#pragma once

#include "server/Player.h"

namespace server {

int32_t secondsOnline(const Player&);    // over all logins

}    // namespace server
