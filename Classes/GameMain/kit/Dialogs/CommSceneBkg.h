// A backdrop for a whole page. No screen uses it.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class CommSceneBkg : public Screen<CommSceneBkg> {
public:
    enum Type { FamousHeroes, Recycling };
    void setType(int);    // shows that one, and hides none

private:
    void loaded() override { enableDelByHide(); }

    BIND(Node, bgFamousHero, bgEquipResycle)
};
