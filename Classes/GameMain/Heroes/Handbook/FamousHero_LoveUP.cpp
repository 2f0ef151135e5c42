// A new title of a hero's love, and what he gives for it. It comes even when the player has left the handbook.
#include "Classes/GameMain/Heroes/Handbook/handbook.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/RewardPlaces.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "protocol/handbook.h"

// The reply fills the pop-up once through show. The OK button then closes it and passes the same
// rewards on to the gift prompt.
class FamousHero_LoveUP : public Screen<FamousHero_LoveUP, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKBtnClick", &Self::take, "OKBtn"); }
    void show(const STRUCT_NCS_ROLE_HEROTUJIAN_GETGIFT_RTN&);

private:
    static constexpr int places = 4;

    void playAnimationEndCallback() { playTitleIn(*NodeSpineTitle, "loveup"); }
    void take();

    // Kept from the reply because take needs them later, when the player taps OK.
    std::vector<RewardItem> rewards_;
    BIND(Label, LoveTitle)
    BIND(Node, NodeSpineTitle, NodeItem)
    RewardPlaces gifts_{*this, 1, places, {.icon = "ItemPic%d", .count = "ItemNum%d", .name = "ItemName%d"}};
};
SCREEN(FamousHero_LoveUP)

void GameMainScene::enterFamousHero_LoveUP(const STRUCT_NCS_ROLE_HEROTUJIAN_GETGIFT_RTN& reply) {
    if (auto* s = showLocked<FamousHero_LoveUP>(1)) s->show(reply);
}

void FamousHero_LoveUP::show(const STRUCT_NCS_ROLE_HEROTUJIAN_GETGIFT_RTN& r) {
    // Indexed by the number of rewards, so that a shorter row starts further to the right: two
    // rewards give 105, three give 55, four give 0. A longer list is held to the last entry, which
    // matches the four places.
    constexpr float startBySize[] = {160, 160, 105, 55, 0};
    constexpr float pause = 0.15f;
    rewards_ = r.rewards;
    // Without a title for this stage the label keeps the text it had.
    if (const std::string title = handbook::loveTitle(r.heroId, r.titleStage); !title.empty()) LoveTitle->setString(title);
    gifts_.show(rewards_);
    NodeItem->setPositionX(startBySize[std::min(rewards_.size(), std::size(startBySize) - 1)]);
    // The title animation starts 0.15 seconds after the gifts are drawn.
    later(pause, &Self::playAnimationEndCallback);
}

void FamousHero_LoveUP::take() {
    dismiss();
    mainScene().enterGiftBagPrompt(rewards_, 0, 0);
}

static void showTitle(const STRUCT_NCS_ROLE_HEROTUJIAN_GETGIFT_RTN& r) {
    // The sound is played here and not in the pop-up, so it does not depend on whether the pop-up
    // could be shown.
    Sound::playSound("Sound/itemlevelup.ogg");
    mainScene().enterFamousHero_LoveUP(r);
}
static const SceneRows shown{showTitle};
