// Unlocks a hero's head for pieces of him. A rare one asks once more.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "protocol/profile.h"

// Shows what a head costs and starts the unlock. It doesn't wait for the reply: the dialog closes
// on OK, and the head picture dialog beneath takes the answer.
class PlayerChangeHeadTip : public Screen<PlayerChangeHeadTip, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKBtn", &Self::OKBtn, "OK").click("CloseBtnClick", &Self::dismiss, "CloseBtn"); }
    void show(int headId);

private:
    void loaded() override { setOperatorState(); }
    void OKBtn();

    int headId_ = 0;
    BIND(MenuItemImage, CloseBtn, OK)
    BIND(Sprite, itemIcon)
    BIND(Label, itemNum)
};
SCREEN(PlayerChangeHeadTip)

void GameMainScene::enterPlayerChangeHeadTip(int headId) {
    if (auto* s = pop<PlayerChangeHeadTip>(2)) {
        s->show(headId);
        s->setVisible(true);
    }
}

void PlayerChangeHeadTip::show(int headId) {
    headId_ = headId;
    const RoleHeadTableData* head = RoleHeadTableData::getById(headId);
    // A hero's head has the same id as the hero, so one id serves both tables. A head without a
    // hero leaves the icon, the count and the button as they were.
    if (!head || !HeroTableData::getById(headId)) return;
    initItemIconWithID(*itemIcon, headId);
    // Shows the first cost. An empty list falls back to a default UnlockCostInfo, since front() on
    // an empty vector is undefined.
    const UnlockCostInfo cost = head->unlockCosts.empty() ? UnlockCostInfo() : head->unlockCosts.front();
    const int own = RoleAssist::getItemStandAloneCountByItemId(cost.itemId, Role::self()->bag);
    setCount(*itemNum, own, cost.count, {.shortage = {255, 91, 64}});
    // With 30 held of 50 needed the button is off; at exactly 50 it is on.
    OK->setEnabled(own >= cost.count);
}

void PlayerChangeHeadTip::OKBtn() {
    const HeroTableData* hero = HeroTableData::getById(headId_);
    if (!hero) return;
    constexpr int lastPlainRarity = 3;
    constexpr CommTipType unlockHead{3};
    dismiss();
    // A hero of rarity 3 is unlocked by a request at once, while one of rarity 4 first goes to the
    // second question, which gets the head's id to act on.
    if (hero->rarity > lastPlainRarity) mainScene().enterCommonConsumeTip_new(unlockHead, 2, headId_);
    else request(STRUCT_NCS_ROLE_JIESUO_HEAD_REQUEST{headId_});
}
