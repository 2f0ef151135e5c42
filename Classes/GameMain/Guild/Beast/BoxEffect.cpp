// A chest opens and shows what was in it.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

class BoxEffect : public Screen<BoxEffect, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closecallback", &Self::closecallback).timelines("onetime"); }
    void show(const std::vector<RewardItem>&);

private:
    void closecallback() { dismiss(); }
    BIND(Node, JIN, nodeGreen, one, ten, NodeSpineBox)
};
SCREEN(BoxEffect)

void GameMainScene::enterBoxEffect(const std::vector<RewardItem>& rewards) {
    if (auto* s = pop<BoxEffect>(1, 78)) {
        s->setOperatorState();
        s->m_bPopAction = false;
        Sound::playSound("Sound/Chest.ogg");
        s->show(rewards);
        s->setVisible(true);
    }
}

// The rewards are filled in before the chest is made, so they still show if the skeleton can't be
// created.
void BoxEffect::show(const std::vector<RewardItem>& rewards) {
    fillNode(*one, rewards);
    if (auto* player = stage::timelineOf(this)) player->run("onetime");
    // Removes the chest of an earlier call, so that two never lie on top of each other.
    NodeSpineBox->removeAllChildren();
    stage::SkeletonNode* chest = SpineMaker::createSpine(412);
    if (!chest) return;
    NodeSpineBox->addChild(chest);
    // The mix blends the end of the opening into the loop over 0.02 seconds.
    chest->setMix("jinxiang1dakai", "jinxiang2loop", 0.02f);
    chest->setAnimation(0, "jinxiang1dakai", false);
    // Queued behind the opening on the same track: setAnimation here would replace the opening at
    // once.
    chest->addAnimation(0, "jinxiang2loop", true);
}
