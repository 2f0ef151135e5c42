// The raid for treasures, the secret path and its shop.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/secretpath.h"
#include "protocol/treasureraid.h"

struct RoleRaid {
    STRUCT_NCS_ROLE_TREASURE_FIGHT_INFO_RESPONSE treasureFightInfo;
    STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE treasureFightStart;
    bool treasureFightSkip = false;    // counts on maps that he may skip
    bool skipsFights() const { return treasureFightInfo.canSkip && treasureFightSkip; }
    bool cityJustPassed = false;    // fireworks sound on the return from its replay
    STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA mysteryPath;
    STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_ASK mysteryShop;
};
