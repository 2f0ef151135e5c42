// The guild's mall.
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/GameMain/kit/Payment/SaleMall.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"

// Fits the guild's shop to the shared SaleMall. GuildSale supplies the tables, requests, prices
// and texts, and both the cell and the page are built from it. Goods and coins live in RoleGuild:
// replies are written there, and then guildChanged makes the page refresh, so the broadcast relies
// on the data being stored already.
struct GuildSale {
    using Goods = FamilyMallItemTableData;
    using Renewal = FamilyMallRefreshTableData;
    using Buy = STRUCT_NCS_FAMILY_BUY_REQUEST;
    using Renew = STRUCT_NC_FAMILY_REFRESH_MALL_DATA;

    static const CSFamilyerMall& mall() { return role<RoleGuild>().mall; }
    static int coins() { return role<RoleGuild>().guildCoins; }
    static int luck(int purchases) { return RoleAssist::calculateFamilyXingyunzhiFromFamilyBuyCount(purchases); }
    static int price(int goodsId, int percent) { return RoleAssist::getFamilyBuyNeedCoinNum(goodsId, percent); }
    static int renewals() { return RoleAssist::getFamilyMallRefreshTimes(Role::self()->GetRoleValue(RV_VIP)); }

    static constexpr ConsumeTipsType question{21};
    static constexpr const char* tooFewCoins = "ASSOCIATION_MALL_BUY_JUNTUANBI_NOT_ENOUGH";
    static constexpr const char* freeRenewal = "ASSOCIATION_MALL_REFRESH_CONFIRM_FREE";

    // In the cells
    static constexpr const char *count = "Num", *signs[] = {"rmb", "yinbi", "juntuanbi"};
    static constexpr int discounts[] = {10, 50, 80};
    static constexpr bool namesHaveColours = false;
};
static const ConsumeKinds questions{renewalQuestion<GuildSale>()};

class AssociationBattleMallCCB : public Screen<AssociationBattleMallCCB, SaleCell<GuildSale>> {};
SCREEN(AssociationBattleMallCCB)

class AssociationBattleMall : public Screen<AssociationBattleMall, SaleMall<GuildSale, AssociationBattleMallCCB>> {
public:
    static void describe(Spec& s) {
        // This describe hides the one of SaleMall, so the shared bindings exist only because it is
        // called here.
        SaleMall::describe(s);
        s.click("menuCallbackReturn", &Self::leave, "miBack").reply(&Self::bought).hear(guildChanged, &Self::refresh);
    }
    void show();

private:
    void leave() { mainScene().enterAssociationLayer(); }
    void askForNew() override;
    void bought(const STRUCT_NCS_FAMILY_BUY_RESPONSE& r) { sold(r.mallItemId, r.success); }
};
SCREEN(AssociationBattleMall)

void GameMainScene::enterAssociationMall() {
    if (auto* s = page<AssociationBattleMall>()) {
        s->show();
        uncover(*s, Page::GuildMall);
    }
}

void AssociationBattleMall::show() {
    // Goods from an earlier visit are not shown while waiting. The page fills when the reply comes
    // and guildChanged runs refresh.
    showNothing();
    request(STRUCT_NC_FAMILY_ASK_MALL_DATA{}, {.wait = true});
}

// Who has used up what his VIP level allows reads which one allows more.
void AssociationBattleMall::askForNew() {
    constexpr int mallRefreshes = 6;    // among what VIP levels allow
    // With 5 renewals allowed, a count of 5 is used up and 4 is not. If nextRenewal finds none,
    // the matter is left to SaleMall.
    const bool usedUp = nextRenewal<GuildSale>() && GuildSale::mall().refreshCount >= GuildSale::renewals();
    // A negative level means that there is nothing to recommend, either because renewals are left
    // or because the lookup gave none. SaleMall then carries on as usual.
    const int betterVip = usedUp ? Role::self()->getVipLvByType(mallRefreshes) : -1;
    if (betterVip >= 0) mainScene().enterMall_VIPLow_tip(betterVip);
    else SaleMall::askForNew();
}

// ---- What each reply does

static void goodsCame(const STRUCT_NS_FAMILY_ASK_MALL_DATA& r) {
    role<RoleGuild>().guildCoins = r.guildCoins;
    role<RoleGuild>().mall = r.mall;
}
static void refreshed(const STRUCT_NS_FAMILY_REFRESH_MALL_DATA& r) {
    // A renewal that succeeds brings the same data as a plain request and is stored the same way,
    // coins included. After a failure the old goods stay.
    if (r.result == 0) goodsCame(r.data);
}
static const ModelRows stored{goodsCame, refreshed};

// The message itself is not needed: goodsCame has put its contents into RoleGuild, where refresh
// reads them.
static void showGoods(const STRUCT_NS_FAMILY_ASK_MALL_DATA&) { broadcast(guildChanged); }
static void showRefreshed(const STRUCT_NS_FAMILY_REFRESH_MALL_DATA& r) {
    if (!passed(r.result, {otherwise("FAMILY_MALL_REFRESH_FAILURE")})) return;
    toast("FAMILY_MALL_REFRESH_SUCCESS");
    broadcast(guildChanged);
}
static const SceneRows shown{showGoods, showRefreshed};
