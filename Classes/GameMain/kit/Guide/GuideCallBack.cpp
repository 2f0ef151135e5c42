#include "Classes/GameMain/kit/Guide/GuideCallBack.h"

#include "stage/Action.h"

using stage::Node;

bool GuideCallBack::init() {
    setTouchPriority(touchPriority);
    setTouchEnabled(true);
    return Layer::init();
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
    const std::vector<Ref<Node>> before = scene->getChildren();
    leaveSoon();
    triggerCallBack();

    std::vector<Ref<Node>> raised = scene->getChildren();
    std::erase_if(raised, [&](const Ref<Node>& layer) { return std::ranges::count(before, layer) > 0; });
    for (const auto& layer : raised) layer->setDeaf(true);
    stage::touches().tap(touch.id, touch.location);
    for (const auto& layer : raised) layer->setDeaf(false);
}
