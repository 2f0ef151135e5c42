/*
 * Shows a container through a window of viewSize_ and lets a finger drag it. The offset is the
 * container's position, and its limits follow from the sizes and the container's scale.
 * ccTouchBegan() starts a drag, ccTouchMoved() shifts the offset and notes the last step, and
 * after ccTouchEnded() coast() carries on with that step, ever smaller, until it is too slow or
 * meets a limit.
 */
#include "stage/ScrollView.h"

#include "stage/Action.h"
#include "stage/Canvas.h"

#include <algorithm>

namespace stage {

namespace {
constexpr int glideTag = 0x5c011;
constexpr float glide = 0.35f;      // seconds of an animated offset
constexpr float slowing = 0.95f;    // of the coasting speed, in a frame
}    // namespace

ScrollView::ScrollView() : viewSize_{200, 200} {}

ScrollView* ScrollView::create(Size size, Node* container) {
    ScrollView* view = create();
    view->setViewSize(size);
    if (container) view->setContainer(container);
    return view;
}

bool ScrollView::init() {
    if (!Layer::init()) return false;
    setTouchEnabled(true);
    setContainer(Node::create());
    return true;
}

void ScrollView::setContainer(Node* container) {
    if (!container || container_ == container) return;
    // Keeps the new container alive in case removing the old one gives up the last reference to
    // it.
    const Ref<Node> held(container);
    if (container_) container_->removeFromParent();
    container_ = container;
    container->ignoreAnchorPointForPosition(false);
    container->setAnchorPoint({0, 0});
    // Not addChild(), which would put a node with a z of 0 into the container, here into itself.
    insertChild(container, container->getZOrder(), container->getTag());
    setViewSize(viewSize_);
}

void ScrollView::setViewSize(Size size) { viewSize_ = size; }
void ScrollView::setDirection(Direction d) { direction_ = d; }
Rect ScrollView::viewRect() const { return nodeToWorldTransform().apply(Rect{{}, viewSize_}); }

void ScrollView::setContentSize(Size size) {
    if (container_) container_->setContentSize(size);
    else Layer::setContentSize(size);
}

Size ScrollView::getContentSize() const { return container_ ? container_->getContentSize() : Layer::getContentSize(); }

// Into the container, unless it has a z of its own.
void ScrollView::addChild(Node* node) {
    if (node->getZOrder() != 0) Layer::addChild(node);
    else if (container_) container_->addChild(node);
}

void ScrollView::setContentOffset(Point offset, bool animated) {
    if (!container_) return;
    container_->stopActionByTag(glideTag);
    // A direct offset isn't held to the limits, which lets a drag pull beyond them; an animated
    // one is.
    if (!animated) return container_->setPosition(offset);
    container_->runAction(MoveTo::create(glide, heldToLimits(offset))->setTag(glideTag));
}

Point ScrollView::getContentOffset() const { return container_ ? container_->getPosition() : Point{}; }

// A view 200 high over content of 500 gives -300; at a scale of 2 it gives -800.
Point ScrollView::minContainerOffset() const {
    const Size s = getContentSize();
    const float x = container_ ? container_->getScaleX() : 1, y = container_ ? container_->getScaleY() : 1;
    return {viewSize_.width - s.width * x, viewSize_.height - s.height * y};
}

Point ScrollView::maxContainerOffset() const { return {}; }

Point ScrollView::heldToLimits(Point p) const {
    const Point low = minContainerOffset(), high = maxContainerOffset();
    // What is smaller than the view stays in its upper left corner.
    return {std::clamp(p.x, std::min(low.x, high.x), high.x), low.y > high.y ? low.y : std::clamp(p.y, low.y, high.y)};
}

void ScrollView::toTop() { setContentOffset({getContentOffset().x, minContainerOffset().y}); }

Point ScrollView::along(Point way) const { return {direction_ == Vertical ? 0 : way.x, direction_ == Horizontal ? 0 : way.y}; }

void ScrollView::registerWithTouchDispatcher() { touches().add(this, getTouchPriority(), false); }

bool ScrollView::ccTouchBegan(Touch& touch) {
    if (!isShown() || !viewRect().contains(touch.location)) return false;
    // A new touch halts both kinds of movement, the coasting and the animated offset, which would
    // otherwise pull against the finger.
    unschedule(&ScrollView::coast);
    if (container_) container_->stopActionByTag(glideTag);
    touchPoint_ = touch.location;
    scrollDistance_ = {};
    touchMoved_ = false;
    dragging_ = true;
    return true;
}

void ScrollView::ccTouchMoved(Touch& touch) {
    if (!isShown() || !dragging_) return;
    const Point way = along(touch.location - touchPoint_);
    // touchPoint_ stays where it was until the limit is reached, so small moves add up and the
    // first shift covers the whole way. After that even the smallest move counts.
    if (!touchMoved_ && length(way) < tapLimit) return;
    touchMoved_ = true;
    touchPoint_ = touch.location;
    scrollDistance_ = way;
    const Point to = getContentOffset() + way;
    setContentOffset(bounces_ ? to : heldToLimits(to));
}

void ScrollView::ccTouchEnded(Touch&) {
    if (touchMoved_) schedule(&ScrollView::coast);
    dragging_ = touchMoved_ = false;
}

// Doesn't coast: what was pulled beyond the limits goes back to them here.
void ScrollView::ccTouchCancelled(Touch&) {
    dragging_ = touchMoved_ = false;
    setContentOffset(heldToLimits(getContentOffset()));
}

// Runs out after a drag; ends at the limits, and leads back to them from beyond.
void ScrollView::coast(float) {
    // A last step of 20 goes on with 19, then 18.05, and falls below 1 in the 59th call.
    scrollDistance_ = scrollDistance_ * slowing;
    const Point to = getContentOffset() + scrollDistance_, held = heldToLimits(to);
    const bool ends = length(scrollDistance_) < 1 || !(to == held);
    if (ends) unschedule(&ScrollView::coast);
    // At the end, a view that bounces glides to the held offset, and another is set there
    // directly. A glide is an action, so coast() has to be unscheduled first, or its next call
    // would stop it.
    setContentOffset(ends ? held : to, ends && bounces_);
}

void ScrollView::visit(Canvas& canvas) {
    if (!isVisible()) return;
    // The clip is set before Layer::visit(), so the view's own transform is combined with the
    // canvas's here. The return for a hidden view comes earlier, which keeps push and pop in
    // pairs.
    canvas.pushClip(nodeToParentTransform().inside(canvas.transform).apply(Rect{{}, viewSize_}));
    Layer::visit(canvas);
    canvas.popClip();
}

}    // namespace stage
