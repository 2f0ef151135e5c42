// The light that runs over the pieces of a forged set, one after the other, again and again.
#pragma once

#include <span>

namespace stage {
class Node;
}

struct WaveSlot {
    stage::Node* anchor;
    int equipId;    // 0: empty
};

void playSetWaves(std::span<const WaveSlot>);    // in the place of those that ran on these anchors
