/*
 * Keeps one skeletal effect at a time in a holder node. Every effect goes through `putIn`, which
 * empties the holder first, so the holder ends up empty if no skeleton can be made. The callers
 * then choose the animation, and whether it loops, plays once or leads into another.
 */
#include "Classes/GameMain/kit/Heroes/Effects.h"

#include "Classes/GameMain/widgets/SpineMaker.h"

using stage::SkeletonNode;

static SkeletonNode* putIn(Node& holder, int spineId) {
    holder.removeAllChildren();
    SkeletonNode* effect = SpineMaker::createSpine(spineId, SpineMaker::Idle::None);
    if (effect) holder.addChild(effect);
    return effect;
}

SkeletonNode* loopIn(Node& holder, int spineId, const std::string& animation) {
    SkeletonNode* effect = putIn(holder, spineId);
    if (effect && !animation.empty()) effect->setAnimation(0, animation, true);
    return effect;
}

void frameInLight(Node& holder) {
    constexpr int frames = 403;
    loopIn(holder, frames, "uitaozhuangjin");
}

void showRarityMark(Node& holder, int rarity) {
    constexpr int marks = 325;
    if (rarity == 5 || rarity == 6) loopIn(holder, marks, rarity == 5 ? "typemark_sssr" : "typemark_ur");
    else holder.removeAllChildren();
}

void playOnceIn(Node& holder, int spineId, const Callback<>& ended) { playOnceIn(holder, spineId, "idle", ended); }

void playOnceIn(Node& holder, int spineId, const std::string& animation, const Callback<>& ended) {
    SkeletonNode* effect = putIn(holder, spineId);
    if (!effect) {
        ended();
        return;
    }
    effect->setAnimation(0, animation, false);
    // The effect leaves the holder before `ended` is called, so the callback may put the next one
    // there.
    effect->setCompletion({effect, [ended](SkeletonNode* effect) {
                               effect->removeFromParent();
                               ended();
                           }});
}

void playTitleIn(Node& holder, const std::string& name) {
    constexpr int titles = 318;
    SkeletonNode* title = putIn(holder, titles);
    if (!title) return;
    // Blends the end of the heading into its loop over 0.02 seconds instead of jumping.
    title->setMix(name, name + '1', 0.02f);
    title->setAnimation(0, name, false);
    title->addAnimation(0, name + '1', true);
}

void popOut(Node& node, bool fadesIn) {
    // A second call in mid-flight would take the enlarged scale for the resting one: from 1 to
    // 1.2, then to 1.44, and the node would stay too large.
    if (node.numberOfRunningActions()) return;
    const float scale = node.getScale();
    node.setScale(1.2f * scale);
    if (fadesIn) node.runAction(Sequence::create({FadeIn::create(0.2f), ScaleTo::create(0.1f, scale)}));
    else node.runAction(ScaleTo::create(0.1f, scale));
}
