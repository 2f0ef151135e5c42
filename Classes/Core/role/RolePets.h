// Pets beyond the bag.
#pragma once

#include "Classes/Core/role/RoleState.h"

#include <map>

struct RolePets {
    std::map<int, int> petCollection;    // 1 collected, 2 perfected
    int trainingsToday = 0;
};
