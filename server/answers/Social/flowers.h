#pragma once

#include "server/Kept.h"

namespace server {

struct Flowers {
    int32_t received{};
    FIELDS(received)
};
KEPT(Flowers, "flowers")

}    // namespace server
