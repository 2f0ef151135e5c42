// Bosses that many players fight: demon god, god king, monsters and world boss. Also heroes' stories and the idle reward.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/crossmonster.h"
#include "protocol/demongod.h"
#include "protocol/exploration.h"
#include "protocol/godking.h"
#include "protocol/herostory.h"
#include "protocol/worldboss.h"

struct RoleBosses {
    NS_ACTIVITY_MOSHEN_STATUS demonGodStatus;
    STRUCT_NCS_ACTIVITY_MOSHEN_NEWBOSSNAME_RTN demonGodBossName;
    std::vector<MoShenHarmData> demonGodHarms;    // what others have done, until the screen shows it
    STRUCT_NS_ACTIVITY_MOSHEN_FIGHT demonGodFight;

    STRUCT_NS_CROSS_SHENWANG_STATUS crossGodKingStatus;
    STRUCT_NS_CROSS_SHENWANG_NEWBOSSNAME_RESPONSE crossGodKingBossName;
    std::vector<MoShenHarmData> crossGodKingHarms;    // the same
    bool godKingSupportSeen = false;
    int crossGodKingRanks[2] = {};    // before and after the last fight

    STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_RESPONSE crossMonsterFight;

    STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN worldBoss;
    STRUCT_NS_ROLE_GUAJI_DATA_RTN idleReward;
    STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE heroStory;
    int heroStoryId = 0;    // the one being challenged
};
