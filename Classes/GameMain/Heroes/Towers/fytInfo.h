// The card of a tower. Two lie over each other on the towers' screen, and a tap on the one behind brings it to the front.
// <include file="UI/fytInfo"/> is 240 x 300.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"

class fytInfo : public Screen<fytInfo> {
public:
    static void describe(Spec& s) { s.click("menuCallbackSwitch", &Self::menuCallbackSwitch, {"spDark", "spLight"}); }
    void setType(HeroType, int value);
    void setFront(bool);

    Callback<HeroType, int> switched;    // with what setType was given

private:
    void menuCallbackSwitch() { switched(type_, value_); }

    HeroType type_;
    int value_ = 0;
    BIND(Label, lblTowerName)
    BIND(Node, spDark, spLight)
    BIND(Sprite, spIcon)
    BoundList<Sprite> pips_{*this, "spLv", 6};
};
