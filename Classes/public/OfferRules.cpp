/*
 * Tells until when card offers run, when the online gift comes due and which packs can be sold
 * now. The times are seconds on the server's clock and are reckoned from what the role's shops
 * hold. LimitPack goes through the role's packs and lets isPackOnSale sort out those that can't be
 * bought.
 */
#include "Classes/public/OfferRules.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "base/Lookup.h"

int hundredGiftDrop(int day) {
    const std::vector<int> drops = CMakeConfigInt::GetValueToInts("firstRechargeHundredGifts");
    // Day 1 is the first entry; days outside the list give 0.
    return day >= 1 && day <= std::ssize(drops) ? drops[size_t(day - 1)] : 0;
}

constexpr int64_t day = 86400;
int64_t monthCardOfferEnd() { return role<RoleShops>().monthCard.offerTime + 2 * day; }
int64_t lifeCardOfferEnd() { return role<RoleShops>().lifeCard.offerTime + 3 * day; }

int64_t onlineGiftTime() {
    const RoleShops& shops = role<RoleShops>();
    // Seconds already counted bring the time forward: with 1000 as onlineVipTime, 200 seconds and
    // 600 configured, it is 1400.
    return int64_t(shops.onlineVipTime) - shops.onlineVip.seconds + CMakeConfigInt::GetValueToInt("online_vip_time");
}

bool isSalePackListed(const ActivityTeHuiGiftTableData& offer) {
    const Role& player = *Role::self();
    return player.GetRoleValue(RV_LEVEL) >= offer.level && player.GetRoleValue(RV_VIP) >= offer.vipToSee &&
           FunctionInterface::getOpenServerDays() >= offer.openServerDays;
}

bool isPackOnSale(int id, int kind) {
    const LimitTimeGiftData* pack = findIn(role<RoleShops>().limitTimeGifts, id);
    const LimitTimeGiftTableData* row = LimitTimeGiftTableData::getById(id);
    // The role must hold the pack and the table must know it. In the very second of endTime it is
    // already over.
    return pack && row && row->kind == kind && !pack->bought && pack->endTime > TimeOffSetManager::getServerUTCSecond();
}

// Of level packs the first, of limited ones the last unless a fight has chosen another, of the others the one that ends soonest.
const LimitTimeGiftData* limitPack(int kind) {
    const RoleShops& shops = role<RoleShops>();
    const LimitTimeGiftData* chosen = nullptr;
    for (const auto& [id, pack] : shops.limitTimeGifts) {
        if (!isPackOnSale(id, kind)) continue;
        // Only packs of the asked kind that are still on sale get here, so the chosen one is
        // ignored once it is bought or over.
        if (id == shops.limitLimitPackId) return &pack;
        // Limited packs replace each other up to the last; a Level pack, once found, stays. For
        // other kinds, of two that end together the earlier in the map stays.
        if (!chosen || kind == PackKind::Limited || (kind != PackKind::Level && pack.endTime < chosen->endTime)) chosen = &pack;
    }
    return chosen;
}
