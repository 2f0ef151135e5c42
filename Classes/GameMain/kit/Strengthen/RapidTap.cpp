/*
 * Counts taps in tap(), which add and remove call after turnTo has begun a new run if the
 * direction changed. Both then cap the step by what can still be moved.
 */
#include "Classes/GameMain/kit/Strengthen/RapidTap.h"

#include "Classes/public/FunctionInterface.h"
#include "stage/Node.h"

static constexpr int tapsToGrow = 5, lastGrowingStep = 24;
static constexpr float longestPause = 0.5f;

int RapidTap::add(int left) {
    turnTo(true);
    tap();
    // The cap is written back: with a step of 20 and 3 left, the next tap starts from 3. remove
    // caps just its answer.
    return left > 0 ? step_ = std::min(step_, left) : 0;
}

int RapidTap::remove(int chosen) {
    turnTo(false);
    return std::clamp(chosen, 0, tap());
}

int RapidTap::tap() {
    if (++taps_ == tapsToGrow) {
        if (step_ <= lastGrowingStep) step_ += tapsToGrow * (FunctionInterface::getRand(step_) + 1);
        taps_ = 0;
    }
    const auto endRun = [this](stage::Node*) {
        reset();
        paused_();
    };
    const stage::CallKey key(this);
    // Replacing the pending call starts the pause anew with every tap.
    owner_.unscheduleCall(key);
    owner_.scheduleCall(key, {&owner_, endRun}, {.repeat = 0, .delay = longestPause});
    return step_;
}

void RapidTap::reset() {
    step_ = 1;
    taps_ = 0;
}

void RapidTap::turnTo(bool adding) {
    if (std::exchange(adding_, adding) != adding) reset();
}
