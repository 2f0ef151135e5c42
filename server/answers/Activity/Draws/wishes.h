/*
 * Lets other code build the wishes message from a player's state.
 */
#pragma once

#include "protocol/sevenstars.h"
#include "server/Player.h"

namespace server {

STRUCT_NCS_ACTIVITY_QIXINGXUYUAN_SEND_DATA wishesOf(const Player&);

}    // namespace server
