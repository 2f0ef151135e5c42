// The daily dungeons.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/eventstate.h"

struct RoleDailyDungeon {
    STRUCT_NCS_ACTIVITY_GET_DA_INFO dailyEventInfo;
    std::map<int, int> dailyEventLevels;    // stars by level
    std::map<int, int> challengesBought;    // today, by dungeon
    bool hasBought = false;                 // with his last request for another
    int currentDungeon = 0;                 // the event's type, of the one whose levels were opened last
    bool dailyEventButtons[3] = {true, true, true};
};
