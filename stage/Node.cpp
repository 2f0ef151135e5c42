/*
 * Keeps the scene tree, places its nodes and walks it for drawing and for the stage hooks. A
 * parent owns its children through Ref, while a child points back with a plain pointer that is
 * cleared when the parent lets go. Hooks may change the tree at any moment, so the walks hold
 * references, go over copies and check parent_ and onStage_ again after each call. Transforms and
 * the child order are only marked old by the setters and worked out when next asked for. Timers
 * and actions go to the scheduler together with the node's work_.
 */
#include "stage/Node.h"

#include "stage/Action.h"
#include "stage/Canvas.h"
#include "stage/Scheduler.h"

#include "base/Machine.h"

#include <algorithm>
#include <cmath>

namespace stage {

namespace {
// Shared by all nodes and only counting up, so that among equal z the later arrival has the higher
// number.
uint32_t arrivals = 0;
}    // namespace

Node::Node() = default;

Node::~Node() {
    // A child that somebody else still holds outlives its parent, and would be left pointing at
    // freed memory.
    for (const Ref<Node>& child : children_) child->parent_ = nullptr;
}

// ---- Tree

void Node::addChild(Node* child) {
    if (child) insertChild(child, child->z_, child->tag_);
}
void Node::addChild(Node* child, int z) {
    if (child) insertChild(child, z, child->tag_);
}
void Node::addChild(Node* child, int z, int tag) {
    if (child) insertChild(child, z, tag);
}

void Node::insertChild(Node* child, int z, int tag) {
    // The old parent's reference may be the last one to the child, and a hook may drop the last
    // one to this node.
    const Ref<Node> held(child), self(this);
    // Moving is done without cleanup, so actions and timers go along. A child that this node
    // stands under is not taken out, but refused below.
    if (child->parent_ && !isInside(child)) child->removeFromParent(false);    // whose hooks may change anything
    if (isInside(child)) return logError("stage", "a node can't stand below itself");
    if (child->parent_) return;    // they put it elsewhere
    child->parent_ = this;
    child->tag_ = tag;
    child->z_ = z;
    child->arrival_ = ++arrivals;
    // Only a lower z than the last child's breaks the order: after 0 and 5, another 5 may simply
    // go to the end, but a 3 calls for a sort.
    if (!children_.empty() && children_.back()->z_ > z) unsorted_ = true;
    children_.push_back(held);
    if (onStage_) {
        child->enterStage();
        // A latecomer gets this hook at once, even if the parent still waits for its own. entered_
        // then keeps the parent's walk from calling it a second time.
        if (child->onStage_ && !child->entered_) child->onEnterTransitionDidFinish();
    }
}

void Node::removeFromParent(bool cleanup) {
    if (parent_) parent_->removeChild(this, cleanup);
}

void Node::removeChild(Node* child, bool cleanup) {
    if (child && child->parent_ == this) letGo(child, cleanup);
}

void Node::removeChildByTag(int tag, bool cleanup) { removeChild(getChildByTag(tag), cleanup); }

// As letGo does for one. They leave the list together: one by one, each would move all behind it.
void Node::removeAllChildren(bool cleanup) {
    if (children_.empty()) return;
    const Ref<Node> self(this);
    const std::vector<Ref<Node>> all = children_;
    for (const Ref<Node>& child : all) {
        // The hook of an earlier child may have moved this one elsewhere.
        if (child->parent_ != this) continue;
        child->leaveStage();
        if (cleanup) child->cleanup();
    }
    // A child that is on stage again was brought back by a hook, and stays.
    for (const Ref<Node>& child : all)
        if (child->parent_ == this && !child->onStage_) child->parent_ = nullptr;
    // Going by parent_ also spares children that hooks added meanwhile, which are not in the copy.
    std::erase_if(children_, [this](const Ref<Node>& child) { return child->parent_ != this; });
}

// The child hears of its end while it still has its parent; its hooks may themselves remove, re-parent or bring it back.
void Node::letGo(Node* child, bool cleanup) {
    const Ref<Node> held(child), self(this);
    child->leaveStage();
    if (cleanup) child->cleanup();
    // Either a hook has already moved the child, and its old place in the list is settled, or it
    // was added here again and is to stay.
    if (child->parent_ != this || child->onStage_) return;
    child->parent_ = nullptr;
    std::erase(children_, held);
}

bool Node::isInside(const Node* root) const {
    const Node* n = this;
    while (n && n != root) n = n->parent_;
    // A null root gives false, as the walk then ends at null.
    return n;
}

const std::vector<Ref<Node>>& Node::getChildren() const {
    sortAllChildren();
    return children_;
}

Node* Node::getChildByTag(int tag) const {
    for (const Ref<Node>& child : children_)
        if (child->tag_ == tag) return child.get();
    return nullptr;
}

void Node::sortAllChildren() const {
    if (!std::exchange(unsorted_, false)) return;
    auto& list = const_cast<std::vector<Ref<Node>>&>(children_);
    // The sort itself doesn't keep equals in place; the arrival numbers do that.
    std::ranges::sort(
        list, [](const Ref<Node>& a, const Ref<Node>& b) { return a->z_ != b->z_ ? a->z_ < b->z_ : a->arrival_ < b->arrival_; });
}

void Node::setZOrder(int z) {
    if (z_ == z) return;
    z_ = z;
    // With a changed z the node counts as newly arrived, and draws over those that had this z
    // before.
    arrival_ = ++arrivals;
    if (parent_) parent_->unsorted_ = true;
}

// ---- Place

void Node::setPosition(Point p) { position_ = p, transformOld_ = true; }
void Node::setScaleX(float s) { scaleX_ = s, transformOld_ = true; }
void Node::setScaleY(float s) { scaleY_ = s, transformOld_ = true; }
void Node::setRotationX(float r) { rotationX_ = r, transformOld_ = true; }
void Node::setRotationY(float r) { rotationY_ = r, transformOld_ = true; }
void Node::setSkewX(float r) { skewX_ = r, transformOld_ = true; }
void Node::setAnchorPoint(Point p) { anchor_ = p, transformOld_ = true; }
void Node::ignoreAnchorPointForPosition(bool on) { ignoreAnchor_ = on, transformOld_ = true; }
void Node::setContentSize(Size s) { size_ = s, transformOld_ = true; }

Rect Node::boundingBox() const { return nodeToParentTransform().apply(Rect{{}, getContentSize()}); }

Transform Node::nodeToParentTransform() const {
    const Size size = getContentSize();    // labels measure themselves only when asked
    // An override of getContentSize can change its answer without setContentSize, so the size is
    // compared on every call and not left to the flag.
    if (!transformOld_ && size == size_) return transform_;
    const_cast<Node*>(this)->size_ = size;
    const Point pivot{anchor_.x * size.width, anchor_.y * size.height};
    Transform t{scaleX_, 0, 0, scaleY_, 0, 0};
    if (rotationX_ != 0 || rotationY_ != 0) {
        const float x = rotationX_ * perDegree, y = rotationY_ * perDegree;
        // At 90 degrees and scale 1 this is {0, -1, 1, 0}: the x axis turns downward, thus
        // clockwise.
        t = {std::cos(y) * scaleX_, -std::sin(y) * scaleX_, std::sin(x) * scaleY_, std::cos(x) * scaleY_, 0, 0};
    }
    // The skew acts first, before scale and rotation.
    if (skewX_ != 0) t = Transform{1, 0, std::tan(skewX_ * perDegree), 1, 0, 0}.inside(t);
    // Puts the anchor on the position. Width 100, anchor 0.5, scale 2 and position 200: pivot 50
    // moves by -100, tx is 100, and the middle lands at 50 * 2 + 100 = 200. With ignoreAnchor_ the
    // pivot is added back, so the unscaled corner stands at the position, while scale and rotation
    // still work about the pivot.
    const Point moved = t.apply(-pivot);
    t.tx = position_.x + moved.x + (ignoreAnchor_ ? pivot.x : 0);
    t.ty = position_.y + moved.y + (ignoreAnchor_ ? pivot.y : 0);
    transform_ = t;
    transformOld_ = false;
    return transform_;
}

Transform Node::nodeToWorldTransform() const {
    Transform t = nodeToParentTransform();
    for (const Node* p = parent_; p; p = p->parent_) t = t.inside(p->nodeToParentTransform());
    return t;
}

Point Node::convertToNodeSpace(Point world) const { return nodeToWorldTransform().inverse().apply(world); }
Point Node::convertToWorldSpace(Point local) const { return nodeToWorldTransform().apply(local); }

bool Node::isUnder(Point world) const {
    const Transform t = nodeToWorldTransform();
    // A node scaled to nothing has no inverse transform to bring the point into its coordinates.
    if (std::abs(t.a * t.d - t.b * t.c) < 1e-9f) return false;
    return Rect{{}, getContentSize()}.contains(t.inverse().apply(world));
}

Point Node::convertToWorldSpaceAR(Point local) const {
    const Size s = getContentSize();
    return convertToWorldSpace(local + Point{anchor_.x * s.width, anchor_.y * s.height});
}

// ---- Look

void Node::setColor(Color c) { color_ = c; }
void Node::setOpacity(int o) { opacity_ = uint8_t(std::clamp(o, 0, 255)); }

Color Node::displayedColor() const {
    Color c = getColor();
    // Stops at the first ancestor that doesn't cascade, so whatever lies above that one has no
    // effect, even if it cascades itself.
    for (const Node* p = parent_; p && p->cascadeColor_; p = p->parent_) {
        const Color outer = p->getColor();
        c = {uint8_t(c.r * outer.r / 255), uint8_t(c.g * outer.g / 255), uint8_t(c.b * outer.b / 255)};
    }
    return c;
}

int Node::displayedOpacity() const {
    int o = getOpacity();
    // Whole numbers, rounded down at each level: 128 under 128 gives 64.
    for (const Node* p = parent_; p && p->cascadeOpacity_; p = p->parent_) o = o * p->getOpacity() / 255;
    return o;
}

void Node::setVisible(bool on) { visible_ = on; }

bool Node::isShown() const {
    for (const Node* n = this; n; n = n->parent_)
        if (!n->visible_) return false;
    return true;
}

bool Node::isDeaf() const {
    for (const Node* n = this; n; n = n->parent_)
        if (n->deaf_) return true;
    return false;
}

// ---- Hooks. Children may come and go meanwhile, so each walk goes over a copy and skips what has left.

// Whoever is removed inside his own hook has left the stage already.
void Node::enterStage() {
    // The flag is set before the hook, so a second call from within does nothing. Each new entry
    // makes the hook at the end of the transition due again.
    if (std::exchange(onStage_, true)) return;
    entered_ = false;
    onEnter();
}

void Node::leaveStage() {
    // Cleared before onExit, whose walk goes on only while this node is off stage.
    if (std::exchange(onStage_, false)) onExit();
}

void Node::onEnter() {
    const std::vector<Ref<Node>> all = getChildren();
    for (const Ref<Node>& child : all)
        if (onStage_ && child->parent_ == this) child->enterStage();
}

void Node::onEnterTransitionDidFinish() {
    entered_ = true;
    const std::vector<Ref<Node>> all = getChildren();
    for (const Ref<Node>& child : all)
        if (child->parent_ == this && child->onStage_ && !child->entered_) child->onEnterTransitionDidFinish();
}

void Node::onExit() {
    const std::vector<Ref<Node>> all = getChildren();
    // The mirror of onEnter: the walk ends once a hook has brought this node back on stage.
    for (const Ref<Node>& child : all)
        if (!onStage_ && child->parent_ == this) child->leaveStage();
}

void Node::cleanup() {
    // Works on or off stage, and goes down the whole subtree.
    stopAllActions();
    unscheduleAll();
    const std::vector<Ref<Node>> all = children_;
    for (const Ref<Node>& child : all)
        if (child->parent_ == this) child->cleanup();
}

void Node::visit(Canvas& canvas) {
    if (!visible_) return;
    const Ref<Node> self(this);    // draw hooks may remove anything
    const Transform outer = canvas.transform;
    const Transform own = nodeToParentTransform().inside(outer);
    canvas.transform = own;
    // Remembered, because a draw hook may switch clipping and every pushClip needs its popClip.
    const bool clips = clipping_;
    if (clips) canvas.pushClip(own.apply(Rect{{}, getContentSize()}));
    if (children_.empty()) {
        draw(canvas);
    } else {
        // The copies of all levels share one list: a list for each would be made and freed for every node in every frame.
        static auto& copies = *new std::vector<Ref<Node>>;
        // getChildren sorts first, so the copy below is in draw order.
        const size_t first = copies.size(), end = first + getChildren().size();
        copies.insert(copies.end(), children_.begin(), children_.end());
        bool drawn = false;
        for (size_t i = first; i < end; ++i) {
            // Taken out by index into a reference of its own: visits further down append to the
            // same list and may move its storage. They cut it back to their start, so the entries
            // up to end stay in place.
            const Ref<Node> child = std::move(copies[i]);
            // The own picture comes just before the first child with z of 0 or more: with -1, 0
            // and 2 it is drawn after the -1.
            if (!drawn && child->z_ >= 0) {
                drawn = true;
                draw(canvas);
                canvas.transform = own;
            }
            if (child->parent_ == this) child->visit(canvas);
        }
        copies.resize(first);
        // All children lie below 0, so the own picture comes last.
        if (!drawn) draw(canvas);
    }
    if (clips) canvas.popClip();
    canvas.transform = outer;
}

// ---- Time

void Node::scheduleCall(const CallKey& key, const Callback<float>& call, const Beat& beat) {
    scheduler().schedule(work_, this, key, call, beat);
}
void Node::unscheduleCall(const CallKey& key) { scheduler().unschedule(work_, key); }
void Node::unscheduleAll() { scheduler().unscheduleAll(work_); }

Action* Node::runAction(Action* action) {
    scheduler().run(this, action);
    return action;
}

void Node::stopActionByTag(int tag) {
    scheduler().stop(work_, [=](const Action& a) { return a.getTag() == tag; }, false);
}
void Node::stopAllActions() {
    ++actionStops_;
    scheduler().stop(work_, [](const Action&) { return true; }, true);
}

Action* Node::getActionByTag(int tag) const {
    if (!work_) return nullptr;
    for (const Ref<Running>& r : work_->actions)
        if (r->action->getTag() == tag) return r->action.get();
    return nullptr;
}

int Node::numberOfRunningActions() const { return work_ ? int(work_->actions.size()) : 0; }

void Node::pauseSchedulerAndActions() {
    if (!work_) return;
    for (const Ref<Timer>& t : work_->timers) t->paused = true;
    for (const Ref<Running>& r : work_->actions) r->paused = true;
}

void Node::resumeSchedulerAndActions() {
    if (!work_) return;
    for (const Ref<Timer>& t : work_->timers) t->paused = false;
    for (const Ref<Running>& r : work_->actions) r->paused = false;
}

// ---- Parallax

void ParallaxNode::addChild(Node* child, int z, Point ratio, Point offset) {
    if (!child) return;
    shares_.push_back({child, ratio, offset});
    child->setPosition(offset);
    addChild(child, z);
}

void ParallaxNode::visit(Canvas& canvas) {
    const Point moved = getPosition();
    // Children that are gone or have another parent lose their share here, as removal itself
    // doesn't touch shares_.
    std::erase_if(shares_, [&](const Share& s) { return !s.node || s.node->getParent() != this; });
    for (const Share& s : shares_) {
        // The parent's move already carries the child in full, so the part beyond its ratio is
        // taken back. Offset 10, ratio 0.5 and a parent at 100 give 10 - 50 = -40, which an
        // unscaled parent shows at 60, the offset plus half the way.
        const Point at{s.offset.x + moved.x * (s.ratio.x - 1), s.offset.y + moved.y * (s.ratio.y - 1)};
        // An unchanged place is not set again, which would only mark the transform old.
        if (!(s.node->getPosition() == at)) s.node->setPosition(at);
    }
    Node::visit(canvas);
}

}    // namespace stage
