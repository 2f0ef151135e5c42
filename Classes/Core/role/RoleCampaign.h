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
    STRUCT_NCS_ROLE_ROLE_PVE_STAR_PER pveStarRecordShown{0, -1, -1};    // beside the lord
    std::map<int, RoleGuanqiaBranchData> branchChapters;                // side stories
    bool branchDuelPending = false, branchDuelWon = false;              // for the return from its replay
    std::map<int, int> guideChoices;                                    // in stories that branch

    // What the victory screen leaves for the chapter map.
    bool levelUpNoticePending = false, heroLevelledUp = false, lastWinHadThreeStars = true;

    // What the chapter map shall offer to share before it shows anything new.
    bool shareChapter = false;
    int shareFriendsRank = 0;    // 0: nothing
};
