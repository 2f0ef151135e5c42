/*
 * Moves, turns, shakes and scales nodes over time. The flight actions let their base class place
 * the node first and then set its rotation, either from the way left to the end point or from the
 * elapsed share of the flight. A shake is a sequence that notes where the node stands, moves it to
 * and fro and puts it back; the notes sit in one list that overlapping shakes share. The
 * clock-driven part hands ClockUpdate a callback that sets position or scale between two times.
 */
#include "Classes/GameMain/widgets/NodeActions.h"

#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/public/FunctionInterface.h"

// ---- Scrolling

void NewScrollViewMoveTo::startWithTarget(Node* node) {
    MoveTo::startWithTarget(node);
    if (const auto* view = dynamic_cast<NewScrollView*>(node)) start_ = view->getContentOffset();
    // delta_ has to follow start_, which may just have become the scroll offset; with an older
    // difference the content would not arrive at end_.
    delta_ = end_ - start_;
}

void NewScrollViewMoveTo::update(float t) {
    if (auto* view = dynamic_cast<NewScrollView*>(getTarget())) view->setContentOffsetNew(start_ + delta_ * t);
}

// ---- Flights

void NewMoveTo::startWithTarget(Node* node) {
    MoveTo::startWithTarget(node);
    turn();
}

void NewMoveTo::update(float t) {
    MoveTo::update(t);
    turn();
}

void NewMoveTo::turn() {
    Node* node = getTarget();
    if (!node) return;
    // Mirroring y for x < 0 lets acos, which covers half a turn, serve the other half. A node 100
    // to the right of the end gets about 90 degrees, one 100 to the left about 90 + 180 = 270, one
    // straight above 0.
    const double x = node->getPositionX() - end_.x, up = node->getPositionY() - end_.y, y = x < 0 ? -up : up;
    const double way = std::sqrt(x * x + y * y);
    // On the end point itself there is no direction and the division would be by zero, so the last
    // rotation stays.
    if (way >= 0.001) node->setRotation(float(std::acos(y / way) / 3.1415 * 180 + (x < 0 ? 180 : 0)));
}

// Up and over: from 180 degrees to a full turn, or to none when it flies to the left.
static void turnAlongArc(Node* node, float t, bool leftward) {
    if (node) node->setRotation(180 + (leftward ? -180 : 180) * t);
}

void NewJumpTo::update(float t) {
    JumpTo::update(t);
    turnAlongArc(getTarget(), t, leftward_);
}

static stage::Bezier arc(Point delta) {
    // The height is cut to a whole number: for a delta of (100, 0) it is 63.16, so the control
    // points are (0, 63) and (100, 63).
    const float height = float(int(NewBezierBy::getHeightByDelta(delta)));
    return {{0, height}, {delta.x, delta.y + height}, delta};
}

NewBezierBy::NewBezierBy(float duration, Point start, Point end)
    : BezierBy(duration, arc(end - start)), leftward_(end.x < start.x) {}
float NewBezierBy::getHeightByDelta(Point delta) { return length(delta) * 0.6315789f; }

void NewBezierBy::update(float t) {
    BezierBy::update(t);
    turnAlongArc(getTarget(), t, leftward_);
}

// ---- Shaking

void PveMoveBy::update(float t) {
    const auto* battle = dynamic_cast<Battleground*>(getTarget());
    // Steps after the end of the fight are dropped, so the scene stays where the last one left it.
    // reverse() gives a PveMoveBy too, which keeps the way back under the same condition.
    if (battle && !battle->isFightEnded()) MoveBy::update(t);
}

namespace {

struct Shaken {
    Weak<Node> node;
    Point place;
    int count;
};
std::vector<Shaken>& shaken() {
    static auto& list = *new std::vector<Shaken>;
    // Each access first drops dead nodes and finished shakes. Pointers and iterators into the list
    // therefore hold only until an entry is added or dropped.
    std::erase_if(list, [](const Shaken& s) { return !s.node || s.count <= 0; });
    return list;
}
Shaken* find(const Node* node) {
    const auto at = std::ranges::find_if(shaken(), [=](const Shaken& s) { return s.node == node; });
    return at == shaken().end() ? nullptr : &*at;
}

}    // namespace

void ShakeBegin::execute(Node* node) {
    if (Shaken* known = find(node)) ++known->count;
    else shaken().push_back({node, node->getPosition(), 1});
}

void ShakeEnd::execute(Node* node) {
    Shaken* known = find(node);
    // With two shakes under way the count is 2: the first end lowers it to 1 and moves nothing,
    // the second reaches 0 and restores the place.
    if (known && --known->count <= 0) node->setPosition(known->place);
}

void GameShake::doShake(Node* node, int times, bool inBattle) {
    // Without this check a negative number would become a huge repeat count in the cast to
    // uint32_t.
    if (times < 1 || !node) return;
    const float x = float(FunctionInterface::getRand(30) - 10), y = float(FunctionInterface::getRand(30) - 10);
    MoveBy* away = inBattle ? PveMoveBy::create(0.05f, {x, y}) : MoveBy::create(0.05f, {x, y});
    // One turn takes 0.05 s out and 0.05 s back, so three turns last 0.3 s.
    auto* turns = stage::Repeat::create(Sequence::create({away, away->reverse()}), uint32_t(times));
    node->runAction(Sequence::create({ShakeBegin::create(), turns, ShakeEnd::create()}));
}

// ---- By the clock

void NodeUpdate::add(Node* node, Point from, Point to, int64_t start, int64_t end) {
    ClockUpdate::add(start, end, [=, set = set_, node = Ref<Node>(node)](const Moment& m) {
        // The last moment sets the target exactly, without the rounding of a calculated value.
        if (node) set(*node, m.last ? to : Point{m.on(from.x, to.x - from.x), m.on(from.y, to.y - from.y)});
    });
}

NodePositionUpdate::NodePositionUpdate() : NodeUpdate([](Node& node, Point p) { node.setPosition(p); }) {}
NodeScaleUpdate::NodeScaleUpdate() : NodeUpdate([](Node& node, Point p) { node.setScaleX(p.x), node.setScaleY(p.y); }) {}

NodePositionUpdate* NodePositionUpdate::getInstance() {
    static auto& one = *new NodePositionUpdate;
    return &one;
}
NodeScaleUpdate* NodeScaleUpdate::getInstance() {
    static auto& one = *new NodeScaleUpdate;
    return &one;
}
