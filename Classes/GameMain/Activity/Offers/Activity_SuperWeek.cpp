// The week card: what it pays on each of seven days, and the button that takes it or buys the card.
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/TaskRules.h"
#include "base/UserDefaults.h"
#include "protocol/gift.h"

// A pop layer that shows the week card's two daily items, the days left and whether today's share
// is taken. Everything is drawn by refreshActiviyInfo from the mall rules, first when the layer is
// opened and again on tasksChanged. The daily share is handed out as an achievement: take asks for
// the card's task, and taken closes the layer and shows the rewards. A payment closes the layer as
// soon as the card has days left.
class Activity_SuperWeek : public Screen<Activity_SuperWeek, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("lingquBtn", &Self::take, "lingqu")
            .click("rechargeBtn", &Self::buy)
            .click("closeBtnClick", &Self::closeBtnClick, "closeBtn")
            .reply(&Self::taken)
            .hear(paymentEnded, &Self::paid)
            .hear(tasksChanged, &Self::refreshActiviyInfo);    // at midnight, too
    }
    void refreshActiviyInfo();

private:
    void loaded() override;
    void showItems();
    void take();
    bool taken(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);
    void buy() { doBuy(mall::weekCard.kind); }
    void paid();
    void closeBtnClick() { dismiss(); }

    BIND(CommItemCCB, item1, item2)
    BIND(Label, day)
    BIND(Node, surplus, rechargejindu, yilingqu, lblTake)
    BIND(MenuItem, lingqu)
};
SCREEN(Activity_SuperWeek)

void GameMainScene::enterSongWeekLayer_Card() {
    if (auto* s = pop<Activity_SuperWeek>(2)) {
        // Drawn before it is made visible, so the player does not see the unfilled layer.
        s->refreshActiviyInfo();
        s->setVisible(true);
    }
}

void Activity_SuperWeek::loaded() {
    setOperatorState();
    // The key carries the role's id, so two roles on one device keep separate flags.
    userDefaults().setBool(format("IdleRewardWeek%d", AccountData::s_iRoleID), true);    // it has offered itself
}

void Activity_SuperWeek::showItems() {
    constexpr int ingots = 20, ingotsAtOnce = 120;
    // The first item is fixed here at 120 ingots; the second one, item and number alike, comes
    // from the config.
    item1->setData(ingots, ingotsAtOnce);
    item2->setData(CMakeConfigInt::GetValueToInt("week_card_reward_item_id", 0),
                   CMakeConfigInt::GetValueToInt("week_card_reward_item_num", 0));
    for (const auto* item : {&item1, &item2}) (*item)->setPopType(2);
}

void Activity_SuperWeek::refreshActiviyInfo() {
    showItems();
    const int days = mall::daysLeft(mall::weekCard.kind);
    const bool paid = mall::isPaidToday(mall::weekCard);
    surplus->setVisible(days > 0);
    rechargejindu->setVisible(days <= 0);
    day->setString("%d", days);
    // These three follow today's share alone, whether or not the card has days left.
    yilingqu->setVisible(paid);
    lblTake->setVisible(!paid);
    lingqu->setEnabled(!paid);
}

// What he has bought is shown in the same pop layer, once that is free.
void Activity_SuperWeek::paid() {
    if (mall::daysLeft(mall::weekCard.kind) > 0) dismiss();
}

void Activity_SuperWeek::take() {
    // Asked again here, because the share may have been taken since the button was last drawn;
    // then the tap just closes the layer.
    if (mall::isPaidToday(mall::weekCard)) dismiss();
    else mainScene().NCTakeAchievement(mall::taskOf(mall::weekCard));
}

bool Activity_SuperWeek::taken(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    // The same response answers for other achievements too; those are turned down with false and
    // the layer stays open.
    if (r.achievementId != mall::taskOf(mall::weekCard)) return false;
    // Closes on a failed result as well; only the prompt depends on success.
    dismiss();
    if (r.success) mainScene().enterGiftBagPrompt(rewardsOfTask(r.achievementId));
    return true;
}
