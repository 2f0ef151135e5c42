// What the server says about the sworn brotherhood.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "protocol/MessageId.h"

static RoleBrotherhood& own() { return role<RoleBrotherhood>(); }
static int64_t now() { return TimeOffSetManager::getServerUTCSecond(); }

// ---- The brotherhood. Most answers bring all of it.

static void know(const BrothersInfo& info) {
    // Replaces the whole brotherhood and notes the server's second at which it was told.
    own().brothers = info;
    own().toldAt = now();
}
// Serves any reply that has a result and an info. A refusal leaves the known brotherhood as it
// was.
template<class Reply> static void answered(const Reply& r) {
    if (r.result == 0) know(r.info);
}
static void infoCame(const STRUCT_NS_BROTHERS_GET_BROTHERS_INFO& r) {
    own().newInvitation = false;    // who looks into the garden is shown them all
    know(r.info);                   // empty without one
    // The message gives seconds still to wait; stored is the moment when they are over. At server
    // second 1000 a cooldown of 3600 becomes 4600.
    own().mayFoundAt = now() + r.quitCooldown;
}
static void changed(const STRUCT_NS_BROTHERS_INFO_CHANGE& r) { know(r.info); }
// Unlike changed, this message is the brotherhood itself without a wrapper, and it also has the
// fight points counted anew.
static void strengthChanged(const BrothersInfo& r) {
    know(r);
    Role::self()->recaluateFightPoint();
}
// The mark stays until infoCame or invitationsCame clears it.
static void invited(const STRUCT_NS_BROTHERS_RECIEVE_NEW_INVITE&) { own().newInvitation = true; }
static void invitationsCame(const STRUCT_NS_BROTHERS_GET_INVITE_INFO&) { own().newInvitation = false; }
static void left(const STRUCT_NS_BROTHERS_QUIT& r) {
    if (r.result != 0) return;
    // Leaving brings no info to store, so the brotherhood is emptied here.
    own().brothers = {};
    own().mayFoundAt = now() + r.quitCooldown;
}

// ---- Votes

static void voteBegan(const STRUCT_NS_BROTHERS_KICK_ONE& r) {
    // The info is stored first, then the member whom the vote concerns.
    know(r.info);
    own().memberUnderVote = r.roleId;
}
static void voted(const STRUCT_NS_BROTHERS_KICK_OK_NO& r) {
    if (r.result != 0) return;
    // Once the player's own vote is accepted nobody is under vote for him, without waiting for
    // voteEnded.
    own().memberUnderVote = 0;
}
static void voteEnded(const STRUCT_NS_BROTHERS_KICK_RESULT& r) {
    constexpr int withInfo = 2;
    // Kinds 0 to 2 bring the brotherhood along. Any other kind leaves both it and the vote
    // untouched.
    if (r.kind < 0 || r.kind > withInfo) return;
    know(r.info);
    own().memberUnderVote = 0;
}

// ---- Missions and names

static void missionsCame(const STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO& r) {
    constexpr int bestGrade = 3;
    if (r.result != 0) return;
    own().missions = r;
    // Works on the stored copy, as the message is const. A grade of 5 becomes 3; lower ones stay.
    for (auto& [day, all] : own().missions.days)
        for (AchievementInfo& mission : all.missions) mission.grade = std::min(mission.grade, bestGrade);
}
static void boxOpened(const STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_RES& r) {
    // Adds the box at once; the next missionsCame replaces the list as a whole.
    if (r.result == 0) own().missions.claimedBoxes.push_back(r.box);
}
static void renameTermsCame(const STRUCT_NS_BROTHERS_GET_CHANGE_NAME_TIME_DATA& r) {
    own().rename = {r.renameCooldown, r.renameFree, r.renameCost};
}
static void renamed(const STRUCT_NS_BROTHERS_CHANGE_NAME& r) {
    // Only the cooldown is new. Whether it is free and what it costs stay as renameTermsCame left
    // them.
    if (r.result == 0) own().rename.cooldown = r.renameCooldown;
}

// missionsCame is entered once for each of four messages, since they share one structure and its
// type cannot tell them apart.
static const ModelRows rows{infoCame,
                            changed,
                            strengthChanged,
                            invited,
                            invitationsCame,
                            left,
                            voteBegan,
                            voted,
                            voteEnded,
                            boxOpened,
                            renameTermsCame,
                            renamed,
                            answered<STRUCT_NS_BROTHERS_CREATE_BROTHERS>,
                            answered<STRUCT_NS_BROTHERS_INVITE>,
                            answered<STRUCT_NS_BROTHERS_CANCEL_INVITE>,
                            answered<STRUCT_NS_BROTHERS_OK_INVITE>,
                            answered<STRUCT_NS_BROTHERS_NO_INVITE>,
                            answered<STRUCT_NS_BROTHERS_DONE>,
                            answered<STRUCT_NS_BROTHERS_CANCEL_QUIT>,
                            {missionsCame, MessageId::BrothersMissions},
                            {missionsCame, MessageId::BrothersClaimMission},
                            {missionsCame, MessageId::BrothersRefreshMissions},
                            {missionsCame, MessageId::BrothersMissionsChanged}};
