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
    void fightPointChange(int64_t delta, float delay);
    bool isLoss() const { return loss_; }

private:
    static constexpr float stay = 1.5f;
    void showSelf();
    void removeSelf() { removeFromParent(); }

    bool loss_ = false;
    BIND(BitmapLabel, zengjia, jianshao)
    BIND(Node, NodeSpineAdd, Node_Add, Node_Minus)
};
SCREEN(FightPointPromptLayer, "TipZhanDouLiCCB")

// Losses that come together show one after the other.
void calls::promptFightPoint(int64_t delta) {
    constexpr int aboveDialogs = 376;
    if (delta == 0) return;
    const auto losses = std::ranges::count_if(mainScene().getChildren(), [](const auto& child) {
        const auto* other = dynamic_cast<const FightPointPromptLayer*>(child.get());
        return other && other->isLoss();
    });
    auto* prompt = FightPointPromptLayer::createInstance();
    const Size window = stage::director().getWinSize(), own = prompt->getContentSize();
    prompt->setPosition((window.width - own.width) / 2, (window.height - own.height) / 2 + 50);
    prompt->fightPointChange(delta, 0.5f + 0.2f * float(losses));
    mainScene().addChild(prompt, aboveDialogs);
}

void FightPointPromptLayer::fightPointChange(int64_t delta, float delay) {
    constexpr int celebration = 329;
    loss_ = delta < 0;
    Node_Add->setVisible(!loss_);
    if (loss_) {
        jianshao->setString(textOf("FIGHT_POINT_DECREASE", -delta));
        later(delay, &Self::showSelf);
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
