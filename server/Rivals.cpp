// There are no rivals yet.
#include "server/World.h"

namespace server {

int32_t zoneOfRival(int32_t) { return 0; }
void makeRival(Player&) {}

}    // namespace server
