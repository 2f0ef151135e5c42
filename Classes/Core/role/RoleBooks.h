// Profession books.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/bookhole.h"

struct RoleBooks {
    HoleDBBlob bookHoles;
    int bookScreenValues[3] = {}, bookPanelReturn = 0;
    int goldPalaceReturn = 0;     // 2: its back button leads to the city
    bool requestLatch = false;    // a confirmed question of the consume tip clears it
};
