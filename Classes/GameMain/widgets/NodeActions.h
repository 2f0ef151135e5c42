// Ways to move a node that screens and battles share.
#pragma once

#include "Classes/GameMain/widgets/ClockUpdate.h"
#include "stage/Action.h"

// Scrolls the content of a NewScrollView; other nodes stay where they are.
class NewScrollViewMoveTo : public stage::MoveTo {
public:
    static NewScrollViewMoveTo* create(float duration, stage::Point offset) {
        return stage::lend<NewScrollViewMoveTo>(duration, offset);
    }
    using MoveTo::MoveTo;
    void startWithTarget(stage::Node*) override;
    void update(float t) override;
};

// ---- Flights: the node turns to where it flies

class NewMoveTo : public stage::MoveTo {
public:
    static NewMoveTo* create(float duration, stage::Point end) { return stage::lend<NewMoveTo>(duration, end); }
    using MoveTo::MoveTo;
    void startWithTarget(stage::Node*) override;
    void update(float t) override;

private:
    void turn();
};

class NewJumpTo : public stage::JumpTo {
public:
    static NewJumpTo* create(stage::Point start, stage::Point end, float duration, int jumps) {
        return stage::lend<NewJumpTo>(start, end, duration, jumps);
    }
    NewJumpTo(stage::Point start, stage::Point end, float duration, int jumps)
        : JumpTo(duration, end, 100, jumps), leftward_(end.x < start.x) {}
    void update(float t) override;

private:
    bool leftward_;
};

class NewBezierBy : public stage::BezierBy {
public:
    static NewBezierBy* create(float duration, stage::Point start, stage::Point end) {
        return stage::lend<NewBezierBy>(duration, start, end);
    }
    NewBezierBy(float duration, stage::Point start, stage::Point end);
    static float getHeightByDelta(stage::Point delta);    // of the arc
    void update(float t) override;

private:
    bool leftward_;
};

// ---- Shaking

// What a battle scene mixes in.
class Battleground {
public:
    virtual ~Battleground() = default;
    virtual bool isFightEnded() const = 0;
};

// Moves a battle scene, as long as the fight goes on.
class PveMoveBy : public stage::MoveBy {
public:
    static PveMoveBy* create(float duration, stage::Point delta) { return stage::lend<PveMoveBy>(duration, delta); }
    using MoveBy::MoveBy;
    void update(float t) override;
    FiniteTimeAction* reverse() const override { return create(duration_, -delta_); }
};

// Of shakes that overlap, the end of the last one puts the node back to where it stood before the first.
class ShakeBegin : public stage::InstantAction {
public:
    static ShakeBegin* create() { return stage::lend<ShakeBegin>(); }
    void execute(stage::Node*) override;
};
class ShakeEnd : public stage::InstantAction {
public:
    static ShakeEnd* create() { return stage::lend<ShakeEnd>(); }
    void execute(stage::Node*) override;
};

struct GameShake {
    static void doShake(stage::Node*, int times, bool inBattle);
};

// ---- By the clock

class NodeUpdate : public ClockUpdate {
public:
    void add(stage::Node*, stage::Point from, stage::Point to, int64_t start, int64_t end);

protected:
    explicit NodeUpdate(void (*set)(stage::Node&, stage::Point)) : set_(set) {}

private:
    void (*set_)(stage::Node&, stage::Point);
};

class NodePositionUpdate : public NodeUpdate {
public:
    static NodePositionUpdate* getInstance();

private:
    NodePositionUpdate();
};

class NodeScaleUpdate : public NodeUpdate {
public:
    static NodeScaleUpdate* getInstance();

private:
    NodeScaleUpdate();
};
