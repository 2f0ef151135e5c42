// An opponent's line-up. No button leads here.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/arena.h"

// A popup for one player and up to eight heroes, filled by setData and dismissed by its close
// button.
class PvpJJCzr : public Screen<PvpJJCzr, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::closeClick, "close"); }
    void setData(const PVP_LIST_INFO&);

private:
    void closeClick() { dismiss(); }

    BIND(Label, playerName, playerLevel)
    BIND(BitmapLabel, playerFightpoint)
    BIND(Sprite, playerIcon)
    BoundList<Node> places{*this, "node%d", 1, 8};
    // Shares its index with places and names. setData loops over places alone, so the three ranges
    // must stay equal.
    BoundList<Sprite> icons{*this, "heroicon%d", 1, 8};
    BoundList<Label> names{*this, "heroname%d", 1, 8};
};
