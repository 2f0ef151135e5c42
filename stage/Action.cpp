/*
 * Runs the actions that move, turn, fade or otherwise change a node over time.
 * FiniteTimeAction::step() adds up the time and hands update() a share from 0 to 1, from which a
 * simple action sets its value; composites pass the time itself on to their parts through pass().
 * What a finished part didn't need comes back as leftOver_, and the next part or turn begins with
 * it, so chains don't fall behind. An action has to be started with its node before it is stepped.
 * Stopping empties target_, and since a part's call may stop everything, the loops test it after
 * such calls.
 */
#include "stage/Action.h"

#include "stage/Scheduler.h"
#include "stage/Sprite.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace stage {

namespace {
constexpr float pi = float(std::numbers::pi);

// Cycles that take next to no time get so many turns a frame, all that run inside each other together.
class Turns {
public:
    Turns() {
        // Only the outermost loop fills the budget. If each filled its own, a loop of empty turns
        // inside another could take 1000 times 1000 of them in one frame.
        if (depth_++ == 0) left_ = 1000;
    }
    ~Turns() { --depth_; }
    bool next() { return left_-- > 0; }

private:
    static inline int depth_ = 0, left_ = 0;
};
}    // namespace

void FiniteTimeAction::startWithTarget(Node* node) {
    Action::startWithTarget(node);
    elapsed_ = leftOver_ = 0;
    done_ = false;
}

void FiniteTimeAction::step(float dt) {
    elapsed_ += dt;
    // An end that is missed by no more than frameRounding counts as reached, so that summing
    // floats doesn't cost a further frame. With a duration of 1, 0.9 elapsed and a dt of 0.25, it
    // is done and 0.15 is left over.
    done_ = elapsed_ >= duration_ - frameRounding;
    leftOver_ = done_ ? std::max(0.f, elapsed_ - duration_) : 0;
    if (done_) elapsed_ = duration_;
    // A duration of 0 is done with its first step, so the division isn't reached then.
    update(done_ ? 1 : elapsed_ / duration_);
}

// ---- Moves

void MoveBy::startWithTarget(Node* node) {
    FiniteTimeAction::startWithTarget(node);
    start_ = last_ = node->getPosition();
}

void MoveBy::update(float t) {
    Node* node = target_.get();
    if (!node) return;
    // If the last update left the node at 10 and it now stands at 13, the start moves by 3 as
    // well. So several relative moves of one node add up instead of overwriting each other.
    start_ = start_ + (node->getPosition() - last_);    // what others moved meanwhile
    last_ = start_ + delta_ * t;
    node->setPosition(last_);
}

void MoveTo::startWithTarget(Node* node) {
    FiniteTimeAction::startWithTarget(node);
    start_ = node->getPosition();
    delta_ = end_ - start_;
}

void MoveTo::update(float t) {
    if (target_) target_->setPosition(t == 1 ? end_ : start_ + delta_ * t);
}

void JumpBy::startWithTarget(Node* node) {
    FiniteTimeAction::startWithTarget(node);
    start_ = last_ = node->getPosition();
}

void JumpBy::update(float t) {
    Node* node = target_.get();
    if (!node) return;
    const float turn = t == 1 ? 0 : std::fmod(t * float(jumps_), 1.f);
    start_ = start_ + (node->getPosition() - last_);
    // The factor 4 * turn * (1 - turn) is 0 at both ends of a jump and 1 in its middle. Of two
    // jumps, t = 0.25 gives a turn of 0.5, and so the full height.
    last_ = start_ + Point{delta_.x * t, delta_.y * t + height_ * 4 * turn * (1 - turn)};
    node->setPosition(last_);
}

void JumpTo::startWithTarget(Node* node) {
    JumpBy::startWithTarget(node);
    delta_ = end_ - start_;
}

void BezierBy::startWithTarget(Node* node) {
    FiniteTimeAction::startWithTarget(node);
    start_ = last_ = node->getPosition();
}

