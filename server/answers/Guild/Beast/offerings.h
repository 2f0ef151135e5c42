#pragma once

#include "server/guilds.h"

namespace server {

std::vector<int32_t> beastPrestigeOf(const Guild&, const World&);    // by type

}    // namespace server
