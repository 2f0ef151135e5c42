// Stops all that moves on the running battlefield: for a boss's entry, a banner, a menu or a lesson.
//
//     hold_ = FieldHold::begin(*PveMenuLayer, FieldHold::Silent);      // a Weak<FieldHold>
//     if (hold_) hold_->end();
//
// The owner and all below it go on, and so does what is started afterwards. A hold is a child of its owner, and ends at the
// latest when that leaves the stage. The field goes on when the last hold is gone.
#pragma once

#include "stage/Node.h"

class Battlefield;

class FieldHold : public stage::Node {
public:
    enum Sounds { Audible, Silent };
    static FieldHold* begin(stage::Node& owner, Sounds = Audible);    // the owner is on stage, or will be
    static FieldHold* silence(stage::Node& owner);                    // only the sounds rest
    void end() { removeFromParent(); }

    void onEnter() override;
    void onExit() override;

private:
    Weak<Battlefield> field_;
    Sounds sounds_ = Audible;
};
