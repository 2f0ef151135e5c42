// Offers of the mall's cards: two pop-ups for a new player's first days, and the value month card of the hub.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"

// ================================================================ The pop-ups

struct CardOffer {
    // Handed to doBuy() when the button is tapped.
    CHONGZHI_TYPE kind;
    const char* stage;    // the member on which its figure stands
    int figure;
    // Functions and not values, because the offers are compile-time constants while the end and
    // the purchase are known only in the running game. Both are asked again at each refresh().
    int64_t (*end)();
    bool (*bought)();
};

// The whole behaviour of both pop-ups; a subclass adds only its own name and its offer. The offer
// is a template argument by reference, so it must be an object with static storage, like the two
// constants below.
template<class S, const CardOffer& offer> class CardOfferPopUp : public Screen<S, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("CloseClick", &CardOfferPopUp::close)
            .click("getBtnClick", &CardOfferPopUp::getBtnClick, "getBtn")
            .hear(activityRecordChanged, &CardOfferPopUp::refresh);
    }

private:
    void loaded() override {
        // Done once on loading and not in refresh(), which runs many times and would add the
        // figure again.
        addFigure(*stage, offer.figure);
        refresh();
    }

    void refresh() {
        // The end itself no longer counts: with an end of 1000 the offer runs at 999 and is over
        // at 1000.
        const bool runs = offer.end() > TimeOffSetManager::getServerUTCSecond();
        NodeGotSSR->setVisible(offer.bought());
        NodeToGetSSR->setVisible(!offer.bought());
        getBtn->setEnabled(runs);
        // When the countdown runs out it calls refresh() again, which then finds the offer over,
        // disables the button and writes the clock text for 0.
        if (runs) countdown(*Time, offer.end(), clockText, {this, &CardOfferPopUp::refresh});
        else Time->setString(clockText(0));
    }

    void close() { this->dismiss(); }
    // The pop-up is dismissed before the payment starts. The kind comes from the static offer and
    // not from a member, so it does not depend on the screen still being there.
    void getBtnClick() {
        close();
        doBuy(offer.kind);
    }

    // Bound by hand because the member's name differs from offer to offer.
    Bound<Node> stage{*this, offer.stage};
    BIND(Node, NodeGotSSR, NodeToGetSSR)
    BIND(MenuItem, getBtn)
    BIND(Label, Time)
};

// It sells the same kind as the value month card's panel further down.
static constexpr CardOffer monthCard{mall::monthCard.kind, "SpineHero", 50407, monthCardOfferEnd,
                                     [] { return role<RoleShops>().monthCard.bought; }};
class Activity_SuperMonthNew : public CardOfferPopUp<Activity_SuperMonthNew, monthCard> {};
SCREEN(Activity_SuperMonthNew)

static constexpr CardOffer lifeCard{mall::lifetimeCard.kind, "NodeNpc", 50504, lifeCardOfferEnd,
                                    [] { return role<RoleShops>().lifeCard.bought; }};
class Activity_SuperKind : public CardOfferPopUp<Activity_SuperKind, lifeCard> {};
SCREEN(Activity_SuperKind)

void GameMainScene::enterActivity_SuperMonthNew() { showLocked<Activity_SuperMonthNew>(1); }
void GameMainScene::enterActivity_SuperKind() { showLocked<Activity_SuperKind>(1); }

// ================================================================ The value month card

class Activity_chaozhiyueka : public Screen<Activity_chaozhiyueka>, public HubPanel {
public:
    static void describe(Spec& s) { s.click("rechargeBtnClick", &Self::rechargeBtnClick, "rechargeBtn"); }

private:
    void open(ActivityChooseCCB_Type) override { redraw(); }
    void redraw() override {
        // Three outcomes: buyable shows the offer and its button; not buyable while the event is
        // open shows the bought mark; not buyable with the event closed shows neither. Not being
        // buyable alone is therefore not taken as bought.
        const bool buyable = Role::self()->canBuyChaojiyueka();
        nodeBought->setVisible(!buyable && isNoticedOpen(EventType::ValueMonthCard));
        goumai->setVisible(buyable);
        rechargeBtn->setVisible(buyable);
    }

    void rechargeBtnClick() {
        // Asked again at the tap, since the button only reflects the last redraw.
        if (Role::self()->canBuyChaojiyueka()) doBuy(mall::monthCard.kind);
    }

    BIND(Node, goumai, rechargeBtn, nodeBought)
};
SCREEN(Activity_chaozhiyueka)

static void valueRunCame(const STRUCT_NCS_ACTIVITY_GET_CHAOZHIYUEKA_INFO_RESULT& r) {
    role<RoleRechargeEvents>().superMonthCardInfo = r;
}
// The message is left unread here, as valueRunCame() does the storing. This only tells the
// screens, and the two card pop-ups above refresh on the same broadcast.
static void showValueRun(const STRUCT_NCS_ACTIVITY_GET_CHAOZHIYUEKA_INFO_RESULT&) { broadcast(activityRecordChanged); }

static const HubPanels panels{{HubEntry::ValueMonthCard, newPanel<Activity_chaozhiyueka>}};
// One message has a handler in each list: this one keeps the data, the next one tells the scene.
static const ModelRows stored{valueRunCame};
static const SceneRows shown{showValueRun};
