// Celebrates a new best rank in the arena, and shows the ingots that the server has paid for it.
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/MoneyItems.h"
#include "protocol/reward.h"
#include "stage/Skeleton.h"

// Fills a popup with the new rank, the old one, the places gained and the ingots, and starts an
// animated title a moment later. The scene's entry function opens the popup, calls setData and
// only then makes it visible. setData keeps the ingot count in ingots_, which touchLayer reads
// later for the flying reward. The OK, close and share buttons leave without that flight.
class PvpBestRank : public Screen<PvpBestRank, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OKClick", &Self::closeClick, "OK").click("closeClick", &Self::closeClick).click("shareClick", &Self::shareClick);
    }
    void setData(int newBest, int oldBest);

private:
    void showTitle();
    void closeClick() { dismiss(); }
    void shareClick();
    void touchLayer() override;

    int ingots_ = 0;
    BIND(Label, currentRank, lastRank, changedNum, rewardJinbiNum)
    BIND(Node, NodeSpineTitle, nodeShare)
};
SCREEN(PvpBestRank)

void GameMainScene::enterPvpBestRankChange(int newBest, int oldBest) {
    if (auto* s = pop<PvpBestRank>(1, 5)) {
        s->setData(newBest, oldBest);
        s->setVisible(true);
    }
}

void PvpBestRank::setData(int newBest, int oldBest) {
    ingots_ = RoleAssist::getPvpBestRankRewardJinbi(newBest, oldBest);
    currentRank->setString("%d", newBest);
    lastRank->setString("%d", oldBest);
    // A smaller rank is the better one, so old minus new is the gain: from 120 to 95 shows 25. The
    // 64-bit subtraction can't overflow.
    changedNum->setString("%d", int64_t(oldBest) - newBest);
    rewardJinbiNum->setString("%d", ingots_);
    nodeShare->setVisible(role<RoleScreens>().shareFlag);
    later(0.15f, &Self::showTitle);
}

void PvpBestRank::showTitle() {
    constexpr int titles = 318;
    // Emptied first, so that a second call can't lay one title over another.
    NodeSpineTitle->removeAllChildren();
    stage::SkeletonNode* title = SpineMaker::createSpine(titles, SpineMaker::Idle::None);
    if (!title) return;
    title->setMix("uipvphighest", "uipvphighest1", 0.02f);
    // Plays once; the next line queues the looping animation behind it on the same track.
    title->setAnimation(0, "uipvphighest", false);
    title->addAnimation(0, "uipvphighest1", true);
    NodeSpineTitle->addChild(title);
}

void PvpBestRank::shareClick() {
    dismiss();
    calls::shareArenaRank();
}

void PvpBestRank::touchLayer() {
    // A tap within the first 0.15 seconds comes before the title does, so the waiting call is
    // dropped.
    stop(&Self::showTitle);
    mainScene().flyAnimation_RewardItem({.kind = uint8_t(DropKind::Ingots), .id = ingotItem, .count = ingots_}, {320, 530});
    dismiss();
}
