// The pop-ups for a VIP level that is reached and for one that is lacking, and what follows the goods of a payment.
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Shop/Vip/VipBox.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/MallTables.h"
#include "stage/Skeleton.h"

// Shows the pop-ups about VIP levels and puts what follows a payment in order: the rewards first,
// then a new level or else a waiting pack. showPayment starts the chain, and the steps hand over
// through vipLevelToShow and limitPackWaits in RoleShops. Whoever shows one of these clears it in
// the same step, so it isn't shown twice. A pack that had to stand back for a level is picked up
// when the level's pop-up closes.
class Mall_VIPLevelUP : public Screen<Mall_VIPLevelUP, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("gotoBtnClick", &Self::gotoBtnClick, "gotoBtn"); }
    void setDataByVipLevel(int level);

private:
    void showTitle();
    void gotoBtnClick();
    void onClose() override;

    int level_ = 0;
    VipBox box_{*this};
    BIND(Label, VIPLv)
    BIND(Node, NodeSpineTitle)
};
SCREEN(Mall_VIPLevelUP)

class Mall_VIPLow_tip : public Screen<Mall_VIPLow_tip, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::OKClick, "OK").click("closeBtn", &Self::closeBtn, "close"); }
    void setData(int level) { lblVIP->setString("%d", level); }

private:
    void loaded() override { setOperatorState(); }
    void OKClick();
    void closeBtn() { dismiss(); }

    BIND(Label, lblVIP)
};
SCREEN(Mall_VIPLow_tip)

void GameMainScene::enterMallVIPLevelUp(int vipLevel) {
    if (auto* s = pop<Mall_VIPLevelUP>(1)) {
        s->setVisible(true);
        s->setDataByVipLevel(vipLevel);
    }
}

void GameMainScene::enterMallVIPLevelUpCallBack() {
    // Taken and reset together: a second call does nothing until a payment notes another level.
    if (const int level = std::exchange(role<RoleShops>().vipLevelToShow, 0); level > 0) enterMallVIPLevelUp(level);
}

void GameMainScene::enterMall_VIPLow_tip(int vipLevel) {
    if (auto* s = pop<Mall_VIPLow_tip>(overOthers, -2)) {
        s->setVisible(true);
        s->setData(vipLevel);
    }
}

static void showWaitingPack() {
    if (std::exchange(role<RoleShops>().limitPackWaits, false)) mainScene().autoShowLimitPack(0);
}

// ================================================================ A new level

void Mall_VIPLevelUP::setDataByVipLevel(int level) {
    level_ = level;
    VIPLv->setString("%d", level);
    const std::vector<const MallTableData*> boxes = mall::boxesOf(level);
    // Finds the first box whose first price is above 0. The test for an empty list must come
    // first, as front() needs an element. If no box is priced, box_ is given item 0.
    const auto priced = std::ranges::find_if(boxes, [](auto* row) { return !row->prices.empty() && row->prices.front() > 0; });
    box_.show(priced == boxes.end() ? 0 : (*priced)->itemId);
    // Clears the title of an earlier call, since showTitle adds a new node each time.
    NodeSpineTitle->removeAllChildren();
    later(0.15f, &Self::showTitle);
}

void Mall_VIPLevelUP::showTitle() {
    constexpr int titles = 318;
    stage::SkeletonNode* title = SpineMaker::createSpine(titles, SpineMaker::Idle::None);
    if (!title) return;
    // The first animation plays once and the second then loops. The blend of 0.02 seconds between
    // them is set before they are queued, so that it applies to this change.
    title->setMix("uivipup", "uivipup1", 0.02f);
    title->setAnimation(0, "uivipup", false);
    title->addAnimation(0, "uivipup1", true);
    NodeSpineTitle->addChild(title);
}

void Mall_VIPLevelUP::gotoBtnClick() {
    // Cleared before dismiss, or onClose would bring up the pack while the player is on the way to
    // the mall.
    role<RoleShops>().limitPackWaits = false;
    dismiss();
    if (functionOpen(Building::Mall)) mainScene().enterShangchengLayer();
    mainScene().showMallVip(level_);
}

// The pack comes in the same pop layer, so it waits until this one has left it.
void Mall_VIPLevelUP::onClose() {
    // The flag is only read here; showWaitingPack takes it when the action runs.
    if (role<RoleShops>().limitPackWaits)
        mainScene().runAction(CallFunc::create(&mainScene(), [](GameMainScene*) { showWaitingPack(); }));
}

// ================================================================ Too low a level

void Mall_VIPLow_tip::OKClick() {
    dismiss();
    openMall(MallTab::Recharge);
}

// ================================================================ After a payment: the goods, then the level or a pack

static void showLevelOrPack() {
    // A level goes before a pack. The pack's flag stays set meanwhile, and onClose of the level's
    // pop-up finds it.
    if (role<RoleShops>().vipLevelToShow > 0) mainScene().enterMallVIPLevelUpCallBack();
    else showWaitingPack();
}

static void showGoods(const std::vector<RewardItem>& goods) {
    mainScene().enterGiftBagPrompt(goods);
    // The next step hangs on the gift prompt's callback, so the level or pack doesn't compete with
    // the rewards.
    mainScene().setGiftBagCallBack({&mainScene(), [](GameMainScene*) { showWhenFree(1, showLevelOrPack); }});
}

// He may pay anywhere, and the firm may take its time.
static void showPayment(const STRUCT_NCS_ROLE_VIPUP& r) {
    const bool rose = r.newLevel > r.oldLevel;
    // While the first recharge is on show the new level isn't noted, so no level pop-up follows
    // from this payment. A rise from 3 to 5 notes 5 alone.
    if (rose && !calls::isFirstRechargeShown()) role<RoleShops>().vipLevelToShow = r.newLevel;
    if (r.rewards.empty()) {
        showWhenFree(1, showLevelOrPack);
    } else {
        // The rewards are copied into the lambda, because it may run after the reply that r refers
        // to is gone.
        showWhenFree(2, [goods = r.rewards] { showGoods(goods); });
        calls::refreshIdleReward();
    }
    if (rose) broadcast(specialOffersChanged);
}

static const SceneRows shown{showPayment};
