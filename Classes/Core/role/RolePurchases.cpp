// What was bought, what can still be bought, and what it costs.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Has.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/EventType.h"
#include "base/CountOn.h"

// ================================================================ Cards and steps of events

bool Role::canBuyChaojiyueka() const {
    // A card blocks the next one only if it was bought during the present run of the event. With a
    // begin at 1000 and a length of 500, a purchase at 1000 or 1499 blocks, one at 999 or 1500
    // doesn't.
    if (!isNoticedOpen(EventType::ValueMonthCard)) return false;
    const auto& event = role<RoleRechargeEvents>().superMonthCardInfo;
    const int bought = role<RoleEvents>().activityBlock.superCardTime;
    // Added in 64 bits, since begin and length together could pass the range of an int.
    return bought < event.beginTime || bought >= int64_t(event.beginTime) + event.lengthSeconds;
}

// The taken achievement stands for the purchase, but only if its type belongs to a card; other
// achievements give false even when taken.
bool Role::isBuyMonthCard(int achievementId) const {
    const AchievementTableData* row = AchievementTableData::getById(achievementId);
    return row && mall::cardOfTask(row->type) && isAchievementTaken(achievementId);
}

// The id of the last row of this type in the table's order, or 0 without one.
int Role::getChongzhiDailyFromStaticData(int achievementType) const {
    int last = 0;
    for (auto [id, row] : AchievementTableData::dataMap)
        if (row->type == achievementType) last = id;
    return last;
}

// 1: ready to be taken, 2: not reached, 3: taken. With 500 reached, step 300 gives 1, or 3 once
// taken, and step 600 gives 2. The total comes first, so a step beyond it is 2 whatever the list
// says.
static int stepState(int reached, int step, const std::vector<int>& taken) {
    return reached < step ? 2 : has(taken, step) ? 3 : 1;
}
int Role::isTotalCostByLevel(int cost) const {
    const ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    return stepState(info.totalCost, cost, info.totalCostTaken);
}
int Role::getRechargeDaysRewardIsGetByID(int days) const {
    const RechargeDaysData& recharges = role<RoleEvents>().activityBlock.rechargeDays;
    return stepState(recharges.days, days, recharges.taken);
}

std::vector<ActivityRechargeDaysTableData*> Role::getRechargeDaysTableDataByType(int type) const {
    std::vector<ActivityRechargeDaysTableData*> rows;
    for (auto [id, row] : ActivityRechargeDaysTableData::dataMap)
        if (row->kind == type) rows.push_back(row);
    return rows;
}

int Role::getExchangeTimesByData(const ItemExchange& exchange) const {
    const auto& times = role<RoleEvents>().activityBlock.exchangeTimes;
    const auto done = times.find(exchange.id);
    // No entry means that nothing has been exchanged yet, so the whole limit is left.
    return done == times.end() ? exchange.limit : leftOf(exchange.limit, done->second);
}

int Role::isCanBuyByType(int pack, int limit) const {
    const auto& counts = role<RoleShops>().salePacks.state.counts;
    const auto bought = counts.find(pack);
    return bought == counts.end() ? limit : minus(limit, bought->second);
}

// ================================================================ Sign-in and login days

bool Role::hasContinusLoginALLTakeGift() const {
    // True means that a gift still waits. The ids are walked from 1000 upwards: the first record
    // not taken answers true, and the first id without a record ends the search with false, as
    // does a row where all are taken.
    for (int id = 1000; id <= lastContinuousLoginAchievement(); ++id) {
        const RoleAchievement* record = achievementRecord(id);
        if (!record) return false;
        if (!record->taken) return true;
    }
    return false;
}

bool Role::getSignRedPoint() const {
    const RoleSignInInfo& signIn = role<RoleLoginEvents>().signIn;
    // Looks for a gap among the days up to today. On day 3 with 1 and 3 taken, day 2 is missing
    // and the dot shows; with a current day of 0 there is nothing to miss.
    const auto missesOne = [&](const std::vector<int>& taken) {
        const std::set<int> days(taken.begin(), taken.end());
        for (int day = 1; day <= signIn.currentDay; ++day)
            if (!days.contains(day)) return true;
        return false;
    };
    // The two higher tracks count only once they are open, else their untaken days would keep the
    // dot on for good.
    return missesOne(signIn.normalDays) || (signIn.advancedOpen && missesOne(signIn.advancedDays)) ||
           (signIn.extremeOpen && missesOne(signIn.extremeDays));
}

// ================================================================ Prices

int Role::getNeedRMBToNextVipLevel() const {
    const int vip = GetRoleValue(RV_VIP);
    const VipTableData* next = VipTableData::getById(vip + 1);
    // What is still to be recharged: 400 when the next level needs 1000 and 600 are counted. On
    // the highest level there is no next row, and the answer is 0.
    return next && VipTableData::getById(vip) ? next->recharge - GetRoleValue(RV_VIP_RECHARGED) : 0;
}

int Role::getNeedYuanbaoByOpenBox(int box, int count) const {
    const int cost = RoleAssist::getNeedYuanbaoByOpenBox(box, count, bag);
    // The percentage is the part still to be paid: 250 at 80 becomes 200. Multiplied in 64 bits,
    // and what is left over is cut off, so 99 becomes 79.
    return isNoticedOpen(EventType::BoxDiscount)
               ? int(int64_t(cost) * role<RoleRechargeEvents>().boxDiscountInfo.percentage / 100)
               : cost;
}
bool Role::hasBoxToOpenWithoutYuanbao() const {
    return getNeedYuanbaoByOpenBox(3, 1) == 0 || getNeedYuanbaoByOpenBox(1, 1) == 0 || getNeedYuanbaoByOpenBox(2, 1) == 0;
}

// ================================================================ Levies

int Role::getTodayZhengshouCount() const { return role<RoleLevy>().levy.forcedLeviesToday; }

// ================================================================ Suits

bool Role::hasEnoughMaterialToMakeSuit(int tier) const {
    // One row of equipment that can be made is enough; the suit needn't be complete. Rows without
    // a suit are passed over.
    return firstWhere<EquipTableData>([&](const EquipTableData& row) {
        const SuitTableData* suit = row.suit ? SuitTableData::getById(row.suit) : nullptr;
        return suit && suit->tier == tier && RoleAssist::canMakeSuit(row.id, bag);
    });
}
bool Role::hasEnoughMaterialToMakeSuit() const {
    // The order of the tiers changes only how soon the search ends, not its result.
    return std::ranges::any_of(std::initializer_list<int>{3, 1, 0, 2},
                               [&](int tier) { return hasEnoughMaterialToMakeSuit(tier); });
}
bool Role::getEquipSpineBySuitid(int suit) const {
    const SuitTableData* row = SuitTableData::getById(suit);
    // Tiers below 4 only; an unknown suit gives false.
    return row && row->tier < 4;
}

// ================================================================ Vertical texts

std::string Role::utf8_to_charset(const std::string& text) {
    std::string column;
    for (size_t at = 0; at < text.size();) {
        // The leading one bits of a character's first byte tell its length in UTF-8: none for
        // plain ASCII, three for 0xE4, which starts three bytes.
        const int ones = std::countl_one(uint8_t(text[at]));
        // A stray byte from the middle of a character has a single one bit and counts as one byte,
        // so the loop moves on whatever the text holds.
        const size_t length = ones < 2 ? 1 : size_t(std::min(ones, 6));
        // Each character is followed by a line break, the last one too: "ab" becomes "a\nb\n". A
        // character cut off at the end is taken as far as it goes.
        column += text.substr(at, length) + '\n';
        at += length;
    }
    return column;
}
