// The red dots of the activity hub: whether an event is new to the player, or has something for him. They are worked out anew
// after nearly every message, in one order: a later rule may overwrite a dot that an earlier one set. Nothing here allocates.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Has.h"
#include "Classes/Core/role/HubMarks.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StrawBoatRules.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/UserDefaults.h"

// The server's clock, not the device's, so that changing the time on the device doesn't move the
// days of the month card.
static int now() { return int(TimeOffSetManager::getServerUTCSecond()); }

static bool isListed(ActivityType type) { return Role::self()->activities.checkActivityOpenByType(type); }

// Writes the entry even when the event is closed, and then both flags are false, which clears an
// old mark. Code that asks isListed first and then does nothing leaves the mark as it was, so the
// two ways are not interchangeable.
static void markWhile(bool open, ActivityChooseCCB_Type entry, bool isNew, bool waits = false) {
    markEntry(entry, open && isNew, open && waits);
}

// ================================================================ Growth plans and cards

int Role::isActivityChengZhangState(int level) const {
    const ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    // The answer is 2 for taken, 0 for ready to take and 1 for not yet, so 0 is the one that earns
    // a dot. Taken is asked first and wins over the rest. With the plan and at level 30, an
    // untaken level 30 gives 0 and level 31 gives 1; without the plan both give 1.
    if (has(info.growthPlanTaken, level)) return 2;
    return info.growthPlan && GetRoleValue(RV_LEVEL) >= level ? 0 : 1;
}

// Only the new mark needs the event to be listed. A level that can still be taken gives its dot
// regardless of the listing.
static void growthPlan() {
    const auto canTake = [](const auto& row) { return Role::self()->isActivityChengZhangState(row.level) == 0; };
    markEntry(HubEntry::GrowthPlan, isNewEntry(Role::getChengzhangjihuaTimeKey) && isListed(EventType::RechargeGrowthPlan),
              firstWhere<ActivityChengZhangJiJinTableData>(canTake));
}

static bool hasRechargePlanTier() {
    const std::vector<bool>& taken = role<RoleEvents>().activityBlock.rechargePlanTaken;
    const int recharged = Role::self()->GetRoleValue(RV_RECHARGED);
    // The list of taken tiers may be shorter than the table, and a tier past its end counts as not
    // taken. With two flags received, the third tier is judged by the recharged sum alone.
    for (size_t i = 0; i < std::size(openingRebate); ++i)
        if (recharged >= openingRebate[i].recharge && !(i < taken.size() && taken[i])) return true;
    return false;
}

static void cardsAndOffers() {
    const ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    markWhile(isNoticedOpen(EventType::RechargeGrowthPlan), HubEntry::RechargeGrowthPlan,
              isNewEntry(Role::getChongzhi_ChengzhangjihuaKey), hasRechargePlanTier());
    // The card and the three double offers below are never marked as waiting, since there is
    // something to buy but nothing to take. Their new mark also needs the offer to be still
    // buyable, so it goes once that ends, even if he hasn't looked today.
    markWhile(isNoticedOpen(EventType::ValueMonthCard), HubEntry::ValueMonthCard,
              isNewToday(Role::getchaozhiyuekaKey) && Role::self()->canBuyChaojiyueka());
    markWhile(isNoticedOpen(EventType::RechargeDouble), HubEntry::RechargeDouble,
              isNewToday(Role::getxianshidoubleKey) && info.offer1Buyable);
    markWhile(isNoticedOpen(EventType::RechargeDouble50), HubEntry::RechargeDouble50,
              isNewToday(Role::getxianshidoubleKey_50) && info.offer2Buyable);
    markWhile(isNoticedOpen(EventType::RechargeDouble100), HubEntry::RechargeDouble100,
              isNewToday(Role::getxianshidoubleKey_100) && info.offer3Buyable);
}

void Role::updateSuperMonthCard() {
    const ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    // A span of 0 is the same day, as the next line uses it, so the card runs for thirty days: a
    // span of 29 still counts and 30 doesn't.
    const bool running = RoleAssist::getSpanDays(now(), info.superMonthCardTime) <= 29;
    const bool takenToday = RoleAssist::getSpanDays(now(), info.superMonthCardTaken) <= 0;
    // The setting defaults to true, so the entry is new until false is stored for it, whether or
    // not a card is running.
    markEntry(HubEntry::SuperMonthCard, userDefaults().getBool(keyOf(superMonthKey), true), running && !takenToday);
}