void BezierBy::update(float t) {
    Node* node = target_.get();
    if (!node) return;
    const float r = 1 - t;
    // A cubic Bézier curve relative to the start: its first point is zero, so the term with r * r
    // * r falls away.
    const Point way = way_.control1 * (3 * t * r * r) + way_.control2 * (3 * t * t * r) + way_.end * (t * t * t);
    start_ = start_ + (node->getPosition() - last_);
    last_ = start_ + way;
    node->setPosition(last_);
}

void BezierTo::startWithTarget(Node* node) {
    BezierBy::startWithTarget(node);
    // BezierBy works with offsets, so the absolute points are converted at each start, from
    // wherever the node stands then.
    way_ = {to_.control1 - start_, to_.control2 - start_, to_.end - start_};
}

// ---- Looks

void ScaleTo::startWithTarget(Node* node) {
    FiniteTimeAction::startWithTarget(node);
    start_ = {node->getScaleX(), node->getScaleY()};
}

void ScaleTo::update(float t) {
    if (!target_) return;
    target_->setScaleX(t == 1 ? end_.x : start_.x + (end_.x - start_.x) * t);
    if (target_) target_->setScaleY(t == 1 ? end_.y : start_.y + (end_.y - start_.y) * t);
}

void ScaleBy::startWithTarget(Node* node) {
    ScaleTo::startWithTarget(node);
    end_ = {start_.x * factor_.x, start_.y * factor_.y};
}

void RotateTo::startWithTarget(Node* node) {
    FiniteTimeAction::startWithTarget(node);
    start_ = {std::fmod(node->getRotationX(), 360.f), std::fmod(node->getRotationY(), 360.f)};
    const auto shorter = [](float way) {
        way = std::fmod(way, 360.f);
        return way > 180 ? way - 360 : way < -180 ? way + 360 : way;
    };
    // Takes the shorter way round. From 350 to 10 the difference is -340, which becomes 20: the
    // node turns on to 370, which looks like 10, instead of 340 degrees back.
    delta_ = {shorter(end_.x - start_.x), shorter(end_.y - start_.y)};
}

void RotateTo::update(float t) {
    if (!target_) return;
    target_->setRotationX(start_.x + delta_.x * t);
    target_->setRotationY(start_.y + delta_.y * t);
}

void RotateBy::startWithTarget(Node* node) {
    FiniteTimeAction::startWithTarget(node);
    start_ = {node->getRotationX(), node->getRotationY()};
}

void RotateBy::update(float t) {
    if (!target_) return;
    target_->setRotationX(start_.x + delta_.x * t);
    target_->setRotationY(start_.y + delta_.y * t);
}

void FadeTo::startWithTarget(Node* node) {
    FiniteTimeAction::startWithTarget(node);
    start_ = node->getOpacity();
}

void FadeTo::update(float t) {
    if (target_) target_->setOpacity(start_ + int(float(end_ - start_) * t));
}

void FadeIn::startWithTarget(Node* node) {
    FadeTo::startWithTarget(node);
    start_ = 0;
}

void FadeOut::startWithTarget(Node* node) {
    FadeTo::startWithTarget(node);
    start_ = 255;
}

void Blink::startWithTarget(Node* node) {
    FiniteTimeAction::startWithTarget(node);
    before_ = node->isVisible();
}

void Blink::update(float t) {
    // step() sets done_ before its last update, so that one leaves the node alone and stop()
    // decides how it ends up.
    if (!target_ || done_) return;
    // Each turn hides the node in its first half and shows it in its second.
    const float turn = std::fmod(t * float(times_), 1.f);
    if (const bool on = turn > 0.5f; on != target_->isVisible()) target_->setVisible(on);
}

void Blink::stop() {
    // This has to come before the base's stop(), after which target_ is gone.
    if (target_ && target_->isVisible() != before_) target_->setVisible(before_);
    FiniteTimeAction::stop();
}

void ProgressFromTo::update(float t) {
    if (auto* timer = dynamic_cast<ProgressTimer*>(target_.get())) timer->setPercentage(from_ + (to_ - from_) * t);
}

