// What is bought with real money, what the mall asks, and what a VIP level allows.
#include "Classes/public/RoleAssist.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "base/CountOn.h"
#include "base/Utf8.h"
#include "base/Whole.h"
#include "protocol/activity.h"
#include "protocol/mallsale.h"

// ================================================================ Kinds of purchases

bool RoleAssist::bChongZhiTypeIsShangCheng(CHONGZHI_TYPE kind) { return kind >= 1000 && kind <= 2000; }
// The six ranges don't overlap and none reaches below 100, so the order in which callers test them
// doesn't matter, and the small numbers stay free to index fixedKinds. A new range has to keep
// both.
bool RoleAssist::bChongZhiTypeIsKaiFuQingDian(CHONGZHI_TYPE kind) { return kind >= 100 && kind <= 399; }
bool RoleAssist::bChongZhiTypeIsTeHuiGift(CHONGZHI_TYPE kind) { return kind >= 2001 && kind <= 2999; }
bool RoleAssist::bChongZhiTypeIsKuangHuan(CHONGZHI_TYPE kind) { return kind >= 400 && kind <= 999; }
bool RoleAssist::bChongZhiTypeIsLimitTimeGift(CHONGZHI_TYPE kind) { return kind >= 3000 && kind <= 9999; }
bool RoleAssist::bChongZhiTypeIsLoveMiBao(CHONGZHI_TYPE kind) { return kind >= 10000 && kind <= 11000; }

MallTableData* RoleAssist::getMallDataByChongZhiType(CHONGZHI_TYPE kind) {
    return firstWhere(&MallTableData::rechargeKind, kind);
}
ActivityTeHuiGiftTableData* RoleAssist::getTeHuiDataByChongZhiType(CHONGZHI_TYPE kind) {
    return firstWhere(&ActivityTeHuiGiftTableData::recharge, kind);
}
ActivityKuangHuanTableData* RoleAssist::getKuangHuanDataByChongZhiType(CHONGZHI_TYPE kind) {
    return firstWhere<ActivityKuangHuanTableData>([&](const auto& row) { return row.recharge == kind; });
}
ActivityLoveMiBaoTableData* RoleAssist::getLoveMiBaoDataByChongZhiType(CHONGZHI_TYPE kind) {
    return firstWhere<ActivityLoveMiBaoTableData>([&](const auto& row) { return row.recharge == kind; });
}
// One row serves several kinds through its list of recharges, so finding the row doesn't settle
// the price yet. celebrationPrice looks up the kind's place in the same list.
ActivityKaiFuQingDianTableData* RoleAssist::getQingDianDataByChongZhiType(CHONGZHI_TYPE kind) {
    return firstWhere<ActivityKaiFuQingDianTableData>(
        [&](const auto& row) { return std::ranges::find(row.recharges, kind.value) != row.recharges.end(); });
}

// ================================================================ Names and prices

// The fixed kinds, from 0 on: name, price, gold that comes on top.
static constexpr struct {
    const char* name;
    // The place in the table is the kind itself, so a new entry goes at the end, and an unused one
    // has to stay. A price of 0, as for kind 31, is passed on as 0, not as -1.
    int price, freeGold;
} fixedKinds[] = {
    {"充值-周卡", 12, 0},
    {"充值-月卡", 30, 0},
    {"充值-30元买一赠一", 30, 300},
    {"充值-198元买一赠一", 198, 1980},
    {"充值-648元买一赠一", 648, 6480},
    {"充值-6元档", 6, 0},
    {"充值-98元档", 98, 200},
    {"充值-328元档", 328, 1000},
    {"充值-30元档", 30, 60},
    {"充值-648元档", 648, 2200},
    {"充值-30元档-限时活动", 30, 300},
    {"充值-1998元档", 1998, 6800},
    {"充值-25元档", 25, 50},
    {"充值-50元档-限时活动", 50, 500},
    {"充值-100元档-限时活动", 100, 1000},
    {"充值-夏日冰爽活动40元档", 40, 0},
    {"充值-40元档", 40, 0},
    {"", 0, 0},
    {"充值-特价礼包活动6元档", 6, 0},
    {"充值-特价礼包活动28元档", 28, 0},
    {"充值-特价礼包活动60元档", 60, 0},
    {"充值-特价礼包活动88元档", 88, 0},
    {"充值-酒吧会员卡", 68, 0},
    {"充值-终身卡", 198, 0},
    {"充值-98元买一赠一", 98, 980},
    {"充值-328元买一赠一", 328, 3280},
    {"充值-1980元买一赠一", 1980, 19800},
    {"充值-成长基金", 98, 0},
    {"充值-越界使命", 128, 0},
    {"充值-首充", 6, 0},
    {"充值-gm累计登陆充值", 68, 0},
    {"充值-战力飙升", 0, 0},
    {"充值-高级签到", 198, 0},
    {"充值-至尊签到", 328, 0},
    {"充值-神兵大酬宾", 68, 0},
    {"充值-战力飙升神兵", 0, 0},
    {"充值-战力飙升", 0, 0},
    {"充值-战力飙升神兵", 0, 0},
};
// A negative kind turns into a huge unsigned number and fails the same comparison, so one test
// guards both ends. With 38 entries, 0 to 37 pass.
static bool isFixed(CHONGZHI_TYPE kind) { return unsigned(kind) < std::size(fixedKinds); }

