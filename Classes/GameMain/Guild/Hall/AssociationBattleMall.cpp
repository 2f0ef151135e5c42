// The guild's mall: six goods for ingots, silver or guild coins, and a new draw for ingots.
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"

constexpr ConsumeTipsType refreshGuildMall{21};

class AssociationBattleMallCCB : public Screen<AssociationBattleMallCCB> {
public:
    static void describe(Spec& s) { s.click("HeadClick", &Self::HeadClick, "Head").click("BuyBtnClick", &Self::buy, "BuyBtn"); }
    void show(const CSFamilyerMallItem&);
    bool offers(int goodsId) const { return isVisible() && offer_.mallItemId == goodsId; }
    void playFlyEffect();

private:
    const FamilyMallItemTableData* goods() const { return FamilyMallItemTableData::getById(offer_.mallItemId); }
    int price() const { return RoleAssist::getFamilyBuyNeedCoinNum(offer_.mallItemId, offer_.pricePercent); }
    void HeadClick();
    void buy();

    CSFamilyerMallItem offer_;
    BIND(Sprite, icon)
    BIND(Label, Name, Price, Num)
    BIND(Node, rmb, yinbi, juntuanbi)
    BoundList<Node> sales{*this, "SaleImage%d", 1, 3};
};
SCREEN(AssociationBattleMallCCB)

class AssociationBattleMall : public Screen<AssociationBattleMall> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackReturn", &Self::leave, "miBack")
            .click("menuCallbackRefreshExchange", &Self::askToRefresh)
            .reply(&Self::bought)
            .hear(roleValueChanged, &Self::updateRoleInfo)
            .hear(guildChanged, &Self::refresh);
    }
    void show();

private:
    void refresh();
    void updateRoleInfo();
    void leave() { mainScene().enterAssociationLayer(); }
    void askToRefresh();
    void confirmRefresh(bool);
    void bought(const STRUCT_NCS_FAMILY_BUY_RESPONSE&);

    BoundList<AssociationBattleMallCCB> cells{*this, "item%d", 1, 6};
    BIND(Label, currentXingyunzhi, lblJuntuanbi)
    BIND(Node, noItemsTip)
};
SCREEN(AssociationBattleMall)

void GameMainScene::enterAssociationMall() {
    if (auto* s = page<AssociationBattleMall>()) {
        s->show();
        uncover(*s, Page::GuildMall);
    }
}

void AssociationBattleMall::show() {
    for (const auto& cell : cells) cell->setVisible(false);
    updateRoleInfo();
    request(STRUCT_NC_FAMILY_ASK_MALL_DATA{}, {.wait = true});
}

// ---- Rules

static const CSFamilyerMall& mall() { return role<RoleGuild>().mall; }
static int refreshLimit() { return RoleAssist::getFamilyMallRefreshTimes(Role::self()->GetRoleValue(RV_VIP)); }

static const FamilyMallRefreshTableData* nextRefresh() {
    return mall().refreshCount < INT_MAX ? FamilyMallRefreshTableData::getById(mall().refreshCount + 1) : nullptr;
}

// ---- How it draws itself

void AssociationBattleMall::refresh() {
    int filled = 0;
    for (const CSFamilyerMallItem& offer : mall().items)
        if (offer.bought != 1 && filled < cells.size()) cells[filled++]->show(offer);
    for (int i = 0; i < cells.size(); ++i) cells[i]->setVisible(i < filled);
    noItemsTip->setVisible(filled == 0);
    updateRoleInfo();
}

void AssociationBattleMall::updateRoleInfo() {
    currentXingyunzhi->setString("%d%%", RoleAssist::calculateFamilyXingyunzhiFromFamilyBuyCount(mall().buyCount));
    lblJuntuanbi->setString("%d", role<RoleGuild>().guildCoins);
}

void AssociationBattleMallCCB::show(const CSFamilyerMallItem& offer) {
    offer_ = offer;
    const ItemTableData* item = goods() ? ItemTableData::getById(goods()->itemId) : nullptr;
    if (!item) return;
    initItemIconWithID(*icon, item->id);
    Name->setString(item->name);
    Price->setString("%d", price());
    Num->setString("%d", goods()->count);
    for (int i = 0; const int percent : {10, 50, 80}) sales[i++]->setVisible(offer.pricePercent == percent);
    rmb->setVisible(goods()->currency == guilds::Ingots);
    yinbi->setVisible(goods()->currency == guilds::Silver);
    juntuanbi->setVisible(goods()->currency == guilds::Coins);
}

void AssociationBattleMallCCB::playFlyEffect() {
    if (!goods() || !icon->getParent()) return;
    mainScene().flyAnimation_RewardItem({DropKind::Item, goods()->itemId, goods()->count},
                                        icon->getParent()->convertToWorldSpace(icon->getPosition()));
}

