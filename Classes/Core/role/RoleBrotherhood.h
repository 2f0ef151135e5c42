// The sworn brotherhood of the peach garden.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/brotherhood.h"

struct RoleBrotherhood {
    BrothersInfo brothers;
    STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO brotherActivity;
    int memberUnderVote = 0;    // whom the brothers are asked to remove; a cancelled question clears it
    int leaveState = 0;         // how the player has asked to leave: 1 or 2
    int peachGardenValues[4] = {}, peachMissionValues[3] = {}, peachRenameValues[3] = {};
    bool peachAttributeFlag = true;
    std::vector<bool> peachMissionTips;
};
