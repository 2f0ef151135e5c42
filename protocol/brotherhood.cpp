/*
 * Gives the brotherhood messages their field order. Many replies walk result first and the payload
 * only when it is 0, so a refused request leaves the payload at its defaults. BrothersInfo has one
 * walk, used by every reply that carries it, so a change there alters them all. Where a field
 * decides what follows, it is walked before the test on it.
 */
#include "protocol/brotherhood.h"

#include "protocol/Catalogue.h"

WALK(BrothersInfo) {
    w(brothersId, state, name, value1);
    // All three places are walked and no count goes with them, so a free place takes up as many
    // fields as a taken one.
    for (Member& m : members) {
        w(m.roleId, m.title, m.playerName, m.level, m.headId, m.masterId, m.leaveMark);
        // Only the first element has the address of the array, so this skips the founder. It works
        // because m is a reference; a copy would have another address and the founder would gain a
        // field. The founder has 8 fields and the others 9 each, 26 in all.
        if (&m != members) w(m.kickCountdown);
        w(m.reputation);
    }
    w(invitee1RoleId, invitee1Time, invitee2RoleId, invitee2Time, inviteCooldown, swornValue, quickKick2, quickKick3, noticeMask);
}

WALK(STRUCT_NC_BROTHERS_GET_BROTHERS_INFO) {}
// Either the info or the cooldown follows, never both.
WALK(STRUCT_NS_BROTHERS_GET_BROTHERS_INFO) { w(inBrotherhood); if (inBrotherhood) w(info); else w(quitCooldown); }
WALK(STRUCT_NS_BROTHERS_INFO_CHANGE) { w(info); }
WALK(STRUCT_NC_BROTHERS_UI) { w(forming); }
WALK(STRUCT_NC_BROTHERS_CREATE_BROTHERS) { w(name, title); }
WALK(STRUCT_NS_BROTHERS_CREATE_BROTHERS) { w(result); if (result == 0) w(info); }
WALK(STRUCT_NC_BROTHERS_GET_CAN_INVITE_INFO) {}
WALK(InviteFriendList) { w(roleId, level, fightPower, playerName, headId, online, reputation); }
WALK(STRUCT_NS_BROTHERS_GET_CAN_INVITE_INFO) { w(friends); }
WALK(STRUCT_NC_BROTHERS_INVITE) { w(roleId); }
WALK(STRUCT_NS_BROTHERS_INVITE) { w(result); if (result == 0) w(info); }
WALK(STRUCT_NC_BROTHERS_CANCEL_INVITE) { w(roleId); }
WALK(STRUCT_NS_BROTHERS_CANCEL_INVITE) { w(result); if (result == 0) w(info); }
WALK(STRUCT_NS_BROTHERS_RECIEVE_NEW_INVITE) {}
WALK(BrothersInviteInfo) { w(brothersId, inviterHeadId, brothersName, member1Name, member2Name, value1); }
WALK(STRUCT_NC_BROTHERS_GET_INVITE_INFO) {}
WALK(STRUCT_NS_BROTHERS_GET_INVITE_INFO) { w(invitations); }
WALK(STRUCT_NC_BROTHERS_OK_INVITE) { w(brothersId, title); }
WALK(STRUCT_NS_BROTHERS_OK_INVITE) { w(result); if (result == 0) w(info); }
WALK(STRUCT_NC_BROTHERS_NO_INVITE) { w(brothersId); }
WALK(STRUCT_NS_BROTHERS_NO_INVITE) { w(result); if (result == 0) w(info, invitations); }
WALK(STRUCT_NC_BROTHERS_DONE) { w(brothersId); }
WALK(STRUCT_NS_BROTHERS_DONE) { w(result); if (result == 0) w(info); }
WALK(STRUCT_NC_BROTHERS_QUIT) { w(brothersId); }
WALK(STRUCT_NS_BROTHERS_QUIT) { w(result); if (result == 0) w(quitCooldown); }
WALK(STRUCT_NC_BROTHERS_CANCEL_QUIT) { w(brothersId); }
WALK(STRUCT_NS_BROTHERS_CANCEL_QUIT) { w(result); if (result == 0) w(info); }
WALK(STRUCT_NC_BROTHERS_KICK) { w(roleId, brothersId, quickKick); }
WALK(STRUCT_NS_BROTHERS_KICK) { w(result); }
WALK(STRUCT_NC_BROTHERS_CANCEL_KICK) { w(roleId, brothersId); }
WALK(STRUCT_NS_BROTHERS_CANCEL_KICK) { w(result); }
WALK(STRUCT_NC_BROTHERS_KICK_OK_NO) { w(brothersId, roleId, agree); }
WALK(STRUCT_NS_BROTHERS_KICK_OK_NO) { w(result); }
WALK(STRUCT_NS_BROTHERS_KICK_ONE) { w(roleId, info); }
// For a kind such as 3 or -1 the message ends after value1.
WALK(STRUCT_NS_BROTHERS_KICK_RESULT) { w(kind, roleId, value1); if (kind >= 0 && kind <= 2) w(info); }
WALK(STRUCT_NC_GET_BROTHER_ACTIVITY_INFO) {}
WALK(AchievementInfo) { w(kind, grade, progress, claimed); }
WALK(AchievementStatus) { w(missions); }

WALK(STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO) {
    w(result);
    if (result == 0) w(currentDay, reputation, refreshesUsed, claimedBoxes, days);
}

WALK(STRUCT_NCS_BROTHERS_RECEIVE_ACHIEVEMENT) { w(day, kind, grade); }
WALK(STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_REQ) { w(box); }
WALK(STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_RES) { w(result); if (result == 0) w(box); }
WALK(NC_BROTHERS_REFRESH_ACHIEVEMENT_INFO) {}
WALK(AchievementUp) { w(kind, grade); }
WALK(RefreshAchievement) { w(upgraded, time, name); if (upgraded) w(raised); }
WALK(STRUCT_NCS_BROTHERS_REFRESH_ACHIEVEMENT_RECORD_REQ) {}
WALK(STRUCT_NCS_BROTHERS_REFRESH_ACHIEVEMENT_RECORD_RES) { w(refreshes); }

// The layout differs from the struct: title and player name alternate by member, then come the
// three levels and the three master ids. The order is title 0, name 0, title 1, name 1 and so on.
WALK(FirstTeam) {
    w(name);
    for (int i = 0; i < 3; ++i) w(titles[i], playerNames[i]);
    w(levels, masterIds);
}

WALK(RankList) { w(name, score); }
WALK(STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_REQ) {}
WALK(STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_RES) { w(time, first, ranks, ownRank, ownScore, value1); }
WALK(STRUCT_NC_BROTHERS_GET_CHANGE_NAME_TIME_DATA) {}
WALK(STRUCT_NS_BROTHERS_GET_CHANGE_NAME_TIME_DATA) { w(renameCooldown, renameFree, renameCost); }
WALK(STRUCT_NC_BROTHERS_CHANGE_NAME) { w(name); }
// Unlike most replies with a result, this one walks its other field after a refusal too.
WALK(STRUCT_NS_BROTHERS_CHANGE_NAME) { w(result, renameCooldown); }

#include "protocol/brotherhood.ids"
