// The geometry of eight cards that stand on an arc above a hub, and are turned around it. Points count from the hub; angles
// are degrees from the upright, positive to the left.
#pragma once

#include "stage/Geometry.h"

class CardWheel {
public:
    static constexpr int cards = 8;
    static constexpr int cardsInView = 5;

    void layRing(int middle);               // closed, with this card upright
    void layStrip(int first, int count);    // open, of so many cards, with this one at the left end as far as they reach

    // As a finger does that moves from one point to the other.
    void turn(stage::Point from, stage::Point to);
    // Of a ring: whether this card is about to become the upright one, when the finger moves to the right or to the left.
    bool comesUp(int card, bool rightward) const;
    // Of a strip: whether there is nothing more to draw into view.
    bool stripEnds(bool rightward) const;
    static bool isOnStrip(stage::Point);

    float angle(int card) const;
    stage::Point place(int card) const;    // of its foot
    int opacity(int card) const;           // cards fade at both ends; 0: out of view
    int middle() const;                    // the upright card of a ring, the leftmost one of a strip
    int nearest(stage::Point) const;       // of two the lower one

private:
    bool ring_ = true, turned_ = false;
    int count_ = cards;
    float firstAngle_ = 0;    // of card 0; the others follow from it
};
