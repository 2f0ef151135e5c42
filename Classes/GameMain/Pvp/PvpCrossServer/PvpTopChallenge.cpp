// Before a challenge on the final ladder: the player drags his eight heroes into the order in which they meet the other eight.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/finalladder.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Heroes/HeroBoard.h"
#include "Classes/GameMain/scene/messages/Pvp.h"

constexpr ConsumeTipsType hasFallen = 45;
static const ConsumeKinds questions{
    {.kind = hasFallen, .group = "PeakQuestions.pvptoptips", .cancel = [](const Pay&) { broadcast(finalFightCancelled); }}};

class PvpTopChallenge : public Screen<PvpTopChallenge, HeroOrderBoard> {
public:
    static void describe(Spec& s) {
        HeroOrderBoard::describe(s);
        s.click("menuCallbackFight", &Self::menuCallbackFight)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .click("menuCallbackSkipFight", &Self::menuCallbackSkipFight)
            .hear(finalFightCancelled, &Self::lookAgain)
            .reply(&Self::rankKnown);
    }
    void setData(const PVP_LIST_INFO& opponent, int zone);

private:
    void menuCallbackFight();
    void menuCallbackClose() { dismiss(); }
    void menuCallbackSkipFight();
    void fight();
    void lookAgain();
    void rankKnown(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_RESPONSE&);

    PVP_LIST_INFO opponent_;
    int zone_ = 0;
    BoundList<PVPHeroContrastListItem> theirs{*this, "difang%d", 1, 8};
    BIND(Node, spSkipFight)
};
SCREEN(PvpTopChallenge)

void GameMainScene::enterPvpTopChallenge(const PVP_LIST_INFO& opponent, int zone, int) {
    if (auto* s = pop<PvpTopChallenge>(1, -1)) {
        s->setData(opponent, zone);
        s->setVisible(true);
    }
}

void PvpTopChallenge::setData(const PVP_LIST_INFO& opponent, int zone) {
    opponent_ = opponent;
    zone_ = zone;
    order_ = lineUpUuids();
    updateSelf();
    PVPHeroContrastItem{theirs}.setData(opponent);
    spSkipFight->setVisible(finalLadder::skipsFights());
}

// ---- What each tap does

void PvpTopChallenge::menuCallbackSkipFight() {
    finalLadder::setSkipsFights(!finalLadder::skipsFights());
    spSkipFight->setVisible(finalLadder::skipsFights());
}

// Whoever stands above him may have fallen since he looked.
void PvpTopChallenge::menuCallbackFight() {
    if (opponent_.rank >= role<RoleLadders>().finalLadder.ownRank) fight();
    else mainScene().getRealRank(opponent_.roleId, zone_);
}

void PvpTopChallenge::fight() {
    RolePvp& duel = role<RolePvp>();
    duel.opponentName = opponent_.name;
    duel.opponentLevel = opponent_.level;
    duel.opponentFightPoint = opponent_.power;
    mainScene().ChallengeEnemy(opponent_.roleId, zone_, order_);
    dismiss();
}

void PvpTopChallenge::lookAgain() {
    dismiss();
    push(finalLadderMoved);
}

// ---- What the reply does

void PvpTopChallenge::rankKnown(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_RESPONSE& r) {
    if (r.result != 0) return finalLadder::refused(r.result);
    if (r.rank <= opponent_.rank) return fight();
    pay({.kind = hasFallen, .amount = r.rank, .of = ROLE_ATTR_VALUES{0}}, {this, &Self::fight});
}
