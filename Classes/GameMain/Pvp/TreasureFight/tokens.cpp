// The tokens that a raid costs: one more out of the mall. And the raid's help.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pvp/TreasureFight/treasureraid.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/MallTables.h"
#include "protocol/mall.h"

// Works out how many tokens the mall still sells today, and sells one. tokensForSale gives the
// day's limit for the player's VIP level, and tokensOnSale takes off what he has bought; the
// entrance of the raids shows the same two numbers. The pop-up shows the rest and the next price,
// and its button checks the limits before it sends the purchase.
class PvpCityNeedCZL : public Screen<PvpCityNeedCZL, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::dismiss).click("menuCallbackBuy", &Self::menuCallbackBuy);
    }
    void show();

private:
    void menuCallbackBuy();

    BIND(Label, lblPrice, times)
    BIND(Node, left)
};
SCREEN(PvpCityNeedCZL)

void GameMainScene::enterPvpCityNeedCZL() {
    if (auto* s = showLocked<PvpCityNeedCZL>(2, 1038)) s->show();
}

struct PvpCityHelp : Help<PvpCityHelp> {};
SCREEN(PvpCityHelp)

void GameMainScene::enterPvpCityHelp() {
    if (auto* s = pop<PvpCityHelp>(1, 114)) s->setVisible(true);
}

int tokensForSale() {
    const MallTableData* row = MallTableData::getById(raid::tokenInMall);
    const int limit = row ? RoleAssist::getCanBuyCountPerDay(row, Role::self()->GetRoleValue(RV_VIP)) : 0;
    // A negative limit means that there is none. Without a row in the mall the limit is 0, so
    // nothing is for sale.
    return limit < 0 ? endless : limit;
}

int tokensOnSale() {
    // The endless case is answered first, since it is a mark and not a number to subtract from.
    // Otherwise a limit of 5 with 2 bought gives 3, and the result never falls below 0.
    return tokensForSale() == endless ? endless
                                      : std::max(tokensForSale() - std::max(mall::getBuyCountPerDay(raid::token), 0), 0);
}

void PvpCityNeedCZL::show() {
    const MallTableData* row = MallTableData::getById(raid::tokenInMall);
    if (!row) return;
    // Without a limit the count would show only the mark for endless, so its node is hidden.
    left->setVisible(tokensOnSale() != endless);
    times->setString("%d", tokensOnSale());
    lblPrice->setString("%d", mall::nextPrice(*row));
}

void PvpCityNeedCZL::menuCallbackBuy() {
    const MallTableData* row = MallTableData::getById(raid::tokenInMall);
    if (!row) return;
    // The refusals up to the room in the bag leave the pop-up open; only then is it closed, and
    // the price is checked last.
    if (tokensOnSale() == 0) return toast("MALL_BUGCOUNT_LIMIT");
    if (tokensHeld() >= raid::mostTokens) return toast("CHUZHENGLING_SHANGXIAN");
    if (!bagRoom(1)) return;
    dismiss();
    if (!holds(RV_YUANBAO, mall::nextPrice(*row))) return;
    request(STRUCT_NC_MALL_BUY_ITEM{raid::tokenInMall, 1},
            {.wait = true, .once = true, .log = "SendData NCS_MALL_BUY_ITEM Error!"});
}
