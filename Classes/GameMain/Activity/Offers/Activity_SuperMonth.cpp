// The super month card: bought for 30 days, with a gift on each of them. The hub shows this page, and so does the tavern.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/MoneyItems.h"
#include "base/UserDefaults.h"
#include "protocol/mall.h"
#include "protocol/offer.h"

// Shows what the super month card pays at once and each day, and which state the player's card is
// in. refresh draws the whole page and runs when the hub opens it or when
// calls::refreshSuperMonthPage is called from outside. refreshActiviyInfo draws only the card's
// state from role<RoleEvents>().activityBlock, and runs again after activityRecordChanged and
// after each reply to taking the gift. The prompt for a finished payment stands apart from the
// page, in showTokens.
class Activity_SuperMonth : public Screen<Activity_SuperMonth>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("lingquBtn", &Self::lingquBtn, "lingqu")
            .click("rechargeBtn", &Self::rechargeBtn, "recharge")
            .reply(&Self::bonusTaken)
            .hear(activityRecordChanged, &Self::refreshActiviyInfo);
    }
    void refresh();

private:
    void open(ActivityChooseCCB_Type) override { refresh(); }
    void refreshActiviyInfo();
    void rechargeBtn() { doBuy(superCard::kind); }
    void lingquBtn();
    void bonusTaken(const STRUCT_NCS_ROLE_GET_SUPERMONTHCARD_BONUS_RESPONSE&);

    BIND(Label, day, num, name, num1, name1)
    BIND(NewScrollViewV2, giftItems)
    BIND(MenuItem, lingqu)
    BIND(MenuItemImage, icon, icon1)
    BIND(Node, lingwan, rechargejindu, surplus, yilingqu, lblTake)
};
SCREEN(Activity_SuperMonth)

static const HubPanels panels{{HubEntry::SuperMonthCard, newPanel<Activity_SuperMonth>}};

// Takes any page; one that is not this card is left as it is.
void calls::refreshSuperMonthPage(Node& page) {
    if (auto* card = dynamic_cast<Activity_SuperMonth*>(&page)) card->refresh();
}

// An item without a table row leaves the name label with its former text.
static void showGoods(MenuItemImage& icon, Label& number, Label& name, int item, int count) {
    dressButtonAsItem(icon, item);
    number.setString("%d", count);
    if (const ItemTableData* row = ItemTableData::getById(item)) name.setString(row->name);
}

void Activity_SuperMonth::refresh() {
    showGoods(*icon, *num, *name, superCard::token, superCard::tokens);
    showGoods(*icon1, *num1, *name1, ingotItem, superCard::ingots);
    const auto fill = [](BagGiftOpenInfoCCB& cell, const RewardItem& gift) { cell.setData(gift, true); };
    fillList<BagGiftOpenInfoCCB>(*giftItems, drops(superCard::dailyDrop), fill, {.flow = Flow::Across});
    refreshActiviyInfo();
    // Only a full refresh clears this flag; the redraws that go straight to refreshActiviyInfo do
    // not touch it.
    userDefaults().setBool(Role::superMonthKey(), false);
    Role::self()->updateSuperMonthCard();
}

void Activity_SuperMonth::refreshActiviyInfo() {
    const ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    const int days = RoleAssist::getChongzhiDailyLeftTimes(superCard::kind, info);
    // A gift taken on the server's current date gives a span of 0, one taken yesterday gives 1, so
    // the button frees itself when the date changes.
    const bool taken = RoleAssist::getSpanDays(TimeOffSetManager::getServerUTCSecond(), info.superMonthCardTaken) <= 0;
    // The days left include today, so today's gift comes off once it is taken: 30 days make 30
    // gifts before taking and 29 after.
    const int giftsLeft = days - taken;
    rechargejindu->setVisible(days == 0);
    surplus->setVisible(giftsLeft > 0);
    // Stands for a card on its last day with the gift taken, 1 - 1 = 0. With no days at all the
    // recharge part is shown instead.
    lingwan->setVisible(days > 0 && giftsLeft == 0);
    yilingqu->setVisible(taken);
    lblTake->setVisible(!taken);
    // Does not ask for a running card: without one the request still goes out, and bonusTaken has
    // a text for result 1.
    lingqu->setEnabled(!taken);
    day->setString("%d", giftsLeft);
}

void Activity_SuperMonth::lingquBtn() {
    if (bagRoom(1)) request(STRUCT_NCS_ROLE_GET_SUPERMONTHCARD_BONUS_REQUEST{}, {.wait = true, .once = true});
}

void Activity_SuperMonth::bonusTaken(const STRUCT_NCS_ROLE_GET_SUPERMONTHCARD_BONUS_RESPONSE& r) {
    // The prompt lists the same daily drop as the page does; the reply is read only for its
    // result.
    if (passed(r.result, {{1, "SUPER_MONTH_CARD_NOT_OPEN"}, {2, "SUPER_MONTH_CARD_TAKEN"}, otherwise(nullptr)}))
        mainScene().enterGiftBagPrompt(drops(superCard::dailyDrop));
    refreshActiviyInfo();
}

// The payment may come when the page has been left.
static void showTokens(const STRUCT_NCS_ROLE_CHARGE_MONTH&) {
    const RewardItem tokens{.kind = DropKind::Item, .id = superCard::token, .count = superCard::tokens};
    // Shown later, after this function has returned, so the lambda keeps its own copy of the
    // tokens.
    showWhenFree(2, [tokens] { mainScene().enterGiftBagPrompt({tokens}); });
}
static const SceneRows shown{showTokens};
