// The medals of the first three, as a member of a row of any ranking.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class Medals {
public:
    explicit Medals(ScreenCore& row) : medals_{{row, "first"}, {row, "second"}, {row, "third"}} {}
    void show(int rank) const {    // none for other ranks
        for (int i = 1; const auto& medal : medals_) medal->setVisible(rank == i++);
    }

private:
    Bound<Node> medals_[3];
};
