// What a node does over time. An action runs on one node; its first step comes with the frame after `runAction`.
#pragma once

#include "stage/Node.h"

#include <initializer_list>

namespace stage {

// An action holds its node through a Weak, so the code that steps it takes `target_.get()` anew
// and checks it for null, as Animate::update does. The order of a run is startWithTarget, then
// step until isDone says true, then stop, which lets go of the node.
class Action : public Counted {
public:
    // An override has to call its base version, or `target_` stays empty and the steps find no
    // node.
    virtual void startWithTarget(Node* node) { target_ = node; }    // start values are read here, not when it is built
    virtual void step(float dt) = 0;
    virtual bool isDone() const = 0;
    virtual void stop() { target_ = nullptr; }
    virtual float leftOver() const { return 0; }    // time of the last step that it didn't need: the next one takes it
    Node* getTarget() const { return target_.get(); }
    int getTag() const { return tag_; }
    // The comma sets the tag and then yields `this`, so the call can be chained. What comes back
    // is a plain Action, which Sequence and Spawn don't accept: tag a part in a statement of its
    // own.
    Action* setTag(int tag) { return tag_ = tag, this; }

protected:
    Weak<Node> target_;

private:
    int tag_ = -1;
};

// Actions that end. update(t) gets the share that has passed, 0 to 1.
class FiniteTimeAction : public Action {
public:
    // A negative length becomes 0, and so does NaN, since it isn't greater than 0. 0 itself is
    // allowed, so whoever divides by `duration_` has to check it first.
    explicit FiniteTimeAction(float duration = 0) : duration_(duration > 0 ? duration : 0) {}
    virtual void update(float t) = 0;
    float getDuration() const { return duration_; }
    // The length can change after building: Animate sets it anew at each start, because its
    // animation may have changed meanwhile.
    void setDuration(float d) { duration_ = d > 0 ? d : 0; }
    float getElapsed() const { return elapsed_; }

