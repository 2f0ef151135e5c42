// Recruitment of heroes.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/recruit.h"

struct RoleRecruit {
    RoleZhaoxian recruit;
    int kind = 0;    // of the draws that the player is at: see RecruitRules.h
    STRUCT_NS_ROLE_ZHAOXIAN_GET_DATA_RTN box;
    int bannerId = 0;
    struct {    // the draw was asked for from a result: the next one is shown in short
        bool one = false, ten = false, eventOne = false, eventTen = false;
    } again;
};
