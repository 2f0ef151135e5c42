// What a player sees of his guild.
#pragma once

#include "protocol/guild.h"
#include "server/Kept.h"

namespace server {

struct OwnGuild : STRUCT_NS_FAMILY_ASK_FAMILY_DATA {};    // id 0: none
KEPT(OwnGuild, "guild")

}    // namespace server
