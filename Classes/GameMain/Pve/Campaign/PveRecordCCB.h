// The player's place in the ranking by stars.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

bool showsStarRank();    // from a level on, once the server has told it

// His place when it is among the first twenty, else how many he has outdone.
class RankFaces {
public:
    explicit RankFaces(ScreenCore& s) : byPlace(s, "NodeA"), byShare(s, "NodeB"), place(s, "lvlRank"), share(s, "lvlPercent") {}
    void show();

private:
    Bound<Node> byPlace, byShare;
    Bound<Label> place, share;
};

// Beside the lord on the map. It also tells, once, how much he has risen.
class PveRecordCCB : public Screen<PveRecordCCB> {
public:
    void setData();

private:
    void loaded() override { hideUp(0); }
    void showRise(const std::string&);
    void hideUp(float) { NodeRankUP->setVisible(false); }

    RankFaces faces{*this};
    BIND(Node, NodeRankUP, NodeSpine)
    BIND(Label, lblUP)
};