// The fund and its claims are two entries, and the fund goes first: while it is listed, the claims
// are not looked at and keep the mark they had.
void Role::updateJijinRedPoint() {
    if (isListed(EventType::Fund)) {
        const auto& fund = role<RoleRechargeEvents>().fundInfo;
        // There is something to take when the row reached by the total lies beyond the level held:
        // row 3 against level 2 gives a dot, row 2 against level 2 doesn't.
        markEntry(HubEntry::Fund, isNewEntry(getJijinKey) || userDefaults().getBool(keyOf(getJijinAnimationKey)),
                  getJijinFreeTableDataByJijinNum(fund.total).id > fund.level);
        return;
    }
    // The fund is over here, so its mark is cleared before the claims get theirs.
    markEntry(HubEntry::Fund, false);
    if (isListed(EventType::FundClaim))
        markEntry(HubEntry::FundClaim, isNewEntry(getJijinGetKey), role<RoleRechargeEvents>().fundClaims.claimable > 0);
}

// ================================================================ The gods of wealth

template<class T> static bool canAffordOffering() {
    const int turn = role<RoleRechargeEvents>().godOfWealthInfo.turn;
    const T* row = T::getById(turn);
    const Role& player = *Role::self();
    // Turn 9 and later are refused whatever the table says. Up to turn 8, a turn without a row
    // counts as affordable, because there is no price or VIP level to fail; the null test must
    // therefore stay in front of the two comparisons.
    return turn <= 8 && (!row || (row->price <= player.GetRoleValue(RV_YUANBAO) && row->vipLevel <= player.GetRoleValue(RV_VIP)));
}

void Role::setCaiShenLaiLeTips() {
    markWhile(isNoticedOpen(EventType::GodOfWealth), HubEntry::GodOfWealth, isNewToday(getcaishenlaileKey),
              canAffordOffering<CaiShenLaiLeTableData>());
}

void Role::setCaiShenLaiLeCostLimitTips() {
    const auto& offerings = role<RoleRechargeEvents>().godOfWealthInfo;
    const CaiShenLaiLeCostLimitTableData* row = CaiShenLaiLeCostLimitTableData::getById(offerings.turn);
    // Unlike canAffordOffering, a missing row means no here, and the sum recharged must reach the
    // row's limit as well as the price and the VIP level.
    const bool affordable = row && row->price <= GetRoleValue(RV_YUANBAO) && row->vipLevel <= GetRoleValue(RV_VIP) &&
                            row->recharge <= offerings.recharged;
    markWhile(isListed(EventType::GodOfWealthLimit), HubEntry::GodOfWealthLimit, isNewToday(getcaishenlaileCostLimitKey),
              affordable);
}

// ================================================================ Meals, eggs, chests

static void meal() {
    const int hour = TimeOffSetManager::getHour();
    // Both ends are whole hours: 14:59 still belongs to meal 1, while 15:00 gives 0, which stands
    // for no meal.
    const int meal = hour >= 11 && hour <= 14 ? 1 : hour >= 17 && hour <= 19 ? 2 : hour >= 21 && hour <= 23 ? 3 : 0;
    const EatBaoZiData& buns = role<RoleEvents>().activityBlock.buns;
    // Meal 0 ends the test before either list is searched. A meal found in one of the two lists is
    // enough to count as eaten.
    markEntry(HubEntry::Buns, false, meal && !has(buns.eaten, meal) && !has(buns.eatenToo, meal));
}

bool Role::isActivityZJDTaskRedPoint() const {
    // Without an open event of this type there is no row to read tasks from, and the answer is
    // false.
    const ActivityTableData* event = ActivityTableData::getById(activities.getOpenActivityIdByType(EventType::GoldenEggs));
    return event && hasTaskToTake(event->tasks, 13);
}

