// Events that reward coming back: sign-in, login days, returning players, invitations.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/invitation.h"
#include "protocol/logingifts.h"
#include "protocol/returning.h"
#include "protocol/signin.h"

struct RoleLoginEvents {
    RoleSignInInfo signIn;
    std::map<int, activity_signin_table_data> monthSignRows;
    std::vector<int> monthSignBoxes;    // taken
    STRUCT_NCS_NCS_ROLE_ROLE_ACTIVITYLOGIN_DAYS loginDays;

    STRUCT_NS_ACTIVITY_OLDPLAYERBACK_INFO returnPlayerInfo;
    STRUCT_NS_ACTIVITY_OPEN_OLDPLAYERBACK_UI returnPlayerUi;
    bool returnPlayerOpen = false;
    STRUCT_NS_ACTIVITY_QUNXIONGHUIGUI_DATA heroesReturn;
    bool recallFlag = false, recallDot = false;
    int recallValue = 0, recallEndTime = 0, recallBuyValue = 0;
    std::map<int, int> recallBuys;

    bool inviteFlag = false, inviteReplyFlag = false;    // something is new with the codes
    int inviteValue = 0;
    std::map<int, activity_herosinvite_reward> inviteRewards;
    std::map<int, activity_herosreply_reward> inviteReplyRewards;
};
