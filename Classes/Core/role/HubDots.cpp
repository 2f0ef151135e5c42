// The red dots of the activity hub: whether an event is new to the player, or has something for him. They are worked out anew
// after nearly every message, in one order: a later rule may overwrite a dot that an earlier one set. Nothing here allocates.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Has.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "base/UserDefaults.h"

static int now() { return int(TimeOffSetManager::getServerUTCSecond()); }

static bool isListed(int type) { return Role::self()->activities.checkActivityOpenByType(type); }

static void show(int entry, bool on) { Role::self()->setActivityNotification(entry, on); }

// ================================================================ Growth plans and cards

int Role::isActivityChengZhangState(int level) const {
    const ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    if (has(info.growthPlanTaken, level)) return 2;
    return info.growthPlan && GetRoleValue(RV_LEVEL) >= level ? 0 : 1;
}

static void growthPlan() {
    const auto canTake = [](const auto& row) { return Role::self()->isActivityChengZhangState(row.level) == 0; };
    show(5,
         (isNewEntry(Role::getChengzhangjihuaTimeKey) && isListed(5)) || firstWhere<ActivityChengZhangJiJinTableData>(canTake));
}

static bool hasRechargePlanTier() {
    static constexpr int tiers[] = {10, 50, 100, 300, 800, 1500};
    const std::vector<bool>& taken = role<RoleEvents>().activityBlock.rechargePlanTaken;
    const int recharged = Role::self()->GetRoleValue(RV_RECHARGED);
    for (size_t i = 0; i < std::size(tiers); ++i)
        if (recharged >= tiers[i] && !(i < taken.size() && taken[i])) return true;
    return false;
}

static void cardsAndOffers() {
    const ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    show(51, isNoticedOpen(5) && (isNewEntry(Role::getChongzhi_ChengzhangjihuaKey) || hasRechargePlanTier()));
    show(56, isNoticedOpen(6) && isNewToday(Role::getchaozhiyuekaKey) && Role::self()->canBuyChaojiyueka());
    show(44, isNoticedOpen(7) && isNewToday(Role::getxianshidoubleKey) && info.offer1Buyable);
    show(45, isNoticedOpen(17) && isNewToday(Role::getxianshidoubleKey_50) && info.offer2Buyable);
    show(46, isNoticedOpen(18) && isNewToday(Role::getxianshidoubleKey_100) && info.offer3Buyable);
}

void Role::updateSuperMonthCard() {
    const ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    const bool running = RoleAssist::getSpanDays(now(), info.superMonthCardTime) <= 29;
    const bool takenToday = RoleAssist::getSpanDays(now(), info.superMonthCardTaken) <= 0;
    show(4, userDefaults().getBool(textOf(superMonthKey), true) || (running && !takenToday));
}

void Role::updateJijinRedPoint() {
    if (isListed(30)) {
        const auto& fund = role<RoleRechargeEvents>().fundInfo;
        show(37, isNewEntry(getJijinKey) || getJijinFreeTableDataByJijinNum(fund.total).id > fund.level ||
                     userDefaults().getBool(textOf(getJijinAnimationKey)));
        return;
    }
    show(37, false);
    if (isListed(31)) show(48, isNewEntry(getJijinGetKey) || role<RoleRechargeEvents>().fundClaims.claimable > 0);
}

// ================================================================ The gods of wealth

template<class T> static bool canAffordOffering() {
    const int turn = role<RoleRechargeEvents>().godOfWealthInfo.turn;
    const T* row = T::getById(turn);
    const Role& player = *Role::self();
    return turn <= 8 && (!row || (row->price <= player.GetRoleValue(RV_YUANBAO) && row->vipLevel <= player.GetRoleValue(RV_VIP)));
}

void Role::setCaiShenLaiLeTips() {
    show(13, isNoticedOpen(8) && (isNewToday(getcaishenlaileKey) || canAffordOffering<CaiShenLaiLeTableData>()));
}

void Role::setCaiShenLaiLeCostLimitTips() {
    const auto& offerings = role<RoleRechargeEvents>().godOfWealthInfo;
    const CaiShenLaiLeCostLimitTableData* row = CaiShenLaiLeCostLimitTableData::getById(offerings.turn);
    const bool affordable = row && row->price <= GetRoleValue(RV_YUANBAO) && row->vipLevel <= GetRoleValue(RV_VIP) &&
                            row->recharge <= offerings.recharged;
    show(15, isListed(78) && (isNewToday(getcaishenlaileCostLimitKey) || affordable));
}

