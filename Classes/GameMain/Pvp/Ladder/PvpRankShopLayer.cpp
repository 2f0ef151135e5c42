// The ladder's shop: three pages, of which each needs a level, and goods that a score unlocks.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ExchangeItem.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ExchangeManager.h"
#include "Classes/public/ShopRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "base/CountOn.h"

// One item on sale, which is locked, sold out or open. Its row decides which, together with the
// player's score and what he bought today.
class PvpRankShopLayerCCB : public Screen<PvpRankShopLayerCCB> {
public:
    static void describe(Spec& s) { s.click("BuyBtnClick", &Self::BuyBtnClick, "BuyBtn"); }
    void setData(const ExchangeTableData*, int score);

private:
    // Reads row_ without a check, so callers have to make sure that it is set: setData and
    // BuyBtnClick both return early without a row.
    int left() const { return leftOf(row_->limit, shops::boughtToday(*row_)); }
    void BuyBtnClick();

    // Points into the exchange table and is not owned by the cell.
    const ExchangeTableData* row_ = nullptr;
    BIND(Sprite, itemIcon, moneyIcon)
    BIND(Label, itemName, itemNum, lblPrice, lblNum, lblUnlockNum)
    BIND(Node, NodeOpen, SellOutMark, NodeLock)
    BIND(MenuItemImage, BuyBtn)
};
SCREEN(PvpRankShopLayerCCB)

class PvpRankShopLayer : public Screen<PvpRankShopLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("Back", &Self::Back)
            .click("RankingCBtnClick", &Self::choose, {}, 1)
            .click("RankingMBtnClick", &Self::choose, {}, 2)
            .click("RankingGBtnClick", &Self::choose, {}, 3)
            .hear(exchangesChanged, &Self::showByType);
    }
    void initPvpRankLayer(int score);

private:
    void loaded() override { setOperatorState(); }
    void Back() { dismiss(); }
    void choose(int page);
    void showByType();

    // page_ is the page asked for and shownPage_ the last one the player was let into. They differ
    // only between a tap and the check of the level in showByType.
    int page_ = 1, shownPage_ = 1, score_ = 0;
    BIND(NewScrollViewV2, MallItems)
    BIND(MenuBiaoQianV2, gonghuiMenu)
    BIND(Label, yongshi)
};
SCREEN(PvpRankShopLayer)

void GameMainScene::enterPvpRankShopLayer(int score) {
    if (auto* s = pop<PvpRankShopLayer>(1, 6)) {
        s->setVisible(true);
        s->initPvpRankLayer(score);
    }
}

void PvpRankShopLayer::initPvpRankLayer(int score) {
    // Stored before a page is selected, since the cells compare it with the score each item needs.
    score_ = score;
    gonghuiMenu->defaultSelect(0, true);
}

// ---- How it draws itself

// Of a page that needs a higher level the player only reads; the one before stays.
void PvpRankShopLayer::showByType() {
    constexpr int columns = 3;
    // The first row of the page found in the table speaks for the whole page: its level is the one
    // needed to enter.
    const ExchangeTableData* first =
        firstWhere<ExchangeTableData>([this](const auto& row) { return row.shop == shops::Ladder && row.page == page_; });
    // A page without rows asks for level 0.
    const int level = first ? first->level : 0;
    if (!levelFrom(level, "PVP_EXCHANGE_NEED_ROLELEVEL")) {
        // Goes back to the page before. If page 1 is shown and page 3 needs a higher level, the
        // menu returns to index 0 and page_ to 1, while the list is not touched.
        gonghuiMenu->defaultSelect(shownPage_ - 1, false);
        page_ = shownPage_;
        return;
    }
    shownPage_ = page_;
    const auto fill = [this](PvpRankShopLayerCCB& cell, const ExchangeTableData* row) { cell.setData(row, score_); };
    fillList<PvpRankShopLayerCCB>(*MallItems, ExchangeManager::getExchangeItemsByCostItemType(level, shops::Ladder, page_), fill,
                                  {.flow = Flow::Grid, .columns = columns, .columnGap = 12});
    // Drawn along with the goods, so the coins are brought up to date whenever the exchange counts
    // change.
    yongshi->setString("%d", Role::self()->GetRoleValue(RV_LADDER_COINS));
}

void PvpRankShopLayerCCB::setData(const ExchangeTableData* row, int score) {
    if (!row) return;
    // Has to be set before the next line, where left() reads it.
    row_ = row;
    // A lock goes before sold out, so exactly one of the three nodes is visible. With a score of
    // 1200, an item that needs 1500 is locked even if none is left; one that needs 1200 is open
    // while some are left.
    const bool locked = row->score > score, soldOut = !locked && left() <= 0;
    NodeLock->setVisible(locked);
    SellOutMark->setVisible(soldOut);
    NodeOpen->setVisible(!locked && !soldOut);
    BuyBtn->setEnabled(!locked && !soldOut);
    lblUnlockNum->setString(textOf("TIANTISAI_SHOP_OPEN", row->score));
    lblNum->setString("%d", left());
    // The texts and the icon are set only if the item is known; otherwise they stay as the layout
    // has them.
    if (const ItemTableData* item = ItemTableData::getById(row->itemId)) {
        initItemIconWithID(*itemIcon, item->id);
        itemName->setString(item->name);
        itemName->setColor(getItemColorByQuality(item->quality));
        itemNum->setString("x%d", row->count);
        lblPrice->setString("%d", row->price);
    }
    if (const ItemTableData* coin = ItemTableData::getById(row->costItemId)) moneyIcon->initWithFile(coin->icon);
}

// ---- What each tap does

void PvpRankShopLayer::choose(int page) {
    constexpr int medal = 132;
    // Only notes the wish. The page is checked and drawn by showByType when exchangesChanged is
    // heard, so the cells count with the new numbers.
    page_ = page;
    askForExchangeCounts(medal);
}

void PvpRankShopLayerCCB::BuyBtnClick() {
    if (!row_) return;
    const ItemTableData* coin = ItemTableData::getById(row_->costItemId);
    // Checks the price of a single purchase, and coins equal to the price are enough. How many to
    // buy is left to the next screen, which gets what remains for today as a limit.
    if (Role::self()->GetRoleValue(RV_LADDER_COINS) < row_->price) toast("EXCHANGE_NOT_ENOUGH", coin ? coin->name : "");
    else mainScene().enterPvpExchangeBuy(row_, left(), false);
}
