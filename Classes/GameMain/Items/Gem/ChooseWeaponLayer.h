// All the player's equipment, of which he picks a piece to set jewels into.
#pragma once

#include "Classes/GameMain/widgets/LongGrid.h"
#include "Classes/GameMain/widgets/Screen.h"

class ChooseWeaponLayer : public Screen<ChooseWeaponLayer> {
public:
    static void describe(Spec& s) { s.click("ReturnClick", &Self::ReturnClick); }
    void resetData(const Callback<int64_t>& picked = {});

private:
    void ReturnClick() {}    // the page around it hears the same tap, and closes it
    void showPiece(stage::Node* cell, size_t place);

    std::vector<int64_t> pieces_;
    Callback<int64_t> picked_;
    BIND(LongGrid, Scroll)
};
