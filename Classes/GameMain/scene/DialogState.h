// Which screen the player has in front of him. A page says it by `setCurrentLayerState`; a dialog, if anybody asks for it, says
// so when it is shown:
//
//     if (auto* s = pop<BagSellLayer>(1, 12)) {
//         s->setVisible(true);
//         setDialogState(*s, Page::BagSell);
//     }
//
// Once the dialog is gone, by whatever way, `m_nLayerState` is what lies below again. Nobody restores it by hand.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"

void setDialogState(stage::Node& dialog, GameMainLayerState);
GameMainLayerState pageState();    // whatever dialogs lie above the page
