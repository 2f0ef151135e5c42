// The player's stars against those of the next star gift. New ones fly here from the cities.
#pragma once

#include "Classes/GameMain/Pve/Campaign/ChapterCCB.h"

class StarCorner : public Screen<StarCorner> {
public:
    static void describe(Spec&);
    void setMap(ChapterCCB* map) { map_ = map; }
    void showPveStar(bool mayAnnounce);
    void settle();    // all that flies is gone at once

private:
    enum class Flight { None, Opening, CatchUp };
    void showGift();
    void announced() { later(0.3f, &Self::flyIn); }
    void flyIn();
    void catchUp();
    bool launch(Flight, std::vector<int> starsByCity);
    void flyStarOneByOne();
    void flyStar(Point from);
    void flyStarOver();
    void open();
    Point target() const;
    void StarBoxClick();

    Weak<ChapterCCB> map_;
    Flight flight_ = Flight::None;
    int counted_ = 0, underWay_ = 0;    // what the corner has shown; what has still to land
    std::vector<int> waiting_;          // by city
    BIND(Node, NodeStarBox, NodeBoxEffect, NodeStarEffect, spStar, sky, gathering)
    BIND(Sprite, spRewardIcon)
    BIND(Label, StarNum1, StarNum2)
};
