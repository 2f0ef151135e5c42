// For things that have another form while they are worn or set.
#pragma once

#include "server/goods.h"

namespace server {

// What wore or held this thing is gone, and it has no owner any more.
inline constinit Hook<Player&, int64_t /* uuid */> onWearerGone;

// It goes back onto the stack of its free form.
inline void joinStack(Player& p, int64_t uuid, int32_t freeItem) {
    p.remove(uuid);
    addItems(p, newItem(freeItem), 1);
}

}    // namespace server
