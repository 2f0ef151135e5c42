// The card for divine weapons: bought with money, it has a gift on each of thirty days.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/MallRules.h"

// Claiming takes two paths back: noteClaim writes the answer into the model, while claimed shows
// the rewards and redraws. The pop-up keeps no state of its own, so refresh may run at any time,
// as it does when records change or a new day begins.
class Activity_SuperMonth_Weapon : public Screen<Activity_SuperMonth_Weapon, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("lingquBtn", &Self::claim, "lingqu")
            .click("rechargeBtn", &Self::buy)
            .click("closeBtnClick", &Self::close, "closeBtn")
            .reply(&Self::claimed)
            .hear(activityRecordChanged, &Self::refresh)
            .hear(dayChanged, &Self::refresh);
    }
    void refresh();

private:
    void loaded() override;
    void claim();
    void buy() { doBuy(mall::weaponCard); }
    void close() { dismiss(); }
    void claimed(const STRUCT_NCS_ROLE_SHENBINGSCORE_GETGIFT_RTN&);

    BIND(Label, day)
    BIND(MenuItem, lingqu)
    BIND(Node, lblTake, yilingqu, lingwan, surplus, rechargejindu)
    BoundList<CommItemCCB> gift{*this, "item%d", 1, 3};
};
SCREEN(Activity_SuperMonth_Weapon)

void GameMainScene::enterSongWeaponLayer_Card() {
    if (auto* s = pop<Activity_SuperMonth_Weapon>(1)) {
        s->refresh();
        s->setVisible(true);
    }
}

void Activity_SuperMonth_Weapon::loaded() {
    setOperatorState();
    // The gift is the same each day, so its cells are filled once on loading and left out of
    // refresh.
    showInCells(gift, drops(CMakeConfigInt::GetValueToInt("weapon_card_drop")));
}

void Activity_SuperMonth_Weapon::refresh() {
    // Sent with every refresh, including those after a claim or a change of day, and not just on
    // opening.
    broadcast(weaponCardShown);
    const bool runs = mall::weaponCardDaysLeft() > 0, waits = mall::weaponCardGiftWaits();
    // Today's gift counts as long as it waits: with 10 days left it shows 10 before the claim and
    // 9 after. On the last day the claim brings it to 0, and lingwan replaces surplus.
    const int giftsLeft = mall::weaponCardDaysLeft() - (waits ? 0 : 1);
    rechargejindu->setVisible(!runs);
    surplus->setVisible(runs && giftsLeft > 0);
    lingwan->setVisible(runs && giftsLeft == 0);
    day->setString("%d", giftsLeft);
    // One flag drives button and labels, so exactly one of lblTake and yilingqu shows, even when
    // no card runs.
    lingqu->setEnabled(waits);
    lblTake->setVisible(waits);
    yilingqu->setVisible(!waits);
}

void Activity_SuperMonth_Weapon::claim() {
    // Without room in the bag no request is sent, and the gift keeps waiting.
    if (bagRoom(1)) request(STRUCT_NCS_ROLE_SHENBINGSCORE_GETGIFT{}, {.wait = true, .once = true});
}

void Activity_SuperMonth_Weapon::claimed(const STRUCT_NCS_ROLE_SHENBINGSCORE_GETGIFT_RTN& r) {
    // A refusal changes nothing here: the button stays as the last refresh left it.
    if (r.result != 0) return;
    mainScene().enterGiftBagPrompt(r.rewards);
    refresh();
}

// Stands outside the class, so the model is updated without needing the pop-up. Only a success may
// touch the record, or a refused claim would overwrite it.
static void noteClaim(const STRUCT_NCS_ROLE_SHENBINGSCORE_GETGIFT_RTN& r) {
    if (r.result == 0) role<RoleHeroEvents>().divineWeaponScore.monthCardTaken = r.monthCardTaken;
}

static const ModelRows stored{noteClaim};