void ProgressTo::startWithTarget(Node* node) {
    ProgressFromTo::startWithTarget(node);
    if (auto* timer = dynamic_cast<ProgressTimer*>(node)) from_ = timer->getPercentage();
}

// ---- Instant ones

void InstantAction::startWithTarget(Node* node) {
    FiniteTimeAction::startWithTarget(node);
    ran_ = false;
}

void InstantAction::update(float) {
    // The reference keeps the node alive while execute() runs, even if that removes it. ran_ is
    // set beforehand, so a further update, even one from within execute(), doesn't run it twice.
    const Ref<Node> node = target_.get();
    if (node && !std::exchange(ran_, true)) execute(node.get());
}

// ---- Together

namespace {

std::vector<Ref<FiniteTimeAction>> kept(const std::vector<FiniteTimeAction*>& actions) {
    std::vector<Ref<FiniteTimeAction>> list;
    for (FiniteTimeAction* a : actions)
        if (a) list.emplace_back(a);
    return list;
}

}    // namespace

void Composite::startWithTarget(Node* node) {
    FiniteTimeAction::startWithTarget(node);
    driven_ = 0;
}

void Composite::step(float dt) {
    elapsed_ = std::min(elapsed_ + dt, duration_);
    // Whether it is done is for the parts to say, not for the clock.
    if (!done_) pass(dt);
}

void Composite::update(float t) {
    const float to = t >= 1 ? duration_ + 1 : t * duration_;    // beyond the end, so that rounding leaves nothing undone
    // Parts need time, not a share: with a duration of 2, going from t = 0.25 to 0.5 passes on
    // 0.5. This is the way in when an Ease drives a composite.
    const float dt = to - std::exchange(driven_, to);
    if (!done_) pass(dt);
}

Sequence* Sequence::create(const std::vector<FiniteTimeAction*>& actions) { return lend<Sequence>(actions); }

Sequence::Sequence(const std::vector<FiniteTimeAction*>& actions) : parts_(kept(actions)) {
    for (const auto& part : parts_) duration_ += part->getDuration();
}

void Sequence::startWithTarget(Node* node) {
    Composite::startWithTarget(node);
    at_ = 0;
    running_ = false;
}

void Sequence::pass(float dt) {
    // One frame can finish several parts: with parts of 0.1 and 0.5, a dt of 0.25 ends the first
    // and gives 0.15 to the second.
    while (at_ < parts_.size()) {
        const Ref<FiniteTimeAction> part = parts_[at_];
        if (!std::exchange(running_, true)) part->startWithTarget(target_.get());
        part->step(dt);
        if (!target_) return;    // the part's call stopped all of it
        if (!part->isDone()) return;
        dt = part->leftOver();
        // The part is signed off before its stop() is called. If a hook in there stops the whole
        // sequence, Sequence::stop() then finds nothing running and doesn't stop this part a
        // second time.
        running_ = false;
        ++at_;
        part->stop();
        if (!target_) return;    // as may the hooks that its end runs
    }
    done_ = true;
    leftOver_ = dt;
}

void Sequence::stop() {
    Composite::stop();
    if (std::exchange(running_, false)) parts_[at_]->stop();
}

Spawn* Spawn::create(const std::vector<FiniteTimeAction*>& actions) { return lend<Spawn>(actions); }

Spawn::Spawn(const std::vector<FiniteTimeAction*>& actions) : parts_(kept(actions)) {
    for (const auto& part : parts_) duration_ = std::max(duration_, part->getDuration());
}

void Spawn::startWithTarget(Node* node) {
    Composite::startWithTarget(node);
    for (const auto& part : parts_) part->startWithTarget(node);
}

void Spawn::pass(float dt) {
    bool all = true;
    // The part that ends last leaves the least. Parts of 0.1 and 0.3 with a dt of 0.5 leave 0.4
    // and 0.2, so 0.2 is handed on.
    float left = dt;
    for (const auto& part : parts_) {
        if (part->isDone()) continue;
        part->step(dt);
        if (!target_) return;
        if (!part->isDone()) all = false;
        else left = std::min(left, part->leftOver()), part->stop();
    }
    done_ = all;
    leftOver_ = left;
}

