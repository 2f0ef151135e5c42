// The two dialogs in which the player buys: so many of a prop, or one box with all that is in it. Neither needs the mall.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Shop/Mall/MallOffer.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "base/Machine.h"
#include "stage/SecondTap.h"

// Runs two purchase dialogs over a MallOffer, one with an adjustable count and one for a single
// box. The scene's entry functions look up the offer's item first and open nothing without it;
// show() then keeps the offer, which later clicks price, check and order. In the count dialog both
// change() and mallChanged end in refresh(), so count, price and limit are redrawn together.
// QueDing() makes its checks before it sends an order or hands over to a question.
constexpr int crashMark = 37;

class MallBuy : public Screen<MallBuy, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OKClick", &Self::close).click("QueDing", &Self::QueDing);
        s.click("addBuyNumOne", &Self::change, {}, 1).click("addBuyNumTen", &Self::change, {}, 10);
        s.click("decBuyNumOne", &Self::change, {}, -1).click("decBuyNumTen", &Self::change, {}, -10);
        // Price and remaining count depend on what was bought so far, so a purchase made elsewhere
        // must redraw an open dialog.
        s.hear(mallChanged, &Self::refresh);
    }
    void show(const MallOffer&, const ItemTableData&, int count);
    void close() { dismiss(); }

private:
    void loaded() override { setOperatorState(); }
    void refresh();
    void showLimit();
    void change(int step);
    void QueDing();
    void buyFromSale();

    MallOffer offer_;
    int count_ = 1;
    BIND(Sprite, ItemIcon)
    BIND(Label, itemname, lblDes, buyNum, Price, lblcanBuy, canBuyCount)
    BIND(Node, cost_gold, cost_diamond)
};
SCREEN(MallBuy)

class MallBuyBox : public Screen<MallBuyBox, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::close).click("QueDing", &Self::QueDing); }
    void show(const MallTableData&, const ItemTableData&);

private:
    void loaded() override { setOperatorState(); }
    void close() { dismiss(); }
    void QueDing();

    MallOffer offer_;
    BIND(Sprite, ItemIcon)
    BIND(Label, itemname, boxDes, Price, lblBuyBtn)
    BIND(Node, NodeCost, cost_diamond, cost_rmb)
    BIND(NewScrollViewV2, BoxItems)
};
SCREEN(MallBuyBox)

static const ItemTableData* itemOf(const MallOffer& offer) {
    const ItemTableData* item = ItemTableData::getById(offer.itemId());
    // A missing row is only logged here. Both callers test for null and leave the dialog closed,
    // so show() can take the item by reference.
    if (!item) logError("mall", "item %d of an offer has no row", offer.itemId());
    return item;
}

static void open(const MallOffer& offer, int count, int layer) {
    if (const ItemTableData* item = itemOf(offer))
        if (auto* s = mainScene().pop<MallBuy>(layer, crashMark)) s->show(offer, *item, count);
}

void GameMainScene::enterMallBuyLayer(const MallTableData* row, int count, bool firstLayer) {
    // Null is refused before the pointer turns into a MallOffer, because an offer without a row
    // counts as an entry of the sale.
    if (row) open(row, count, firstLayer ? 1 : 2);
}

void GameMainScene::enterMallBuyLayer2(const sMallSaleData& entry, int count) { open(entry, count, 1); }

void GameMainScene::enterMallBuyGiftLayer(const MallTableData* row, int) {
    // The item is looked up only for a row that exists, so a non-null item also proves that row
    // may be dereferenced.
    if (const ItemTableData* item = row ? itemOf(row) : nullptr)
        if (auto* s = pop<MallBuyBox>(1, crashMark)) s->show(*row, *item);
}

// ================================================================ So many of a prop

void MallBuy::show(const MallOffer& offer, const ItemTableData& item, int count) {
    offer_ = offer;
    // Zero is a permitted count here and by the step buttons; QueDing() is what refuses it.
    count_ = std::clamp(count, 0, mall::mostAtOnce);
    initItemIconWithID(*ItemIcon, item.id);
    itemname->setString(item.name);
    lblDes->setString(item.description);
    cost_gold->setVisible(offer.currency() == mall::Silver);
    cost_diamond->setVisible(offer.currency() == mall::Ingots);
    refresh();
    setVisible(true);
    stage::skipSecondTap();
}

void MallBuy::refresh() {
    // A limit of 0 means one at a time, hence an upper bound of 1. A limit above 0 still gets the
    // general bound, since change() does the cutting to what is left.
    showCount(*buyNum, count_, {.least = 0, .most = offer_.limit() == 0 ? 1 : mall::mostAtOnce});
    Price->setString("%d", offer_.price(count_));
    showLimit();
}

void MallBuy::showLimit() {
    const MallTableData* row = offer_.row();
    // An entry of the sale always tells its limit; a row does so only if it has one and is not
    // endless.
    const bool told = !row || (offer_.limit() >= 0 && !mall::isEndless(*row));
    lblcanBuy->setVisible(told);
    canBuyCount->setVisible(told);
    lblcanBuy->setString(textOf(row && !mall::holdsForEver(*row) ? "DAILY_PURCHASES" : "RERMANENT_PURCHASES"));
    // A limit below 0 means none, so the most for one order stands in as the number.
    canBuyCount->setString("%d", offer_.limit() < 0 ? mall::mostAtOnce : offer_.left());
}

