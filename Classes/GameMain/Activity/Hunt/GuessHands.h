// Rock, paper, scissors on stage: the player's hand to the left, the other to the right, and how it ended. The board and the
// pop-up have the same nodes, but for the name of one.
#pragma once

#include "Classes/GameMain/Activity/Hunt/hunt.h"
#include "Classes/GameMain/widgets/Screen.h"

class GuessHands {
public:
    GuessHands(ScreenCore& screen, const char* winWords);
    void raise();                       // two fists
    void showResult(hunt::Hand own);    // of the last guess
    void hideResult();

private:
    Bound<Node> left_[3], right_[3];
    Bound<Node> win_, lose_, winWords_, loseWords_, consolation_;
    Bound<Label> name_;
};
