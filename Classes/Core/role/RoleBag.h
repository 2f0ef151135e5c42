// What the server counts about the use of the bag.
#pragma once

#include "Classes/Core/role/RoleState.h"

struct RoleBag {
    int bunsToday = 0, legsToday = 0;
};
