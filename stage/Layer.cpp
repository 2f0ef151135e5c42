/*
 * Connects layers with touches and keys, draws filled rectangles and sets up scenes. A layer with
 * touch enabled is registered while on stage: onEnter adds it, onExit removes it, and
 * setTouchEnabled does the same at once for a layer already there. Key presses search the tree of
 * the running scene instead, so they need no registration.
 */
#include "stage/Layer.h"

#include "stage/Canvas.h"
#include "stage/Director.h"

namespace stage {

Layer::Layer() {
    setAnchorPoint({0.5f, 0.5f});
    ignoreAnchorPointForPosition(true);
    setContentSize(director().getWinSize());
}

void Layer::setTouchEnabled(bool on) {
    if (touchEnabled_ == on) return;
    touchEnabled_ = on;
    // Off stage the flag is enough; onEnter reads it later.
    if (!isOnStage()) return;
    // Virtual, so a derived layer can register in its own way.
    if (on) registerWithTouchDispatcher();
    else touches().remove(this);
}

void Layer::setTouchPriority(int priority) {
    touchPriority_ = priority;
    touches().setPriority(this, priority);
}

void Layer::setTouchSwallow(bool on) {
    swallows_ = on;
    touches().setSwallows(this, on);
}

void Layer::registerWithTouchDispatcher() { touches().add(this, touchPriority_, swallows_); }

void Layer::onEnter() {
    if (touchEnabled_ && isOnStage()) registerWithTouchDispatcher();
    Node::onEnter();
}

void Layer::onExit() {
    // Regardless of touchEnabled_, as a derived layer may have registered by itself.
    touches().remove(this);
    Node::onExit();
}

namespace {

void collectKeypads(Node* node, std::vector<Ref<Layer>>& found) {
    // A parent comes before its children, so it also gets the key first.
    if (auto* layer = dynamic_cast<Layer*>(node); layer && layer->isKeypadEnabled()) found.emplace_back(layer);
    for (const Ref<Node>& child : node->getChildren()) collectKeypads(child.get(), found);
}

void press(void (Layer::*key)()) {
    // Collected before any call, because a key handler may change the tree. The Refs keep the
    // layers alive, and the second check skips those an earlier handler took off stage or
    // disabled.
    std::vector<Ref<Layer>> found;
    if (Node* scene = director().running()) collectKeypads(scene, found);
    for (const Ref<Layer>& layer : found)
        if (layer->isOnStage() && layer->isKeypadEnabled()) (layer.get()->*key)();
}

}    // namespace

void pressBack() { press(&Layer::keyBackClicked); }
void pressMenu() { press(&Layer::keyMenuClicked); }

ColorLayer* ColorLayer::create(Color c, int opacity) { return create(c, opacity, director().getWinSize()); }
ColorLayer* ColorLayer::create(Color c, int opacity, Size size) { return stage::create<ColorLayer>(c, opacity, size); }

bool ColorLayer::init(Color c, int opacity, Size size) {
    setColor(c);
    setOpacity(opacity);
    setContentSize(size);
    return true;
}

void ColorLayer::draw(Canvas& canvas) {
    // Without a second colour both ends are equal, which gives an even fill. The opacity is the
    // same at top and bottom.
    const Tint start{displayedColor(), displayedOpacity()}, end{gradient_ ? end_ : start.color, start.opacity};
    const Size s = getContentSize();
    const Vertex low{{0, 0}, {}, end}, lowRight{{s.width, 0}, {}, end}, high{{0, s.height}, {}, start},
        highRight{{s.width, s.height}, {}, start};
    // Two triangles that share the diagonal from lower right to upper left.
    const Vertex corners[] = {low, lowRight, high, lowRight, highRight, high};
    canvas.triangles(nullptr, corners, blend_);
}

Scene::Scene() {
    setAnchorPoint({0.5f, 0.5f});
    ignoreAnchorPointForPosition(true);
    setContentSize(director().getWinSize());
}

Scene* Scene::create(Node* content) {
    Scene* scene = create();
    scene->addChild(content);
    return scene;
}

}    // namespace stage
