// The gift for the first payment: the pop-up sells the smallest offer, and then gives. The event hub embeds it, too.
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/names/HubEntry.h"
#include "protocol/offer.h"

// One class serves as pop-up and as panel of the event hub. Both are filled from the same record;
// embed turns an instance into a panel, and shownInHub tells later which of the two a tap or
// message concerns.
class Activity_shouchong : public Screen<Activity_shouchong, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OnCloseBtnClick", &Self::close, "close_btn")
            .click("OnBuyBtnClick", &Self::buy, "buy_btn")
            .click("OnGetBtnClick", &Self::take, "get_btn")
            .hear(activityRecordChanged, &Self::setData)
            .hear(paymentEnded, &Self::leaveHub);
    }
    void setData();
    void embed();

private:
    void loaded() override;
    void buy();
    void take();
    void close();
    void leaveHub();

    BIND(Node, NodeSpine, buy_btn, get_btn, close_btn)
    BoundList<CommItemCCB> gift{*this, "item%d", 1, 5}, byMail{*this, "item%d", 6, 7};
};
SCREEN(Activity_shouchong)

void GameMainScene::enterFirstRechargeLayer() {
    if (auto* s = pop<Activity_shouchong>(1)) {
        // Set before the pop-up is made visible; embed and close switch it off again.
        s->m_bPopAction = true;
        s->setData();
        s->setVisible(true);
    }
}

static Node* newHubPanel(ActivityChooseCCB_Type) {
    auto* panel = Activity_shouchong::createInstance();
    // Must follow the creation, because embed already works on the bound close button.
    panel->embed();
    return panel;
}
static const HubPanels panels{{HubEntry::FirstRecharge, newHubPanel}};

bool calls::isFirstRechargeShown() { return shownScreen<Activity_shouchong>(); }

void Activity_shouchong::loaded() {
    constexpr int light = 245;
    setOperatorState();
    addFigure(*NodeSpine, light);
    // Fills the panel in the hub, for which newHubPanel makes no such call; the pop-up is filled
    // once more on entering.
    setData();
}

void Activity_shouchong::embed() {
    m_bPopAction = false;
    setPosition(0, 0);
    // The panel is left through the hub, so it has no close button of its own.
    close_btn->setVisible(false);
    setVisible(true);
}

void Activity_shouchong::setData() {
    showInCells(gift, drops(CMakeConfigInt::GetValueToInt("firstRechargeGifts")));
    showInCells(byMail, drops(CMakeConfigInt::GetValueToInt("firstRechargeGifts_mail_drop")));
    const FirstRechargeData& first = role<RoleEvents>().activityBlock.firstRecharge;
    // Before any payment only the buy button shows. Once firstTime is set and firstTaken is empty,
    // only the get button does. After the gift is taken both are hidden.
    buy_btn->setVisible(first.firstTime <= 0);
    get_btn->setVisible(first.firstTime > 0 && first.firstTaken.empty());
}

void Activity_shouchong::buy() {
    constexpr CHONGZHI_TYPE smallestOffer{29};
    doBuy(smallestOffer);
}

void Activity_shouchong::take() {
    // The pop-up closes before the request goes out, while the panel stays in the hub. The request
    // therefore goes through the main scene.
    if (!shownInHub<Activity_shouchong>()) close();
    mainScene().request(STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT{0}, {.wait = true, .once = true});
}

void Activity_shouchong::close() {
    m_bPopAction = false;
    dismiss();
}

// In the city the pop-up offers the gift by itself.
void Activity_shouchong::leaveHub() {
    // Compared with this instance, so a pop-up that hears the same payment doesn't send the player
    // to the main page.
    if (shownInHub<Activity_shouchong>() == this) mainScene().enterMainPage();
}

// A function of the scene rather than a reply of the screen, since take has already closed the
// pop-up when the answer comes.
static void showGift(const STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT_RTN& r) {
    if (r.result != 0) return;
    mainScene().enterGiftBagPrompt(r.rewards);
    mainScene().skipGiftBagPainting();
}

static const SceneRows shown{showGift};
