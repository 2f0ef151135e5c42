// The handbook of famous heroes.
#pragma once

#include "Classes/Core/role/RoleState.h"

#include <map>
#include <vector>

struct RoleHandbook {
    int handbookType = -1;                    // the tab chosen last
    std::vector<int> handbookActiveHeroes;    // ever owned
    std::map<int, int> handbookLove;          // experience; only Role::setHandbookLove writes it
    bool fromGuessingGame = false;            // that has just opened it, and gets the player back
};
