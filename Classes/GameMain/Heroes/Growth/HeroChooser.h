// The rows of a list from which a hero is picked to be fed to another.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

// The screen whose list holds them.
class HeroChooser {
public:
    virtual ~HeroChooser() = default;
    virtual bool ChooseHero(int64_t uuid) = 0;    // false: refused
    virtual void UnChooseHero(int64_t uuid) = 0;
};

class ChooseLevelupHeroInfoLayer : public Screen<ChooseLevelupHeroInfoLayer> {
public:
    enum Mode { WithoutExperience, WithExperience };

    static void describe(Spec& s) { s.file("HeroLevelupChooseCCB").click("ChooseClick", &Self::ChooseClick, "HeroHead"); }
    void Show(int64_t uuid, int mode, bool chosen);
    void setAllTextInfo(int64_t uuid, int mode);

private:
    void ChooseClick();

    int64_t uuid_ = 0;
    BIND(MenuItemImage, HeroHead)
    BIND(Label, HeroSrongLevel, HeroAbility, HeroExp, HeroName)
    BIND(Node, HeroExpText, Chooseing)
};
