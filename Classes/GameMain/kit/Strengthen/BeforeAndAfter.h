// What a step has made of a hero: he and his four figures before and after it, with their gains. Results embed it, 520 x 440:
// <include file="UI/BeforeAndAfter"/>.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class BeforeAndAfter : public Screen<BeforeAndAfter> {
public:
    struct Look {
        int heroId = 0, awakening = 0;
    };
    void showHero(Look before, Look after);

    // Attack, armour, HP and speed. Shorter lists change nothing.
    void showValues(std::span<const int> before, std::span<const int> after);
    void showGrowth(std::span<const double> before, std::span<const double> after);    // with one decimal

private:
    template<class T> void show(const char* form, std::span<const T> before, std::span<const T> after);

    BIND(Sprite, oldImage, newImage)
    BIND(Label, oldName, newName)
    BoundList<Label> before_{*this, "heroAttrValue%d", 1, 4}, after_{*this, "heropreviewAttrValue%d", 1, 4},
        gain_{*this, "lblAdd%d", 1, 4};
};
