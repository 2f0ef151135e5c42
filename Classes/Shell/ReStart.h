// Tells the player that he needs a newer game. Its one button ends this one.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class ReStart : public Screen<ReStart> {
public:
    static void describe(Spec&);

private:
    void RestartClick();
    BIND(Node, BackImg)
};
