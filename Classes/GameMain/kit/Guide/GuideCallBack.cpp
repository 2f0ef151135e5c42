/*
 * Decides again and again, by a schedule, whether a guiding layer may be seen and touched, and
 * brings it to its end. The ways of leaving set leaving_ first, after which stepAside no longer
 * changes the layer. finish removes it before calling back, while callBackAndPassTap calls back
 * with it still in the scene.
 */
#include "Classes/GameMain/kit/Guide/GuideCallBack.h"

#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/NodeNameLayer.h"
#include "stage/Action.h"

using stage::Node;

bool GuideCallBack::init() {
    setTouchPriority(touchPriority);
    setTouchEnabled(true);
    return Layer::init();
}

void GuideCallBack::standOver(Node& place) {
    place_ = &place;
    // place_ is weak and empties when the node dies, so this flag remembers that there was one.
    hasPlace_ = true;
    schedule(&GuideCallBack::stepAside);
    stepAside();
}

void GuideCallBack::belongTo(Node& node, const Callback<>& lost) {
    belongs_ = true;
    lost_ = lost;
    standOver(node);
}

void GuideCallBack::stepAside(float) {
    if (leaving_ || !getParent()) return;
    if (belongs_ && !place_) {
        // Removal may drop the last reference, and lost_ is still to be called, so the layer holds
        // itself until the return.
        const Ref<Node> self(this);
        leaving_ = true;
        removeFromParent();
        std::exchange(lost_, {})();
        return;
    }
    // A picture here is another visible guiding layer that was never tied to a node.
    const auto isPicture = [this](const Ref<Node>& layer) {
        const auto* other = dynamic_cast<const GuideCallBack*>(layer.get());
        return other && other != this && !other->hasPlace_ && other->isVisible();
    };
    const bool there = place_ && place_->isOnStage() && place_->isShown();
    // With its node shown, the layer needs that node in front. With the node hidden, it stays only
    // if it doesn't belong to it and no pop-up is open.
    const bool free = (there || !belongs_) && (there ? calls::isInFront(*place_) : !calls::isPopUpOpen()) &&
                      std::ranges::none_of(getParent()->getChildren(), isPicture);
    if (free && !isVisible())
        for (const auto& child : getChildren())    // its texts are blank while it is hidden
            if (auto* panel = dynamic_cast<NodeNameLayer*>(child.get())) panel->restoreString(panel);
    setVisible(free);
    setDeaf(!free);
}

void GuideCallBack::dim(int opacity) {
    dimming_ = stage::ColorLayer::create(stage::black, opacity);
    addChild(dimming_.get(), -1);
}

void GuideCallBack::finish() {
    const Ref<Node> self(this);
    leaving_ = true;
    removeFromParent();
    triggerCallBack();
}

void GuideCallBack::leaveSoon() {
    leaving_ = true;
    runAction(stage::RemoveSelf::create());
}

void GuideCallBack::callBackAndPassTap(const stage::Touch& touch) {
    const Ref<Node> self(this), scene(getParent());
    // Comparing the children before and after the callback finds the layers it raised. They are
    // deaf just for the repeated tap, which would otherwise land on them.
    const std::vector<Ref<Node>> before = scene->getChildren();
    leaveSoon();
    triggerCallBack();

    std::vector<Ref<Node>> raised = scene->getChildren();
    std::erase_if(raised, [&](const Ref<Node>& layer) { return std::ranges::count(before, layer) > 0; });
    for (const auto& layer : raised) layer->setDeaf(true);
    stage::touches().tap(touch.id, touch.location);
    for (const auto& layer : raised) layer->setDeaf(false);
}
