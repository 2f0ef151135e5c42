// The game as the phone or the host program starts it.
#pragma once

#include "platform/tovuSDK.h"

class AppDelegate : public GameApplication {
public:
    bool launched() override;
    void toBackground() override;
    void toForeground() override;
    void enterGameScene() override;    // the phone is ready
    void exitGameScene() override;     // the player left his account in the distribution firm's own screens

private:
    Ref<stage::Scene> login_;    // waits for the phone
};