std::string RoleAssist::getChongzhiName(CHONGZHI_TYPE kind) {
    if (bChongZhiTypeIsShangCheng(kind)) return toGbk("充值-商城礼包");
    if (bChongZhiTypeIsKaiFuQingDian(kind)) return toGbk("充值-开服庆典");
    if (bChongZhiTypeIsTeHuiGift(kind)) return toGbk("充值-特惠礼包");
    if (bChongZhiTypeIsKuangHuan(kind)) return toGbk("充值-节日狂欢");
    if (bChongZhiTypeIsLimitTimeGift(kind)) return toGbk("充值-限时弹出礼包");
    if (bChongZhiTypeIsLoveMiBao(kind)) return toGbk("充值-爱神秘宝");
    return isFixed(kind) ? toGbk(fixedKinds[kind].name) : std::string();
}

static int celebrationPrice(const ActivityKaiFuQingDianTableData& row, CHONGZHI_TYPE kind) {
    if (row.amounts.empty()) return -1;
    // Recharges and amounts run side by side. With recharges 150, 151, 152 and amounts 6, 30, 98,
    // kind 152 is at place 2 and costs 98. With 6 as the only amount, place 2 lies past the end
    // and the first amount holds for all three.
    const size_t place = size_t(std::ranges::find(row.recharges, kind.value) - row.recharges.begin());
    return row.amounts[place < row.amounts.size() ? place : 0];
}

// Only the mall's kinds look at boughtToday, since their price can change with each purchase; it
// is asked here for one more piece.
int RoleAssist::getMoneyOfChongzhiType(CHONGZHI_TYPE kind, int boughtToday) {
    if (bChongZhiTypeIsShangCheng(kind)) {
        const MallTableData* row = getMallDataByChongZhiType(kind);
        return row ? getBuyTotalPrice(row, boughtToday, 1) : -1;
    }
    if (bChongZhiTypeIsKaiFuQingDian(kind)) {
        const auto* row = getQingDianDataByChongZhiType(kind);
        return row ? celebrationPrice(*row, kind) : -1;
    }
    if (bChongZhiTypeIsTeHuiGift(kind)) {
        const auto* row = getTeHuiDataByChongZhiType(kind);
        return row ? row->price : -1;
    }
    if (bChongZhiTypeIsKuangHuan(kind)) {
        const auto* row = getKuangHuanDataByChongZhiType(kind);
        return row ? row->price : -1;
    }
    if (bChongZhiTypeIsLimitTimeGift(kind)) return getLimitTimeGiftNeedRMB(kind);
    if (bChongZhiTypeIsLoveMiBao(kind)) {
        const auto* row = getLoveMiBaoDataByChongZhiType(kind);
        return row ? row->price : -1;
    }
    return isFixed(kind) ? fixedKinds[kind].price : -1;
}

// Searches the purchases inside each row, as a row can offer several. The first match wins, and 0
// means that no row sells this kind.
int RoleAssist::getLimitTimeGiftNeedRMB(CHONGZHI_TYPE kind) {
    for (auto [id, row] : LimitTimeGiftTableData::dataMap)
        for (const LimitTimeGiftBuyData& purchase : row->purchases)
            if (purchase.rechargeKind == kind) return purchase.price;
    return 0;
}

