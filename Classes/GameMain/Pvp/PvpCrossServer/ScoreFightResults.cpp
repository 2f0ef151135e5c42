// How a score fight or one of the melee has ended: after its replay, or at once when the player skips his fights.
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/kit/Results/BestHero.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/kit/Results/GetStronger.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/MeleeRules.h"
#include "Classes/public/names/FightType.h"

// The bouts of a melee's fight, and its points unless it was a try.
static std::string boutText(int won) { return format("%d:%d", won, melee::bouts - won); }
// Both result screens hide the points of the melee by this, so it has to be up to date in the role
// before either of them is filled.
static bool brings() { return role<RoleMelee>().lastFightCounts; }

// ---- After the replay

class PvpPeakWin : public Screen<PvpPeakWin> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOk", &Self::menuCallbackOk, "OkBtn"); }
    void setData(const DuelResult&);

protected:
    // The callback is moved out of the member before it runs. It may therefore remove this screen
    // without destroying itself midway, and it can serve only once for each setData.
    void doCallBack(ResourceType screen) { std::exchange(leave_, {})(screen); }

private:
    void menuCallbackOk() { doCallBack(backFromDuel); }
    void showMelee(int won);

    // The way out, handed over with the result. The screen only says which screen should be loaded
    // next.
    Callback<ResourceType> leave_;
    BIND(BestHero, bestHero)
    BIND(Label, lblScore, lblWuxun, lblScore_txt)
    BIND(BitmapLabel, battleScore)
    BIND(Node, pvpPeak_node, pvpRandom_node)
};
SCREEN(PvpPeakWin)

// With ways to grow stronger.
class PvpPeakLose : public Screen<PvpPeakLose, PvpPeakWin> {
private:
    void loaded() override { stronger->chosen = {this, &Self::grow}; }
    // Leaves by the same callback as the OK button, but towards the place where the chosen way of
    // growing is found.
    void grow(Growth way) { doCallBack(loadingTypeOf(way, true)); }

    BIND(GetStronger, stronger)
};
SCREEN(PvpPeakLose)

template<class Result> static Node* makeResult(const DuelResult& result) {
    auto* s = Result::createInstance();
    s->setData(result);
    return s;
}
// Fights of the melee arrive through these two as well, which is why setData looks at the fight
// type.
static const ResultScreens ofDuels{{ResultScreen::ScoreFightWin, makeResult<PvpPeakWin>},
                                   {ResultScreen::ScoreFightLose, makeResult<PvpPeakLose>}};

void PvpPeakWin::setData(const DuelResult& result) {
    leave_ = result.leave;
    bestHero->setUIData(result.bestHero);
    const bool inMelee = result.fight.fightType == FightType::Melee;
    pvpPeak_node->setVisible(!inMelee);
    pvpRandom_node->setVisible(inMelee);
    // lblScore serves both modes: in the melee it gets the points for the bouts won, otherwise the
    // stored result of the score fight. The early return keeps the second from overwriting the
    // first.
    if (inMelee) return showMelee(result.wins());
    lblScore->setString("%d", role<RolePvp>().crossServerResultA);
    lblWuxun->setString("%d", role<RolePvp>().crossServerResultB);
}

void PvpPeakWin::showMelee(int won) {
    battleScore->setString(boutText(won));
    // Worked out from the bouts won, not taken from an answer, so it has to follow the same rules
    // as the server.
    lblScore->setString("%d", melee::attackersScore(won));
    lblScore->setVisible(brings());
    lblScore_txt->setVisible(brings());
}

// ---- Without a replay, which he can still ask for

class PvpPeakQuick : public Screen<PvpPeakQuick, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OkButtonClick", &Self::OkButtonClick).click("reviewClick", &Self::reviewClick); }
    void setData(bool won, int score, int merit);
    // Here won is a number of bouts, while setData takes a plain yes or no.
    void setMelee(int won, int scoreBefore, int score);

private:
    void show(bool inMelee, bool won);
    void OkButtonClick() { dismiss(); }
    void reviewClick() {
        dismiss();
        // startPvp gets nothing from this box, which keeps no fight of its own; the box is closed
        // first so that it doesn't stay over the replay.
        mainScene().startPvp();
    }

    BIND(Node, win, lose, pvpPeak_node, pvpRandom_node)
    BIND(Label, lblScore, wuxunNmu, scoreGet_random, scoreGet_random_txt)
    BIND(BitmapLabel, battleScore)
};
SCREEN(PvpPeakQuick)

void GameMainScene::enterPvpPeakQuickFight(bool won, int score, int merit) {
    if (auto* s = pop<PvpPeakQuick>(1)) {
        s->setOperatorState();
        s->setData(won, score, merit);
        s->setVisible(true);
    }
}

void GameMainScene::enterCrossMeleeQuickFight(int won, int scoreBefore, int score) {
    if (auto* s = pop<PvpPeakQuick>(1)) {
        s->setCheeckState();
        s->setMelee(won, scoreBefore, score);
        s->setVisible(true);
    }
}

void PvpPeakQuick::show(bool inMelee, bool won) {
    pvpPeak_node->setVisible(!inMelee);
    pvpRandom_node->setVisible(inMelee);
    win->setVisible(won);
    lose->setVisible(!won);
}

void PvpPeakQuick::setMelee(int won, int scoreBefore, int score) {
    // The melee is won by reaching the needed number of bouts, so the picture of victory or defeat
    // is derived from the same number as the bout text.
    show(true, won >= melee::boutsToWin);
    battleScore->setString(boutText(won));
    // Shows the new total, then how it came about: 120 before and 135 now gives "135(120+15)".
    scoreGet_random->setString("%d(%d+%d)", score, scoreBefore, score - scoreBefore);
    scoreGet_random->setVisible(brings());
    scoreGet_random_txt->setVisible(brings());
}

void PvpPeakQuick::setData(bool won, int score, int merit) {
    show(false, won);
    lblScore->setString("%d", score);
    wuxunNmu->setString("%d", merit);
}
