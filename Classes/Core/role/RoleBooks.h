// Profession books.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/bookhole.h"

struct RoleBooks {
    HoleDBBlob bookHoles;
    int bookScreenValues[3] = {}, bookPanelReturn = 0;
    bool requestLatch = false;    // a confirmed question of the consume tip clears it
};
