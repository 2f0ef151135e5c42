// Sells one more reset of the tower in which the player is.
#include "Classes/Core/role/RoleTowerClimb.h"
#include "Classes/GameMain/Pvp/TowerPvp/towerclimb.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"

// Two ways of opening lead through offer, which fills in price and count before the dialog is
// shown. The tower is not handed over: the OK tap reads it from RoleTowerClimb, and its reset
// limit from climbOf.
class TowerPvpAdd : public Screen<TowerPvpAdd, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackOk", &Self::menuCallbackOk)
            .click("menuCallbackCancel", &Self::dismiss)
            .click("closeBtnClick", &Self::dismiss);
    }
    void setCost(int price, int count) {
        lblCost->setString("%d", price);
        lblCount->setString("%d", count);
    }

private:
    void loaded() override { setOperatorState(); }
    void menuCallbackOk();

    BIND(Label, lblCost, lblCount)
};
SCREEN(TowerPvpAdd)

static void offer(int layer, int price, int count) {
    if (auto* s = mainScene().pop<TowerPvpAdd>(layer)) {
        s->setCost(price, count);
        s->setVisible(true);
    }
}
// Count and price change places on the way to offer, which takes the price first.
void GameMainScene::enterPvpTowerAddTimes(int count, int price) { offer(1, price, count); }
void GameMainScene::enterTowerPvpadd(int price) {
    const Climb climb = climbOf(role<RoleTowerClimb>().tower);
    // With 5 for sale and 2 bought, the dialog shows 3.
    offer(2, price, climb.forSale - climb.bought);
}

void TowerPvpAdd::menuCallbackOk() {
    dismiss();
    const int tower = role<RoleTowerClimb>().tower;
    // TowerPvpLayer::offerReset opens the dialog with zeros when nothing is for sale, and OK then
    // ends in this toast instead of a request.
    if (climbOf(tower).forSale == 0) return toast("TOWER_BUY_NEED_VIP");
    const Ask ask{.wait = true, .once = true, .id = towers::tower(tower).ask.buyReset};
    if (tower == 0) request(STRUCT_NCS_ROLE_BUG_PVP_TOWER_RESET_COUNT_REQUEST{}, ask);
    else request(STRUCT_NCS_ROLE_BUG_PVP_NEW_TOWER_RESET_COUNT_REQUEST{}, ask);
}
