// A lesson is a row of events over an ordinary battle. One at a time is on stage; what it shows and holds goes with it.
#pragma once

#include "Classes/Fight/Panel/SkillGesture.h"
#include "stage/Node.h"

#include <deque>

class PveFightScene;
class RookiePveEventDriver;

class RookiePveEvent : public stage::Node {
public:
    virtual void begin() {}
    virtual void update() {}    // each frame, also while the field is held
    virtual void end() {}       // undoes what isn't its child; also when the fight ends first
    virtual void onSkillArmed(LordSkill) {}
    virtual void onSkillCast(LordSkill) {}
    virtual bool isDialogue() const { return false; }

protected:
    PveFightScene& battle() const;
    void finish();    // the next one begins at once

private:
    friend class RookiePveEventDriver;
    Weak<RookiePveEventDriver> driver_;
    bool finished_ = false;
};

using Lesson = std::vector<Ref<RookiePveEvent>>;

// It stands beside the battle, so that nothing that holds the field holds it.
class RookiePveEventDriver : public stage::Node {
public:
    static RookiePveEventDriver* start(PveFightScene&, const Lesson&);

    RookiePveEvent* current() const { return events_.empty() ? nullptr : events_.front().get(); }    // null: it is over
    void passStoryGuide();    // drops the dialogues right behind the current event

private:
    friend class RookiePveEvent;
    void update(float);
    void advance();
    void dropCurrent();

    Weak<PveFightScene> battle_;
    std::deque<Ref<RookiePveEvent>> events_;
    bool advancing_ = false;
};
