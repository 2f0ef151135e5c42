// The mall's offers of ingots for money. Those with a bonus that is paid once leave the list when they are bought.
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/Shop/Mall/MallPane.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"

// Lists the offers of ingots for money, three cells to a row, and holds the invitation that leads
// there. refresh() gathers the kinds that are still available and builds the list anew, and it
// runs again whenever the activity record changes. A cell is drawn wholly from its kind: setData()
// fills in what all offers share, then showCard() adds the state of a card. The same cell is lent
// to other screens through makeRechargeOffer().
class MallRechargeItem : public Screen<MallRechargeItem> {
public:
    static void describe(Spec& s) { s.file("MallRechargeCCB").click("BuyBtnClick", &Self::buyClick, "BuyBtn"); }
    void setData(CHONGZHI_TYPE);

private:
    void showCard();
    void buyClick() { doBuy(kind_); }

    // Holds no real kind until setData(), so a cell must be filled before its button can be used.
    CHONGZHI_TYPE kind_{-1};
    BIND(MenuItem, BuyBtn)
    BIND(Sprite, jinbi)
    BIND(Label, Buy, Give, Price, DailyDiamond, DayCount, lblDayCount)
    BIND(Node, oncetip, giftNode, NodeSpine_effect, NodeCard, week, month, AllLife, NodeBefore, NodeAfter)
};
SCREEN(MallRechargeItem, "MallRechargeCCB")

class MallRechargeCCB3 : public Screen<MallRechargeCCB3> {
public:
    BoundList<MallRechargeItem> items{*this, "item%d", 1, 3};
};
SCREEN(MallRechargeCCB3)

class MallRecharge : public Screen<MallRecharge, MallPane> {
public:
    static void describe(Spec& s) {
        s.click("Close", &Self::close)
            .hear(activityRecordChanged, &Self::refresh)
            .hear(paymentNeedsLogin, &Self::askForLogin)
            .hear(paymentFailed, &Self::tellOfFailure);
    }
    void open() override { refresh(); }

private:
    void refresh();
    void close();
    void askForLogin() { mainScene().enterReLoginLayer(); }
    void tellOfFailure();

    BIND(NewScrollViewV2, list)
};
SCREEN(MallRecharge)

// An invitation to the mall, with the picture of the week's card.
class MallRechargeFirstLayer : public Screen<MallRechargeFirstLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("lingqu", &Self::jixu); }

private:
    void loaded() override;
    void jixu();
};
SCREEN(MallRechargeFirstLayer)

void GameMainScene::enterMallFirstRecharge() {
    if (auto* s = pop<MallRechargeFirstLayer>(1, 9)) s->setVisible(true);
}

// The cell is filled before it is handed out, so the caller only has to place it.
stage::Node* calls::makeRechargeOffer(int kind) {
    auto* cell = MallRechargeItem::createInstance();
    cell->setData(CHONGZHI_TYPE{kind});
    return cell;
}

// ================================================================ The list

constexpr std::array offeredOnce{2, 24, 3, 25, 4, 26}, offeredAlways{5, 8, 6, 7, 9, 11};

static bool isAvailable(CHONGZHI_TYPE kind) {
    return RoleAssist::isChongzhiTypeAvailable(kind, role<RoleEvents>().activityBlock);
}

void MallRecharge::refresh() {
    std::vector<CHONGZHI_TYPE> kinds;
    // The order of the numbers is the order on the screen, with single offers in front. Both
    // arrays must have the same length, since one declaration deduces a single type for the two.
    for (const auto& offers : {offeredOnce, offeredAlways})
        for (const int kind : offers)
            if (isAvailable(CHONGZHI_TYPE{kind})) kinds.emplace_back(kind);
    // With no kind available, this leaves an empty list.
    fillRowsOfThree<MallRechargeCCB3>(*list, kinds);
}

void MallRecharge::close() {
    mainScene().enterMainPage();
    broadcast(rechargeListClosed);
}

void MallRecharge::tellOfFailure() {
    // The waiting layer is taken away first, so that a failed payment does not leave it over the
    // screen.
    mainScene().hideWaittingLayer();
    StringManager::PopStringOnceEnd();
    toast("PAY_FAILED");
}

// ================================================================ An offer

void MallRechargeItem::setData(CHONGZHI_TYPE kind) {
    constexpr int glitter = 416;
    kind_ = kind;
    const int price = RoleAssist::getMoneyOfChongzhiType(kind, 0), bonus = RoleAssist::getFreeJinbiByChongzhiType(kind);
    BuyBtn->setEnabled(isAvailable(kind));
    initRechargeIconWithRechargeType(*jinbi, kind);
    // The tip follows from being in offeredOnce, so a new single offer only has to be added to
    // that array.
    oncetip->setVisible(std::ranges::count(offeredOnce, int(kind)) > 0);
    giftNode->setVisible(bonus != 0);
    Give->setString("%d", bonus);
    // Leaves out the bonus, which has its own label and node.
    Buy->setString("%d", price * mall::ingotsForMoney);
    Price->setString("%d", price);
    // A cell may be filled more than once; without this the glitter would pile up.
    NodeSpine_effect->removeAllChildren();
    addFigure(*NodeSpine_effect, glitter);
    // Stays last, because for a card it overrules the state of the button set above.
    showCard();
}

void MallRechargeItem::showCard() {
    const bool isCard = std::ranges::count(mall::cards, kind_, &mall::Card::kind) > 0, forLife = kind_ == mall::lifetimeCard.kind;
    // Any other offer counts as 0 days, so it shows NodeBefore and hides NodeAfter, like a card
    // not yet bought.
    const int days = isCard ? mall::daysLeft(kind_) : 0;
    NodeCard->setVisible(isCard);
    NodeBefore->setVisible(days < 1);
    NodeAfter->setVisible(days > 0);
    // The labels below are left as they are for other offers, whose card node is hidden.
    if (!isCard) return;

    week->setVisible(kind_ == mall::weekCard.kind);
    month->setVisible(kind_ == mall::monthCard.kind);
    AllLife->setVisible(forLife);
    // The week's card names 60, the month's and the lifetime card 100.
    DailyDiamond->setString(textOf("CARD_DAILY_GET_DIAMONDS", kind_ == mall::weekCard.kind ? 60 : 100));
    // A running card cannot be bought again until less than one day is left, even if its kind is
    // available.
    BuyBtn->setEnabled(days < 1);
    // A lifetime card has no days to count down, so the number gives way to the text set below.
    lblDayCount->setVisible(!forLife);
    lblDayCount->setString("%d", days);
    DayCount->setString(textOf(forLife ? "CARD_DAILY_GET_ALL" : "CARD_DAYS_LEFT"));
}

// ================================================================ The invitation

void MallRechargeFirstLayer::loaded() {
    m_bPopAction = false;
    setOperatorState();
}

// Passes false, so the recharge tab opens even for a player who has never paid, not the
// first-recharge page.
void MallRechargeFirstLayer::jixu() {
    dismiss();
    mainScene().enterMallRecharge(false);
}