static void eggsAndChests() {
    const Role& player = *Role::self();
    markWhile(isNoticedOpen(EventType::GoldenEggs), HubEntry::GoldenEggs, isNewEntry(Role::getZJDKey),
              RoleAssist::getItemCountByItemId(151, player.bag) >= 1 || player.isActivityZJDTaskRedPoint());
    // The discount is new while the stamp stored on the device is older than the server's. With
    // nothing stored the mark is 0, so stamp 5 is new; once 5 is stored, only a higher stamp
    // brings the mark back.
    const bool newDiscount = isNoticedOpen(EventType::BoxDiscount) &&
                             storedMark(Role::getKaiXiangZiKey, 0) < role<RoleRechargeEvents>().boxDiscountInfo.stamp;
    // The dot for chests doesn't depend on the discount, so this is a plain markEntry: a box he
    // can open without yuanbao counts at any time.
    markEntry(HubEntry::Boxes, newDiscount, player.hasBoxToOpenWithoutYuanbao());
}

// ================================================================ Rewards for recharging and spending

// False when the steps of the running event have not come yet: the refresh waits for them.
static bool rebate(ActivityChooseCCB_Type entry, RoleKey key, ActivityType type, const Rebate& state) {
    const bool isNew = isNewEntry(key);
    // Written before the steps are looked up, because the function may return without them. The
    // entry then shows at most its new mark and no dot left from earlier steps.
    markEntry(entry, isNew);
    const auto event = state.tiers.find(Role::self()->activities.getOpenActivityIdByType(type));
    if (event == state.tiers.end()) return false;
    // Only what was recharged since the start of the event counts. With 5000 in total and 3000 at
    // the start, 2000 remain: an untaken step of 1000 or 2000 gives a dot, one of 3000 doesn't.
    const int64_t recharged = int64_t(Role::self()->GetRoleValue(RV_RECHARGED)) - state.startTotal;
    const auto canTake = [&](const chongZhiHuiKui& step) {
        return !state.taken.contains(step.stepId) && step.amount <= recharged;
    };
    markEntry(entry, isNew, std::ranges::any_of(event->second.steps, canTake));
    return true;
}

// A closed event only loses its mark and doesn't hold anything up. An open one without its steps
// returns false at once, and updateChengzhangjihua then stops; if that is the first of the two,
// the daily one isn't touched either.
static bool rebates() {
    const RoleRechargeEvents& events = role<RoleRechargeEvents>();
    if (!isNoticedOpen(EventType::RechargeRebate)) markEntry(HubEntry::RechargeRebate, false);
    else if (!rebate(HubEntry::RechargeRebate, Role::getChongZhiHuiKuiKey, EventType::RechargeRebate, events.rebate))
        return false;

    const ActivityTableData* daily =
        ActivityTableData::getById(Role::self()->activities.getActivityIdByType(EventType::DailyRebate));
    // The null test comes first because the last condition reads the row. Below the event's level
    // the entry is cleared like a closed one, and missing steps don't stop the refresh.
    if (!daily || !isNoticedOpen(EventType::DailyRebate) || Role::self()->GetRoleValue(RV_LEVEL) < daily->level)
        markEntry(HubEntry::DailyRebate, false);
    else if (!rebate(HubEntry::DailyRebate, Role::getChongZhiHuiEveryDayKuiKey, EventType::DailyRebate, events.dailyRebate))
        return false;
    return true;
}

void Role::refreshRechargeDaysRedPoint() {
    if (!isListed(EventType::RechargeDays)) return;
    const int kind = role<RoleEvents>().activityBlock.rechargeDays.type;
    // The table has rows of several kinds, so those of another kind than the running event's are
    // passed over. Of the rest, a state of 1 is the one that can be taken.
    const auto canTake = [&](const auto& row) { return row.kind == kind && getRechargeDaysRewardIsGetByID(row.days) == 1; };
    markEntry(HubEntry::RechargeDays, isNewEntry(getTotalRMBDaysKey), firstWhere<ActivityRechargeDaysTableData>(canTake));
}

void Role::setTotalCostTips() {
    if (!isListed(EventType::TotalSpending)) return;
    // Here too 1 is the answer that means a reward can be taken now; other answers give no dot.
    const auto canTake = [&](const totalCostList& level) { return isTotalCostByLevel(level.cost) == 1; };
    markEntry(HubEntry::TotalSpending, isNewToday(getTotalCostKey),
              std::ranges::any_of(role<RoleRechargeEvents>().totalCost.levels, canTake));
}

