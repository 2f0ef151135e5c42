// The first page and the skills of one of the player's heroes: a dialog for the mansion's guards, and a tab of the page on
// which he changes his variant.
#pragma once

#include "Classes/GameMain/Heroes/Details/HeroPages.h"

class FightHeroDetail : public Screen<FightHeroDetail, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::dismiss); }
    void setData(int64_t uuid);
    void embed() { frame->setVisible(false); }    // without the dialog around it

private:
    void loaded() override { setOperatorState(); }

    BIND(Node, frame)
    BIND(FightHeroDetail1, heroDetail1)
    BIND(FightHeroDetail3, heroDetail3)
};
