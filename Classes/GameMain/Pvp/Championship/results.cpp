// What the player hears after a round: he is through or out, and whether his bet was right.
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/GameMain/Pvp/Championship/championship.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"

using namespace championship;

// ---- His own fight

class PvpTopBattleResult_lose : public Screen<PvpTopBattleResult_lose, PopLayerInterface> {
public:
    void setCallBack(const Callback<>& next) { next_ = next; }

protected:
    void loaded() override { lblTitle->setString(roundTitle(std::max(roundsDecided(model().status) - 1, 0))); }

private:
    void touchLayer() override {
        PopLayerInterface::touchLayer();
        std::exchange(next_, {})();
    }

    Callback<> next_;
    BIND(Label, lblTitle)
};
SCREEN(PvpTopBattleResult_lose)

class PvpTopBattleResult_win : public Screen<PvpTopBattleResult_win, PvpTopBattleResult_lose> {
private:
    void loaded() override;

    BIND(Node, Node_junior, Node_king, SpineTitie_junior, SpineTitie_king)
};
SCREEN(PvpTopBattleResult_win)

void PvpTopBattleResult_win::loaded() {
    PvpTopBattleResult_lose::loaded();
    const bool isKing = model().status == Over;
    Node_junior->setVisible(!isKing);
    Node_king->setVisible(isKing);
    if (isKing) playTitleIn(*SpineTitie_king, "pvptb_king");
    else playTitleIn(*SpineTitie_junior, "pvptb_win");
}

template<class Result> static void openResult(const Callback<>& next) {
    if (auto* s = mainScene().pop<Result>(1, -1)) {
        s->setCallBack(next);
        s->setVisible(true);
    }
}
void GameMainScene::enterPvpTopBattleResult(bool lost, const Callback<>& next) {
    if (lost) openResult<PvpTopBattleResult_lose>(next);
    else openResult<PvpTopBattleResult_win>(next);
}

// ---- His bet

class PvpTopBattleGuess_win : public Screen<PvpTopBattleGuess_win, PopLayerInterface> {
private:
    void loaded() override;

    BIND(Label, lblTitle, Name, Level)
    BIND(Sprite, playerIcon)
};
SCREEN(PvpTopBattleGuess_win)

struct PvpTopBattleGuess_lose : Screen<PvpTopBattleGuess_lose, PvpTopBattleGuess_win> {};
SCREEN(PvpTopBattleGuess_lose)

void PvpTopBattleGuess_win::loaded() {
    const ZhengBaRoleCommonData& lord = model().bracket.lastBet;
    lblTitle->setString(roundTitle(model().bracket.lastBetRound));
    showPlayer(*Name, lord.zoneId, lord.name);
    showHeadById(*playerIcon, lord.headId, lord.headFrameId);
    Level->setString("%d", lord.level);
}

void GameMainScene::enterPvpTopBattleGuessResult(bool lost) {
    PopLayerInterface* s = nullptr;
    if (lost) s = pop<PvpTopBattleGuess_lose>(1, -1);
    else s = pop<PvpTopBattleGuess_win>(1, -1);
    if (s) s->setVisible(true);
}
