/*
 * Asks whether to quit when the back key is pressed in a full scene. The key handler opens the
 * dialog on the running scene and hands it to questionShown, so that a derived scene can work with
 * it. Cancel just removes the dialog, while OK also logs out and ends the application.
 */
#include "Classes/GameMain/widgets/ExitLayer.h"

#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "base/Machine.h"
#include "platform/MessageBox.h"
#include "platform/tovuSDK.h"
#include "stage/Director.h"

#include <limits>

using stage::director;

class GameQuitTip : public Screen<GameQuitTip> {
public:
    // Even what keeps touches from those below (2 less urgent) comes before the buttons of a lost line, which have -1000.
    static void describe(Spec& s) { s.click("OKClick", &Self::OKClick).click("CancelClick", &Self::CancelClick).modal(-1003); }
    static GameQuitTip& show(bool inBattle);

private:
    void loaded() override;
    void OKClick();
    void CancelClick() { removeFromParent(); }

    BIND(Node, atHome, inFight)
};
SCREEN(GameQuitTip)

static Weak<GameQuitTip>& shownTip() {
    // Never deleted, so no destructor runs for it at exit. Being weak, it reads as null once the
    // tip has left the stage.
    static auto& tip = *new Weak<GameQuitTip>;
    return tip;
}

GameQuitTip& GameQuitTip::show(bool inBattle) {
    // A second press replaces the open question, so there is one at a time.
    if (shownTip()) shownTip()->removeFromParent();
    GameQuitTip* tip = createInstance();
    tip->atHome->setVisible(!inBattle);
    tip->inFight->setVisible(inBattle);
    director().running()->addChild(tip, std::numeric_limits<int>::max());
    shownTip() = tip;
    return *tip;
}

void GameQuitTip::loaded() {
    addChild(backdrop(), -2);
    stage::TouchLock::exempt(this);
}

void GameQuitTip::OKClick() {
    removeFromParent();
    tovuSDK::LoginOut();
    director().end();
}

bool ExitLayer::init() {
    setKeypadEnabled(true);
    return Layer::init();
}

void ExitLayer::keyBackClicked() {
    if (isMessageBoxOpen()) return;    // the key closes it
    logInfo("scene", "i want rock");
    questionShown(GameQuitTip::show(losesByQuitting()));
}