void Role::setDailyShouCiChongZhiTips() {
    const auto& today = role<RoleRechargeEvents>().dailyFirstRecharge;
    // Being new is tied to the event as well as to the key. The dot needs a recharge today whose
    // reward is still there, so it goes as soon as the reward is taken.
    markWhile(isListed(EventType::DailyFirstRecharge), HubEntry::DailyFirstRecharge,
              isNewEvent(getDailyShouCiChongZhi, EventType::DailyFirstRecharge), today.recharged && !today.taken);
}

// ================================================================ Events that are new once

static void newWhileListed(ActivityType type, ActivityChooseCCB_Type entry, RoleKey key) {
    // While the event isn't listed nothing is written, and the entry keeps its last mark. When it
    // is listed, the call leaves waits at false, so these entries never get a red dot from here.
    if (isListed(type)) markEntry(entry, isNewEntry(key));
}

void Role::refreshLimitDropRedPoint() { newWhileListed(EventType::LimitedDrop, HubEntry::LimitedDrop, getLimitDropKey); }
void Role::refreshLimitExchangeRedPoint() {
    newWhileListed(EventType::LimitedExchange, HubEntry::LimitedExchange, getLimitExchangeKey);
}

// These three shops have nothing to take, so they are only ever new. Through markWhile, the mark
// also goes when the event does.
static void newEachDay() {
    markWhile(isListed(EventType::HeroExchange), HubEntry::HeroExchange, isNewToday(heroExchangeSeenKey));
    markWhile(isListed(EventType::WeaponExchange), HubEntry::WeaponExchange, isNewToday(weaponExchangeSeenKey));
    markWhile(isListed(EventType::MysteryMerchant), HubEntry::MysteryMerchant, isNewToday(merchantSeenKey));
}

static void redEnvelopes() {
    const ActivityTableData* event =
        ActivityTableData::getById(Role::self()->activities.getOpenActivityIdByType(EventType::RedEnvelopes));
    // The row is tested before its level is read. The setting defaults to true, so the entry is
    // new from the required level on until false is stored.
    markEntry(HubEntry::RedEnvelopes, event && Role::self()->GetRoleValue(RV_LEVEL) >= event->level &&
                                          userDefaults().getBool(keyOf(Role::redEnvelopeKey), true));
}

// ================================================================ Wishes, stars, logins, gifts

static void sevenStars() {
    if (!isListed(EventType::SevenStars)) return;
    const auto& state = role<RoleDrawEvents>().wishes;
    const bool reward = state.rewardsReady && !state.rewardsReceived;
    // Either a reward that is ready and not received, or more lamps than wishes made, gives the
    // dot: 3 lamps and 2 wishes leave one wish to make. A listed event that isn't noticed open is
    // cleared here, while an unlisted one has already returned above.
    markWhile(isNoticedOpen(EventType::SevenStars), HubEntry::SevenStars, isNewToday(Role::getActivityQiXingXuYuanKey),
              reward || state.lamps > int(state.wishes.size()));
}

static bool hasLoginReward() {
    const ActivityTableData* event =
        ActivityTableData::getById(Role::self()->activities.getOpenActivityIdByType(EventType::TotalLogin));
    const auto& login = role<RoleLoginEvents>().loginDays;
    // A step counts once its days are reached. Its free reward and its privileged one are taken
    // separately: after 5 days, step 3 with the free part taken still gives a dot if he has the
    // privilege and hasn't taken that part.
    return event && std::ranges::any_of(event->totals, [&](const TotalCostRewards& step) {
               return step.days <= login.days &&
                      (!has(login.freeTaken, step.days) || (login.privilege && !has(login.privilegeTaken, step.days)));
           });
}

