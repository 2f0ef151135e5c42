// Small pushes that keep the red dots and counters of events current.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Activity.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/names/HubEntry.h"
#include "base/UserDefaults.h"
#include "protocol/moneytree.h"

static void loginDaysCame(const STRUCT_NCS_NCS_ROLE_ROLE_ACTIVITYLOGIN_DAYS& r) { role<RoleLoginEvents>().loginDays = r; }
static void happyPointsCame(const STRUCT_NS_ACTIVITY_SCORESOCKS_DATA& r) { role<RoleGameEvents>().scoreSocksInfo = r; }

static void moneyTreeCame(const STRUCT_NS_ACTIVITY_MONEYTREE_INFO& r) {
    // Something to shake or something to harvest is enough, but the level comes from the message
    // itself and not from a table.
    Role::self()->setActivityNotification(HubEntry::MoneyTree, (r.canShake || r.canHarvest) && levelFrom(r.minLevel, nullptr));
}
static void loginRewardCame(const STRUCT_NS_ACTIVITY_LOGINREWARD__INFO& r) {
    Role::self()->setActivityNotification(HubEntry::ContinuousLogin, r.claimable && levelFrom(r.minLevel, nullptr));
}

// One value sets three flags, so a later message with firstLogin false puts them all out. Opening
// MoneyGoHome clears hubTipFlag and opening HappyPoints clears happyPointFlag; markOn reads both.
static void firstLoginCame(const ACTIVITY_RECEIVE_FIRST_LOGIN& r) {
    RoleEvents& events = role<RoleEvents>();
    events.happyPointFlag = events.rechargeEntryFlag = events.hubTipFlag = r.firstLogin;
}

// These rows only write to the role, while those in shown act on the scene. Login days and happy
// points have a row in each.
static const ModelRows stored{loginDaysCame, happyPointsCame, moneyTreeCame, loginRewardCame, firstLoginCame};

static void showLoginDays(const STRUCT_NCS_NCS_ROLE_ROLE_ACTIVITYLOGIN_DAYS&) {
    mainScene().hideWaittingLayer();
    broadcast(loginDaysChanged);
}

// The key contains the role's id, so roles on one device don't share a last score. With 40 stored,
// a push of 55 lights the red point, and the same 55 again doesn't.
static void showHappyPoints(const STRUCT_NS_ACTIVITY_SCORESOCKS_DATA& r) {
    const std::string lastScore = format("happypointlastsocre%d", AccountData::s_iRoleID);
    if (calls::hubShows(HubEntry::HappyPoints)) calls::reopenHubEntry();
    else if (userDefaults().getInt(lastScore) < r.state.score) mainScene().showHappyPointRedPoint();
    // Stored in either case, so points that came while the entry was showing don't light the red
    // point later.
    userDefaults().setInt(lastScore, r.state.score);
}

static const SceneRows shown{showLoginDays, showHappyPoints};
