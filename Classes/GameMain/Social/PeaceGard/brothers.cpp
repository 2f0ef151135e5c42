/*
 * Answers questions about the player's brotherhood from the state kept in RoleBrotherhood, asks
 * him before he leaves or removes someone, and turns the server's replies into pages, toasts and
 * broadcasts. Nothing is cached here: each helper reads info() anew. A question starts with pay,
 * which finds its row in questions by kind; the row's fill writes the text and its ok sends the
 * request. Two values outlive a single call: memberUnderVote, which carries a vote from the
 * server's news to the answer, and quitSource, which remembers where leaving was asked for.
 */
#include "Classes/GameMain/Social/PeaceGard/brothers.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/LordTables.h"
#include "base/CountOn.h"
#include "protocol/MessageId.h"

namespace brothers {

// ---- The player's own brotherhood

const BrothersInfo& info() { return role<RoleBrotherhood>().brothers; }
// The countdown was true at toldAt, so the seconds since then on the server's clock are handed
// over with it. One of 600 asked about 45 seconds later passes 600 and 45.
int secondsLeft(int told) { return leftOf(told, int(TimeOffSetManager::getServerUTCSecond() - role<RoleBrotherhood>().toldAt)); }

// Gives the index among the members, or -1. A free place has role id 0, so an id of 0 would match
// it and is ruled out in the return.
static int placeOf(int roleId) {
    const auto* found = std::ranges::find(info().members, roleId, &Member::roleId);
    return roleId && found != std::end(info().members) ? int(found - info().members) : -1;
}

// Without a brothersId the answer is -1, whatever the members hold.
int place() { return info().brothersId ? placeOf(Role::self()->roleId) : -1; }
// The leader is the member at index 0, which other functions here rely on when they read
// members[0].
bool isLeader() { return place() == 0; }
bool isSworn() { return info().state == brotherhood::Sworn; }
int reputation() { return Role::self()->GetRoleValue(RV_PRESTIGE); }
bool isTaken(int roleId) { return placeOf(roleId) > 0; }
bool isInvited(int roleId) { return roleId == info().invitee1RoleId || roleId == info().invitee2RoleId; }

// Free places have role id 0 and are taken off the size of the array: ids 5, 9, 0 in three places
// give 2.
static int count() { return int(std::size(info().members) - size_t(std::ranges::count(info().members, 0, &Member::roleId))); }
// Each comparison adds 0 or 1, so two brothers and one open invitation make 3.
int placesTaken() { return count() + (info().invitee1RoleId != 0) + (info().invitee2RoleId != 0); }

// Turns the sworn value into a level and looks up its row, which may be missing, so callers must
// test for null.
const PeachGardenLvTableData* level() {
    return PeachGardenLvTableData::getById(RoleAssist::getPeachGardenJieYiLv(info().swornValue));
}
// Takes the value as an argument, so it can be asked about a reputation other than the player's
// own.
const PeachGardenMyLvTableData* ownLevel(int value) {
    return PeachGardenMyLvTableData::getById(RoleAssist::getPeachGardenMyJieYiLv(value));
}

void showName(stage::Label& label, const std::string& name, int quality) {
    label.setString(name);
    label.setColor(getItemColorByQuality(quality));
}

// An hour that has begun counts whole.
void tellRenamePause(int seconds) {
    // Rounds up to full hours before they are split into days: 90001 seconds become 26 hours, told
    // as 1 day and 2 hours, while exactly 90000 stay 25.
    const int hours = plus(seconds, 3599) / 3600;
    toast("FAMILY_CHANGE_NAME_TIME", hours / 24, hours % 24);
}

// ---- Questions

constexpr ConsumeTipsType voteBegins = 67, removeHim = 68, proposeRemoval = 69, leaveGarden = 70, leaveBrothers = 71,
                          nowLeader = 78, newLeader = 79;

// The member under vote is looked up when the question is filled. If he isn't found, or is the
// leader at 0, the text is emptied, which also keeps -1 from being used as an index.
static void fillVote(ConsumeGroup& group, const Pay&) {
    const int place = placeOf(role<RoleBrotherhood>().memberUnderVote);
    if (place < 1) return group.label("NewPeachGarden").setString("");
    const std::string& name = info().members[place].playerName;
    group.label("NewPeachGarden").setString(textOf("BROTHERS_KICK_TOUPIAO", info().members[0].playerName, name, name));
}

// Sends the vote for removal. The exchange reads the target and clears it in one step, so
// showGarden finds no open vote afterwards and doesn't ask again.
static void agree(const Pay&) {
    const int target = std::exchange(role<RoleBrotherhood>().memberUnderVote, 0);
    mainScene().request(STRUCT_NC_BROTHERS_KICK_OK_NO{info().brothersId, target, true}, {.once = true});
}

// The amount of this question is no price but the role id put there by askToRemove.
static void propose(const Pay& question) {
    const int target = int(question.amount), place = placeOf(target);
    // The flags are named by places counted from 1, the index from 0: the brother at index 1 goes
    // by quickKick2, the one at 2 by quickKick3. For anyone else atOnce is false.
    const bool atOnce = (place == 1 && info().quickKick2) || (place == 2 && info().quickKick3);
    mainScene().request(STRUCT_NC_BROTHERS_KICK{target, info().brothersId, atOnce}, {.once = true});
}

// Serves both questions about leaving. The source is stored before the request, so it is in place
// when the answer comes.
static void leave(const Pay& question) {
    role<RoleBrotherhood>().quitSource = RoleBrotherhood::QuitSource(question.data.number);
    mainScene().request(STRUCT_NC_BROTHERS_QUIT{info().brothersId}, {.wait = true, .once = true});
}

// Both texts are in the layout and exactly one is shown, by whether the player leads.
static void fillLeave(ConsumeGroup& group, const Pay&) {
    group.at("PeachGardenTips2").setVisible(isLeader());
    group.at("PeachGardenTips4").setVisible(!isLeader());
}
// The loss is worked out from the brothers and the reputation at the moment the question is
// filled.
static void fillLoss(ConsumeGroup& group, const Pay&) {
    group.complete("PeachGardenTxt4", brotherhood::lostByLeaving(count(), reputation()));
}
static void fillLeader(ConsumeGroup& group, const Pay&) { group.complete("PGbetterName1", info().members[0].playerName); }
// Puts the source back to the main panel once the news about the leader has been read.
static void noted(const Pay&) { role<RoleBrotherhood>().quitSource = RoleBrotherhood::MainPanel; }

// One row for each kind of question. A vote takes two steps: the ok of voteBegins opens removeHim,
// and only the ok of that one sends anything. removeHim and proposeRemoval share a group and
// differ in what their ok does.
static const ConsumeKinds questions{
    {.kind = voteBegins,
     .group = "BrotherQuestions.PeachGarden",
     .fill = fillVote,
     .ok = [](const Pay&) { pay({.kind = removeHim}); }},
    {.kind = removeHim, .group = "BrotherQuestions.PeachGardenTips3", .ok = agree},
    {.kind = proposeRemoval, .group = "BrotherQuestions.PeachGardenTips3", .ok = propose},
    {.kind = leaveGarden, .group = "BrotherQuestions.PeachGardenLeave", .fill = fillLeave, .ok = leave},
    {.kind = leaveBrothers, .group = "BrotherQuestions.PeachGardenTips5", .fill = fillLoss, .ok = leave},
    {.kind = nowLeader, .group = "BrotherQuestions.PGbetter1", .ok = noted},
    {.kind = newLeader, .group = "BrotherQuestions.PGbetter2", .fill = fillLeader, .ok = noted}};

// The state decides which question is put: sworn brothers are told what they lose, others get the
// plain one. The source travels in data until leave reads it.
void askToLeave(int source) { pay({.kind = isSworn() ? leaveBrothers : leaveGarden, .data = source}); }
void askToRemove(int roleId) { pay({.kind = proposeRemoval, .amount = roleId}); }

// Asks the server for friends only if the player leads and the pause after an invitation is over.
// The list opens when the reply reaches showFriends.
void chooseFriend() {
    if (!isLeader()) toast("PeachGarden_DuiZhang");
    else if (secondsLeft(info().inviteCooldown) > 0) toast("PEACHGARDEN_SHIJIANMEIDAO");
    else mainScene().request(STRUCT_NC_BROTHERS_GET_CAN_INVITE_INFO{}, {.wait = true});
}

// ---- What the server says when no screen of the garden takes it

static void showGarden(const STRUCT_NS_BROTHERS_GET_BROTHERS_INFO& r) {
    constexpr int voteAboutYou = 149;
    // Read before enterPeachGradenLayer, not after.
    const int target = role<RoleBrotherhood>().memberUnderVote, self = Role::self()->roleId;    // the panel forgets the player
    mainScene().enterPeachGradenLayer(r.inBrotherhood);
    // An index below 1 covers both cases: -1 for one who is gone, 0 for the leader.
    if (!r.inBrotherhood || placeOf(target) < 1) return;    // he may have left meanwhile, or lead the others now
    // The one voted about is told, the leader gets no question, and the remaining brothers are
    // asked.
    if (target == self) toastError(voteAboutYou);
    else if (!isLeader()) pay({.kind = voteBegins});
}

static void showInvited(const STRUCT_NS_BROTHERS_INVITE& r) {
    if (!passed(r.result)) return;
    // An invitation changes the friends who can be asked as well as the places taken, so both are
    // fetched again.
    mainScene().request(STRUCT_NC_BROTHERS_GET_CAN_INVITE_INFO{});
    mainScene().request(STRUCT_NC_BROTHERS_GET_BROTHERS_INFO{});
}
static void showWithdrawn(const STRUCT_NS_BROTHERS_CANCEL_INVITE& r) {
    if (!passed(r.result)) return;
    mainScene().request(STRUCT_NC_BROTHERS_GET_CAN_INVITE_INFO{});
    broadcast(brothersChanged);
}
static void showFriends(const STRUCT_NS_BROTHERS_GET_CAN_INVITE_INFO& r) { mainScene().enterPeachGradenFirendList(r.friends); }
static void showInvitations(const STRUCT_NS_BROTHERS_GET_INVITE_INFO& r) {
    constexpr int nobodyInvites = 136;
    // An empty list gives a message in place of an empty page.
    if (r.invitations.empty()) toastError(nobodyInvites);
    else mainScene().enterPeachGradenInvite(r.invitations);
}
static void showRefused(const STRUCT_NS_BROTHERS_NO_INVITE& r) {
    // The reply carries a list of invitations, so the page is refilled without another request.
    if (passed(r.result)) mainScene().enterPeachGradenInvite(r.invitations);
}

static void showStays(const STRUCT_NS_BROTHERS_CANCEL_QUIT& r) {
    if (passed(r.result)) broadcast(brothersChanged);
}

static void showProposed(const STRUCT_NS_BROTHERS_KICK& r) {
    if (r.result == 0) mainScene().enterPeachGradenMoreInfo();
}
static void showCancelled(const STRUCT_NS_BROTHERS_CANCEL_KICK& r) {
    if (passed(r.result)) mainScene().enterPeachGradenMoreInfo();
}
static void showVoted(const STRUCT_NS_BROTHERS_KICK_OK_NO& r) {
    if (passed(r.result)) mainScene().enterPeachGradenMoreInfo();
}
static void showVote(const STRUCT_NS_BROTHERS_KICK_ONE&) { broadcast(brothersRedrawn); }
static void showOutcome(const STRUCT_NS_BROTHERS_KICK_RESULT& r) {
    // Kinds up to 2 are outcomes that the screens take up by themselves. A higher one is handed on
    // as the number of a message.
    constexpr int lastOutcome = 2;
    if (r.kind > lastOutcome) toastError(r.kind);
    else broadcast(brothersChanged);
}

static void showChanged(const STRUCT_NS_BROTHERS_INFO_CHANGE&) { broadcast(brothersPushed); }
static void showStrength(const BrothersInfo&) { mainScene().RefreshRoleInfoLayer(); }

static void showMissions(const STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO& r) {
    if (passed(r.result)) mainScene().enterPeachGardenDailyMission();
}
static void showRefreshed(const STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO& r) {
    constexpr int drawnAnew = 144;
    if (!passed(r.result)) return;
    toastError(drawnAnew);
    broadcast(brothersMissionsChanged);
}
static void showProgress(const STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO& r) {
    if (passed(r.result)) broadcast(brothersMissionsChanged);
}

// A row is matched by its function's parameter type. The last three share one type and so need a
// message id each, without which they couldn't be told apart.
static const SceneRows shown{showGarden,
                             showInvited,
                             showWithdrawn,
                             showFriends,
                             showInvitations,
                             showRefused,
                             showStays,
                             showProposed,
                             showCancelled,
                             showVoted,
                             showVote,
                             showOutcome,
                             showChanged,
                             showStrength,
                             {showMissions, MessageId::BrothersMissions},
                             {showRefreshed, MessageId::BrothersRefreshMissions},
                             {showProgress, MessageId::BrothersMissionsChanged}};

}    // namespace brothers
