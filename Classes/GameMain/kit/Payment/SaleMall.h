// A mall that offers the player six goods for ingots, silver or a coin of its own. Some are cheaper, and ingots bring new ones.
// What one mall has of its own, its sale tells:
//
//     struct GuildSale { using Goods = FamilyMallItemTableData; ... };    // see Guild/Hall/AssociationBattleMall.cpp
//     class AssociationBattleMallCCB : public Screen<AssociationBattleMallCCB, SaleCell<GuildSale>> {};
//     class AssociationBattleMall : public Screen<AssociationBattleMall, SaleMall<GuildSale, AssociationBattleMallCCB>> { ... };
#pragma once

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/GuildRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/guildmall.h"
#include "stage/SecondTap.h"

// One place of the mall. It keeps its own copy of the server's offer and looks up the goods row by
// id at each use, so goods() is null for an id that the table doesn't have, and what reads the row
// must check that first.
template<class Sale> class SaleCell : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec& s) {
        s.click("HeadClick", &SaleCell::explain, "Head").click("BuyBtnClick", &SaleCell::buy, "BuyBtn");
    }
    void show(const CSFamilyerMallItem&);
    // A hidden cell keeps its last offer_, so an id alone could match goods that are no longer on
    // view.
    bool offers(int goodsId) const { return isVisible() && offer_.mallItemId == goodsId; }
    void playFlyEffect();

private:
    const auto* goods() const { return Sale::Goods::getById(offer_.mallItemId); }
    int price() const { return Sale::price(offer_.mallItemId, offer_.pricePercent); }
    bool canPay() const;
    void explain() {
        if (goods()) mainScene().enterItemInfo(goods()->itemId, 1, 1);
    }
    void buy();

    CSFamilyerMallItem offer_;
    BIND(Sprite, icon)
    BIND(Label, Name, Price)
    Bound<Label> count_{*this, Sale::count};
    Bound<Node> signs_[3] = {{*this, Sale::signs[0]}, {*this, Sale::signs[1]}, {*this, Sale::signs[2]}};    // by currency
    BoundList<Node> discounts_{*this, "SaleImage%d", 1, 3};
};

// The frame around the cells. New goods take three steps: askForNew checks and puts the question,
// pay calls requestNew on consent, and requestNew checks again and sends Sale::Renew. Nothing
// changes here until refresh() draws what Sale::mall() then holds.
template<class Sale, class Cell> class SaleMall : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackRefreshExchange", &SaleMall::askForNew).hear(roleValueChanged, &SaleMall::updateRoleInfo);
    }

protected:
    void showNothing();    // until the goods have come
    void refresh();
    virtual void updateRoleInfo();
    virtual void askForNew();
    void sold(int goodsId, bool success);

private:
    bool mayAskForNew() const;
    void requestNew();

    BoundList<Cell> cells{*this, "item%d", 1, 6};
    BIND(Label, currentXingyunzhi, lblJuntuanbi)
    BIND(Node, noItemsTip)
};

// ---- New goods

template<class Sale> const auto* nextRenewal() {
    // Rows are numbered by renewal from 1: after two renewals, row 3 has the price of the third.
    // Null means that the table ends here. The test against INT_MAX keeps used + 1 from
    // overflowing.
    const int used = Sale::mall().refreshCount;
    return used < INT_MAX ? Sale::Renewal::getById(used + 1) : nullptr;
}

template<class Sale> void fillRenewal(ConsumeGroup& group, const Pay& question) {
    // A price of zero changes the text to the mall's own one for a free renewal and hides the node
    // of the price.
    const bool free = question.amount <= 0;
    group.label("juntuanMallRefresh").setString(textOf(free ? Sale::freeRenewal : "ASSOCIATION_MALL_REFRESH_CONFIRM"));
    group.at("juntuanMallRefresh_node").setVisible(!free);
    group.label("juntuanMallRefresh_diamondNum").setString("%d", int(question.amount));
    group.label("juntuanMallTimes")
        .setString(textOf("ASSOCIATION_MALL_REFRESH_CONFIRM_TIMES", Sale::mall().refreshCount, Sale::renewals()));
}

// The row of its question.
template<class Sale> ConsumeKind renewalQuestion() {
    return {.kind = Sale::question, .group = "CommonQuestions.mallRefresh", .fill = fillRenewal<Sale>};
}

template<class Sale, class Cell> bool SaleMall<Sale, Cell>::mayAskForNew() const {
    // Two limits hold: the rows of the table and the number that Sale::renewals() grants. With 3
    // used, 3 granted and a row 4, the toast speaks of a higher VIP level; without a row 4 it
    // tells that the maximum is reached.
    if (nextRenewal<Sale>() && Sale::mall().refreshCount < Sale::renewals()) return true;
    toast(nextRenewal<Sale>() ? "ASSOCIATION_MALL_REFRESH_NEED_MORE_VIP" : "ASSOCIATION_MALL_REFRESH_MAX");
    return false;
}

template<class Sale, class Cell> void SaleMall<Sale, Cell>::askForNew() {
    // The check comes first because it also proves that the row exists, whose price is read here
    // without another test.
    if (mayAskForNew()) pay({.kind = Sale::question, .amount = nextRenewal<Sale>()->price}, {this, &SaleMall::requestNew});
}

