/*
 * Decides which rows of the mall table the player sees, from which purse he pays, how the timed
 * sale is sorted and whether a card's daily gift waits. Table rows are checked against the
 * player's level, VIP level, open activities and purchases, which are read afresh from the role at
 * each call. The listing functions return new vectors, so callers may reorder these without
 * touching the role's data.
 */
#include "Classes/public/MallRules.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/ShopRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "base/Lookup.h"

namespace mall {

static int value(ROLE_ATTR_VALUES kind) { return Role::self()->GetRoleValue(kind); }

ROLE_ATTR_VALUES purseOf(int currency) {
    constexpr ROLE_ATTR_VALUES purses[] = {RV_SILVER, RV_YUANBAO, RV_GONGXUN, RV_SKILL_STARS};
    // The cast turns a negative number into a huge one, so a single comparison guards both ends.
    // Money, which is 5, lies past the four purses and gets RV_YUANBAO.
    return unsigned(currency) < std::size(purses) ? purses[currency] : RV_YUANBAO;
}

bool isForMoney(const MallTableData& row) { return row.tab == Packs || row.tab == OwnPacks; }
bool holdsForEver(const MallTableData& row) { return row.limitKind == 0; }
// A limit of 0 means no limit for kinds 0 and 1 only; with another kind the row isn't endless.
bool isEndless(const MallTableData& row) { return row.limit == 0 && (row.limitKind == 0 || row.limitKind == 1); }

bool fitsLevel(const MallTableData& row, int level) {
    // A bound of 0 or less is open: from 30 to 0 fits level 30 and all above.
    return (row.levelFrom <= 0 || row.levelFrom <= level) && (row.levelTo <= 0 || level <= row.levelTo);
}

int getBuyCountPerDay(int itemId) { return valueIn(role<RoleShops>().boughtToday, itemId); }
int nextPrice(const MallTableData& row) { return RoleAssist::getBuyTotalPrice(&row, getBuyCountPerDay(row.itemId), 1); }

bool endsWithTheDay(int itemId) {
    const MallTableData* row = firstWhere(&MallTableData::itemId, itemId);
    // The first row found with this item decides for it; an item that has no row gives false.
    return row && !holdsForEver(*row);
}

static bool isListed(const MallTableData& row) {
    constexpr int levelsAhead = 2;
    if (row.activityType != 0 && !Role::self()->activities.checkActivityOpenByType(ActivityType{row.activityType})) return false;
    // VIP boxes show two levels ahead: VIP 3 sees those of 4 and 5, but not of 6. The wider type
    // keeps the subtraction from overflowing.
    if (row.tab == Vip && int64_t{row.vipLevel} - levelsAhead > value(RV_VIP)) return false;
    return fitsLevel(row, value(RV_LEVEL)) && !shops::hasAlready(row.itemId);
}

std::vector<const MallTableData*> rowsOf(int tab) {
    std::vector<const MallTableData*> rows;
    for (const auto [id, row] : MallTableData::dataMap)
        if (row->tab == tab && isListed(*row)) rows.push_back(row);
    if (tab != Packs) return rows;
    // Packs that the server offered or the player bought are added by id. They skip isListed, so
    // neither level nor activity hides them, and ids without a row are passed over.
    for (const auto* ids : {&role<RoleShops>().packsOffered, &role<RoleShops>().packsBought})
        for (const int id : *ids)
            if (const MallTableData* row = MallTableData::getById(id)) rows.push_back(row);
    return rows;
}

std::vector<const MallTableData*> boxesOf(int vipLevel) {
    std::vector<const MallTableData*> rows;
    // Here isListed isn't asked, so boxes far above the player's VIP level are found too.
    for (const auto [id, row] : MallTableData::dataMap)
        if (row->tab == Vip && row->vipLevel == vipLevel) rows.push_back(row);
    return rows;
}

std::vector<RewardItem> contentsOf(int giftItemId) {
    std::vector<RewardItem> contents;
    if (const GiftBagTableData* bag = GiftBagTableData::getById(giftItemId))
        RoleAssist::getRewardItemFromDropId(contents, bag->dropId);
    return contents;
}

// ---- The timed sale

SaleState stateOf(const sMallSaleData& entry, int level, int vipLevel) {
    constexpr int noLimit = -1;
    // Being sold out is checked before reach, so an entry that is both counts as SoldOut. A limit
    // of 0 is taken as 1, and -1 never sells out.
    if (entry.limit != noLimit && entry.bought >= (entry.limit == 0 ? 1 : entry.limit)) return SaleState::SoldOut;
    const bool reaches = level >= entry.minLevel && level <= entry.maxLevel && vipLevel >= entry.vipLevel;
    return reaches ? SaleState::Available : SaleState::OutOfReach;
}

std::vector<sMallSaleData> saleEntries() {
    constexpr int juniorWarBook = 260, seniorWarBook = 261, campaignOfWarBooks = 20;
    // A copy, because the entries are filtered and sorted below while the role's list must keep
    // its order.
    std::vector<sMallSaleData> entries = role<RoleShops>().mallSales;
    // Both books stay out of the list until campaign 20 is cleared.
    if (!isCampaignClear(campaignOfWarBooks))
        std::erase_if(entries, [](const sMallSaleData& e) { return e.itemId == juniorWarBook || e.itemId == seniorWarBook; });
    std::ranges::stable_sort(entries, {}, [](const sMallSaleData& e) {
        // The state comes first and sorts by the order of its enum, so a new SaleState must be
        // placed where it should stand in the list.
        return std::tuple(stateOf(e, value(RV_LEVEL), value(RV_VIP)), e.sortKey, e.itemId);
    });
    return entries;
}

// ---- Cards

int daysLeft(CHONGZHI_TYPE card) { return RoleAssist::getChongzhiDailyLeftTimes(card, role<RoleEvents>().activityBlock); }
const Card* cardOfTask(int taskType) {
    // The result points into the constant array, so it stays valid and nobody has to free it.
    const auto card = std::ranges::find(cards, taskType, &Card::taskType);
    return card == std::end(cards) ? nullptr : card;
}
int taskOf(const Card& card) { return Role::self()->getChongzhiDailyFromStaticData(card.taskType); }
bool isPaidToday(const Card& card) { return Role::self()->isBuyMonthCard(taskOf(card)); }

bool cardGiftWaits() {
    return std::ranges::any_of(cards, [](const Card& card) { return daysLeft(card.kind) > 0 && !isPaidToday(card); });
}

static int daysSince(int second) { return RoleAssist::getSpanDays(TimeOffSetManager::getServerUTCSecond(), second); }

int weaponCardDaysLeft() {
    // A span of 0 days leaves 30, 29 leaves 1, and 30 or more leaves 0.
    return std::max(weaponCardDays - daysSince(role<RoleHeroEvents>().divineWeaponScore.monthCardTime), 0);
}
bool weaponCardGiftWaits() {
    // Both must hold: the card still runs, and at least one day lies between the last gift and
    // now.
    return weaponCardDaysLeft() > 0 && daysSince(role<RoleHeroEvents>().divineWeaponScore.monthCardTaken) > 0;
}

}    // namespace mall
