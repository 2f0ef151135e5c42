// Quick feeding: every tap on a row of the pop-up feeds its hero, pet or weapon, and the row runs ahead of the server.
#pragma once

#include "Classes/GameMain/widgets/NewProgressTimer.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "base/CountOn.h"

// The item that is being fed. Feeding doesn't wait for the server, so the pop-up counts down by itself.
class FeedSupply : public PopLayerInterface {
public:
    int itemId() const { return itemId_; }
    int left() const { return left_; }
    void decTufeiling(int count) {
        left_ = std::max(minus(left_, count), 0);
        showSupply();
    }

protected:
    virtual void showSupply() = 0;
    int itemId_ = 0, left_ = 0;
};

// Every sixth tap raises the number of items that a tap feeds, and the speed of the bar.
struct FeedBurst {
    int perTap = 1, taps = 0;

    void count(NewProgressTimer& bar) {
        constexpr int tapsToRise = 6, slowest = 5, fastest = 25;
        if (++taps < tapsToRise) return;
        taps = 0;
        bar.stepPercent = float(std::min(++perTap + slowest, fastest));
    }
};
