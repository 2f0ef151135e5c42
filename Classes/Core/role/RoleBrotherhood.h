// The sworn brotherhood of the peach garden.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/brotherhood.h"

struct RoleBrotherhood {
    enum QuitSource { Nowhere, MainPanel, Details };    // the screen from which the player leaves, or votes

    BrothersInfo brothers;
    int64_t toldAt = 0;         // the server's time: from then on the seconds of `brothers` count down
    int64_t mayFoundAt = 0;     // and when he may found one again
    int memberUnderVote = 0;    // whom the brothers are asked to remove; a cancelled question clears it
    bool newInvitation = false;
    QuitSource quitSource = Nowhere;
    struct {
        int cooldown = 0;    // in seconds; below 0: for its price at once
        int free = 0, cost = 0;
    } rename;

    // The missions, and what their page remembers.
    STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO missions;
    int pendingDay = 0;    // to be shown next; 0: today
    int claimedKind = 0, claimedGrade = 0;
};
