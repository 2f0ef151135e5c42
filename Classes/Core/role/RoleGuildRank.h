// The list of guilds in its three orders: experience, fight point, experience of seven days.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/guild.h"

struct RoleGuildRank {
    std::vector<FAMILYRANKINFO> guildRankLists[3];    // at most 100 each
    int guildRankOwnPositions[3] = {};                // of the player's guild, from 0
    FAMILYRANKINFO ownGuildRank;
};
