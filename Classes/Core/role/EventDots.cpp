// Red dots and states that screens ask for: events, bosses, shops, mail. Nothing here changes or allocates anything.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Banners.h"
#include "Classes/Core/role/Has.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleRecruit.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Item.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/EventType.h"
#include "base/Machine.h"
#include "protocol/mail.h"

// ================================================================ Offers and purchases

bool Role::getRedPointByType(int timeType) const {
    // The types count from 1 while salePackLists counts from 0, so this check also keeps the index
    // between 0 and 2.
    if (timeType < 1 || timeType > 3) return false;
    return std::ranges::any_of(role<RoleShops>().salePackLists[timeType - 1], [&](int id) {
        const ActivityTeHuiGiftTableData* offer = ActivityTeHuiGiftTableData::getById(id);
        // An id without a table row is passed over. A free offer that is sold out or not listed
        // lights nothing, and a priced one never does.
        return offer && offer->price == 0 && isSalePackListed(*offer) && isCanBuyByType(offer->recharge, offer->limit) > 0;
    });
}

// The type numbers are those that getVipLvByType takes. An unknown type yields -1 at each level,
// so the search there finds no level that gives more.
static int vipAllowance(int type, int vip) {
    switch (type) {
        case 1: return RoleAssist::getCanBuyCountPerDay(MallTableData::getById(200), vip);
        case 2: return RoleAssist::getCanBuyCountPerDay(MallTableData::getById(201), vip);
        case 3: return RoleAssist::getQiangZhengNum(vip);
        case 4: return RoleAssist::getJingyingChuangguanNum(vip);
        case 5: return RoleAssist::getPvpChallengeReset(vip);
        case 6: return RoleAssist::getFamilyMallRefreshTimes(vip);
        case 7: return RoleAssist::getSsFeedTimes(vip);
        case 8: return RoleAssist::getBossFightFamilyGuWu(vip);
        case 9:
        case 10:
        case 11:
        case 12: return RoleAssist::getPvpTowerBuyCount(vip, 0);
        default: return -1;
    }
}

// Finds the nearest VIP level above the player's own that allows more than he has now, or -1. If
// VIP 3 and 4 allow 5 and VIP 5 allows 6, a player with VIP 3 gets 5.
int Role::getVipLvByType(int type) const {
    const int vip = GetRoleValue(RV_VIP), now = vipAllowance(type, vip), top = int(VipTableData::dataMap.size()) - 1;
    // The level is raised before it is looked up, so the first one tested is vip + 1 and the last
    // is top. With an empty table top is -1 and the loop doesn't run.
    for (int level = std::max(vip, -1); level < top;)
        if (vipAllowance(type, ++level) > now) return level;
    return -1;
}

// Gives 3 when no exchange is left, 2 when the player has too little to pay with, and 1 when he
// can exchange. The times are tested first, so a used-up exchange stays 3 however much he owns.
int Role::getExchangeStateByData(const ItemExchange& exchange) const {
    if (getExchangeTimesByData(exchange) < 1) return 3;
    const Item* stack = bag.getItemByID(exchange.costItem);
    // Item 20 is counted from the role value and not from the bag. A missing stack or a negative
    // count is taken as 0.
    const int owned = exchange.costItem == 20 ? GetRoleValue(RV_YUANBAO) : stack ? std::max(stack->info.count, 0) : 0;
    return owned < exchange.costCount ? 2 : 1;
}

bool Role::canOpenBox() const {
    const auto owned = [&](int itemId) { return RoleAssist::getItemCountByItemId(itemId, bag) > 0; };
    // Both halves must belong to the same pair: items 7 and 3 together open nothing.
    return (owned(7) && owned(4)) || (owned(6) && owned(3)) || (owned(5) && owned(2));    // gold, silver, bronze: chest and key
}

bool Role::canZhaoxianWithoutSpeedJinbi() const {
    const int64_t waited = TimeOffSetManager::getServerUTCSecond() - role<RoleRecruit>().recruit.blueDrawTime;
    // Either 50 of item 11 or a wait of 172800 seconds is enough, and both limits count as reached
    // when met exactly.
    return RoleAssist::getItemCountByItemId(11, bag) > 49 || waited >= 48 * 3600;
}

