// Tells for a moment by how much the player's power has changed.
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "stage/Director.h"
#include "stage/Timeline.h"

class FightPointPromptLayer : public Screen<FightPointPromptLayer> {
public:
    static void describe(Spec& s) { s.file("TipZhanDouLiCCB").timelines("zengjia"); }
    ~FightPointPromptLayer() override { losses_ = 0; }
    void fightPointChange(int64_t delta, float delay);

private:
    static constexpr float stay = 1.5f;
    void showSelf();
    void removeSelf() { removeFromParent(); }

    static inline int losses_ = 0;    // that came since a prompt went last: each waits a little longer
    BIND(BitmapLabel, zengjia, jianshao)
    BIND(Node, NodeSpineAdd, Node_Add, Node_Minus)
};
SCREEN(FightPointPromptLayer, "TipZhanDouLiCCB")

static bool isDialogUp() {
    return std::ranges::any_of(mainScene().getChildren(), [](const auto& child) {
        return dynamic_cast<const PopNodeLayer*>(child.get()) && child->isVisible();
    });
}

// Over the feet of a page's hero, where no page has numbers; while a dialog tells what a step has brought, above that.
void calls::promptFightPoint(int64_t delta) {
    constexpr int aboveDialogs = 376;
    constexpr float fromTop = 40, feet = 730;
    if (delta == 0) return;
    auto* prompt = FightPointPromptLayer::createInstance();
    const Size window = stage::director().getWinSize(), own = prompt->getContentSize();
    const float free = window.height - own.height;
    prompt->setPosition((window.width - own.width) / 2, isDialogUp() ? free - fromTop : feet);
    prompt->fightPointChange(delta, 0.5f);
    mainScene().addChild(prompt, aboveDialogs);
}

void FightPointPromptLayer::fightPointChange(int64_t delta, float delay) {
    constexpr int celebration = 329;
    Node_Add->setVisible(delta > 0);
    if (delta < 0) {
        jianshao->setString(textOf("FIGHT_POINT_DECREASE", -delta));
        later(delay + 0.2f * float(losses_++), &Self::showSelf);
    } else {
        zengjia->setString(textOf("FIGHT_POINT_INCREASE", delta));
        playOnceIn(*NodeSpineAdd, celebration);
        later(stay, &Self::removeSelf);
    }
}

void FightPointPromptLayer::showSelf() {
    Node_Minus->setVisible(true);
    if (auto* player = stage::timelineOf(this)) player->run("zengjia");
    later(stay, &Self::removeSelf);
}