static void fillRefreshQuestion(ConsumeGroup& group, const Pay&) {
    const FamilyMallRefreshTableData* next = nextRefresh();
    group.setVisible(next);
    if (!next) return;
    const bool free = next->price <= 0;
    group.label("juntuanMallRefresh")
        .setString(textOf(free ? "ASSOCIATION_MALL_REFRESH_CONFIRM_FREE" : "ASSOCIATION_MALL_REFRESH_CONFIRM"));
    group.at("juntuanMallRefresh_node").setVisible(!free);
    group.label("juntuanMallRefresh_diamondNum").setString("%d", next->price);
    group.label("juntuanMallTimes")
        .setString(textOf("ASSOCIATION_MALL_REFRESH_CONFIRM_TIMES", mall().refreshCount, refreshLimit()));
}
static const ConsumeKinds questions{
    {.kind = refreshGuildMall, .group = "GuildHallQuestions.mallRefresh", .fill = fillRefreshQuestion}};

// ---- What each tap does

void AssociationBattleMallCCB::HeadClick() {
    if (goods()) mainScene().enterItemInfo(goods()->itemId, 1, 1);
}

static bool canPay(int currency, int price) {
    if (currency == guilds::Ingots) return holds(RV_YUANBAO, price);
    if (currency == guilds::Silver) return holds(RV_SILVER, price, "ASSOCIATION_MALL_BUY_GOLD_NOT_ENOUGH");
    if (currency != guilds::Coins || role<RoleGuild>().guildCoins >= price) return true;
    toast("ASSOCIATION_MALL_BUY_JUNTUANBI_NOT_ENOUGH");
    return false;
}

void AssociationBattleMallCCB::buy() {
    if (!goods()) return;
    const ItemTableData* item = ItemTableData::getById(goods()->itemId);
    const bool eachTakesAPlace = item && item->bagPlace == 1;
    if (bagRoom(eachTakesAPlace ? goods()->count : 1) && canPay(goods()->currency, price()))
        request(STRUCT_NCS_FAMILY_BUY_REQUEST{offer_.mallItemId},
                {.wait = true, .once = true, .log = "SendData NCS_FAMILY_BUY Error!"});
}

void AssociationBattleMall::askToRefresh() {
    constexpr int mallRefreshes = 6;    // among what VIP levels allow
    const FamilyMallRefreshTableData* next = nextRefresh();
    const int betterVip = Role::self()->getVipLvByType(mallRefreshes);
    if (!next) toast("ASSOCIATION_MALL_REFRESH_MAX");
    else if (mall().refreshCount < refreshLimit())
        pay({.kind = refreshGuildMall, .amount = next->price}, {this, &Self::confirmRefresh});
    else if (betterVip >= 0) mainScene().enterMall_VIPLow_tip(betterVip);
    else toast("ASSOCIATION_MALL_REFRESH_NEED_MORE_VIP");
}

void AssociationBattleMall::confirmRefresh(bool) {
    const FamilyMallRefreshTableData* next = nextRefresh();
    if (!next) toast("ASSOCIATION_MALL_REFRESH_MAX");
    else if (mall().refreshCount >= refreshLimit()) toast("ASSOCIATION_MALL_REFRESH_NEED_MORE_VIP");
    else if (holds(RV_YUANBAO, next->price, "PVP_TOWER_NO_YUANBAO"))
        request(STRUCT_NC_FAMILY_REFRESH_MALL_DATA{}, {.wait = true, .once = true});
}

// ---- What each reply does

void AssociationBattleMall::bought(const STRUCT_NCS_FAMILY_BUY_RESPONSE& r) {
    toast(r.success ? "ASSOCIATION_MALL_BUY_SUCCESS" : "ASSOCIATION_MALL_BUY_FAIL");
    const auto cell = std::ranges::find_if(cells, [&](const auto& c) { return c->offers(r.mallItemId); });
    if (r.success && cell != cells.end()) (*cell)->playFlyEffect();
}

static void goodsCame(const STRUCT_NS_FAMILY_ASK_MALL_DATA& r) {
    role<RoleGuild>().guildCoins = r.guildCoins;
    role<RoleGuild>().mall = r.mall;
}
static void refreshed(const STRUCT_NS_FAMILY_REFRESH_MALL_DATA& r) {
    if (r.result == 0) goodsCame(r.data);
}
static const ModelRows stored{goodsCame, refreshed};

static void showGoods(const STRUCT_NS_FAMILY_ASK_MALL_DATA&) { broadcast(guildChanged); }
static void showRefreshed(const STRUCT_NS_FAMILY_REFRESH_MALL_DATA& r) {
    if (!passed(r.result, {otherwise("FAMILY_MALL_REFRESH_FAILURE")})) return;
    toast("FAMILY_MALL_REFRESH_SUCCESS");
    broadcast(guildChanged);
}
static const SceneRows shown{showGoods, showRefreshed};
