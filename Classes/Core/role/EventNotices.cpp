// What changes with the notice that an event has opened or closed.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/LaterRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "base/Machine.h"

// The two exchanges aren't new any more on the day on which the player looked at them.
static bool isExchangeNew(RoleKey key) {
    const int64_t now = TimeOffSetManager::getServerUTCSecond(), seen = storedMark(key, 0);
    return seen < now && RoleAssist::getSpanDays(now, seen) > 0;
}
static std::string heroExchangeKey() { return format("heroexchangeactivity%d", AccountData::s_iRoleID); }
static std::string weaponExchangeKey() { return format("ShenbingExchangeactivity%d", AccountData::s_iRoleID); }

static void showLevelRush(bool open) {
    constexpr ActivityChooseCCB_Type levelRush = 8;
    if (!open || isNewEntry(Role::getChongjiTimeKey) || canTakeLevelRushReward())
        Role::self()->setActivityNotification(levelRush, open);
}

static void changeWithEvent(const ActivityTableData& row, const ActivityCommonInfo::Notice& event) {
    Role& player = *Role::self();
    const bool open = event.open;
    const auto dot = [&](ActivityChooseCCB_Type entry, bool on) { player.setActivityNotification(entry, on); };

    static constexpr int flagged[] = {3, 5, 6, 7, 8, 10, 12, 13, 14, 15, 16, 17, 18, 24, 28, 29, 39, 66, 67, 68, 79};
    static constexpr int ofTheHub[] = {5, 6, 7, 8, 10, 12, 13, 17, 18, 24, 30, 39, 61, 63, 66, 68, 79};
    if (std::ranges::count(flagged, row.type)) role<RoleEvents>().openFlags[row.type] = open;
    if (std::ranges::count(ofTheHub, row.type)) player.updateChengzhangjihua();
    if (row.type >= 14 && row.type <= 16) role<RoleEvents>().doubleEventTimes[row.type] = {event.beginTime, event.lengthSeconds};

    switch (row.type) {
        case 3: role<RoleHeroEvents>().timeHeroActivityId = event.activityId; break;
        case 4: role<RoleEvents>().nationalDayActivityId = open ? event.activityId : 0; break;
        case 9:
            dot(16, true);
            if (!open) role<RoleDrawEvents>().mysteryMerchantFlag = false;
            break;
        case 14: dot(31, isNewEntry(Role::getDoubleTreeKey)); break;
        case 15: dot(28, isNewEntry(Role::getDoublePveKey)); break;
        case 22: dot(17, open && (player.GetItemCountByItemId(7304) > 0 || strawBoats::isShowShovelGetRedPoint())); break;
        case 23: dot(11, open && isExchangeNew(heroExchangeKey)); break;
        case 25:
            role<RoleGameEvents>().iceGiftBeginTime = open && player.GetRoleValue(RV_LEVEL) >= row.level ? event.beginTime : 0;
            break;
        case 26: dot(1, isNewEntry(Role::getMonthSign)); break;
        case 38:
            if (!open) role<RoleDrawEvents>().walkShopFlags[0] = false;
            break;
        case 47: role<RoleEvents>().heavenGiftActivityId = event.activityId; break;
        case 57: dot(10, isNewEntry(Role::getPKPvpKey)); break;
        case 58: dot(29, isNewEntry(Role::getDoublePvpKey)); break;
        case 59: dot(30, isNewEntry(Role::getDoubleThiefKey)); break;
        case 67: showLevelRush(open); break;
        case 77: dot(12, open && isExchangeNew(weaponExchangeKey)); break;
    }
}

static void onRefreshActivity(const STRUCT_NS_ACTIVITY_REFRESH& event) {
    const int id = event.activityId;
    Role::self()->activities.refreshActivityCommonInfo(id, event.open, event.beginTime, event.lengthSeconds);
    if (id == 211 || id == 212) role<RoleEvents>().quizActivityId = id;
    if (!Sandbox::active()) logInfo("model", "Refresh Activity, atyID:[%d], begin:[%d]", id, event.open);
    if (const ActivityTableData* row = ActivityTableData::getById(id)) changeWithEvent(*row, event);
}
static const ModelRows stored{onRefreshActivity};
