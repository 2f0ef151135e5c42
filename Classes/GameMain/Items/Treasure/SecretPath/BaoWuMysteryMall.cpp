// The shop of the merchant who wanders the secret path: six offers, until his time is up.
#include "Classes/Core/role/RoleRaid.h"
#include "Classes/GameMain/Items/Treasure/SecretPath/secretpath.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/SecretPathRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/RaidTables.h"

// One offer of the shop. It is refilled by setData each time the shop is drawn, and a purchase
// goes from BuyBtnClick through the question to sureCallBack.
class BaoWuMysteryMallCCB : public Screen<BaoWuMysteryMallCCB> {
public:
    static void describe(Spec& s) {
        s.click("HeadClick", &Self::HeadClick, "Head").click("BuyBtnClick", &Self::BuyBtnClick, "BuyBtn");
    }
    void setData(const CSDuoBaoShopData&, int slot);

private:
    // Null for an id the table doesn't hold, so each use tests it first.
    const TreasureMiDaoShopTableData* row() const { return TreasureMiDaoShopTableData::getById(offer_.id); }
    void HeadClick();
    void BuyBtnClick();
    void sureCallBack();

    // A copy, so a tap works with the offer last drawn here.
    CSDuoBaoShopData offer_;
    // Counted from 0, the offer's index in mysteryShop.goods; the purchase names this and not the
    // offer's id.
    int slot_ = 0;
    BIND(MenuItemImage, Head)
    BIND(MenuItem, BuyBtn)
    BIND(Label, Name, Num, Price)
    BoundList<Node> sales_{*this, "SaleImage%d", 1, 3};
};
SCREEN(BaoWuMysteryMallCCB)

class BaoWuMysteryMall : public Screen<BaoWuMysteryMall, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss, "miBack"); }
    void show();

private:
    // The clock alone is redrawn each second; the offers change only through show.
    void loaded() override { every(1, &Self::showTime); }
    void showTime() { Time->setString(clockText(merchantSecondsLeft())); }

    BIND(Label, Time)
    BoundList<BaoWuMysteryMallCCB> cells_{*this, "item%d", 1, SecretPath::offers};
};
SCREEN(BaoWuMysteryMall)

void GameMainScene::enterBaoWuMysteryMall() {
    // Opens with the offers already stored and asks for new ones, which showOffers draws when they
    // come.
    auto* s = showLocked<BaoWuMysteryMall>(1, 124);
    if (!s) return;
    s->show();
    request(STRUCT_NC_ROLE_BAOWU_MIDAO_SHOP_ASK{}, {.wait = true, .log = "SendData NCS_ROLE_BAOWU_MIDAO_SHOP_ASK Error!"});
}

// ---- How it draws itself

void BaoWuMysteryMall::show() {
    const std::vector<CSDuoBaoShopData>& offers = role<RoleRaid>().mysteryShop.goods;
    for (int slot = 0; slot < cells_.size(); ++slot) {
        // Cells beyond the list are hidden: with four offers, slots 0 to 3 are filled and the rest
        // vanish.
        cells_[slot]->setVisible(slot < std::ssize(offers));
        if (slot < std::ssize(offers)) cells_[slot]->setData(offers[size_t(slot)], slot);
    }
    showTime();
}

void BaoWuMysteryMallCCB::setData(const CSDuoBaoShopData& offer, int slot) {
    // In the order of the sale images: a discount of 5 shows SaleImage2 alone, and a value not
    // listed here shows none.
    static constexpr int discounts[] = {1, 5, 8};
    // Must come before row(), which looks up offer_.id.
    offer_ = offer;
    slot_ = slot;
    const ItemTableData* item = row() ? ItemTableData::getById(row()->itemId) : nullptr;
    if (!item) return;
    dressButtonAsItem(*Head, item->id);
    Name->setString(item->name);
    Num->setString("%d", row()->count);
    // The same calculation as in BuyBtnClick, so the price on the cell is the one asked for.
    Price->setString("%d", SecretPath::offerPrice(row()->price, offer.discount));
    BuyBtn->setEnabled(!offer.bought);
    for (int i = 0; i < sales_.size(); ++i) sales_[i]->setVisible(offer.discount == discounts[i]);
}

// ---- What each tap does

constexpr ConsumeTipsType buyOffer = 42;

// The question carries just the offer's id and the final price, so the row and item are looked up
// again for the text.
static void fillQuestion(ConsumeGroup& group, const Pay& question) {
    const auto* row = TreasureMiDaoShopTableData::getById(int(question.data.number));
    const ItemTableData* item = row ? ItemTableData::getById(row->itemId) : nullptr;
    group.complete("Mystery_Buy", question.amount);
    if (item) group.label("Mystery_Num").setString("%s x%d", item->name, row->count);
}
static const ConsumeKinds questions{{.kind = buyOffer, .group = "TreasureQuestions.Mystery_BuyItem", .fill = fillQuestion}};

void BaoWuMysteryMallCCB::HeadClick() {
    if (row()) mainScene().enterItemInfoSecondPop(row()->itemId);
}

void BaoWuMysteryMallCCB::BuyBtnClick() {
    // Bag room is checked first, then the merchant's time, and only then is the payment question
    // put.
    if (!bagRoom(1)) return;
    // Comparing with 0 is enough, as merchantSecondsLeft never goes below it.
    if (merchantSecondsLeft() == 0) toast("BAOWUMIDAO_TANSUO_SHOP_TIME");
    else if (row())
        pay({.kind = buyOffer, .amount = SecretPath::offerPrice(row()->price, offer_.discount), .data = offer_.id},
            {this, &Self::sureCallBack});
}

// Runs as the callback of pay; the purchase is requested here and not at the tap.
void BaoWuMysteryMallCCB::sureCallBack() {
    request(STRUCT_NC_ROLE_BAOWU_MIDAO_SHOP_BUY{slot_},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_BAOWU_MIDAO_SHOP_BUY Error!"});
}

// ---- What each reply does

static void showOffers(const STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_ASK&) {
    if (auto* shop = shownScreen<BaoWuMysteryMall>()) shop->show();
}

static void showPurchase(const STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_BUY& r) {
    // A merchant who has left gets a text of his own; anyRefusal covers the other failures.
    if (!passed(r.result, {{SecretPath::merchantGone, "BAOWUMIDAO_TANSUO_SHOP_TIME"}, anyRefusal})) return;
    // The reward is shown even if the shop has been closed meanwhile.
    mainScene().enterRewardItemInfo(r.reward.id, r.reward.count, false, r.reward.uuid);
    // showOffers ignores its argument and redraws from RoleRaid, where storePurchase puts this
    // same r.shop. A bought offer then has its button disabled.
    showOffers(r.shop);
}

static const SceneRows shown{showOffers, showPurchase};
