// Ingots that a player may still get back, such as for a fight that hasn't begun. They count as spent only once he can't.
#pragma once

#include "server/goods.h"

namespace server {

[[nodiscard]] bool leaveInPledge(Player&, int64_t ingots);
void countSpent(Player&, ROLE_ATTR_VALUES, int32_t count, Answer&);    // pay() does it by itself

}    // namespace server
