/*
 * Works out how a page of a shop is paid, how much the player has to spend there, which goods it
 * lists and what is bought or owned already. It reads the static tables and the player's role and
 * changes neither. coinsFor asks purseOf first, and goodsOf sorts by the key that placeInList
 * makes.
 */
#include "Classes/public/ShopRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/ExchangeManager.h"
#include "Classes/public/Hero.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "base/Lookup.h"

namespace shops {

// The first fitting row wins. Championship pays by page: 5 and 6 have a purse each, and its other
// pages have none.
std::optional<ROLE_ATTR_VALUES> purseOf(int shop, int page) {
    constexpr int anyPage = -1;
    static constexpr struct {
        Kind shop;
        int page;
        ROLE_ATTR_VALUES value;
    } purses[] = {
        {Heroes, anyPage, RV_QIANZHI_COINS}, {Contest, anyPage, RV_CONTEST_COINS},     {Ladder, anyPage, RV_LADDER_COINS},
        {CrossServer, anyPage, RV_MERIT},    {Championship, 5, RV_CHAMPIONSHIP_COINS}, {Championship, 6, RV_CHAMPIONSHIP_COINS2},
        {Peak, anyPage, RV_PEAK_COINS},
    };
    for (const auto& purse : purses)
        if (purse.shop == shop && (purse.page == anyPage || purse.page == page)) return purse.value;
    // Guild and Ingots, for example, end here, and coinsFor then counts the cost item instead.
    return {};
}

int coinsFor(int shop, int page, int costItemId) {
    const std::optional<ROLE_ATTR_VALUES> purse = purseOf(shop, page);
    return purse ? Role::self()->GetRoleValue(*purse) : Role::self()->GetItemCountByItemId(costItemId);
}

// Of goods with one use the better come first. Those without a row stand behind all others.
static auto placeInList(const ExchangeTableData* row) {
    // Tuples compare from the left and false sorts before true, so useKind 5 follows the other
    // kinds, which ascend. Quality and id are negated to put the higher first: quality 4 gives -4,
    // which sorts before -3.
    constexpr int lastUse = 5;
    const ItemTableData* item = ItemTableData::getById(row->itemId);
    if (!item) return std::tuple(true, true, 0, 0, 0);
    return std::tuple(false, item->useKind == lastUse, item->useKind, -item->quality, -item->id);
}

std::vector<const ExchangeTableData*> goodsOf(int shop, int page) {
    // The level of the page's first row stands for the whole page; a page without rows asks with
    // level 0.
    const ExchangeTableData* first =
        firstWhere<ExchangeTableData>([=](const auto& row) { return row.shop == shop && row.page == page; });
    const int level = first ? first->level : 0;
    const ExchangeManager::Goods rows = shop == Heroes ? ExchangeManager::getExchangeItemsByCostItemTypeAndWeekType(
                                                             level, shop, role<RoleShops>().heroShop.week, page)
                                                       : ExchangeManager::getExchangeItemsByCostItemType(level, shop, page);
    std::vector<const ExchangeTableData*> goods(rows.begin(), rows.end());
    // Goods with equal keys, such as one item sold in two rows, keep the order in which the
    // manager gave them.
    std::ranges::stable_sort(goods, {}, placeInList);
    return goods;
}

int boughtToday(const ExchangeTableData& row) { return valueIn(role<RoleShops>().exchangeData.exchanges, row.id); }

// A pet's track, a scroll with a hero's form, or a piece of one.
bool hasAlready(int itemId) {
    // A pet that is not owned does not end the search: the item is still tried as a scroll below.
    for (const auto [id, pet] : PetTableData::dataMap)
        if (pet->pieceItem == itemId && pets::owned(id)) return true;
    const PieceTableData* piece = PieceTableData::getById(itemId);
    const int scroll = piece ? getFirstDropItemId(piece->dropId) : itemId;
    // The test for 0 matters: otherwise a piece that leads to no item would match a hero row whose
    // variantItem is 0.
    const HeroTableData* form = scroll ? firstWhere(&HeroTableData::variantItem, scroll) : nullptr;
    const Hero* hero = form ? Role::self()->getHeroByUUID(Role::self()->getUUIDbyStaticId(form->id)) : nullptr;
    return hero && hero->IsHaveGetQianZhiByHeroId(form->id);
}

// The highest week number, not a count of weeks: rows for weeks 1, 2 and 4 give 4. Without rows it
// is 1.
int heroWeeks() {
    int weeks = 1;
    for (const auto [id, row] : ExchangeTableData::dataMap)
        if (row->shop == Heroes) weeks = std::max(weeks, row->week);
    return weeks;
}

}    // namespace shops
