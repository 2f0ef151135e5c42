// A veteran on the campaign's map.
#pragma once

#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "app/play/battle.h"
#include "protocol/campaign.h"
#include "tests/Game.h"
#include "tests/Hands.h"

// Plays the campaign through the screen, while the server's record of victories is set by orders.
// A test first fixes which gates are won, then opens the map or a gate's panel, fights and comes
// back to the main scene. The steps wait fixed times for the screen to settle, so they work one
// after another and in this order.
class Travelling : public Game {
protected:
    Travelling() : Game(false) { enter("veteran"); }

    // He has won all gates before this one, which counts from 1, and no elite gate.
    void standBefore(int campaign, int gate) {
        // Old victories go first, or gates beyond the wanted one would stay won. For (3, 1) the
        // order is "won 2 4", the last gate of the campaign before.
        server().happen([](server::Player& p, server::Answer&) { p.role().campaigns.clear(); });
        order(gate > 1 ? format("won %d %d", campaign, gate - 1) : format("won %d 4", campaign - 1));
    }
    static void openMap() {
        tap("StartPveBtn");
        play::wait(0.5f);
    }
    static void leaveMap() {
        mainScene().enterMainPage();
        play::wait(0.5f);
    }
    void logInAgain() {
        mainScene().reloginConfirm();
        play::wait(1);
        enter("veteran");
    }
    static void visit(int city) {
        tap(format("menuCity%d", city));
        play::wait(3);
    }
    static void openGate(int campaign, int gate, bool elite = false) {
        openMap();
        // Callers count gates from 1, this call from 0.
        calls::enterCampaignGate(campaign, gate - 1, elite);
        play::wait(0.5f);
    }
    static void comeBack() {
        // Gives up after 100 x 0.1 = 10 seconds without a failure of its own; the caller's next
        // expectation has to notice.
        for (int i = 0; i < 100 && !mainScene().isOnStage(); ++i) play::wait(0.1f);
        play::wait(0.5f);
    }
    // The server wants time enough for the waves.
    void fightAndWin() {
        tap("pvejinru");
        play::awaitBattle();
        if (shown("closezhanbao")) tap("closezhanbao");
        tap("buzhenBtn");
        tap("BtnStart");
        order("skip 5m");
        play::battle().gmWin();
        play::wait(3);
        tap("OkBtn");
        comeBack();
    }
    void setValue(ROLE_ATTR_VALUES which, int to) { order(format("value %d %d", int(which), to)); }

    static bool cameTo(const char* screen) {
        play::wait(0.4f);
        return shown(screen);
    }
};
