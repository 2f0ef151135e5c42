// What two, three and four pieces of a suit give, 520 x 130.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class Equip;
struct SuitTableData;

using SuitSlots = std::array<bool, 4>;
SuitSlots suitSlotsOf(const Equip&);    // its own, and those in which its wearer has a piece of the same suit

inline constexpr int firstNewSuit = 500;
inline constexpr Color litTier{0, 125, 0};

class SuitTiers : public Screen<SuitTiers> {
public:
    // Each place that shows them has its own habits.
    struct Style {
        bool isNew = false;    // has room for four bonuses of three pieces, else for two
        bool onlyExactCount = false;
        int namedKinds = 0;
        float (*shown)(int kind, float value) = nullptr;
    };
    void show(const SuitTableData*, const SuitSlots&, const Style&);

private:
    void loaded() override;

    Color dimTitle_, dimBonus_;
    BoundList<Label> title_{*this, "suit%d", 2, 4};
    BoundList<Label> bonuses_[3] = {{*this, "suit2att%d", 1, 2}, {*this, "suit3att%d", 1, 4}, {*this, "suit4att%d", 1, 4}};
};
