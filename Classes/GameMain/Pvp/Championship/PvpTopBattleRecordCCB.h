// One of the ten fights of a qualifying stage.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/championship.h"

class PvpTopBattleRecordCCB : public Screen<PvpTopBattleRecordCCB> {
public:
    static void describe(Spec& s) { s.click("playBtn", &Self::replay, "playBtn"); }
    void setReport(int number, const CrossZhengBaChangFightInfoClient&);
    void setFightingState(int number, int seconds);    // it is under way for so long

private:
    void show(int number, std::initializer_list<const Bound<Node>*> parts);
    void replay();

    int fightId_ = 0;
    BIND(Node, NodePlayer, NodeScore, NodeWin, NodeLose, NodeING, NodeEmpty)
    BIND(Label, round, lblScore, lblTime, playerName)
};
