// A box on a track of progress, 90 x 110. It glows once it is earned, and a tap then claims it; else a tap shows what it holds.
// The screen that embeds it (<include file="UI/PvpJJCStepBox"/>) reads the reply.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

// Whose box it is decides the request, and which places share a picture.
enum class StepBoxType : uint8_t { Arena, TimeHero, Contest, GuessingGame };

struct StepBoxData {
    StepBoxType type{};
    int index = 0;    // from 0
    int reached = 0, needed = 0;
    int dropId = 0;
    bool claimed = false;

    bool canOpen() const { return reached >= needed && !claimed; }
};

class PvpJJCStepBox : public Screen<PvpJJCStepBox> {
public:
    static void describe(Spec& s) { s.click("boxiconclick", &Self::boxiconclick, "boxicon"); }
    void setData(const StepBoxData&);

private:
    void loaded() override;
    void boxiconclick();

    StepBoxData box_;
    BoundList<Sprite> closed{*this, "box%02d", 1, 4};
    BIND(Sprite, yilingqu)
    BIND(Label, lblCount)
    BIND(Node, NodeEffect, giftTip)
};
using ContestPvpStepBox = PvpJJCStepBox;
