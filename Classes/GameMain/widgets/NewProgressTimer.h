// A bar that fills from the left and moves to its target a step each frame, for a gain of several levels in whole laps first.
#pragma once

#include "stage/Sprite.h"

class NewProgressTimer : public stage::ProgressTimer {
public:
    // Empty, with the picture's place, anchor and scale. The owner adds it beside the picture, and hides that.
    static NewProgressTimer* createWithSpriteAndPos(stage::Sprite*);
    static NewProgressTimer* inPlaceOf(stage::Sprite&);    // does both

    void jumpTo(float percent);    // at once, and ends the move

    float currentPercent = 0, targetPercent = 0, stepPercent = 5;
    int pendingLaps = 0;       // runs to 100 before it heads for the target
    Callback<> lapCallback;    // after each of them

private:
    void update(float);
};
