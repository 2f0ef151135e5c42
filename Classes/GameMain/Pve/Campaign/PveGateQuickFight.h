// How often to sweep a normal gate, what that costs and what it can bring. No button leads here: a layout may embed it.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class PveGateQuickFight : public Screen<PveGateQuickFight, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("left", &Self::fewer)
            .click("right", &Self::more)
            .click("fight", &Self::sweep)
            .click("enter", &Self::enter)
            .click("Exit", &Self::leave);
    }
    void setData(int campaign, int gate, bool elite);    // elite: only for the battle

private:
    void setCount(int fights);
    void fewer() { setCount(std::max(0, count - 1)); }
    void more();
    void sweep();
    void enter();
    void leave() { dismiss(); }

    int campaignId = 0, levelIndex = 0, costOfOne = 0, count = 0;
    bool isElite = false;
    BIND(Label, needhp, fighttime)
    BoundList<Label> item{*this, "item%d", 1, 6};
};
