/*
 * Runs the stored callback on a tap and then removes the prompt.
 */
#include "Classes/Login/GameReconnectionTip.h"

SCREEN(GameReconnectionTip)

void GameReconnectionTip::describe(Spec& s) { s.click("OKClick", &Self::OKClick); }

void GameReconnectionTip::OKClick() {
    again();
    removeFromParent();
}
