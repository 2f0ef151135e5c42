// The hero who dealt most, on the result of a battle or a duel. 240 x 280, with his name at the foot:
//
//     <include name="bestHero" file="UI/BestHero" at="200 600"/>
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class BestHero : public Screen<BestHero> {
public:
    void setUIData(int heroId);    // nobody shows without his row

private:
    void loaded() override { setUIData(0); }

    BIND(Node, nodeHero, NodeSpine)
    BIND(Sprite, heroimg)
    BIND(Label, heroName)
};
