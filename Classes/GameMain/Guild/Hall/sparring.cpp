// A friendly duel between members, and the screen of its winner.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/kit/Results/BestHero.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/FightType.h"
#include "protocol/guildfight.h"

// Shows the best hero of a won duel. makeWin() must fill in leave, as the button hands control on
// through it.
class AssosiationPKWin : public Screen<AssosiationPKWin> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOk", &Self::menuCallbackOk, "OkBtn"); }

    Callback<ResourceType> leave;
    BIND(BestHero, bestHero)

private:
    void menuCallbackOk() {
        setVisible(false);
        // The callback is taken out of the screen before it is called, so the screen no longer
        // holds it while the duel is being left.
        std::exchange(leave, {})(backFromDuel);
    }
};
SCREEN(AssosiationPKWin)

static Node* makeWin(const DuelResult& result) {
    auto* s = AssosiationPKWin::createInstance();
    s->bestHero->setUIData(result.bestHero);
    s->leave = result.leave;
    return s;
}
static const ResultScreens screens{{ResultScreen::SparringWin, makeWin}};

static void showPartner(const STRUCT_NCS_FAMILY_FAMILYER_QIECUO_GET_TARGET_DATA_RESPONSE& r) {
    constexpr int sparringMode = -1;
    if (r.result != 0) return toast("JUNTUAN_PVP_QIECUO");
    // The opponent's name, level and power are written to the role as well, once the challenge has
    // been entered.
    mainScene().enterPvpPeakChallenge(r.target, 0, {}, sparringMode);
    RolePvp& duel = role<RolePvp>();
    duel.opponentName = r.target.name;
    duel.opponentLevel = r.target.level;
    duel.opponentFightPoint = r.target.power;
}

static void showDuel(const STRUCT_NCS_FAMILY_FAMILYER_QIECUO_RESPONSE& r) {
    if (r.result != 0) return;
    // The reply is const, so the fight is copied to give it the type of a friendly duel.
    PVPFightInfo fight = r.fight;
    fight.fightType = FightType::Sparring;
    // The reset comes before the new result is stored, and the start after both.
    Role::self()->resetPvp();
    Role::self()->setPvpResult(fight);
    mainScene().startPvp();
}
static const SceneRows shown{showPartner, showDuel};