void Spawn::stop() {
    Composite::stop();
    for (const auto& part : parts_)
        if (!part->isDone()) part->stop();
}

// Without an inner action there are no turns, and so no method touches the null inner_.
Repeat::Repeat(FiniteTimeAction* inner, uint32_t times)
    : Composite(inner ? inner->getDuration() * float(times) : 0), inner_(inner), times_(inner ? times : 0) {}

void Repeat::startWithTarget(Node* node) {
    Composite::startWithTarget(node);
    turn_ = 0;
    if (times_ > 0) inner_->startWithTarget(node);
}

void Repeat::pass(float dt) {
    for (Turns turns; turn_ < times_;) {
        // Out of turns, it isn't done: it goes on with the next frame, and what was left of this
        // dt is dropped.
        if (!turns.next()) return;
        inner_->step(dt);
        if (!target_ || !inner_->isDone()) return;
        dt = inner_->leftOver();
        inner_->stop();
        if (!target_) return;
        // After the last turn the inner action stays stopped, which is why stop() leaves it alone
        // once turn_ has reached times_.
        if (++turn_ < times_) inner_->startWithTarget(target_.get());
    }
    done_ = true;
    leftOver_ = dt;
}

void Repeat::stop() {
    Composite::stop();
    if (turn_ < times_) inner_->stop();
}

void RepeatForever::startWithTarget(Node* node) {
    Action::startWithTarget(node);
    inner_->startWithTarget(node);
}

void RepeatForever::step(float dt) {
    for (Turns turns; turns.next();) {
        inner_->step(dt);
        if (!target_ || !inner_->isDone()) return;
        dt = inner_->leftOver();
        inner_->stop();
        if (!target_) return;
        inner_->startWithTarget(target_.get());
        // An inner action without duration gives back all of dt and would turn until the budget is
        // gone, so it runs once a frame. With no time left, the new turn waits for the next frame,
        // too.
        if (inner_->getDuration() <= 0 || dt <= 0) return;
    }
}

void RepeatForever::stop() {
    Action::stop();
    inner_->stop();
}

void Speed::startWithTarget(Node* node) {
    Action::startWithTarget(node);
    inner_->startWithTarget(node);
}

void Speed::step(float dt) { inner_->step(dt * speed_); }

void Speed::stop() {
    Action::stop();
    inner_->stop();
}

// A missing inner action becomes a delay of 0, so the other methods needn't test for it. A rate of
// 0 or less gives way to a default, which also keeps the divisions by rate_ sound.
Ease::Ease(FiniteTimeAction* inner, Curve curve, float rate)
    : FiniteTimeAction(inner ? inner->getDuration() : 0), inner_(inner ? inner : DelayTime::create(0)), curve_(curve),
      rate_(rate > 0              ? rate
            : curve == ElasticOut ? 0.3f
                                  : 1) {}

void Ease::startWithTarget(Node* node) {
    FiniteTimeAction::startWithTarget(node);
    inner_->startWithTarget(node);
}

void Ease::update(float t) {
    // The ends bypass the curves, so that the inner action gets exactly 0 and 1: several of them
    // compare t with 1 to land precisely on their end.
    if (t > 0 && t < 1) {
        switch (curve_) {
            case SineIn: t = 1 - std::cos(t * pi / 2); break;
            case SineOut: t = std::sin(t * pi / 2); break;
            case SineInOut: t = (1 - std::cos(t * pi)) / 2; break;
            case Out: t = std::pow(t, 1 / rate_); break;
            // It overshoots and swings back: with a rate of 0.3, t = 0.15 gives about 1.35.
            case ElasticOut: t = std::pow(2.f, -10 * t) * std::sin((t - rate_ / 4) * pi * 2 / rate_) + 1; break;
        }
    }
    // The inner action is updated but not stepped, so its own elapsed_ stands still and the time
    // is kept here.
    inner_->update(t);
}

void Ease::stop() {
    FiniteTimeAction::stop();
    inner_->stop();
}

}    // namespace stage
