// The base of the four pages on which a treasure grows. The hub gives them their treasure, and tells them of replies.
#pragma once

#include "Classes/GameMain/Items/Treasure/treasure.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "stage/Timeline.h"

class BaoWuYangcheng : public NodeNameLayer {
public:
    virtual void setData(TreasureRef treasure, TreasureRef heir) {
        treasure_ = treasure;
        heir_ = heir;
        updateUI(true);
    }
    virtual void playAnimation(bool success) {}
    virtual void updateUI(bool fresh) {}    // fresh: the page forgets its choices, and comes to rest

    static constexpr float hammering = 1.5f;    // seconds that strengthening and forging take

protected:
    void play(const char* timeline) {
        if (auto* player = stage::timelineOf(this)) player->run(timeline);
    }

    TreasureRef treasure_;
    TreasureRef heir_;    // who is to take over its growth
};
