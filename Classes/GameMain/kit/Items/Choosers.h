// Two choosers that other features put into their screens: a hero to be fed to another, and equipment to take jewels.
#pragma once

#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"

// The screen whose list holds the rows below.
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

// All the player's equipment, of which he picks a piece.
class ChooseWeaponLayer : public Screen<ChooseWeaponLayer> {
public:
    static void describe(Spec& s) { s.click("ReturnClick", &Self::ReturnClick); }
    void resetData(const Callback<int64_t>& picked = {});

private:
    void ReturnClick() {}    // the page around it hears the same tap, and closes it

    BIND(NewScrollViewV2, Scroll)
};
