#pragma once

#include "protocol/flower.h"
#include "server/Kept.h"

namespace server {

struct Flowers {
    int32_t received{};
    protocol::STRUCT_NCS_ROLE_FLOWER_INFO own;    // what his game knows
    FIELDS(received, own)
};
KEPT(Flowers, "flowers")

}    // namespace server