    void startWithTarget(Node*) override;
    void step(float dt) override;
    // The end is a flag and not a comparison of `elapsed_` with `duration_`, because a subclass
    // may decide it differently: a Composite sets it in pass, and an endless Animate has a length
    // but doesn't end.
    bool isDone() const override { return done_; }
    float leftOver() const override { return leftOver_; }

protected:
    float duration_, elapsed_ = 0, leftOver_ = 0;
    bool done_ = false;
};

class MoveBy : public FiniteTimeAction {
public:
    static MoveBy* create(float duration, Point delta) { return lend<MoveBy>(duration, delta); }
    MoveBy(float duration, Point delta) : FiniteTimeAction(duration), delta_(delta) {}
    void startWithTarget(Node*) override;
    void update(float t) override;    // moves that run at once on one node add up
    // A new action of the same length with the opposite way: 2 seconds by (30, 0) become 2 seconds
    // by (-30, 0). It has a start of its own, so it sets out from where the node is when it
    // begins.
    virtual FiniteTimeAction* reverse() const { return create(duration_, -delta_); }

protected:
    Point start_, delta_, last_;
};

// Only the end is known when this is built. `start_` and `delta_` depend on where the node is, so
// they have to wait for startWithTarget.
class MoveTo : public FiniteTimeAction {
public:
    static MoveTo* create(float duration, Point end) { return lend<MoveTo>(duration, end); }
    MoveTo(float duration, Point end) : FiniteTimeAction(duration), end_(end) {}
    void startWithTarget(Node*) override;
    void update(float t) override;

protected:
    Point start_, delta_, end_;
};

class JumpBy : public FiniteTimeAction {
public:
    static JumpBy* create(float duration, Point delta, float height, int jumps) {
        return lend<JumpBy>(duration, delta, height, jumps);
    }
    JumpBy(float duration, Point delta, float height, int jumps)
        : FiniteTimeAction(duration), delta_(delta), height_(height), jumps_(jumps) {}
    void startWithTarget(Node*) override;
    void update(float t) override;

protected:
    Point start_, delta_, last_;
    float height_;
    int jumps_;
};

// Hands JumpBy an empty way, as the real one depends on the node's place at the start. Only
// startWithTarget differs; the motion itself is the inherited update.
class JumpTo : public JumpBy {
public:
    static JumpTo* create(float duration, Point end, float height, int jumps) {
        return lend<JumpTo>(duration, end, height, jumps);
    }
    JumpTo(float duration, Point end, float height, int jumps) : JumpBy(duration, {}, height, jumps), end_(end) {}
    void startWithTarget(Node*) override;

protected:
    Point end_;
};

// For a node at (100, 50), an `end` of (20, 0) means (120, 50) to BezierBy, but (20, 0) to
// BezierTo.
struct Bezier {
    Point control1, control2, end;    // from the node's place in "by", in the parent in "to"
};

class BezierBy : public FiniteTimeAction {
public:
    static BezierBy* create(float duration, const Bezier& way) { return lend<BezierBy>(duration, way); }
    BezierBy(float duration, const Bezier& way) : FiniteTimeAction(duration), way_(way) {}
    void startWithTarget(Node*) override;
    void update(float t) override;

protected:
    Point start_, last_;
    Bezier way_;
};

class BezierTo : public BezierBy {
public:
    static BezierTo* create(float duration, const Bezier& way) { return lend<BezierTo>(duration, way); }
    BezierTo(float duration, const Bezier& to) : BezierBy(duration, to), to_(to) {}
    void startWithTarget(Node*) override;

private:
    // The points as they were given, kept beside the inherited `way_`. Each start can so work out
    // the way from the node's present place without losing them, which matters when the action is
    // repeated.
    Bezier to_;
};

// A value that goes from where it is to another, or by a difference.
class ScaleTo : public FiniteTimeAction {
public:
    static ScaleTo* create(float duration, float s) { return create(duration, s, s); }
    static ScaleTo* create(float duration, float x, float y) { return lend<ScaleTo>(duration, x, y); }
    ScaleTo(float duration, float x, float y) : FiniteTimeAction(duration), end_{x, y} {}
    void startWithTarget(Node*) override;
    void update(float t) override;

protected:
    Point start_, end_;
};

// The factor counts from the scale at the start: a node at 2 with a factor of 1.5 ends at 3, and a
// second run takes it to 4.5. That is why `factor_` is kept apart from the inherited `end_`, which
// differs from run to run.
class ScaleBy : public ScaleTo {    // by a factor
public:
    static ScaleBy* create(float duration, float s) { return create(duration, s, s); }
    static ScaleBy* create(float duration, float x, float y) { return lend<ScaleBy>(duration, x, y); }
    ScaleBy(float duration, float x, float y) : ScaleTo(duration, x, y), factor_{x, y} {}
    void startWithTarget(Node*) override;

private:
    Point factor_;
};

// The way is worked out at the start: from 350 to 10 degrees it goes 20 forward, not 340 back. For
// a full turn use RotateBy, which keeps the difference it was given.
class RotateTo : public FiniteTimeAction {    // the shorter way round
public:
    static RotateTo* create(float duration, float degrees) { return create(duration, degrees, degrees); }
    static RotateTo* create(float duration, float x, float y) { return lend<RotateTo>(duration, x, y); }
    RotateTo(float duration, float x, float y) : FiniteTimeAction(duration), end_{x, y} {}
    void startWithTarget(Node*) override;
    void update(float t) override;

private:
    Point start_, delta_, end_;
};

class RotateBy : public FiniteTimeAction {
public:
    static RotateBy* create(float duration, float degrees) { return create(duration, degrees, degrees); }
    static RotateBy* create(float duration, float x, float y) { return lend<RotateBy>(duration, x, y); }
    RotateBy(float duration, float x, float y) : FiniteTimeAction(duration), delta_{x, y} {}
    void startWithTarget(Node*) override;
    void update(float t) override;

private:
    Point start_, delta_;
};

// Starts from the opacity that the node has at the time, unlike FadeIn and FadeOut, which override
// startWithTarget to begin at a fixed value.
class FadeTo : public FiniteTimeAction {
public:
    static FadeTo* create(float duration, int opacity) { return lend<FadeTo>(duration, opacity); }
    FadeTo(float duration, int opacity) : FiniteTimeAction(duration), end_(opacity) {}
    void startWithTarget(Node*) override;
    void update(float t) override;

protected:
    int start_ = 0, end_;
};

class FadeIn : public FadeTo {    // always from 0 to 255
public:
    static FadeIn* create(float duration) { return lend<FadeIn>(duration); }
    explicit FadeIn(float duration) : FadeTo(duration, 255) {}
    void startWithTarget(Node*) override;
};

class FadeOut : public FadeTo {    // always from 255 to 0
public:
    static FadeOut* create(float duration) { return lend<FadeOut>(duration); }
    explicit FadeOut(float duration) : FadeTo(duration, 0) {}
    void startWithTarget(Node*) override;
};

class Blink : public FiniteTimeAction {
public:
    static Blink* create(float duration, int times) { return lend<Blink>(duration, times); }
    Blink(float duration, int times) : FiniteTimeAction(duration), times_(times) {}
    void startWithTarget(Node*) override;
    void update(float t) override;
    void stop() override;

private:
    int times_;
    bool before_ = true;
};

// Only time passes: the inherited step still counts it, while update leaves the node alone. With
// length 0 it also takes the place of a null inner action in RepeatForever and Speed.
class DelayTime : public FiniteTimeAction {
public:
    static DelayTime* create(float duration) { return lend<DelayTime>(duration); }
    explicit DelayTime(float duration) : FiniteTimeAction(duration) {}
    void update(float) override {}
};

// Both ends are given when it is built, so nothing has to be read from the node and
// startWithTarget isn't overridden.
class ProgressFromTo : public FiniteTimeAction {    // of a progress timer
public:
    static ProgressFromTo* create(float duration, float from, float to) { return lend<ProgressFromTo>(duration, from, to); }
    ProgressFromTo(float duration, float from, float to) : FiniteTimeAction(duration), from_(from), to_(to) {}
    void update(float t) override;

protected:
    float from_, to_;
};

class ProgressTo : public ProgressFromTo {
public:
    static ProgressTo* create(float duration, float to) { return lend<ProgressTo>(duration, to); }
    // The 0 only fills the place of `from_` until startWithTarget, as the present progress isn't
    // known here.
    ProgressTo(float duration, float to) : ProgressFromTo(duration, 0, to) {}
    void startWithTarget(Node*) override;
};

// ---- Instant ones. The game derives its own: override execute().
class InstantAction : public FiniteTimeAction {
public:
    virtual void execute(Node*) = 0;
    // Final, so that a derived action puts its work into execute and can't get past `ran_`.
    void update(float) final;
    void startWithTarget(Node*) override;

private:
    // Tells whether execute has run since the start. update may come several times in one run, for
    // instance from an ease, but the deed must happen once.
    bool ran_ = false;
};

class CallFunc : public InstantAction {
public:
    static CallFunc* create(const Callback<Node*>& c) { return lend<CallFunc>(c); }
    // A member function or a lambda of the target; it may take the node that the action runs on.
    template<class X, class F> static CallFunc* create(X* target, F f) { return create(Callback<Node*>(target, std::move(f))); }
    explicit CallFunc(const Callback<Node*>& c) : call_(c) {}
    void execute(Node* node) override { call_(node); }

private:
    Callback<Node*> call_;
};

class Place : public InstantAction {
public:
    static Place* create(Point p) { return lend<Place>(p); }
    explicit Place(Point p) : at_(p) {}
    void execute(Node* node) override { node->setPosition(at_); }

private:
    Point at_;
};

class Show : public InstantAction {
public:
    static Show* create() { return lend<Show>(); }
    void execute(Node* node) override { node->setVisible(true); }
};

class Hide : public InstantAction {
public:
    static Hide* create() { return lend<Hide>(); }
    void execute(Node* node) override { node->setVisible(false); }
};

// Removing the node may drop the last reference to it in the middle of a step. Code that goes on
// using the node afterwards needs a Ref of its own.
class RemoveSelf : public InstantAction {
public:
    static RemoveSelf* create(bool cleanup = true) { return lend<RemoveSelf>(cleanup); }
    explicit RemoveSelf(bool cleanup) : cleanup_(cleanup) {}
    void execute(Node* node) override { node->removeFromParent(cleanup_); }

private:
    bool cleanup_;
};

// ---- Together. Time that one part leaves over goes to the next, within the same frame.
class Composite : public FiniteTimeAction {
public:
    using FiniteTimeAction::FiniteTimeAction;
    void startWithTarget(Node*) override;
    // Final, as update is: a new kind of composite only says in pass how time is shared among its
    // parts, and both ways of being driven lead there.
    void step(float dt) final;
    void update(float t) final;    // when an ease drives it

protected:
    virtual void pass(float dt) = 0;    // sets done_ and leftOver_

private:
    // How far update has come. An ease hands over a point in time, while pass wants the time since
    // the last one, so the difference to this is what counts.
    float driven_ = 0;
};

// One part runs at a time. With parts of 0.5 and 1 seconds, a step of 0.7 ends the first, whose
// leftOver is 0.2, and the second begins with these 0.2 in the same frame. Without that, each
// change of parts would lose a bit of time.
class Sequence : public Composite {
public:
    static Sequence* create(const std::vector<FiniteTimeAction*>&);    // nulls are left out
    static Sequence* create(std::initializer_list<FiniteTimeAction*> a) { return create(std::vector(a)); }
    explicit Sequence(const std::vector<FiniteTimeAction*>&);
    void startWithTarget(Node*) override;
    void stop() override;

private:
    void pass(float dt) override;
    // Strong references: the parts must outlive their own end, since a Repeat around the sequence
    // starts them again.
    std::vector<Ref<FiniteTimeAction>> parts_;
    size_t at_ = 0;
    // Whether the part at `at_` has been started, so that it is started once and stop reaches only
    // a part that is under way.
    bool running_ = false;
};

// Each part gets the full time of the step, so the whole lasts as long as its longest part: 1 and
// 3 seconds together take 3.
class Spawn : public Composite {
public:
    static Spawn* create(const std::vector<FiniteTimeAction*>&);
    static Spawn* create(std::initializer_list<FiniteTimeAction*> a) { return create(std::vector(a)); }
    explicit Spawn(const std::vector<FiniteTimeAction*>&);
    void startWithTarget(Node*) override;
    void stop() override;

private:
    void pass(float dt) override;
    std::vector<Ref<FiniteTimeAction>> parts_;
};

class Repeat : public Composite {
public:
    // The count is unsigned: -1 would become 4294967295 turns. For a cycle without end there is
    // RepeatForever.
    static Repeat* create(FiniteTimeAction* inner, uint32_t times) { return lend<Repeat>(inner, times); }
    Repeat(FiniteTimeAction* inner, uint32_t times);
    void startWithTarget(Node*) override;
    void stop() override;

private:
    void pass(float dt) override;
    Ref<FiniteTimeAction> inner_;
    uint32_t times_, turn_ = 0;
};

// Not a FiniteTimeAction, so the compiler refuses it as a part of Sequence, Spawn, Repeat or Ease,
// where nothing after it would get its turn. Speed takes it, as that accepts any Action.
class RepeatForever : public Action {
public:
    static RepeatForever* create(FiniteTimeAction* inner) { return lend<RepeatForever>(inner); }
    // A null becomes a delay of no length, so `inner_` can be used without a check.
    explicit RepeatForever(FiniteTimeAction* inner) : inner_(inner ? inner : DelayTime::create(0)) {}
    void startWithTarget(Node*) override;
    // A cycle of no length uses up no time, so going on until the step's time is spent would never
    // end.
    void step(float dt) override;    // an endless cycle of no length takes one turn a frame
    bool isDone() const override { return false; }
    void stop() override;

private:
    Ref<FiniteTimeAction> inner_;
};

// Scales the time that the inner action gets: at speed 2 a step of 0.1 counts as 0.2. It has no
// length of its own and is done when the inner action is.
class Speed : public Action {
public:
    static Speed* create(Action* inner, float speed) { return lend<Speed>(inner, speed); }
    Speed(Action* inner, float speed) : inner_(inner ? inner : DelayTime::create(0)), speed_(speed) {}
    void startWithTarget(Node*) override;
    void step(float dt) override;
    bool isDone() const override { return inner_->isDone(); }
    void stop() override;
    // Works in the middle of a run too; the time that has already passed isn't counted anew.
    void setSpeed(float s) { speed_ = s; }
    Action* getInnerAction() const { return inner_.get(); }

private:
    Ref<Action> inner_;
    float speed_;
};

// Bends the time of an action, of a whole sequence too.
class Ease : public FiniteTimeAction {
public:
    enum Curve { SineIn, SineOut, SineInOut, Out, ElasticOut };
    static Ease* create(FiniteTimeAction* inner, Curve curve, float rate = 0) { return lend<Ease>(inner, curve, rate); }
    Ease(FiniteTimeAction* inner, Curve curve, float rate);    // the rate of Out, the period of ElasticOut
    void startWithTarget(Node*) override;
    void update(float t) override;
    void stop() override;

private:
    Ref<FiniteTimeAction> inner_;
    Curve curve_;
    float rate_;
};

}    // namespace stage
