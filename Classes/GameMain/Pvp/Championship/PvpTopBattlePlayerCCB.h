// A player of the knock-out: in his place of the bracket, or as one of two on whom others bet.
#pragma once

#include "Classes/GameMain/Pvp/Championship/bracket.h"
#include "Classes/GameMain/widgets/Screen.h"

class PvpTopBattlePlayerCCB : public Screen<PvpTopBattlePlayerCCB> {
public:
    static void describe(Spec& s) {
        s.click("InfoBtnClick", &Self::InfoBtnClick, "InfoBtn").click("playBtnClick", &Self::playBtnClick, "playBtn");
    }
    void setData(const championship::Member&, int size);    // see lookOf
    void setGuessData(const ZhengBaRoleCommonData&, bool isBacked);
    void changeGuess() { Node_guess->setVisible(true); }

private:
    void setEmptyNum(int size);
    void showLord(int zoneId, int roleId, const std::string& lordName, int headId, int headFrameId);
    void InfoBtnClick();
    void playBtnClick();

    int zoneId_ = 0, roleId_ = 0, fightId_ = 0, popLayer_ = 1;
    BIND(MenuItemImage, InfoBtn, playBtn)
    BIND(Node, NodeComm, NodeHigh, NodeKing, Node_guess, Node_me, Node_give)
    BIND(Sprite, PlayerHead, KingTitle)
    BIND(Label, name, num, server)
};
