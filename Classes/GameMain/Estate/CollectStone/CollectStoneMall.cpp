// The mining shop: six goods for ingots, silver or ore, and a new draw for ingots.
#include "Classes/GameMain/Estate/CollectStone/mining.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/messages/Estate.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/DropKind.h"

constexpr ConsumeTipsType refreshMiningMall{22};
enum { Ingots, Silver, Ore };

class CollectStoneMallCCB : public Screen<CollectStoneMallCCB> {
public:
    static void describe(Spec& s) { s.click("HeadClick", &Self::explain, "Head").click("BuyBtnClick", &Self::buy, "BuyBtn"); }
    void show(const CSCrossMiningMallItem&);
    bool offers(int goodsId) const { return isVisible() && offer_.mallItemId == goodsId; }
    void playFlyEffect();

private:
    const CrossMiningMallItemTableData* goods() const { return CrossMiningMallItemTableData::getById(offer_.mallItemId); }
    int price() const { return RoleAssist::getCrossMiningBuyNeedCoinNum(offer_.mallItemId, offer_.pricePercent); }
    void explain();
    void buy();

    CSCrossMiningMallItem offer_;
    BIND(Sprite, icon)
    BIND(Label, Name, Price, num)
    BoundList<Node> sales{*this, "SaleImage%d", 1, 3};
    BoundList<Node> coins{*this, "icon%d", 1, 3};
};
SCREEN(CollectStoneMallCCB)

class CollectStoneMall : public Screen<CollectStoneMall> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackReturn", &Self::leave, "miBack")
            .click("menuCallbackRefreshExchange", &Self::askToRefresh)
            .reply(&Self::bought)
            .hear(roleValueChanged, &Self::updateRoleInfo)
            .hear(miningMallChanged, &Self::refresh);
    }
    void show();

private:
    void refresh();
    void updateRoleInfo();
    void leave() { mainScene().getMiningReq(); }
    void askToRefresh();
    void confirmRefresh();
    bool mayRefresh() const;
    void bought(const STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_RESPONSE&);

    BoundList<CollectStoneMallCCB> cells{*this, "item%d", 1, 6};
    BIND(Label, HeroAbility, lblGold, lblYuanbao, lblJuntuanbi, currentXingyunzhi)
    BIND(Node, noItemsTip)
};
SCREEN(CollectStoneMall)

void GameMainScene::enterStoneStore() {
    if (auto* s = page<CollectStoneMall>()) {
        s->setVisible(true);
        s->show();
        showBar(false);
        showMenu(true);
    }
}

void CollectStoneMall::show() {
    for (const auto& cell : cells) cell->setVisible(false);
    noItemsTip->setVisible(false);
    updateRoleInfo();
    mainScene().getStoreInfo();
}

// ---- Rules

static const CSCrossMiningMall& mall() { return role<MiningState>().mall; }

static int refreshLimit() {
    const VipTableData* vip = VipTableData::getById(Role::self()->GetRoleValue(RV_VIP));
    return vip ? vip->stoneMallRefreshes : 0;
}

static const CrossMiningMallRefreshTableData* nextRefresh() {
    return mall().refreshCount < INT_MAX ? CrossMiningMallRefreshTableData::getById(mall().refreshCount + 1) : nullptr;
}

// ---- How it draws itself

void CollectStoneMall::refresh() {
    int filled = 0;
    for (const CSCrossMiningMallItem& offer : mall().items)
        if (offer.bought != 1 && filled < cells.size()) cells[filled++]->show(offer);
    for (int i = 0; i < cells.size(); ++i) cells[i]->setVisible(i < filled);
    noItemsTip->setVisible(filled == 0);
    updateRoleInfo();
}

void CollectStoneMall::updateRoleInfo() {
    const Role& player = *Role::self();
    HeroAbility->setString("%d", player.getFightPoint());
    lblGold->setString("%d", player.GetRoleValue(RV_SILVER));
    lblYuanbao->setString("%d", player.GetRoleValue(RV_YUANBAO));
    lblJuntuanbi->setString("%d", role<MiningState>().coins);
    currentXingyunzhi->setString("%d%%", RoleAssist::calculateXingyunzhiFromCrossMiningBuyCount(mall().buyCount));
}

