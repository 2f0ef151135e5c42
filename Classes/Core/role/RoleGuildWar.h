// The war between guilds: what the server has last told of it, and what the player has looked at today.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/guildwar.h"

struct RoleGuildWar {
    STRUCT_NS_FAMILY_WAR_ASK_MAIN_DATA main;
    STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA lineup;    // of the kind that was asked for last
    STRUCT_NS_FAMILY_WAR_ASK_LAST_SEASON lastSeason;
    STRUCT_NS_FAMILY_WAR_ASK_RANK_FAMILIY guildRanks;
    STRUCT_NS_FAMILY_WAR_ASK_RANK_ROLE memberRanks;
    int64_t signUpEnd = 0;     // tonight's, a server second
    bool autoJoins = false;    // he signs up by himself each day

    int64_t reportSeen = 0;           // server seconds; 0: not yet
    int reportTab = 0;                // 0 today, 1 yesterday
    std::map<int, int64_t> opened;    // fights of today, by their kind: only then their scores show
};
