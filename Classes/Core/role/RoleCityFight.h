// The two city fights against computer enemies.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/cityfight.h"

struct RoleCityFight {
    RoleFightPveInfo fightPve;
    int fightPveCityId = 0, fightPveGateId = -1, fightPveLastGate = -1;    // what is being played
    int dailyFightLevel = 0;
    STRUCT_NS_ROLE_FIGHT_PVE_PUSH_PREVIEW_REWARD dailyFightPreview;

    RoleNewPveInfo newPve;
    int newPveId = 0;
    int newPveRewardValues[5] = {}, newPveSweepValue = 0, newPveSweepValues[2] = {};
    std::vector<int> newPveSweepResults;

    bool fightGoodsShown = false;
    std::map<int, int> fightGoods;
};
