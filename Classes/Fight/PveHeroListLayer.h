// The heads of the line-up in a row, for the inside of a scroll view: the strongest first, and last, in grey, those who are
// placed. No battle uses it; they have the card wheel.
#pragma once

#include "Classes/GameMain/widgets/NodeNameLayer.h"
#include "Classes/public/ItemRef.h"

class PveHeroListLayer : public NodeNameLayer {
public:
    static PveHeroListLayer* create() { return stage::create<PveHeroListLayer>(); }
    ~PveHeroListLayer() override;

    void SetData(stage::Size view);
    void RefreshUI();
    Hero* TouchHeadIndex(const stage::Touch&) const;    // whose head it is, or null

    void SelectOneHero(Hero* hero) { mark(hero, true); }
    void UnSelectOneHero(Hero* hero) { mark(hero, false); }
    bool lastSelect() const { return lastSelect_; }

    void DownOutScreen() { lower(true); }    // with its parent
    void UpInScreen() { lower(false); }

private:
    void mark(Hero*, bool picked);
    void lower(bool down);
    stage::Rect headRect(size_t index) const;

    std::vector<HeroRef> heroes_;
    stage::Size view_, head_;
    bool lowered_ = false, lastSelect_ = false;
};