// The banner for one event after the other. It passes over those that are closed, for later levels, or have none.
int Role::getNextActBigBannerState() {
    // The reference moves lastBanner itself, so entries passed over aren't tried again. From 0,
    // with entries 0 and 1 unfit and 2 fit, it returns 3 and leaves lastBanner at 2. A negative
    // value turns into a huge unsigned one and ends the search.
    for (int& last = role<RoleEvents>().lastBanner; unsigned(last) < std::size(eventBanners); ++last) {
        const ActivityTableData* event = ActivityTableData::getById(activities.getOpenActivityIdByType(eventBanners[last].event));
        if (event && GetRoleValue(RV_LEVEL) >= event->level && GetRoleValue(RV_RECHARGED) >= event->bannerThreshold &&
            !event->banner.empty())
            return last + 1;
    }
    // lastBanner now stands at the end of the list, so later calls come straight here until it is
    // set back.
    return noBanner;
}

// ================================================================ Bosses, workers, mail

bool Role::isCanGetAchiReward() const {
    const auto& boss = role<RoleBosses>().worldBoss;
    return firstWhere<WorldBossAchievementRewardTableData>([&](const auto& reward) {
        // Only rewards of kind 0 count here. Progress equal to the need is enough.
        return reward.kind == 0 && reward.need <= boss.achievementProgress && !has(boss.takenAchievementIds, reward.id);
    });
}

template<class Status> static bool canSupport(const Status& status) {
    return !status.supported && status.supportable > 0 && (status.state == 1 || status.state == 2);
}

bool Role::isCanSupportMonster() const {
    const RoleBosses& bosses = role<RoleBosses>();
    // The player can't support a demon god of his own, whatever its status says.
    return bosses.demonGodBossName.roleId != roleId && canSupport(bosses.demonGodStatus);
}

bool Role::isCanSupportCrossShenWang() const {
    const RoleBosses& bosses = role<RoleBosses>();
    const auto& owner = bosses.crossGodKingBossName;
    // Role id and server must both match: an owner with the same role id on another server is
    // somebody else.
    const bool own = owner.roleId == roleId && owner.serverId == Servers::ownZone();
    return !own && canSupport(bosses.crossGodKingStatus);
}

int Role::getCollectState(int sortClass) const {
    if (sortClass == 2) return 0;
    // A free worker matters only for classes -4 to 0. Class -2 gives 1 with a free worker and
    // falls through to 3 without one.
    if (sortClass >= -4 && sortClass <= 0 && role<RoleLevy>().workerFree) return 1;
    return sortClass == 1 ? 2 : 3;
}

bool Role::hasMailNotify() const {
    return std::ranges::any_of(mails, [](const auto& mail) { return !mail.second.isRead(); });
}

// ================================================================ Logins

bool Role::getSignFloorBox() const {
    const RoleLoginEvents& login = role<RoleLoginEvents>();
    // The four boxes need 7, 14, 21 and 28 signed days. With 15 days and only the first box taken,
    // the second one answers true.
    for (size_t box = 0; box < 4; ++box) {
        // The list of taken boxes may be shorter than four; a box beyond its end counts as not
        // taken.
        const bool taken = box < login.monthSignBoxes.size() && login.monthSignBoxes[box];
        if (!taken && login.signIn.normalDays.size() >= 7 * (box + 1)) return true;
    }
    return false;
}

bool Role::has7DayLoginToTake() const {
    for (int id = 10001; id <= 10007; ++id) {
        const RoleAchievement* day = achievementRecord(id);
        if (day && day->progress && !day->taken) return true;
        // The flag is shared by the seven days, so only the first missing record found is logged.
        // The search then goes on with the next day.
        if (static bool told = false; !day && !told) {    // once: this is asked for all the time
            told = true;
            logError("model", "there is no record of login day %d", id);
        }
    }
    return false;
}

