// What the player hears after a round: he is through or out, and whether his bet was right. The pop-up of the round before may
// still be up.
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/GameMain/Pvp/Championship/championship.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"

using namespace championship;

// ---- His own fight

class PvpTopBattleResult_lose : public Screen<PvpTopBattleResult_lose, PopLayerInterface> {
public:
    virtual void open(const Callback<>& next) {
        // An empty next leaves the one that a pop-up still on screen was given, so what should
        // follow isn't lost.
        if (next) next_ = next;
        // Titles count from 0: with three rounds decided this is roundTitle(2). With none decided
        // it falls back to the first title.
        lblTitle->setString(roundTitle(std::max(roundsDecided(model().status) - 1, 0)));
        setVisible(true);
    }

private:
    void touchLayer() override {
        PopLayerInterface::touchLayer();
        // next_ is emptied before it is called. So a second touch can't run it twice, and a new
        // next that the callback itself sets is kept.
        std::exchange(next_, {})();
    }

    Callback<> next_;
    BIND(Label, lblTitle)
};
SCREEN(PvpTopBattleResult_lose)

class PvpTopBattleResult_win : public Screen<PvpTopBattleResult_win, PvpTopBattleResult_lose> {
    // Private here, but enterPvpTopBattleResult calls it through a pointer to the base class.
    void open(const Callback<>& next) override;

    BIND(Node, Node_junior, Node_king, SpineTitie_junior, SpineTitie_king)
};
SCREEN(PvpTopBattleResult_win)

void PvpTopBattleResult_win::open(const Callback<>& next) {
    PvpTopBattleResult_lose::open(next);
    // The status must be stored before this opens, as both the title and the choice between king
    // and junior come from it.
    const bool isKing = model().status == Over;
    Node_junior->setVisible(!isKing);
    Node_king->setVisible(isKing);
    if (isKing) playTitleIn(*SpineTitie_king, "pvptb_king");
    else playTitleIn(*SpineTitie_junior, "pvptb_win");
}

void GameMainScene::enterPvpTopBattleResult(bool lost, const Callback<>& next) {
    // The winner's pop-up derives from the loser's, so one pointer holds either of them and the
    // virtual open does the rest.
    PvpTopBattleResult_lose* s = nullptr;
    if (lost) s = pop<PvpTopBattleResult_lose>(1);
    else s = pop<PvpTopBattleResult_win>(1);
    if (s) s->open(next);
}

// ---- His bet

class PvpTopBattleGuess_win : public Screen<PvpTopBattleGuess_win, PopLayerInterface> {
public:
    void open();

private:
    BIND(Label, lblTitle, Name, Level)
    BIND(Sprite, playerIcon)
};
SCREEN(PvpTopBattleGuess_win)

struct PvpTopBattleGuess_lose : Screen<PvpTopBattleGuess_lose, PvpTopBattleGuess_win> {};
// Takes over open from the winning pop-up as it stands; only the screen is another.
SCREEN(PvpTopBattleGuess_lose)

void PvpTopBattleGuess_win::open() {
    // Player and round come from the last bracket reply, which must be stored by now. lastBetRound
    // goes to roundTitle as it is, without the - 1 of the result pop-ups.
    const ZhengBaRoleCommonData& lord = model().bracket.lastBet;
    lblTitle->setString(roundTitle(model().bracket.lastBetRound));
    showPlayer(*Name, lord.zoneId, lord.name);
    showHeadById(*playerIcon, lord.headId, lord.headFrameId);
    Level->setString("%d", lord.level);
    setVisible(true);
}

void GameMainScene::enterPvpTopBattleGuessResult(bool lost) {
    PvpTopBattleGuess_win* s = nullptr;
    if (lost) s = pop<PvpTopBattleGuess_lose>(1);
    else s = pop<PvpTopBattleGuess_win>(1);
    if (s) s->open();
}
