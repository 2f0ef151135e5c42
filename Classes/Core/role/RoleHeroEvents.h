// Events around heroes and weapons.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/heropoints.h"
#include "protocol/herotrial.h"
#include "protocol/powersurge.h"
#include "protocol/shenbing.h"
#include "protocol/timehero.h"

struct RoleHeroEvents {
    int timeHeroActivityId = 0;    // the latest draw of a hero for a limited time
    STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_PROGRESS_RTN timeHeroProgress;
    std::map<int, TimeHeroJFB> timeHeroPoints;    // rewards for points
    int timeHeroScore = 0;
    int64_t timeHeroFreeTime = 0;    // from this server second on a free draw waits; 0: never
    std::map<int, HeroShiLianClientData> heroTrials;
    std::map<int, int> heroTrialsTried;                 // by event type: the gate at which the player fought last today
    int heroTrialActivityId = 0, heroTrialGate = -1;    // won last: its screen shows the reward
    std::map<int, STRUCT_NS_ROLE_COMBAT_POWER_SOARED_RTN> heroRushes, weaponRushes;    // by event
    STRUCT_NCS_ROLE_SHENBINGSCORE_DATA_RTN divineWeaponScore;
    STRUCT_NCS_ROLE_SHENBINGBOX_HERO weaponBoxHero;    // whose weapon he hopes for
    STRUCT_NCS_ROLE_SHENGBINGBOX weaponBoxes;
    int heroExchangeTab = 1;    // 2: the advanced one
};
