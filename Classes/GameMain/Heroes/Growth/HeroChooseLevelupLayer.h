// A list of the player's heroes, of whom one can be picked to be fed to another. No screen opens it.
#pragma once

#include "Classes/GameMain/Heroes/Growth/HeroChooser.h"
#include "Classes/GameMain/widgets/NewScrollView.h"

#include <set>

class HeroChooseLevelupLayer : public Screen<HeroChooseLevelupLayer>, public HeroChooser {
public:
    enum chooseHeroMode { ToFeed, Closed };    // in any other mode nobody can be picked

    static void describe(Spec& s) { s.click("Back", &Self::leave).click("Confirm", &Self::confirm); }
    void Show(int mode, int64_t hero);        // who grows, and so isn't listed; 0: the same as before
    int64_t hero() const { return hero_; }    // after "Confirm" the one who was picked, or 0

    bool ChooseHero(int64_t uuid) override;
    void UnChooseHero(int64_t uuid) override;

private:
    void updateChooseInfo();
    void leave();
    void confirm();

    int mode_ = ToFeed;
    int64_t hero_ = 0;
    std::set<int64_t> picked_;
    BIND(Label, ChooseHeroCount, GiveExp)
    BIND(NewScrollViewV2, CandidateHeros)
};
