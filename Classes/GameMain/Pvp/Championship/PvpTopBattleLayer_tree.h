// A page of the knock-out's bracket.
#pragma once

#include "Classes/GameMain/Pvp/Championship/PvpTopBattlePlayerCCB.h"

// Its cells and lines are flat arrays that setData walks with a running pointer, level after
// level, so their order here is what puts a player in the right place.
class PvpTopBattleLayer_tree : public Screen<PvpTopBattleLayer_tree> {
public:
    void setData(int page);    // from 1

private:
    // Widest level first: eight, four, two, then the one who wins the page.
    Bound<PvpTopBattlePlayerCCB> players[15] = {{*this, "Player2_1_1_1"}, {*this, "Player2_1_1_2"}, {*this, "Player2_1_2_1"},
                                                {*this, "Player2_1_2_2"}, {*this, "Player2_2_1_1"}, {*this, "Player2_2_1_2"},
                                                {*this, "Player2_2_2_1"}, {*this, "Player2_2_2_2"}, {*this, "Player2_1_1"},
                                                {*this, "Player2_1_2"},   {*this, "Player2_2_1"},   {*this, "Player2_2_2"},
                                                {*this, "Player2_1"},     {*this, "Player2_2"},     {*this, "Player1"}};
    // In the order of the players, one line for each but the last, who has nowhere further to go
    // on this page.
    Bound<Node> lines[14] = {{*this, "line2_1_1_1"}, {*this, "line2_1_1_2"}, {*this, "line2_1_2_1"}, {*this, "line2_1_2_2"},
                             {*this, "line2_2_1_1"}, {*this, "line2_2_1_2"}, {*this, "line2_2_2_1"}, {*this, "line2_2_2_2"},
                             {*this, "line2_1_1"},   {*this, "line2_1_2"},   {*this, "line2_2_1"},   {*this, "line2_2_2"},
                             {*this, "line2_1"},     {*this, "line2_2"}};
    // One for each round that the page can still have open, picked by the number already decided.
    BoundList<Node> NodeLineEffect{*this, "NodeLineEffect%d", 1, 3};
    BIND(Label, lblNo)
    BIND(Node, NodeNo)
};
