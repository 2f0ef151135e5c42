// How a battle has ended, and what follows the replay of a duel that was lost.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/GameMain/Guild/SiegeBattle/SiegeState.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/names/FightType.h"

// One layer serves both endings: show() switches between the two nodes and plays the sound that
// fits.
class Siegelord_Result_Win : public Screen<Siegelord_Result_Win, PopLayerInterface> {
public:
    void show(bool won) {
        winnode->setVisible(won);
        failednode->setVisible(!won);
        Sound::playSound(won ? "Sound/SiegelordWin.ogg" : "Sound/SiegelordLose.ogg");
    }
    void touchLayer() override {    // whoever stands on the battlefield goes back to the map
        // Asked before the base class handles the touch, and kept in a local, so the answer
        // doesn't depend on what that handling changes or closes.
        const bool isThere = openSiege();
        PopLayerInterface::touchLayer();
        if (isThere) returnToWarMap();
    }

private:
    BIND(Node, winnode, failednode)
};
SCREEN(Siegelord_Result_Win)

void GameMainScene::enterSiegelordWin(bool won) {
    if (auto* s = pop<Siegelord_Result_Win>(2, 1036)) {
        s->show(won);
        s->setVisible(true);
    }
}

class Siegelord_FightLoseLayer : public Screen<Siegelord_FightLoseLayer> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOk", &Self::menuCallbackOk); }
    void show(const DuelResult& result) {
        const bool ofBattle = result.fight.fightType == FightType::Siege;
        leave_ = result.leave;
        siege->setVisible(ofBattle);
        governor->setVisible(!ofBattle);
        // Only the first booty is shown. Without any, the label keeps the text of its layout.
        if (!result.fight.booties.empty()) coins->setString("%d", result.fight.booties.front().count);
    }

private:
    void menuCallbackOk() {
        // Holds the screen alive to the end of the method, since the callback or
        // removeFromParent() may drop the last other reference to it.
        const Ref<Self> self = this;
        setVisible(false);
        // Takes the callback out of the field before running it, so leave_ is already empty if the
        // call leads back here.
        std::exchange(leave_, {})(backFromDuel);
        removeFromParent();
    }

    Callback<ResourceType> leave_;
    BIND(Node, siege, governor)
    BIND(Label, coins)
};
SCREEN(Siegelord_FightLoseLayer)

static Node* makeDefeat(const DuelResult& result) {
    auto* s = Siegelord_FightLoseLayer::createInstance();
    s->show(result);
    return s;
}
// A static object, so makeDefeat is entered for SiegeDefeat when the program starts, without a
// call from elsewhere.
static const ResultScreens ofDuels{{ResultScreen::SiegeDefeat, makeDefeat}};
