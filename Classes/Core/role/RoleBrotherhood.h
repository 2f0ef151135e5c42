// The sworn brotherhood of the peach garden.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/brotherhood.h"

struct RoleBrotherhood {
    BrothersInfo brothers;
    STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO brotherActivity;
    int peachGardenValues[4] = {}, peachMissionValues[3] = {}, peachRenameValues[3] = {};
    bool peachAttributeFlag = true;
    std::vector<bool> peachMissionTips;
};
