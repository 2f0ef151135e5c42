// The rules of the cross-server modes.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"

struct PvpPeakHelp : Help<PvpPeakHelp> {};
SCREEN(PvpPeakHelp)

void GameMainScene::enterPvpPeakHelp() {
    if (auto* s = pop<PvpPeakHelp>(1, 117)) s->setVisible(true);
}