static bool hasSkyGift() {
    const ActivityTableData* event = ActivityTableData::getById(Role::self()->activities.getActivityIdByType(EventType::SkyGift));
    if (!event) return false;
    const RoleDrawEvents& gifts = role<RoleDrawEvents>();
    for (int tier = 1; tier <= int(event->rebates.size()); ++tier) {
        // Tiers are looked up by their id, not by their place, so the order of the rows doesn't
        // matter. The ids are expected to run from 1 to the number of rows.
        const auto found = std::ranges::find(event->rebates, tier, &ChongZhiHuiKuiStruct::id);
        const int cost = found == event->rebates.end() ? 0 : found->cost;
        const bool forIngots = found != event->rebates.end() && found->forIngots;
        // Tiers sold for ingots never give a dot, as they would have to be paid for. A tier
        // without a row has cost 0 and so counts as free until it is taken.
        if (!gifts.skyGiftsTaken.contains(tier) && cost <= gifts.skyGiftRecharged && !forIngots) return true;
    }
    return false;
}

static void otherListedEvents() {
    // With no doubled event the entry isn't written at all and keeps its mark.
    if (doubledEvent() != 0) markEntry(HubEntry::DoubleRewards, isNewEntry(Role::getActivityDoubleKey));
    sevenStars();
    markWhile(isListed(EventType::StrawBoats), HubEntry::StrawBoats, false, strawBoats::waits());
    // The two questions differ in effect. Not listed leaves the mark alone; listed but not noticed
    // open clears it through markWhile. The level rush and the total login below work the same
    // way.
    if (isListed(EventType::CampaignStars))
        markWhile(isNoticedOpen(EventType::CampaignStars), HubEntry::CampaignStars, isNewEntry(Role::getActivityPveStar));
    if (isListed(EventType::LevelRush))
        markWhile(isNoticedOpen(EventType::LevelRush), HubEntry::LevelRush, isNewEntry(Role::getChongjiTimeKey),
                  canTakeLevelRushReward());
    if (isListed(EventType::TotalLogin))
        markWhile(isNoticedOpen(EventType::TotalLogin), HubEntry::TotalLogin, isNewEntry(Role::getTotalLoginKey),
                  hasLoginReward());
    Role::self()->refreshRechargeDaysRedPoint();
    // A single tier in state 2 is enough for the dot. The entry is never new.
    markWhile(isListed(EventType::Divination), HubEntry::Divination, false,
              std::ranges::any_of(role<RoleDrawEvents>().divineTierStates, [](const auto& tier) { return tier.second == 2; }));
    newWhileListed(EventType::PlayerRush, HubEntry::PlayerRush, Role::getQuanMinChongjiKey);
    markEntry(HubEntry::InviteCode, false, role<RoleLoginEvents>().inviteFlag);    // the hub clears this flag
    markEntry(HubEntry::EnterInviteCode,
              role<RoleLoginEvents>().inviteReplyFlag && isNewEvent(enterCodeSeenKey, EventType::EnterInviteCode));
    newWhileListed(EventType::GoldPalace, HubEntry::GoldPalace, Role::getCangJingGe);
    if (isListed(EventType::SkyGift)) markEntry(HubEntry::SkyGift, isNewEntry(Role::getSkyGift), hasSkyGift());
}

// ================================================================ All of them

void Role::updateChengzhangjihua() {
    // The order matters: each step writes its own entries straight away, and whatever comes after
    // the rebates depends on their steps having arrived.
    growthPlan();
    cardsAndOffers();
    setCaiShenLaiLeTips();
    setCaiShenLaiLeCostLimitTips();
    meal();
    markWhile(isNoticedOpen(EventType::GodOfWealthOpening), HubEntry::GodOfWealthOpening, isNewToday(getkaifucaishenlaileKey),
              canAffordOffering<CaiShenLaiLeKaiFuTableData>());
    eggsAndChests();
    updateJijinRedPoint();
    // Everything below waits for the rebates' steps. Until they come, the entries further down
    // keep the marks of the last full refresh, while those above are already up to date.
    if (!rebates()) return;
    markWhile(isNoticedOpen(EventType::CardCollection), HubEntry::CardCollection, isNewEntry(getCollectCard), hasOpenCardBag());
    updateSuperMonthCard();
    updateVipDayGift();
    refreshRechargeDaysRedPoint();
    setTotalCostTips();
    refreshLimitDropRedPoint();
    refreshLimitExchangeRedPoint();
    newEachDay();
    redEnvelopes();
    otherListedEvents();
    markEntry(HubEntry::MonthSignIn, false, getSignRedPoint());
}
