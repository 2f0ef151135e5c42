// The mining shop.
#include "Classes/GameMain/Estate/CollectStone/mining.h"

#include "Classes/GameMain/kit/CoveringPage.h"
#include "Classes/GameMain/kit/Items/Purse.h"
#include "Classes/GameMain/kit/Payment/SaleMall.h"
#include "Classes/GameMain/scene/messages/Estate.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/public/RoleAssist.h"

// What the shared shop code needs to know about this shop: its tables, requests, prices and texts.
// SaleMall and SaleCell take it as a template argument, so the names of the members are part of
// their contract.
struct MiningSale {
    using Goods = CrossMiningMallItemTableData;
    using Renewal = CrossMiningMallRefreshTableData;
    using Buy = STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_REQUEST;
    using Renew = STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MALL_DATA_REQUEST;

    // Goods and coins are read from the state at each call; one reply writes both, so they belong
    // together.
    static const CSFamilyerMall& mall() { return role<MiningState>().mall; }
    static int coins() { return role<MiningState>().coins; }
    static int luck(int purchases) { return RoleAssist::calculateXingyunzhiFromCrossMiningBuyCount(purchases); }
    static int price(int goodsId, int percent) { return RoleAssist::getCrossMiningBuyNeedCoinNum(goodsId, percent); }
    // Follows the VIP level at the time of the call, so a rise counts without reopening the shop.
    static int renewals() { return mining::mallRenewals(Role::self()->GetRoleValue(RV_VIP)); }

    static constexpr ConsumeTipsType question{22};
    static constexpr const char* tooFewCoins = "CollectNotEnough";
    static constexpr const char* freeRenewal = "COLLECTSONE_MALL_REFRESH_CONFIRM_FREE";

    // In the cells
    static constexpr const char *count = "num", *signs[] = {"icon3", "icon2", "icon1"};
    static constexpr int discounts[] = {70, 80, 90};
    static constexpr bool namesHaveColours = true;
};
static const ConsumeKinds questions{renewalQuestion<MiningSale>()};

class CollectStoneMallCCB : public Screen<CollectStoneMallCCB, SaleCell<MiningSale>> {};
SCREEN(CollectStoneMallCCB)

class CollectStoneMall : public Screen<CollectStoneMall, CoveringPage<Covers::Bar, SaleMall<MiningSale, CollectStoneMallCCB>>> {
public:
    static void describe(Spec& s) {
        // This describe hides the one of the base, so the shared taps and replies have to be added
        // by hand.
        SaleMall::describe(s);
        s.click("menuCallbackReturn", &Self::leave, "miBack")
            .reply(&Self::bought)
            .hear(miningMallChanged, &Self::refresh)
            .hear(dayChanged, &Self::show);
    }
    void show();

private:
    void updateRoleInfo() override;
    // Goes back through the usual entrance, which tests level and guild again and asks for new
    // miners.
    void leave() { mainScene().getMiningReq(); }
    void bought(const STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_RESPONSE&);

    Purse purse_{*this};
};
SCREEN(CollectStoneMall)

void GameMainScene::enterStoneStore() {
    if (auto* s = page<CollectStoneMall>()) {
        s->setVisible(true);
        s->show();
    }
}

void CollectStoneMall::show() {
    // Clears the shop before asking, so that old goods are not on offer meanwhile. The reply is
    // stored and announced as miningMallChanged, and refresh then fills the shop. A new day takes
    // the same way.
    showNothing();
    mainScene().getStoreInfo();
}

void CollectStoneMall::updateRoleInfo() {
    SaleMall::updateRoleInfo();
    purse_.show();
}

void CollectStoneMall::bought(const STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_RESPONSE& r) {
    sold(r.mallItemId, r.success);
    // Asked after a failed purchase too, so that goods and coins always come from the server and
    // are not reckoned here.
    mainScene().getStoreInfo();
}
