// Recruitment of heroes.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/exploration.h"
#include "protocol/rolestate.h"

struct RoleRecruit {
    RoleZhaoxian recruit;
    bool recruitContinueFlags[4] = {};
    RoleDaobao jewelDigging;
};
