// Swallows all touches while the player waits for the server; a spinner shows when that takes longer. It stands in the
// scene that runs, also in a battle or at the login, and gives the line up after ten seconds of silence.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class WaitingLayer : public Screen<WaitingLayer, stage::Layer> {
public:
    static void start(bool spinner, bool timeout);    // nothing when one is up in this scene
    static void end();                                // in all scenes: one end for any number of starts
    static bool isOn();                               // in the scene that runs
    static void showSpinner();                        // at once, where a wait is known to be long

    bool init() override;
    void onEnter() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(stage::Touch&) override { return true; }

private:
    void show(bool spinner, bool timeout);
    void showEffect(float) { donghua->setVisible(true); }
    void update(float);

    BIND(Node, donghua)
    double startTime_ = 0;
    bool timeout_ = false;
};
