// The wheel of hero cards: the eight places of the line-up as a ring, or the heroes who can still be placed in a battle as a
// strip. Its owner has the touches and hands them on. Embed it by <include name="CirclePoint" file="UI/FightHeroInfoPoint"/>:
// the foot of the upright card then stands at (320, 870) of it.
#pragma once

#include "Classes/GameMain/kit/Heroes/CardWheel.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/ItemRef.h"

enum class CREATE_CENTER_POINT_TYPE { LineUp = 0, Battle = 2 };

class HeroWheelCard;

class FightHeroInfoPoint : public Screen<FightHeroInfoPoint> {
public:
    // Reads the heroes anew, and lays the cards out around this one; a strip begins with it.
    void setCardPositionAndZOrder(CREATE_CENTER_POINT_TYPE, int middle);
    void updateCardPositionAndZOrder(Point world);    // follows a finger
    void setFinallyCardsShow();                       // the finger has left; the cards snap when they are laid out again
    int getMiddleIndex() const { return wheel_.middle(); }
    Node* getCard(int index) const;    // null beyond the eight

    // ---- The ring
    bool edgeHintArmed = false;    // the next time that it stops at a locked place, it says why
    static int openPlaces();
    static void tellWhenItOpens(int place);    // from 0

    // ---- The strip
    Hero* getTouchHeadByPTouch(const stage::Touch&);    // whose card it is, or null
    void SelectOneHero(Hero*);                          // he leaves for the field
    void UnSelectOneHero(Hero*);                        // and comes back
    bool picked = false;                                // between the two

    ~FightHeroInfoPoint() override;

private:
    void loaded() override;
    void dealRing();
    void dealStrip();
    void placeCards();
    bool ringStops(bool rightward);

    CREATE_CENTER_POINT_TYPE type_ = CREATE_CENTER_POINT_TYPE::LineUp;
    CardWheel wheel_;
    std::vector<HeroRef> heroes_;
    std::vector<Ref<HeroWheelCard>> cards_;
    std::optional<Point> finger_;    // where it was last, from the hub
    BIND(Node, NodePoint)
};
