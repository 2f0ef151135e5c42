// What objects do: a group is a block of actions that follow each other, and of groups inside it.
#pragma once

#include "Classes/NS_Library/Object.h"
#include "stage/Animation.h"

namespace NS {

// A description of an action, waiting to be built. Most are needed once; `action_aud` = 0 keeps one for the next time.
class Action : public Object {
public:
    bool loadFromCD(const ObjectCD&) override;
    stage::FiniteTimeAction* createCoreAction() const;    // null, with a line in the log, when a key is missing or wrong
    bool isAutoDelete() const { return autoDelete_; }

private:
    ObjectCD cd_;
    bool autoDelete_ = true;
};

class ActionGroup : public Object {
public:
    bool loadFromCD(const ObjectCD&) override;
    void applyAction() override {}       // its owner starts it
    stage::FiniteTimeAction* build();    // null when one of its actions can't be built

private:
    int repeat_ = 1;
};

// `count` frames called "NAME0.png", "NAME1.png" and so on, from the number `first` on: after the last comes 0.
struct FrameRun {
    std::string list, name;
    int count = 0, first = 0;
    float delay = 0;
};
stage::Animation* readFrames(const FrameRun&);    // null when one is missing

// Shows a frame animation on an object, in its own way.
class ObjectAnimate : public stage::Animate {
public:
    static ObjectAnimate* create(stage::Animation* a) { return stage::lend<ObjectAnimate>(a); }
    using Animate::Animate;

private:
    void show(stage::Node&, stage::SpriteFrame&) override;
};

}    // namespace NS
