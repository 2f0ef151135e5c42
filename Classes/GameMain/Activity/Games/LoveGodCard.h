// A card of the love god, 92 x 110.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class Activity_LoveGodCCB : public Screen<Activity_LoveGodCCB> {
public:
    enum State {
        Bare,
        Covered,
        Open,
        LeadsOn
    };    // nothing lies there; a tap turns it over; what it held; the way to the next board
    struct Face {
        State state = Bare;
        int item = 0, count = 0;
    };

    static void describe(Spec& s) {
        s.click("BtnItemClick", &Self::discover, "BtnItem").click("OnGoBtnClick", &Self::goOn, "go_btn");
    }
    void setLattice(int lattice) { lattice_ = lattice; }
    void setData(const Face&);
    void playAnimFanPai(const Face&);    // turns over, and then looks so
    State state() const { return face_.state; }

private:
    void discover();
    void goOn();
    void swap() { setData(face_); }

    int lattice_ = -1;
    Face face_;
    BIND(Node, turning, spine_node, cardfont_img)
    BIND(MenuItem, BtnItem, go_btn)
    BIND(Sprite, ItemIcon)
    BIND(Label, num)
};

bool canPayForCard();    // else the player reads it
