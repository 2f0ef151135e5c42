// How many pieces one tap on a material moves. Every fifth tap of a quick run raises that step; a pause of half a second, or a
// change between adding and taking back, begins with 1 again.
//
//     RapidTap taps_{*this};                      // a member of the cell
//     chosen_ += taps_.add(total_ - chosen_);
#pragma once

#include "base/Callback.h"

namespace stage {
class Node;
}

class RapidTap {
public:
    // It must be a member of `owner`, whose clock measures the pauses. `paused` hears when a run ends by one.
    explicit RapidTap(stage::Node& owner, Callback<> paused = {}) : owner_(owner), paused_(std::move(paused)) {}
    RapidTap(const RapidTap&) = delete;

    // Each counts a tap, and answers how many it moves.
    int add(int left);         // at most so many; the step never stays above them
    int remove(int chosen);    // at most so many
    int tap();                 // without direction or limit

    void reset();

private:
    void turnTo(bool adding);

    stage::Node& owner_;
    Callback<> paused_;
    int step_ = 1, taps_ = 0;
    bool adding_ = true;
};
