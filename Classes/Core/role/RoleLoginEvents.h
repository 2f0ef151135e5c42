// Events that reward coming back: sign-in, login days, returning players, invitations.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/invitation.h"
#include "protocol/logingifts.h"
#include "protocol/returning.h"
#include "protocol/signin.h"

struct RoleLoginEvents {
    RoleSignInInfo signIn;
    std::vector<int> monthSignBoxes;    // taken
    STRUCT_NCS_NCS_ROLE_ROLE_ACTIVITYLOGIN_DAYS loginDays;

    STRUCT_NS_ACTIVITY_OLDPLAYERBACK_INFO returnPlayerInfo;
    STRUCT_NS_ACTIVITY_OPEN_OLDPLAYERBACK_UI returnPlayerUi;
    STRUCT_NS_ACTIVITY_QUNXIONGHUIGUI_DATA heroesReturn;

    bool inviteFlag = false, inviteReplyFlag = false;    // something is new with the codes
    std::map<int, activity_herosinvite_reward> inviteRewards;
    std::map<int, activity_herosreply_reward> inviteReplyRewards;
};
