// After the replay of a ladder fight: the best hero, the player's division, what his score has gained or lost, and his medals.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/kit/Results/BestHero.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/LadderDraft.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/TowerTables.h"

class PvpRankWin : public Screen<PvpRankWin> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOk", &Self::menuCallbackOk); }
    void setData(const DuelResult&);

private:
    void menuCallbackOk() { std::exchange(leave_, {})(backFromDuel); }

    Callback<ResourceType> leave_;
    BIND(BestHero, bestHero)
    BIND(Sprite, spRank, SPRanklbl)
    BIND(Label, addScore, medals)
};
SCREEN(PvpRankWin)

class PvpRankLose : public Screen<PvpRankLose, PvpRankWin> {};
SCREEN(PvpRankLose)

template<class Result> static Node* makeResult(const DuelResult& result) {
    auto* s = Result::createInstance();
    s->setData(result);
    mainScene().enterPvpRank();    // so that it is up to date when he comes back
    return s;
}
static const ResultScreens ofDuels{{ResultScreen::LadderWin, makeResult<PvpRankWin>},
                                   {ResultScreen::LadderLose, makeResult<PvpRankLose>}};

void PvpRankWin::setData(const DuelResult& result) {
    const STRUCT_NCS_CROSS_TIANTI_FIGHTEND_RTN& outcome = role<RoleLadders>().crossLadderFightEnd;
    leave_ = result.leave;
    bestHero->setUIData(result.bestHero);
    if (const auto* division = TianTiDuanWeiTableData::getById(RoleAssist::getTianTiDuanWei(outcome.score))) {
        spRank->initWithFile(division->picture);
        SPRanklbl->initWithFile(division->secondPicture);
    }
    addScore->setString("%d", outcome.scoreChange);
    medals->setString("%d", ladderCoins(result.fight.isWin));
}

// ---- The new score comes before the fight

static void noteScore(const STRUCT_NCS_CROSS_TIANTI_FIGHTEND_RTN& r) { role<RoleLadders>().crossLadderFightEnd = r; }
static const ModelRows stored{noteScore};

static void endWait(const STRUCT_NCS_CROSS_TIANTI_FIGHTEND_RTN&) { mainScene().hideWaittingLayer(); }
static const SceneRows shown{endWait};
