// How a score fight has ended: after its replay, or at once when the player skips his fights.
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/kit/Results/BestHero.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/kit/Results/GetStronger.h"
#include "Classes/GameMain/scene/GameMainScene.h"

// ---- After the replay

class PvpPeakWin : public Screen<PvpPeakWin> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOk", &Self::menuCallbackOk, "OkBtn"); }
    void setData(const DuelResult&);

protected:
    void doCallBack(ResourceType screen) { std::exchange(leave_, {})(screen); }

private:
    void menuCallbackOk() { doCallBack(backFromDuel); }

    Callback<ResourceType> leave_;
    BIND(BestHero, bestHero)
    BIND(Label, lblScore, lblWuxun)
};
SCREEN(PvpPeakWin)

// With ways to grow stronger.
class PvpPeakLose : public Screen<PvpPeakLose, PvpPeakWin> {
private:
    void loaded() override { stronger->chosen = {this, &Self::grow}; }
    void grow(Growth way) { doCallBack(loadingTypeOf(way, true)); }

    BIND(GetStronger, stronger)
};
SCREEN(PvpPeakLose)

template<class Result> static Node* makeResult(const DuelResult& result) {
    auto* s = Result::createInstance();
    s->setData(result);
    return s;
}
static const ResultScreens ofDuels{{ResultScreen::PeakWin, makeResult<PvpPeakWin>},
                                   {ResultScreen::PeakLose, makeResult<PvpPeakLose>}};

void PvpPeakWin::setData(const DuelResult& result) {
    leave_ = result.leave;
    bestHero->setUIData(result.bestHero);
    lblScore->setString("%d", role<RolePvp>().crossServerResultA);
    lblWuxun->setString("%d", role<RolePvp>().crossServerResultB);
}

// ---- Without a replay, which he can still ask for

class PvpPeakQuick : public Screen<PvpPeakQuick, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OkButtonClick", &Self::OkButtonClick).click("reviewClick", &Self::reviewClick); }
    void setData(bool won, int score, int merit);

private:
    void OkButtonClick() { dismiss(); }
    void reviewClick() {
        dismiss();
        mainScene().startPvp();
    }

    BIND(Node, win, lose)
    BIND(Label, lblScore, wuxunNmu)
};
SCREEN(PvpPeakQuick)

void GameMainScene::enterPvpPeakQuickFight(bool won, int score, int merit) {
    if (auto* s = pop<PvpPeakQuick>(1, -1)) {
        s->setOperatorState();
        s->setData(won, score, merit);
        s->setVisible(true);
    }
}

void PvpPeakQuick::setData(bool won, int score, int merit) {
    win->setVisible(won);
    lose->setVisible(!won);
    lblScore->setString("%d", score);
    wuxunNmu->setString("%d", merit);
}