// ================================================================ Meals, eggs, chests

static void meal() {
    const int hour = TimeOffSetManager::getHour();
    const int meal = hour >= 11 && hour <= 14 ? 1 : hour >= 17 && hour <= 19 ? 2 : hour >= 21 && hour <= 23 ? 3 : 0;
    const EatBaoZiData& buns = role<RoleEvents>().activityBlock.buns;
    show(2, meal && !has(buns.eaten, meal) && !has(buns.eatenToo, meal));
}

bool Role::isActivityZJDTaskRedPoint() const {
    const ActivityTableData* event = ActivityTableData::getById(activities.getOpenActivityIdByType(10));
    return event && hasTaskToTake(event->tasks, 13);
}

static void eggsAndChests() {
    const Role& player = *Role::self();
    show(20, isNoticedOpen(10) && (isNewEntry(Role::getZJDKey) || RoleAssist::getItemCountByItemId(151, player.bag) >= 1 ||
                                   player.isActivityZJDTaskRedPoint()));
    const bool newDiscount =
        isNoticedOpen(12) && storedMark(Role::getKaiXiangZiKey, 0) < role<RoleRechargeEvents>().boxDiscountInfo.stamp;
    show(33, newDiscount || player.hasBoxToOpenWithoutYuanbao());
}

// ================================================================ Rewards for recharging and spending

// False when the steps of the running event have not come yet: the refresh waits for them.
static bool rebate(int entry, RoleKey key, int type, const std::map<int, activity_chongzhihuikui_table_data>& events,
                   const std::set<int>& taken, int start) {
    const bool fresh = isNewEntry(key);
    show(entry, fresh);
    const auto event = events.find(Role::self()->activities.getOpenActivityIdByType(type));
    if (event == events.end()) return false;
    const int64_t recharged = int64_t(Role::self()->GetRoleValue(RV_RECHARGED)) - start;
    const auto canTake = [&](const chongZhiHuiKui& step) { return !taken.contains(step.stepId) && step.amount <= recharged; };
    if (std::ranges::any_of(event->second.steps, canTake)) show(entry, true);
    return true;
}

static bool rebates() {
    const RoleRechargeEvents& events = role<RoleRechargeEvents>();
    if (!isNoticedOpen(13)) show(23, false);
    else if (!rebate(23, Role::getChongZhiHuiKuiKey, 13, events.rechargeFeedbackRowsA, events.rechargeFeedbackTakenA,
                     events.rechargeFeedbackStartA))
        return false;

    const ActivityTableData* daily = ActivityTableData::getById(Role::self()->activities.getActivityIdByType(79));
    if (!daily || !isNoticedOpen(79) || Role::self()->GetRoleValue(RV_LEVEL) < daily->level) show(24, false);
    else if (!rebate(24, Role::getChongZhiHuiEveryDayKuiKey, 79, events.rechargeFeedbackRowsB, events.rechargeFeedbackTakenB,
                     events.rechargeFeedbackStartB))
        return false;
    return true;
}

void Role::refreshRechargeDaysRedPoint() {
    if (!isListed(61)) return;
    const int kind = role<RoleEvents>().activityBlock.rechargeDays.type;
    const auto canTake = [&](const auto& row) { return row.kind == kind && getRechargeDaysRewardIsGetByID(row.days) == 1; };
    show(21, isNewEntry(getTotalRMBDaysKey) || firstWhere<ActivityRechargeDaysTableData>(canTake));
}

void Role::setTotalCostTips() {
    if (!isListed(60)) return;
    const int last = storedMark(getTotalCostKey, 0), today = now();
    if (last < today && RoleAssist::getSpanDays(today, last) > 0) {    // once a day it shows in any case
        show(25, true);
        userDefaults().setInt(textOf(getTotalCostKey), today);
        return;
    }
    const auto canTake = [&](const totalCostList& level) { return isTotalCostByLevel(level.cost) == 1; };
    show(25, std::ranges::any_of(role<RoleRechargeEvents>().totalCost.levels, canTake));
}

void Role::setDailyShouCiChongZhiTips() {
    const auto& today = role<RoleRechargeEvents>().dailyFirstRecharge;
    show(22, isNewEvent(getDailyShouCiChongZhi, 19) || (today.recharged && !today.taken));
}

// ================================================================ Events that are new once

static void newWhileListed(int type, int entry, RoleKey key) {
    if (isListed(type)) show(entry, isNewEntry(key));
}

