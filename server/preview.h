// What a drop always holds, for messages that announce it.
#pragma once

#include "server/goods.h"

namespace server {

inline Rewards previewOf(int32_t dropId) {
    Rewards preview;
    for (const Amount& each : roll(dropId))
        preview.push_back({.kind = uint8_t(each.kind), .id = int32_t(each.id), .count = int32_t(each.count)});
    return preview;
}

}    // namespace server
