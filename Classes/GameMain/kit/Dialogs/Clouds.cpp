/*
 * Plays one fixed sequence over the main scene: the clouds close, `covered` runs, they stay for a
 * while, then they part and `parting` runs. The touch lock is held from the first step until the
 * second animation has ended, when the node removes itself. Callers only start it and keep no
 * pointer.
 */
#include "Classes/GameMain/kit/Dialogs/Clouds.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"
#include "stage/Touch.h"

namespace {

class Clouds : public Node {
public:
    // `title` may be null.
    void pass(float stay, Node* title, const Callback<>& covered, const Callback<>& parting);

private:
    float play(const char* animation);    // its length
    stage::TouchLock lock_;
    Weak<stage::SkeletonNode> skeleton_;
};

void Clouds::pass(float stay, Node* title, const Callback<>& covered, const Callback<>& parting) {
    constexpr int cloudBanks = 404, abovePopLayers = 400;
    mainScene().addChild(this, abovePopLayers);
    lock_ = stage::TouchLock(this);
    if (auto* skeleton = SpineMaker::createSpine(cloudBanks, SpineMaker::Idle::None)) {
        const Size window = stage::director().getWinSize();
        skeleton->setPosition(window.width / 2, window.height / 2);
        addChild(skeleton);
        skeleton_ = skeleton;
    }
    // The title has no parent while the clouds close, so this closure holds it by a Ref until
    // addChild. The later step needs only a Weak, as the title may have gone by then.
    const auto cover = [title = Ref<Node>(title), covered](Clouds* clouds) {
        if (title) clouds->addChild(title.get(), 1);
        covered();
    };
    const auto part = [title = Weak<Node>(title), parting](Clouds* clouds) {
        if (title) title->removeFromParent();
        const auto end = [](Clouds* gone) {
            gone->lock_.release();
            gone->removeFromParent();
        };
        // play starts "idle2" at once and returns its length, so the clouds go just when it has
        // ended.
        clouds->runAction(Sequence::create({DelayTime::create(clouds->play("idle2")), CallFunc::create(clouds, end)}));
        parting();
    };
    // Without a skeleton play returns 0: both callbacks still run, `stay` seconds apart.
    runAction(Sequence::create(
        {DelayTime::create(play("idle")), CallFunc::create(this, cover), DelayTime::create(stay), CallFunc::create(this, part)}));
}

float Clouds::play(const char* animation) {
    if (!skeleton_) return 0;
    skeleton_->setAnimation(0, animation, false);
    skeleton_->applyNow();
    return skeleton_->getDuration(animation);
}

}    // namespace

void passClouds(const Callback<>& covered) { stage::create<Clouds>()->pass(0.5f, nullptr, covered, {}); }

void passClouds(Node& title, float seconds, const Callback<>& covered, const Callback<>& parting) {
    stage::create<Clouds>()->pass(seconds, &title, covered, parting);
}
