// The three beasts of the guild.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/guildfight.h"

struct RoleGuildBeast {
    STRUCT_NS_FAMILY_SS_ASK_DATA guildBeast;
    int64_t freeOfferingAt = 0;    // by the server's clock
    STRUCT_NS_FAMILY_SS_SEND_CALL_TIMES guildBeastCallTimes;
    bool summonTipSeen[3] = {};    // by type: he knows that he could summon it
};
