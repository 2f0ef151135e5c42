// The player's guild, and what its screens show. The city war, the rank list and the beasts stand apart.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/guild.h"
#include "protocol/guildcampaign.h"
#include "protocol/guildmall.h"
#include "protocol/rolestate.h"

struct RoleGuild {
    CSFamilyData guild;    // common.guildId 0: the player has none
    int guildJob = 3;      // 0 leads it
    int guildCoins = 0, guildDataValue = 0, guildDonateValue = 0;
    bool guildWarFlag = false;
    uint8_t guildTipFlags[7] = {};       // red dots
    std::vector<int> guildBoxStates;     // of the donation
    std::map<int, int> guildSciences;    // levels, by science

    std::vector<CSFamilyCommon> guildList;
    std::vector<int64_t> guildInfoIds;
    int guildLeaveTime = 0;
    std::vector<CSFamilyerData> guildMembers, guildApplicants;
    int guildJobEdit = 0;
    bool guildQuitFlag = false, guildHeroStarFlag = false, guildFansFlag = false;

    int guildPrayValues[3] = {};
    std::vector<CSFamilyHeroStar> guildSignInStars;
    int guildSignInValue = 0;
    bool guildSignInDone = false;
    STRUCT_NS_FAMILY_ASK_MALL_DATA guildMall;

    std::map<int, RoleFamilyPveTeamInfo> guildPveTeams;
    int guildPveGate = 0;                                   // being fought, 0 for none
    std::vector<SCFamilyFightEnemyInfo> guildPveEnemies;    // who still live there; the battle wounds them
    bool guildCopyTip = false;
    int guildWarReport = 0;    // which fight of the war is replayed
};
