// Who a page is about: the hero's figure on his stage, his name, rarity, job, stars and power. A member of the page, whose layout
// has these names wherever it likes:
//
//     HeroHeader header_{*this, "HeroFlyIcon"};
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class Hero;

// What any hero of the table has: figure, stage, name, rarity and job.
class HeroPortrait {
public:
    explicit HeroPortrait(ScreenCore& page, const char* figureName = "NodeSpine") : page_(page), NodeSpine{page, figureName} {}

    void show(int heroId, int awakening, bool largeBadge = false);    // all but the figure
    void showFigure(int spineId, int rarity);                         // in the glow of his rarity
    void hideFigure();
    void darkenFigure();    // of a hero whom the player hasn't got

    static void makeSilhouette(Node&);

protected:
    ScreenCore& page_;

public:
    Bound<Node> NodeSpine, NodeEffectSpine{page_, "NodeEffectSpine"};
    Bound<Sprite> IMGHeroStage{page_, "IMGHeroStage"}, HeroProQZIcon{page_, "HeroProQZIcon"};
    Bound<MenuItemImage> HeroProIcon{page_, "HeroProIcon"};
    Bound<Label> HeroName{page_, "HeroName"};
};

// And what the player has made of him.
class HeroHeader : public HeroPortrait {
public:
    HeroHeader(ScreenCore& page, const char* flyIconName) : HeroPortrait(page), flyIcon{page, flyIconName} {}

    struct Look {
        bool largeBadge = false;
        int starsFrom = 0;    // fewer aren't shown
    };
    void show(const Hero&, Look);    // all but the figure

    Bound<Node> starNode{page_, "starNode"};
    Bound<Sprite> flyIcon;
    Bound<BitmapLabel> lblNumStar{page_, "lblNumStar"}, heroFightpoint{page_, "heroFightpoint"};
};
