// Events in general. What one event needs has a struct of its own.
#pragma once

#include "Classes/Core/role/HubMarks.h"
#include "Classes/Core/role/RoleState.h"
#include "protocol/activity.h"
#include "protocol/celebration.h"
#include "protocol/role.h"

struct RoleEvents {
    ROLE_ACTIVITY_INFO activityBlock;
    std::map<int, HubMark> notifications;    // by entry of the hubs
    std::map<int, bool> openFlags;           // by event type: what the latest notice for one of them said
    int nationalDayActivityId = 0, skyGiftActivityId = 0, quizActivityId = 0;
    int bannersOff = 0, lastBanner = 0;    // 1: he wants none after his logins; the one that was shown last or passed over
    int roleStartTime = 0, openServerTime = 0;
    std::vector<int> openCelebrationList;
    std::map<int, KaiFuQingDianData> openCelebration;
    int openCelebrationWeek = 0;
    bool happyPointFlag = false, rechargeEntryFlag = false, hubTipFlag = false;    // first login of the day
    bool daActivityOpen = false,
         daActivityTanhao = true;    // daily dungeons: their man stands in the city; he has something new
};
