// The lights before and behind a piece of a suit.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

enum class SuitLight { None, Gold, Red, Blue };
SuitLight lightOfSuit(int suit);

class zhuangbeijinjieEffect : public Screen<zhuangbeijinjieEffect> {
public:
    static void describe(Spec& s) { s.timelines("Default Timeline"); }
    void show(SuitLight);
    void playEffect();    // until then it is dark

private:
    void loaded() override { show(SuitLight::None); }

    BIND(Node, Blue, gold, red)
};

class zhuangbeijinjieEffectback : public Screen<zhuangbeijinjieEffectback, zhuangbeijinjieEffect> {};

// Both, as members of a screen.
struct SuitLights {
    Bound<zhuangbeijinjieEffect> front, back;
    void show(SuitLight) const;
    void play() const;
};
