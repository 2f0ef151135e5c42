/*
 * Handles the server's answers for the final ladder and offers its screens a few shared questions.
 * The rows in stored put places and ladder data into RoleLadders, and those in shown open screens
 * or broadcast news. Fights and replays both pass through startSeries, which loads the series into
 * the role before anything is played. Most failures end in refused, which leads away from a ladder
 * that has closed.
 */
#include "Classes/GameMain/Pvp/PvpCrossServer/finalladder.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "base/UserDefaults.h"

namespace finalLadder {

constexpr int closed = -1;

void refused(int result) {
    if (result != closed) return toast("OPERATION_FAILED");
    toast("PVPCS_TOP_CLOSED");
    // The stored qualification would otherwise outlive the ladder until the next online data
    // arrives.
    role<RoleLadders>().qualified = false;
    mainScene().GetPeakLastChampoin();
}

bool isOwn(const CrossFinalEnemyInfo& lord) { return ladder::isOwn(lord.zoneId, lord.player.roleId); }

int secondsToWait(const CrossFinalEnemyInfo& lord) {
    // waitSeconds counts from the arrival of the ladder data, so the time passed since then is
    // taken off: 300 seconds, looked at 120 seconds later, leave 180. It stops at 0.
    const int64_t since = TimeOffSetManager::getServerUTCSecond() - role<RoleLadders>().finalLadderTime;
    return int(std::max<int64_t>(lord.waitSeconds - since, 0));
}

bool skipsFights() { return userDefaults().getInt(Role::getIsDianFengTiaoguo()) != 0; }
void setSkipsFights(bool skip) { userDefaults().setInt(Role::getIsDianFengTiaoguo(), skip); }

std::vector<RewardItem> spoils(bool won) {
    return drops(CMakeConfigInt::GetValueToInt(won ? "crossFinal_win_item_num" : "crossFinal_fail_item_num"));
}

// ---- What is stored

static void notePlace(const STRUCT_NCS_ROLE_CROSS_FINAL_ONLINEDATA_RTN& r) {
    role<RoleLadders>().qualified = r.qualified;
    role<RoleLadders>().finalFightsLeft = r.challengesLeft;
}

static void noteLadder(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_RESPONSE& r) {
    // A refused request leaves the ladder known so far untouched.
    if (r.result != 0) return;
    RoleLadders& ladders = role<RoleLadders>();
    ladders.finalLadder = r;
    constexpr int more = 9999;    // than any ladder has: the screens count with these
    // The numbers are limited in the stored copy, so code that needs the floor as the server sent
    // it has to read the answer itself, as showLadder does.
    for (int32_t* number : {&ladders.finalLadder.floor, &ladders.finalLadder.ownFloor, &ladders.finalLadder.highestFloor})
        *number = std::clamp(*number, 0, more);
    // Has to be renewed with each ladder stored, because secondsToWait measures from it.
    ladders.finalLadderTime = TimeOffSetManager::getServerUTCSecond();
    ladders.finalFightsLeft = r.challengesLeft;
}
static const ModelRows stored{notePlace, noteLadder};

// ---- What is shown

static void showLadder(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_RESPONSE& r,
                       const STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_REQUEST& asked) {
    if (r.result != 0) return refused(r.result);
    mainScene().enterPvpPeakFight();
    // The server may give another floor than the one asked for: who asks for 12 and gets 10 is
    // told so. A floor of 0 or less asks for none in particular and brings no message.
    if (asked.floor > 0 && asked.floor != r.floor) toast("PVP_TOP_YOU_MAX_LAYER");
}

static void startSeries(const std::vector<PVPFightInfo>& fights, int tag, bool pays) {
    role<RoleLadders>().finalFightPays = pays;
    // What is left of an earlier fight is cleared first; the other way round, the reset would hit
    // the new series.
    Role::self()->resetPvp();
    Role::self()->setPvpTopResult(fights, tag);
}

static void showFight(const STRUCT_NCS_ROLE_CROSS_FINAL_FIGHT_RESPONSE& r) {
    if (r.result != 0) return refused(r.result);
    // The series is loaded even when fights are skipped, so it can still be played afterwards.
    startSeries(r.fights, r.value1, true);
    if (!skipsFights()) return mainScene().startPvp();
    mainScene().enterPvpTopQuickFight(int(std::ranges::count(r.fights, true, &PVPFightInfo::isWin)), r.value1, r.rankChange);
    // Reached only by a skipped fight, since a watched one has returned above.
    push(finalLadderMoved);
}

static void showReplay(const STRUCT_NCS_ROLE_CROSS_FINAL_LOOKCAMERA_RTN& r) {
    if (r.result != 0) return toast("OPERATION_FAILED");
    // Replays borrow the place of the current rival. Only the zone, name and head are replaced;
    // the other fields remain those of the last target.
    CrossFinalEnemyInfo& rival = role<RoleLadders>().finalTarget;
    rival.zoneId = r.zoneId;
    rival.player.name = r.name;
    rival.player.headId = r.headId;
    rival.player.headFrameId = r.headFrameId;
    // A replay is marked as one that doesn't pay, and has no tag of its own.
    startSeries(r.fights, 0, false);
    mainScene().startPvp();
}

static void showLogs(const STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_LOGS_RESPONSE& r) {
    if (r.result != 0) refused(r.result);
    else mainScene().enterPvpTopLog(r.logs);
}

static void showChampion(const STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION_RTN& r) { mainScene().enterPvpPeakKingLayer(r); }

static void tellLogged(const STRUCT_NS_ROLE_CROSS_FINAL_NOTIFY_NEW_LOG&) { broadcast(finalLadderLogged); }

static void tellNotice(const STRUCT_NCS_ROLE_CROSS_FINAL_PUSH_NOTIFY& r) {
    constexpr int opened = 2;
    // Notices of other kinds are ignored.
    if (r.kind == opened) broadcast(finalLadderAnnounced);
}

static const SceneRows shown{showLadder, showFight, showReplay, showLogs, showChampion, tellLogged, tellNotice};

}    // namespace finalLadder