void CollectStoneMallCCB::show(const CSCrossMiningMallItem& offer) {
    offer_ = offer;
    const ItemTableData* item = goods() ? ItemTableData::getById(goods()->item) : nullptr;
    if (!item) return;
    initItemIconWithID(*icon, item->id);
    Name->setString(item->name);
    Price->setString("%d", price());
    num->setString("%d", goods()->count);
    for (int i = 0; const int percent : {70, 80, 90}) sales[i++]->setVisible(offer.pricePercent == percent);
    for (int i = 0; const int currency : {Ore, Silver, Ingots}) coins[i++]->setVisible(goods()->currency == currency);
}

void CollectStoneMallCCB::playFlyEffect() {
    if (!goods() || !icon->getParent()) return;
    mainScene().flyAnimation_RewardItem({DropKind::Item, goods()->item, goods()->count},
                                        icon->getParent()->convertToWorldSpace(icon->getPosition()));
}

static void fillRefreshQuestion(ConsumeGroup& group, const Pay&) {
    const auto* next = nextRefresh();
    group.setVisible(next);
    if (!next) return;
    const bool free = next->price <= 0;
    group.label("juntuanMallRefresh")
        .setString(textOf(free ? "COLLECTSONE_MALL_REFRESH_CONFIRM_FREE" : "ASSOCIATION_MALL_REFRESH_CONFIRM"));
    group.at("juntuanMallRefresh_node").setVisible(!free);
    group.label("juntuanMallRefresh_diamondNum").setString("%d", next->price);
    group.label("juntuanMallTimes")
        .setString(textOf("ASSOCIATION_MALL_REFRESH_CONFIRM_TIMES", mall().refreshCount, refreshLimit()));
}
static const ConsumeKinds questions{
    {.kind = refreshMiningMall, .group = "MiningQuestions.mallRefresh", .fill = fillRefreshQuestion}};

// ---- What each tap does

void CollectStoneMallCCB::explain() {
    if (goods()) mainScene().enterItemInfo(goods()->item, 1, 1);
}

static bool canPay(int currency, int price) {
    if (currency == Ingots) return holds(RV_YUANBAO, price);
    if (currency == Silver) return holds(RV_SILVER, price, "ASSOCIATION_MALL_BUY_GOLD_NOT_ENOUGH");
    if (role<MiningState>().coins >= price) return true;
    toast("CollectNotEnough");
    return false;
}

void CollectStoneMallCCB::buy() {
    if (!goods()) return;
    const ItemTableData* item = ItemTableData::getById(goods()->item);
    const bool eachTakesAPlace = item && item->bagPlace == 1;
    if (bagRoom(eachTakesAPlace ? goods()->count : 1) && canPay(goods()->currency, price()))
        request(STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_REQUEST{offer_.mallItemId}, {.wait = true, .once = true});
}

bool CollectStoneMall::mayRefresh() const {
    if (nextRefresh() && mall().refreshCount < refreshLimit()) return true;
    toast(nextRefresh() ? "ASSOCIATION_MALL_REFRESH_NEED_MORE_VIP" : "ASSOCIATION_MALL_REFRESH_MAX");
    return false;
}

void CollectStoneMall::askToRefresh() {
    if (mayRefresh()) pay({.kind = refreshMiningMall, .amount = nextRefresh()->price}, {this, &Self::confirmRefresh});
}

void CollectStoneMall::confirmRefresh() {
    if (mayRefresh() && holds(RV_YUANBAO, nextRefresh()->price, "PVP_TOWER_NO_YUANBAO"))
        request(STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MALL_DATA_REQUEST{}, {.wait = true, .once = true});
}

// ---- What each reply does

void CollectStoneMall::bought(const STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_RESPONSE& r) {
    toast(r.success ? "ASSOCIATION_MALL_BUY_SUCCESS" : "ASSOCIATION_MALL_BUY_FAIL");
    const auto cell = std::ranges::find_if(cells, [&](const auto& c) { return c->offers(r.mallItemId); });
    if (r.success && cell != cells.end()) (*cell)->playFlyEffect();
    mainScene().getStoreInfo();
}
