/*
 * Lets the player give straw and other goods for what the event offers. The shop fills one cell
 * for each offer in the role's strawOffers, and each cell keeps its own copy, from which its
 * buttons work. A tap on exchange passes through bag room, times left and goods held before the
 * main scene opens its question. When the server answers an exchange, the open shop draws itself
 * anew. Apart from this path, askForOneExchange() opens a smaller window that sends a single
 * exchange by itself.
 */
#include "Classes/GameMain/Activity/Games/StrawShop.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StrawBoatRules.h"

// Counted in the bag at each call, so shop and question see the present number.
static int strawHeld() { return Role::self()->GetItemCountByItemId(strawBoats::straw); }

class Activitycaochuanduihuanccb : public Screen<Activitycaochuanduihuanccb> {
public:
    static void describe(Spec& s) {
        s.click("duihuanClick", &Self::exchange, "duihuan")
            .click("icon1Click", &Self::explainCost, "icon1")
            .click("icon3Click", &Self::explainGain, "icon3");
    }
    void setData(const DaoCaoExchangeInfo&);

private:
    void exchange();
    void explainCost() { mainScene().enterItemInfoSecondPop(offer_.costItemId); }
    void explainGain() { mainScene().enterItemInfoSecondPop(offer_.gainItemId); }

    // A copy, for the taps come after setData() has returned its reference.
    DaoCaoExchangeInfo offer_;
    BIND(MenuItemImage, icon1, icon3)
    BIND(Label, name1, name3, shuliang1, shuliang3, shengyushuliang, LV)
    BIND(Node, duihuanNode, LVlimit)
};
SCREEN(Activitycaochuanduihuanccb)

class Activitycaochuanduihuan : public Screen<Activitycaochuanduihuan, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::dismiss).reply(&Self::exchanged); }
    void show();

private:
    void loaded() override { setOperatorState(); }
    // Fills the whole list again and not one cell, since times left and the straw held are both
    // drawn by show().
    bool exchanged(const STRUCT_ACTIVITY_DAOCAOREN_EXCHANGE_RES&) {
        show();
        return false;    // the goods pop up, too
    }

    BIND(NewScrollViewV2, liebiao)
    BIND(Label, num)
};
SCREEN(Activitycaochuanduihuan)

void GameMainScene::enterBorrowExchange() {
    if (auto* s = pop<Activitycaochuanduihuan>(1)) {
        s->show();
        s->setVisible(true);
    }
}

// ---- How they draw themselves

void Activitycaochuanduihuan::show() {
    fillList<Activitycaochuanduihuanccb>(*liebiao, role<RoleGameEvents>().strawOffers, &Activitycaochuanduihuanccb::setData);
    num->setString("%d", strawHeld());
}

void Activitycaochuanduihuanccb::setData(const DaoCaoExchangeInfo& offer) {
    offer_ = offer;
    // Serves both sides of the offer. An item without a row leaves icon and name as they were,
    // while the counts below are set in any case.
    const auto showThing = [](MenuItemImage& icon, Label& name, int item) {
        const ItemTableData* row = ItemTableData::getById(item);
        if (!row) return;
        dressButtonAsItem(icon, item);
        name.setString(row->name);
    };
    showThing(*icon1, *name1, offer.costItemId);
    showThing(*icon3, *name3, offer.gainItemId);
    shuliang1->setString("%d", offer.costCount);
    shuliang3->setString("%d", offer.gainCount);
    shengyushuliang->setString("%d", offer.timesLeft);
    // The level itself is enough: at level 30 an offer for 30 is open, at 29 it is not. Of the two
    // nodes exactly one shows, so the button and the level limit never stand together.
    const bool grown = Role::self()->GetRoleValue(RV_LEVEL) >= offer.level;
    duihuanNode->setVisible(grown);
    LVlimit->setVisible(!grown);
    LV->setString("%d", offer.level);
}

// The first test that fails ends it, so the player hears of one obstacle at a time. Nothing is
// sent from here; the offer is only handed on, with its id and the times left.
void Activitycaochuanduihuanccb::exchange() {
    if (!bagRoom(1)) return;
    if (offer_.timesLeft <= 0) return toast("EXCHANGE_NOTENOUGH");
    // The cost may be any item, so this asks for costItemId and not for straw.
    if (holdsItems(offer_.costItemId, offer_.costCount, "ACTIVITY_MALL_HAVE_NOT_THING"))
        mainScene().openCaochuanTip(offer_.costItemId, offer_.gainItemId, offer_.costCount, offer_.gainCount, offer_.timesLeft,
                                    offer_.exchangeId);
}

// ================================================================ One exchange at a time

class Activitycaochuanduihuantip : public Screen<Activitycaochuanduihuantip, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("queding", &Self::confirm).click("quxiao", &Self::dismiss).click("guanbi", &Self::dismiss);
    }
    void setData(const DaoCaoExchangeInfo&);

private:
    void loaded() override { setOperatorState(); }
    void confirm();

    DaoCaoExchangeInfo offer_;
    BIND(Label, item1, item_2)
};
SCREEN(Activitycaochuanduihuantip)

void askForOneExchange(const DaoCaoExchangeInfo& offer) {
    if (auto* s = mainScene().pop<Activitycaochuanduihuantip>(2, -1)) {
        s->setData(offer);
        s->setVisible(true);
    }
}

// An item without a row gives an empty name but keeps its count: 3 of them read " x3".
static std::string nameAndCount(int item, int count) {
    const ItemTableData* row = ItemTableData::getById(item);
    return format("%s x%d", row ? row->name : "", count);
}

void Activitycaochuanduihuantip::setData(const DaoCaoExchangeInfo& offer) {
    offer_ = offer;
    // Here the first label is the gain and the second the cost. In the cells of the shop it is the
    // other way round, where icon1 and name1 belong to the cost.
    item1->setString(nameAndCount(offer.gainItemId, offer.gainCount));
    item_2->setString(nameAndCount(offer.costItemId, offer.costCount));
}

// Looks again before sending, first at the times left and then at the straw. Holding exactly the
// cost is enough: 20 straw pay for 20. One exchange is sent at a time, and the window closes
// whether it was sent or refused.
void Activitycaochuanduihuantip::confirm() {
    if (offer_.timesLeft < 1) toast("EXCHANGE_NOTENOUGH");
    else if (strawHeld() < offer_.costCount) toast("DAOCAO_NOTENOUGH");
    else mainScene().exchangeDaocao(offer_.exchangeId, 1);
    dismiss();
}
