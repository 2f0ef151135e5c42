// A row of the player's heroes in which one is chosen, and stays in view. Layouts name it as the class of a <list>.
#pragma once

#include "Classes/GameMain/kit/Heroes/FightHeroUPAllCCB.h"
#include "Classes/GameMain/widgets/NewScrollView.h"

class HeroStrip : public NewScrollViewV2 {
public:
    static HeroStrip* create() { return stage::create<HeroStrip>(); }

    // The cells in view come at once, the others one by one.
    void fill(HERO_UP_CCB_TYPE, std::vector<HeroRef>, const Callback<int64_t>& tapped);
    void choose(int64_t uuid);          // who isn't in it counts as the last one
    int64_t neighbour(int by) const;    // of the chosen one; 0 at the end

private:
    int chosenIndex() const;    // -1 when it is empty
    void addCells(int upTo);
    void addNextCell(float);
    void keepChosenInView();

    HERO_UP_CCB_TYPE type_ = HERO_UP_CCB_TYPE::None;
    std::vector<HeroRef> heroes_;
    std::vector<Ref<FightHeroUPAllCCB>> cells_;
    Callback<int64_t> tapped_;
    int64_t chosen_ = 0;
};

// Whether a finger that has come so far asks for the hero before (-1) or after (1) the one shown; else 0.
int swipedBy(Point way);
