/*
 * Starts duels and acts of revenge, reports them to the statistics, and stores what the server
 * sends about the contest. Both ways into a fight keep one order: clear the quick flag, check the
 * endurance, send the request, then note the opponent and count the attempt. The opponent is
 * looked up in the role's lists, which the handlers at the end fill from earlier replies.
 */
#include "Classes/GameMain/Pvp/PvpContest/contest.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/scene/calls/Pvp.h"
#include "Classes/GameMain/services/TalkingData.h"
#include "Classes/public/ContestRules.h"
#include "base/UserDefaults.h"
#include "platform/Analytics.h"

namespace contest {

// When the endurance falls short, the check itself opens the offer, so callers just return on
// false and show nothing of their own.
bool hasEndurance(int cost) {
    if (Role::self()->GetRoleValue(RV_ENDURANCE) >= cost) return true;
    mainScene().enterPveNeedHp(enduranceInMall);
    return false;
}

void tell(const char* event, int value) { TDCCTalkingDataGA::onEvent("PvpContest", {{event, format("%d", value)}}); }
// Adds to the stored count first and then tells the new total, not the increment.
void count(const char* event, int times) { tell(event, TalkingDataAssist::TD_AddCount(event, true, times)); }

// Remembers the time of the newest report counted. With 100 remembered and reports at 90, 100, 120
// and 130, it adds 2 and remembers 130; a second call then finds nothing. The order of the list
// doesn't matter.
void countRobberies() {
    const std::string key = TalkingDataAssist::TD_GetKey("LastRevengeReportTime");
    const int counted = userDefaults().getInt(key);
    int robberies = 0, newest = counted;
    for (const ROLE_REVENGE_REPORT& report : role<RoleContest>().revengeList.reports) {
        if (report.time <= counted) continue;
        ++robberies;
        newest = std::max(newest, report.time);
    }
    if (!robberies) return;
    count("BeGrabbedTimes", robberies);
    userDefaults().setInt(key, newest);
}

// ---- Duels. The replay names the opponent as the challenge knew him.

template<class Opponent> static void expect(const std::vector<Opponent>& opponents, int32_t roleId) {
    // Works for both lists, as their entries share the field names used here. If the role id isn't
    // found, RolePvp stays as it was.
    const auto one = std::ranges::find(opponents, roleId, &Opponent::roleId);
    if (one == opponents.end()) return;
    RolePvp& fight = role<RolePvp>();
    fight.opponentName = one->name;
    fight.opponentLevel = one->level;
    fight.opponentFightPoint = one->power;
}

void takeRevenge(const ROLE_REVENGE_REPORT& report) {
    // Cleared before anything can fail, so that a flag left by a quick plunder doesn't send this
    // fight's reply to the sweep list.
    role<RolePvp>().quickPvpFlag = false;
    if (!hasEndurance(fightCost)) return;
    if (!mainScene().request(STRUCT_NCS_ROLE_REVENGE_REQUEST{report.roleId, report.time}, {.wait = true, .once = true})) return;
    expect(role<RoleContest>().revengeList.targets, report.roleId);
    count("ContestRevengeTimes");
}

// ---- What arrives, whichever screen is up

static void storeReports(const STRUCT_NCS_ROLE_GET_REVENGE_LIST_RESPONSE& r) { role<RoleContest>().revengeList = r; }

static void storeOpponents(const STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_RESPONSE& r) {
    role<RoleContest>().contestEnemies = r.enemies;
}

static void noteBox(const STRUCT_NCS_ROLE_LEITAI_BOX_GIFT_RTN& r) {
    // A box is noted as taken only if the reply brought rewards; an empty reply changes nothing.
    if (!r.rewards.empty()) role<RoleContest>().contestList.push_back(r.box);
}

static const ModelRows stored{storeReports, storeOpponents, noteBox};

}    // namespace contest

// The same course as takeRevenge, but the opponent is looked up among those on the ring.
void calls::fightInContest(int roleId) {
    role<RolePvp>().quickPvpFlag = false;
    if (!contest::hasEndurance(contest::fightCost)) return;
    if (!mainScene().request(STRUCT_NCS_ROLE_START_CONTEST_FIGHT_REQUEST{roleId}, {.wait = true, .once = true})) return;
    contest::expect(role<RoleContest>().contestEnemies, roleId);
    contest::count("ContestPlayTimes");
}
