// Giving up a ladder match: the question, and what either side's giving up has done to the score.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/LadderDraft.h"
#include "protocol/crossladder.h"

class PvpRankGiveUp_Tip : public Screen<PvpRankGiveUp_Tip, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OkButtonClick", &Self::OkButtonClick, "OKButton")
            .click("CancelButtonClick", &Self::CancelButtonClick, "CancelButton");
    }

private:
    void loaded() override { setOperatorState(); }
    void OkButtonClick() {    // the reply opens the result in this dialog's place
        request(STRUCT_NCS_CROSS_TIANTI_QUIT{}, {.once = true, .log = "SendData NCS_ROLE_TIANTI_QUIT Error!"});
    }
    void CancelButtonClick() { dismiss(); }
};
SCREEN(PvpRankGiveUp_Tip, "PveRankGiveUp_Tip")

class PvpRankGiveUp_result : public Screen<PvpRankGiveUp_result, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOk", &Self::menuCallbackOk, "OkBtn"); }
    void setData(bool won, int scoreChange) {
        NodeWin->setVisible(won);
        NodeLose->setVisible(!won);
        medals->setString("+%d", ladderCoins(won));
        if (scoreChange > 0) lblScore_win->setString("+%d", scoreChange);
        else lblScore->setString("%d", scoreChange);
    }

private:
    void loaded() override { setOperatorState(); }
    void menuCallbackOk() {
        mainScene().enterMainPage(false, true);    // where he stays when he can't enter the ladder any more
        mainScene().enterPvpRank();
    }

    BIND(Node, NodeWin, NodeLose)
    BIND(Label, lblScore, lblScore_win, medals)
};
SCREEN(PvpRankGiveUp_result, "PveRankGiveUp_result")

void GameMainScene::enterPvpRankGiveUpTip() {
    if (auto* s = pop<PvpRankGiveUp_Tip>(1)) s->setVisible(true);
}

void GameMainScene::enterPvpRankGiveUpResult(bool won, int scoreChange) {
    if (auto* s = pop<PvpRankGiveUp_result>(1)) {
        s->setVisible(true);
        s->setData(won, scoreChange);
    }
}
