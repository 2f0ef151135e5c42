// Equipment, divine weapons and artifacts beyond the bag.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/role.h"
#include "protocol/rolestate.h"

struct RoleEquipment {
    std::vector<int64_t> newEquipUuids;     // not looked at yet
    std::vector<int64_t> equipNodeUuids;    // strengthened last
    bool weaponSoulOpen[4] = {};
    bool superWeaponCollectOpen = false;
    int accreditation = 0;
    std::map<int, ShenBingInfoClient> shenBingInfos;           // weapons of the role's level
    STRUCT_NCS_ROLE_ROLE_SHENQI_DATA artifact{.level = -1};    // level -1: not known yet
    bool artifactUnlockWaits = false;                          // one was won, and its pop-up has not been shown
    bool runeButtonDot = false;
};
