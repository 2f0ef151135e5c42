// The ladder's rules.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"

// Shows the help dialog, and does nothing when pop gives no screen.
struct PvpRankHelp : Help<PvpRankHelp> {};
SCREEN(PvpRankHelp)

void GameMainScene::enterPvpRankHelp() {
    if (auto* s = pop<PvpRankHelp>(1)) s->setVisible(true);
}
