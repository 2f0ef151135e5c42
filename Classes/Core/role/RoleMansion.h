// The lord's mansion: its level, masters, statues, patrol and war flag.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/mansion.h"
#include "protocol/master.h"
#include "protocol/mount.h"

struct RoleMansion {
    int level = 0;    // 0: the renovation hasn't begun
    int chosenMaster = 0;
    std::map<int32_t, int32_t> masters;    // those owned, by id
    int mastersBefore = 0;                 // so many, until the server last spoke of them
    std::vector<MasterShenXiangInfo> statues;
    STRUCT_NS_ROLE_PARTROL_DATA patrol;
    int64_t patrolEnds = 0;    // by the server's time
    RoleZhanQiInfo warFlag;
};
