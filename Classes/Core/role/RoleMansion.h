// The lord's mansion: masters, statues, war flag.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/mansion.h"
#include "protocol/master.h"

struct RoleMansion {
    int mansionLevel = 0;
    STRUCT_NSC_ROLE_MASTER_PUSH_DATA masterPush;
    STRUCT_NS_ROLE_PARTROL_DATA patrol;
    MasterShenXiangDBBlob statues;
    int warFlagLevel = 0;            // experience, not a level
    bool warFlagIconShown = true;    // more can be given
};
