// The campaign against computer enemies, and the towers on which heroes stand there.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/campaign.h"
#include "protocol/tower.h"

struct RoleCampaign {
    int pveCampaignId = 0, pveGateIndex = 0;    // the battle about to be fought, or under way
    bool pveElite = false;
    RoleTower towers;
    int juniorWarBooks = 0, seniorWarBooks = 0;    // used
    std::vector<int> pveStarBoxes;                 // taken
    STRUCT_NCS_ROLE_ROLE_PVE_STAR_PER pveStars;
    STRUCT_NCS_ROLE_ROLE_PVE_STAR_PER pveStarsOwn{0, -1, -1};
    std::map<int, RoleGuanqiaBranchData> branchChapters;
    bool branchFlag = false;
    int branchKind = 0;
    STRUCT_NCS_ROLE_BRANCH_PVP_FIGHT_RESPONSE branchPvpFight;
    std::map<int, int> guideChoices;    // in stories that branch

    // What the victory screen leaves for the chapter map.
    bool levelUpNoticePending = false, heroLevelledUp = false, lastWinHadThreeStars = true;

    bool campaignEnterFlag = false;
    int quickFightCount = 0, sweepCount = 0, pveEntryMode = 0;
};
