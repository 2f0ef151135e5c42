/*
 * Draws one good of the shop's list and starts its purchase. setData keeps a pointer to one of
 * three kinds of row in a variant, and std::visit picks the show overload for it; a tap visits the
 * same variant to pick a choose overload. The cell doesn't own the row, which must outlive it.
 * What is left is worked out once, in setData, so a changed count needs another call or a new
 * cell.
 */
#include "Classes/GameMain/Shop/Shops/ShopLayerCCB.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Shop/Mall/MallOffer.h"
#include "Classes/GameMain/Shop/Shops/shopTabs.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/names/ItemType.h"
#include "Classes/public/names/MoneyItems.h"
#include "base/CountOn.h"
#include "base/Lookup.h"

SCREEN(ShopLayerCCB)

static int boughtOf(const MallHeroTableData& row) { return valueIn(role<RoleShops>().exchangeData.heroShop, row.id); }

void ShopLayerCCB::setData(Goods goods) {
    goods_ = goods;
    // The pointer is followed without a test, so callers must not pass null.
    std::visit([this](const auto* row) { show(*row); }, goods);
}

void ShopLayerCCB::show(const ExchangeTableData& row) {
    showGoods(row.itemId, row.count);
    showPrice(row.costItemId, row.price);
    // A limit of 0 or less counts as none and hides the number. With a limit of 5 and 7 bought the
    // result is -2, which showLeft draws as 0 and sold out.
    showLeft(row.limit > 0 ? std::optional(int64_t{row.limit} - shops::boughtToday(row)) : std::nullopt);
}

void ShopLayerCCB::show(const MallTableData& row) {
    constexpr int plenty = 999;
    const MallOffer offer(&row);
    showGoods(row.itemId, 1);
    showPrice(row.currency == mall::Silver ? silverItem : ingotItem, offer.price());
    // Unlike an exchange without a limit, an unlimited mall row still shows a number.
    showLeft(offer.limit() < 0 || mall::isEndless(row) ? plenty : offer.left());
}

void ShopLayerCCB::show(const MallHeroTableData& row) {
    showGoods(row.itemId, row.count);
    showPrice(heroCoin, row.price);
    // An offer can be bought once: 1 - 0 leaves one, 1 - 1 marks it sold out.
    showLeft(int64_t{1} - boughtOf(row));
}

void ShopLayerCCB::showGoods(int itemId, int count) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    if (!item) return;
    initItemIconWithID(*itemIcon, itemId);
    itemName->setString(item->name);
    itemNum->setString("x%d", count);
}

void ShopLayerCCB::showPrice(int coinItemId, int price) {
    lblPrice->setString("%d", price);
    if (const ItemTableData* coin = ItemTableData::getById(coinItemId)) moneyIcon->initWithFile(coin->icon);
}

void ShopLayerCCB::showLeft(std::optional<int64_t> left) {
    NodeLeft->setVisible(left.has_value());
    SellOutMark->setVisible(left && *left <= 0);
    if (left) lblNum->setString("%d", std::max<int64_t>(*left, 0));
}

// ---- Buying. The pop-ups check level and purse.

static void choose(const ExchangeTableData& row) {
    const ItemTableData* item = ItemTableData::getById(row.itemId);
    if (row.shop == shops::Peak && item && item->type == ItemType::AscensionSkill)
        mainScene().enterFightHeroInfo_flySkillBuy(&row);
    else mainScene().enterPvpExchangeBuy(&row, leftOf(row.limit, shops::boughtToday(row)), true);
}

static void choose(const MallTableData& row) {
    constexpr int buns = 200, chickenLegs = 201;    // a higher VIP level allows more of them
    // Other goods go to the buying pop-up even when sold out. Only these two stop here, with the
    // VIP level that getVipLvByType names, or with a toast if it gives none above 0.
    if (!MallOffer(&row).isSoldOut() || (row.id != buns && row.id != chickenLegs))
        return mainScene().enterMallBuyLayer(&row, 1, true);
    if (const int better = Role::self()->getVipLvByType(row.id == buns ? 1 : 2); better > 0)
        mainScene().enterMall_VIPLow_tip(better);
    else toast("MALL_BUGCOUNT_LIMIT");
}

static void choose(const MallHeroTableData& row) {
    if (boughtOf(row) < 1) mainScene().enterShopHeroItemTip(row.id);
}

void ShopLayerCCB::buy() {
    std::visit(
        [](const auto* row) {
            // Until setData is called the variant holds a null exchange row, and a tap does
            // nothing.
            if (row) choose(*row);
        },
        goods_);
}
