// A treasure's level and four values before and after a step, 286 x 250: <include file="UI/TreasureColumns"/>.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

// A forward declaration is enough, as treasures are only passed by reference here.
class Treasure;

class TreasureColumns : public Screen<TreasureColumns> {
public:
    using Numbers = std::array<int, 5>;

    void showStrengthening(const Treasure& before, const Treasure& after);
    void showForging(const Treasure& before, const Treasure& after);
    // Copies what the other one shows at this moment; later changes there don't follow.
    void showLike(const TreasureColumns&);

private:
    using Column = Bound<Label>[5];
    void show(const char* levelKey, const Numbers& before, const Numbers& after);

    BIND(Label, levelName)
    Column before_{
        {*this, "qianghualevel"}, {*this, "heroattack"}, {*this, "herodefand"}, {*this, "herohp"}, {*this, "herospeed"}};
    // The same order as before_, level first, since one index serves both columns and Numbers.
    Column after_{
        {*this, "qianghualevel1"}, {*this, "heroattack1"}, {*this, "herodefand1"}, {*this, "herohp1"}, {*this, "herospeed1"}};
};