int RoleAssist::getFreeJinbiByChongzhiType(CHONGZHI_TYPE kind) {
    if (bChongZhiTypeIsShangCheng(kind)) {
        const MallTableData* row = getMallDataByChongZhiType(kind);
        return row ? row->itemId : 0;
    }
    return isFixed(kind) ? fixedKinds[kind].freeGold : 0;
}

// ================================================================ What can be bought now

bool RoleAssist::isChongzhiTypeAvailable(CHONGZHI_TYPE kind, const ROLE_ACTIVITY_INFO& info) {
    if (bChongZhiTypeIsShangCheng(kind)) return true;
    switch (kind) {
        case 2:
        case 3:
        case 4:
        case 24:
        case 25:
        case 26: {    // once each
            const auto bought = info.purchases.find(kind);
            // An entry with a count of 0 still means not bought, so finding the key alone isn't
            // enough.
            return bought == info.purchases.end() || bought->second <= 0;
        }
        case 10: return info.offer1Buyable;
        case 13: return info.offer2Buyable;
        case 14: return info.offer3Buyable;
        // The card can't be renewed early: bought 29 days ago it has 1 day left and isn't for
        // sale, after 30 days it is again.
        case int(superCard::kind): return getChongzhiDailyLeftTimes(kind, info) == 0;
        case int(growthFundKind): return info.growthPlan;
        case 17:
        case 28: return false;
        default: return isFixed(kind);
    }
}

int RoleAssist::getChongzhiDailyLeftTimes(CHONGZHI_TYPE kind, const ROLE_ACTIVITY_INFO& info) {
    // Counts by date, not by hours. A week card has 7 days left on the day it was bought, 1 six
    // dates later and 0 from the seventh on. A time of 0 lies so far back that it gives 0 too.
    const auto left = [](int days, int bought) {
        return std::max(days - getSpanDays(TimeOffSetManager::getServerUTCSecond(), bought), 0);
    };
    switch (kind) {
        case int(mall::weekCard.kind): return left(7, info.weekCardTime);
        case int(mall::monthCard.kind): return left(30, info.monthCardTime);
        case int(superCard::kind): return left(30, info.superMonthCardTime);
        // This card has no date to count from. The 2 stays the same for as long as foreverCard is
        // positive, so it isn't a number of days that runs down.
        case int(mall::lifetimeCard.kind): return info.foreverCard > 0 ? 2 : 0;
        default: return 0;
    }
}

// ================================================================ The mall

int RoleAssist::getBuyTotalPrice(const MallTableData* row, int bought, int count) {
    if (!row) return 0;
    if (row->prices.empty()) return -1;
    int64_t sum = 0;
    for (int i = 0; i < count; ++i) {
        const size_t place = size_t(std::max(bought, 0)) + size_t(i);
        // Charges all that remain at once, so the loop never runs past the list, however large the
        // count is.
        if (place >= row->prices.size()) return int(sum + int64_t(row->prices.back()) * (count - i));
        sum += row->prices[place];
    }
    return int(sum);
}
int RoleAssist::getBuyTotalPrice2(const sMallSaleData& sale, int count) { return int(int64_t(sale.price) * count); }

// A limit of 1 to 6 can name what the VIP level allows.
static int allowance(int limit, int vip) {
    const VipTableData* row = VipTableData::getById(vip);
    // Limit 3 reads mallAllowances[2], while limit 10 simply means 10. For a level without a row
    // the limit is taken as it stands.
    return row && limit >= 1 && limit <= 6 ? row->mallAllowances[limit - 1] : limit;
}

// Limit kinds 0 and 1 use the row's number whatever the VIP level; only kind 2 asks it. An unknown
// kind allows nothing, and no row gives -1.
int RoleAssist::getCanBuyCountPerDay(const MallTableData* row, int vip) {
    if (!row) return -1;
    if (row->limitKind == 2) return allowance(row->limit, vip);
    return row->limitKind == 0 || row->limitKind == 1 ? row->limit : 0;
}

// ================================================================ What a VIP level allows