// Only upward steps are held to the limit. With 3 left and a count of 1, a step of 10 wants 11,
// shows the toast and settles on 3; from 4, a step of -10 gives -6, which the clamp raises to 0.
void MallBuy::change(int step) {
    int wanted = count_ + step;
    if (step > 0 && offer_.limit() > 0 && wanted > offer_.left()) {
        toast("MALL_BUGCOUNT_LIMIT");
        wanted = offer_.left();
    } else if (step > 0 && offer_.limit() == 0) {
        // Where one is sold at a time, an upward step of 10 lands on 1 just as a step of 1 does.
        wanted = 1;
    }
    count_ = std::clamp(wanted, 0, mall::mostAtOnce);
    refresh();
}

// Having exactly the price is enough. On a shortage this also tells the player, by a toast for
// silver and a recharge prompt otherwise, so callers need only return.
static bool canAfford(const MallOffer& offer, int count) {
    const ROLE_ATTR_VALUES purse = mall::purseOf(offer.currency());
    if (Role::self()->GetRoleValue(purse) >= offer.price(count)) return true;
    if (purse == RV_SILVER) toast("FAMILY_YINBI_BUZU");
    else pay({.kind = rechargePrompt, .of = purse});
    return false;
}

// Passed to askForOne() as a plain function that looks the dialog up afresh, since the dialog may
// be gone by the time the player answers.
static void closeDialog() {
    if (auto* s = mainScene().live<MallBuy>(); s && s->isVisible()) s->close();
}

void MallBuy::QueDing() {
    if (offer_.row() && offer_.isSoldOut()) return toast("MALL_BUGCOUNT_LIMIT");
    // The count can be stepped down to 0, so it is stopped before the purse is asked or anything
    // is sent.
    if (count_ < 1) return toast("MALL_BUY_NONE");
    if (!canAfford(offer_, count_)) return;
    if (!offer_.row()) return buyFromSale();
    // The dialog is not dismissed on this path; closeDialog() does that once the order was given,
    // so declining the question does not close it from here.
    if (offer_.limit() == 1) return offer_.askForOne(closeDialog);
    offer_.order(count_);
    dismiss();
}

void MallBuy::buyFromSale() {
    constexpr int secondsBetween = 5;
    const int64_t now = TimeOffSetManager::getServerUTCSecond();
    if (offer_.limit() == 0) return toast("MALL_BUGCOUNT_LIMIT");
    // The comparison includes the fifth second: after a purchase at second 100, second 105 is
    // still refused and 106 is the first that passes.
    if (now - role<RoleShops>().lastSalePurchase <= secondsBetween) return toast("MALL_BUY_SOON");
    // Noted before order(), so an attempt that order() drops for lack of bag room starts the wait
    // as well.
    role<RoleShops>().lastSalePurchase = now;
    offer_.order(count_);
    dismiss();
}

// ================================================================ A box

void MallBuyBox::show(const MallTableData& row, const ItemTableData& item) {
    // Only the row's address is kept, so the row must outlive this dialog.
    offer_ = &row;
    initItemIconWithID(*ItemIcon, item.id);
    itemname->setString(item.name);
    boxDes->setString(item.description);

    // A price below 1 counts as free: the cost is hidden and the button gets another text.
    const bool free = offer_.price() < 1;
    cost_diamond->setVisible(!mall::isForMoney(row));
    cost_rmb->setVisible(mall::isForMoney(row));
    Price->setString("%d", offer_.price());
    NodeCost->setVisible(!free);
    lblBuyBtn->setString(textOf(free ? "SIEGELORD_CITY_TASK_LINGQU" : "MALL_BUY"));

    fillList<BagGiftOpenInfoCCB>(*BoxItems, mall::contentsOf(item.id),
                                 [](BagGiftOpenInfoCCB& cell, const RewardItem& reward) { cell.setData(reward, true); },
                                 {.flow = Flow::Grid, .gap = 15, .columns = 4, .columnGap = 6});
    setVisible(true);
    stage::skipSecondTap();
}

void MallBuyBox::QueDing() {
    // The box closes whatever the checks below decide. They still read offer_, so dismiss() must
    // leave this object alive.
    dismiss();
    const MallTableData* row = offer_.row();
    if (!row || !vipFrom(row->vipLevel, "VIP_NUT_ENOUGH")) return;
    // Only the packs tab is checked for being sold out. A row sold for money goes to the payment
    // with its recharge kind; the rest need enough in the purse for one.
    if (row->tab == mall::Packs && offer_.isSoldOut()) toast("MALL_BUGCOUNT_LIMIT");
    else if (mall::isForMoney(*row)) doBuy(CHONGZHI_TYPE{row->rechargeKind}, offer_.price());
    else if (canAfford(offer_, 1)) offer_.order(1);
}