template<class Sale, class Cell> void SaleMall<Sale, Cell>::requestNew() {
    // Checked once more, since the count may have changed while the question was open. The price
    // is read anew too, and the ingots are tested only now.
    if (mayAskForNew() && holds(RV_YUANBAO, nextRenewal<Sale>()->price, "PVP_TOWER_NO_YUANBAO"))
        request(typename Sale::Renew{}, {.wait = true, .once = true});
}

// ---- The goods on offer

template<class Sale, class Cell> void SaleMall<Sale, Cell>::showNothing() {
    // Neither cells nor the tip about missing goods may show yet, as it isn't known whether there
    // are any.
    for (const auto& cell : cells) cell->setVisible(false);
    noItemsTip->setVisible(false);
    updateRoleInfo();
}

template<class Sale, class Cell> void SaleMall<Sale, Cell>::refresh() {
    // Goods already bought are left out and the rest move up without gaps: of six offers with the
    // second one bought, five fill cells 0 to 4 and cell 5 hides. Offers beyond the last cell
    // aren't shown. The tip appears only if no offer was left to show.
    int filled = 0;
    for (const CSFamilyerMallItem& offer : Sale::mall().items)
        if (offer.bought != 1 && filled < cells.size()) cells[filled++]->show(offer);
    for (int i = 0; i < cells.size(); ++i) cells[i]->setVisible(i < filled);
    noItemsTip->setVisible(filled == 0);
    updateRoleInfo();
}

template<class Sale, class Cell> void SaleMall<Sale, Cell>::updateRoleInfo() {
    // Also called on roleValueChanged, so the coins stay right when they change without a refresh.
    currentXingyunzhi->setString("%d%%", Sale::luck(Sale::mall().buyCount));
    lblJuntuanbi->setString("%d", Sale::coins());
}

template<class Sale, class Cell> void SaleMall<Sale, Cell>::sold(int goodsId, bool success) {
    toast(success ? "ASSOCIATION_MALL_BUY_SUCCESS" : "ASSOCIATION_MALL_BUY_FAIL");
    stage::skipSecondTap();    // the next thing takes the place of this one
    // The cell is found by what it still offers, so this has to run before a refresh() that drops
    // the bought goods; after it the search may find no cell, and then nothing flies.
    const auto cell = std::ranges::find_if(cells, [=](const auto& c) { return c->offers(goodsId); });
    if (success && cell != cells.end()) (*cell)->playFlyEffect();
}

template<class Sale> void SaleCell<Sale>::show(const CSFamilyerMallItem& offer) {
    // Has to come first: goods() and price() both read offer_.
    offer_ = offer;
    const ItemTableData* item = goods() ? ItemTableData::getById(goods()->itemId) : nullptr;
    if (!item) return;
    initItemIconWithID(*icon, item->id);
    Name->setString(item->name);
    if (Sale::namesHaveColours) Name->setColor(getItemColorByQuality(item->quality));
    Price->setString("%d", price());
    count_->setString("%d", goods()->count);
    // At most the signs whose value equals the offer's percentage show; a percentage that isn't in
    // Sale::discounts shows none.
    for (int i = 0; i < discounts_.size(); ++i) discounts_[i]->setVisible(offer.pricePercent == Sale::discounts[i]);
    // The place of a sign in Sale::signs is the number of its currency, counted from 0, so the
    // order there must follow the values in the goods table.
    for (int currency = 0; const auto& sign : signs_) sign->setVisible(goods()->currency == currency++);
}

template<class Sale> void SaleCell<Sale>::playFlyEffect() {
    // The parent is needed below: the icon's position is relative to it, and only the parent can
    // turn that into a place on the whole stage.
    if (!goods() || !icon->getParent()) return;
    mainScene().flyAnimation_RewardItem({DropKind::Item, goods()->itemId, goods()->count},
                                        icon->getParent()->convertToWorldSpace(icon->getPosition()));
}

template<class Sale> bool SaleCell<Sale>::canPay() const {
    // Needs a goods row, which buy() has checked. What is neither ingots nor silver counts as the
    // mall's own coin, with its own toast when there are too few.
    switch (goods()->currency) {
        case guilds::Ingots: return holds(RV_YUANBAO, price());
        case guilds::Silver: return holds(RV_SILVER, price(), "ASSOCIATION_MALL_BUY_GOLD_NOT_ENOUGH");
        default: break;
    }
    if (Sale::coins() >= price()) return true;
    toast(Sale::tooFewCoins);
    return false;
}

template<class Sale> void SaleCell<Sale>::buy() {
    if (!goods()) return;
    const ItemTableData* item = ItemTableData::getById(goods()->itemId);
    // Items with bagPlace 1 don't share a place: five of them need five free places, while five of
    // another kind need one. An item without a row is counted as one place.
    const bool eachTakesAPlace = item && item->bagPlace == 1;
    // The price is looked at only when there is room. Goods and coins aren't touched here; the
    // request carries just the id of the offer.
    if (bagRoom(eachTakesAPlace ? goods()->count : 1) && canPay())
        request(typename Sale::Buy{offer_.mallItemId}, {.wait = true, .once = true});
}
