/*
 * Shows a won or lost banner over a finished duel and hands the player's tap to the callback that
 * the caller gave.
 */
#include "Classes/FightPVP/ResultBanner.h"

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "stage/Skeleton.h"

class ResultBanner : public Screen<ResultBanner> {
public:
    static void describe(Spec& s) { s.click("leaveClick", &Self::leaveClick); }
    void show(bool won, const Callback<ResourceType>& leave) {
        constexpr int banners = 237;
        // Kept before the skeleton is made, so that a tap can leave even if there is no banner to
        // show.
        leave_ = leave;
        stage::SkeletonNode* banner = SpineMaker::createSpine(banners, SpineMaker::Idle::None);
        if (!banner) return;
        banner->setAnimation(0, won ? "shengli" : "shibai", false);
        NodeSpine->addChild(banner);
    }

private:
    void leaveClick() { leave_(backFromDuel); }

    Callback<ResourceType> leave_;
    BIND(Node, NodeSpine)
};
SCREEN(ResultBanner)

Node* makeResultBanner(bool won, const Callback<ResourceType>& leave) {
    auto* banner = ResultBanner::createInstance();
    banner->show(won, leave);
    return banner;
}
