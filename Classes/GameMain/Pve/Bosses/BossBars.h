// A boss's HP: many bars, of which each has the next of four colours. The next one shows beneath the one that is being lost.
#pragma once

#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"

struct BossHp {
    int inBar = 0, ofBar = 0, bars = 0, allBars = 0;    // bars: left, with the current one
};

class BossBars {
public:
    explicit BossBars(ScreenCore&);
    void make();    // once the layout is there
    void show(const BossHp&);

private:
    Bound<Sprite> yellow_, green_, orange_, red_;
    Bound<Label> left_;
    Gauge gauges_[4];
};