static int ofVip(int vip, int VipTableData::* column) {
    const VipTableData* row = VipTableData::getById(vip);
    // The getters below differ only in the column they hand over. A level without a row allows 0.
    return row ? row->*column : 0;
}
int RoleAssist::getQiangZhengNum(int vip) { return ofVip(vip, &VipTableData::forcedLevies); }
int RoleAssist::getJingyingChuangguanNum(int vip) { return ofVip(vip, &VipTableData::eliteAttempts); }
int RoleAssist::getPvpChallengeReset(int vip) { return ofVip(vip, &VipTableData::arenaResets); }
int RoleAssist::getFamilyMallRefreshTimes(int vip) { return ofVip(vip, &VipTableData::guildMallRefreshes); }
int RoleAssist::getSsFeedTimes(int vip) { return ofVip(vip, &VipTableData::beastFeedings); }
int RoleAssist::getBossFightFamilyGuWu(int vip) { return ofVip(vip, &VipTableData::guildBossInspires); }
int RoleAssist::getPvpTowerBuyCount(int vip, int tower) {
    const VipTableData* row = VipTableData::getById(vip);
    return row && tower >= 0 && size_t(tower) < row->towerPurchases.size() ? row->towerPurchases[tower] : 0;
}

// ================================================================ Red envelopes, gifts, boxes, luck

namespace {
struct EnvelopeStep {
    int total, envelopes;
};
}    // namespace

// The steps must rise, because the search ends at the first one not reached. From 400 to 1200 in
// the cost table, 500 and 1000 are passed and earn 1 + 2 = 3; the next step is 3000, so 1800 are
// missing for 3 more.
static int envelopes(std::initializer_list<EnvelopeStep> steps, int before, int after, int& toNext, int& nextEnvelopes) {
    // Both outputs are cleared first, so past the last step they stay 0.
    int earned = toNext = nextEnvelopes = 0;
    for (const EnvelopeStep& step : steps) {
        if (after < step.total) {
            toNext = minus(step.total, after);
            nextEnvelopes = step.envelopes;
            break;
        }
        // A step counts when `after` reaches it exactly, but not when `before` already had. Calls
        // whose totals follow on from each other thus neither pay a step twice nor skip one.
        if (before < step.total) earned += step.envelopes;
    }
    return earned;
}
int RoleAssist::CalculateRedEnvelopeFromCost(int before, int after, int& toNext, int& nextEnvelopes) {
    return envelopes({{500, 1}, {1000, 2}, {3000, 3}, {10000, 5}}, before, after, toNext, nextEnvelopes);
}
int RoleAssist::CalculateRedEnvelopeFromSave(int before, int after, int& toNext, int& nextEnvelopes) {
    return envelopes({{6, 1}, {30, 2}, {100, 3}, {300, 4}, {600, 6}, {1000, 10}}, before, after, toNext, nextEnvelopes);
}

int RoleAssist::getNeedYuanbaoByOpenBox(OPEN_BOX_TYPE kind, int count, const RoleItemsAttr& bag, std::map<int, int>* used) {
    if (kind < 1 || kind > 3) return 0;
    static constexpr const char* prices[] = {"", "", "Item_2", "Item_3", "Item_4", "Item_5", "Item_6", "Item_7"};    // by item
    double gold = 0;
    // Silver, kind 2, needs items 3 and 6. For ten boxes with 4 keys and 7 boxes in the bag, gold
    // pays for 6 keys and 3 boxes. The check of the kind above keeps the index within the prices.
    for (const int item : {kind + 1, kind + 4}) {    // its key and the box itself
        const int owned = std::min(getItemCountByItemId(item, bag), count);
        gold += double(count - owned) * CMakeConfigInt::GetValueToInt(prices[item]);
        // Sets the entry rather than adding to it, also when nothing is owned. For an unknown kind
        // the map stays untouched.
        if (used) (*used)[item] = owned;
    }
    return toInt(gold);
}

// Starts at 100 and adds the luck of rows 1 to `purchases`, so their ids must have no gap. Rows
// with 5 and 10 give 115 after two purchases. A negative count or one beyond the table gives -1.
template<class T> static int luckAfter(int purchases) {
    if (purchases < 0) return -1;
    int luck = 100;
    for (int id = 1; id <= purchases; ++id) {
        const T* row = T::getById(id);
        if (!row) return -1;
        luck += row->luck;
    }
    return luck;
}
int RoleAssist::calculateFamilyXingyunzhiFromFamilyBuyCount(int count) { return luckAfter<FamilyMallBuyTableData>(count); }
int RoleAssist::calculateXingyunzhiFromCrossMiningBuyCount(int count) { return luckAfter<CrossMiningMallBuyTableData>(count); }