void Role::refreshLimitDropRedPoint() { newWhileListed(62, 26, getLimitDropKey); }
void Role::refreshLimitExchangeRedPoint() { newWhileListed(63, 27, getLimitExchangeKey); }

static void redEnvelopes() {
    const ActivityTableData* event = ActivityTableData::getById(Role::self()->activities.getActivityIdByType(32));
    show(40, event && Role::self()->GetRoleValue(RV_LEVEL) >= event->level &&
                 userDefaults().getBool(textOf(Role::redEnvelopeKey), true));
}

// ================================================================ Wishes, stars, logins, gifts

static void sevenStars() {
    if (!isListed(39)) return;
    const auto& state = role<RoleDrawEvents>().wishes;
    const bool reward = state.rewardsReady && !state.rewardsReceived;
    show(3,
         isNoticedOpen(39) && (isNewToday(Role::getActivityQiXingXuYuanKey) || reward || state.lamps > int(state.wishes.size())));
}

static bool hasLoginReward() {
    const ActivityTableData* event = ActivityTableData::getById(Role::self()->activities.getOpenActivityIdByType(66));
    const auto& login = role<RoleLoginEvents>().loginDays;
    return event && std::ranges::any_of(event->totals, [&](const TotalCostRewards& step) {
               return step.days <= login.days &&
                      (!has(login.freeTaken, step.days) || (login.privilege && !has(login.privilegeTaken, step.days)));
           });
}

static bool hasSkyGift() {
    const ActivityTableData* event = ActivityTableData::getById(Role::self()->activities.getActivityIdByType(47));
    if (!event) return false;
    const RoleDrawEvents& gifts = role<RoleDrawEvents>();
    for (int tier = 1; tier <= int(event->rebates.size()); ++tier) {
        const auto found = std::ranges::find(event->rebates, tier, &ChongZhiHuiKuiStruct::id);
        const int cost = found == event->rebates.end() ? 0 : found->cost;
        const bool forIngots = found != event->rebates.end() && found->forIngots;
        if (!gifts.heavenGiftBought.contains(tier) && cost <= gifts.heavenGiftValue && !forIngots) return true;
    }
    return false;
}

static void otherListedEvents() {
    if (isNoticedOpen(14) || isNoticedOpen(15) || isNoticedOpen(16) || isListed(37))
        show(57, isNewEntry(Role::getActivityDoubleKey));
    sevenStars();
    if (isListed(68)) show(9, isNoticedOpen(68) && isNewEntry(Role::getActivityPveStar));
    if (isListed(67)) show(8, isNoticedOpen(67) && (isNewEntry(Role::getChongjiTimeKey) || canTakeLevelRushReward()));
    if (isListed(66)) show(18, isNoticedOpen(66) && (isNewEntry(Role::getTotalLoginKey) || hasLoginReward()));
    Role::self()->refreshRechargeDaysRedPoint();
    if (isListed(40))
        show(40, std::ranges::any_of(role<RoleDrawEvents>().divinationTaken, [](const auto& tier) { return tier.second == 2; }));
    newWhileListed(41, 59, Role::getQuanMinChongjiKey);
    if (role<RoleLoginEvents>().inviteFlag) show(50, true);    // the hub puts these two out
    if (role<RoleLoginEvents>().inviteReplyFlag) show(60, true);
    newWhileListed(46, 63, Role::getCangJingGe);
    if (isListed(47)) show(64, isNewEntry(Role::getSkyGift) || hasSkyGift());
}

// ================================================================ All of them

void Role::updateChengzhangjihua() {
    growthPlan();
    cardsAndOffers();
    setCaiShenLaiLeTips();
    setCaiShenLaiLeCostLimitTips();
    meal();
    show(14, isNoticedOpen(24) && (isNewToday(getkaifucaishenlaileKey) || canAffordOffering<CaiShenLaiLeKaiFuTableData>()));
    eggsAndChests();
    updateJijinRedPoint();
    if (!rebates()) return;
    show(42, isNoticedOpen(28) && (isNewEntry(getCollectCard) || hasOpenCardBag()));
    updateSuperMonthCard();
    updateVipDayGift();
    refreshRechargeDaysRedPoint();
    setTotalCostTips();
    refreshLimitDropRedPoint();
    refreshLimitExchangeRedPoint();
    redEnvelopes();
    otherListedEvents();
    show(1, getSignRedPoint());
}
