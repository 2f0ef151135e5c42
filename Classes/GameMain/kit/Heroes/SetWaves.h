// The light that runs over the pieces of a forged set, one after the other, again and again.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

// One pass of it, over an icon of 100 x 100 whose middle is at its place.
class WeaponForgeWave : public Screen<WeaponForgeWave> {
public:
    enum Kind { Golden = 1, Red };
    static void describe(Spec& s) { s.timelines("Default Timeline", "red"); }
    void showRedTimeline(int kind);
};

struct WaveSlot {
    stage::Node* anchor;
    int equipId;    // 0: empty
};

void playSetWaves(std::span<const WaveSlot>);    // in the place of those that ran on these anchors
