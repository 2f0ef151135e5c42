// The button between two opponents: it takes a bet, or shows their fight again.
#pragma once

#include "Classes/GameMain/Pvp/LeiTai/bracket.h"
#include "Classes/GameMain/widgets/Screen.h"

class LT_bet : public Screen<LT_bet> {
public:
    static void describe(Spec& s) {
        s.click("betClick", &Self::betClick, "bet")
            .click("playClick", &Self::playClick, "play")
            .timelines("fighting", "Default Timeline");
    }
    void setData(tournament::Stage, const tournament::Match&);

private:
    void betClick();
    void playClick();

    tournament::Stage stage_{};
    int32_t left_ = 0, right_ = 0;    // roles or teams
    BIND(MenuItemImage, bet, play)
    BIND(Node, spBye, spUnknow, fighting, spLIght)
};
