// A card about one of the player's heroes, with his values as the table has them. No screen opens it.
#pragma once

#include "Classes/GameMain/Heroes/Handbook/panels.h"

class HeroDetailLayer : public Screen<HeroDetailLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("Close", &Self::close).click("cantransformbuttonclick", &Self::transform, "cantransformbutton");
    }
    void setHeroInfo(int64_t uuid);
    void setOperatorState() override;    // he can be transformed
    void setCheeckState() override;      // only looked at

private:
    void showSkills(const Hero&);
    void close() { dismiss(); }
    void transform();

    BIND(Sprite, herobighead, HeroProIcon)
    BIND(Label, heroname, heropro, herolevel, herozhanli, heroattack, herohp, herospeed, herodefand, heroexp, herodetail)
    SkillFace inBattles_{{*this, "pveskillicon"}, {*this, "pveskillname"}, {*this, "pveskilldetail"}};
    SkillFace inDuels_{{*this, "pvpskillicon"}, {*this, "pvpskillname"}, {*this, "pvpskilldetail"}};
    BIND(Node, nopvpskillicon, nopvpskillname, tipstext)
    BIND(MenuItem, cantransformbutton)
};
