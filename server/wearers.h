// For things that have another form while they are worn or set.
#pragma once

#include "server/Hooks.h"

namespace server {

// What wore or held this thing is gone, and it has no owner any more.
inline constinit Hook<Player&, int64_t /* uuid */> onWearerGone;

}    // namespace server