bool Role::hasContinusLoginToTakeGift() const {
    // The last id is included. If it lies below 1000, nothing is tested and the answer is false.
    for (int id = 1000, last = lastContinuousLoginAchievement(); id <= last; ++id)
        if (canTakeAchievementReward(id)) return true;
    return false;
}

// ================================================================ Events with several pages

bool Role::isActLoveGodRedPoint(bool& find, bool& treasure, bool& delegate, bool& feedback) const {
    // The four pages are cleared first, so the caller gets no old values on the early returns.
    find = treasure = delegate = feedback = false;
    if (!activities.checkActivityOpenByType(EventType::LoveGod)) return false;
    // A new event lights the dot with the four pages still false, so the return value can't be
    // rebuilt from them.
    if (isNewEvent(getActLoveGodStr, EventType::LoveGod)) return true;

    const int event = activities.getOpenActivityIdByType(EventType::LoveGod);
    const ActivityTableData* row = ActivityTableData::getById(event);
    const std::vector<int>& freeTaken = role<RoleDrawEvents>().loveTreasure.freeTaken;
    const auto& steps = role<RoleDrawEvents>().loveFeedback;
    // Only what was paid since the start counts: a total of 5000 with a startTotal of 4200 gives
    // 800, which reaches a step of 500 but not one of 1000. The subtraction is done in 64 bits so
    // that it can't overflow.
    const int64_t recharged = int64_t(GetRoleValue(RV_RECHARGED)) - steps.startTotal;
    find = firstWhere<DiscoverTreasureModelTableData>(
        [&](const auto& search) { return GetItemCountByItemId(search.itemId) >= search.count; });
    // Packs of other events share this table, hence the test of the activity.
    treasure = firstWhere<ActivityLoveMiBaoTableData>(
        [&](const auto& pack) { return pack.activity == event && pack.price == 0 && !has(freeTaken, pack.id); });
    // The event may have no table row, and then its tasks can't be asked for.
    delegate = row && hasTaskToTake(row->tasks, 18);
    feedback = std::ranges::any_of(steps.table.steps,
                                   [&](const auto& step) { return step.amount <= recharged && !has(steps.taken, step.stepId); });
    return find || treasure || delegate || feedback;
}

bool Role::isActLuckyRollRedPoint() const {
    if (!activities.checkActivityOpenByType(EventType::LuckyRoll)) return false;
    const auto& wheel = role<RoleDrawEvents>().luckyRollData;
    const auto& state = role<RoleDrawEvents>().luckyRollInfo;
    return isNewEvent(getActLuckyRollStr, EventType::LuckyRoll) || RoleAssist::getItemCountByItemId(wheel.keyItemId, bag) >= 1 ||
           hasTaskToTake(wheel.achievements, 16) || std::ranges::any_of(wheel.boxes, [&](const auto& box) {
               // Taken boxes are remembered by their threshold, not by their position as in
               // isStandardLayerRedPoint.
               return box.threshold <= state.draws && !has(state.takenBoxes, box.threshold);
           });
}

bool Role::isStandardLayerRedPoint() const {
    if (!activities.checkActivityOpenByType(EventType::TimeHero)) return false;
    // This stands before the row is looked up, so a new event lights the dot even without one.
    if (isNewEvent(getStandardLayerStr, EventType::TimeHero)) return true;
    const ActivityTableData* event = ActivityTableData::getById(activities.getOpenActivityIdByType(EventType::TimeHero));
    if (!event) return false;
    if (hasTaskToTake(event->tasks, 12)) return true;
    const auto& progress = role<RoleHeroEvents>().timeHeroProgress;
    // The id of a gift serves as the progress it needs, while taken boxes are remembered by
    // position. With ids 100 and 300, a progress of 150 and nothing taken, box 0 answers true.
    for (size_t box = 0; box < event->gifts.size(); ++box)
        if (progress.progress >= event->gifts[box].id && !has(progress.boxes, int(box))) return true;
    return false;
}
