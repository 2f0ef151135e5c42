// Three buffs of which the player picks one, 500 x 190: <include name="buffs" file="UI/BuffChoice"/>
#pragma once

#include "Classes/GameMain/Pvp/TreasureFight/treasureraid.h"
#include "Classes/GameMain/widgets/Screen.h"

class BuffChoice : public Screen<BuffChoice> {
public:
    static void describe(Spec& s) { s.clickEach("menuCallbackBuff0%d", 1, raid::buffsOffered, &Self::pick); }
    void show(const raid::Stage&);            // with the one that was chosen
    void pick(int number);                    // from 1
    int picked() const { return picked_; }    // from 0; -1: none

private:
    int picked_ = -1;
    BoundList<Node> holders_{*this, "buff%d", 1, raid::buffsOffered};
    BoundList<Node> BUFF{*this, "BUFF%d", 1, raid::buffsOffered}, Selected{*this, "Selected_%d", 1, raid::buffsOffered};
    BoundList<Sprite> BUFFimg{*this, "BUFFimg%d", 1, raid::buffsOffered};
    BoundList<Label> lblBuff{*this, "lblBuff0%d", 1, raid::buffsOffered};
};
