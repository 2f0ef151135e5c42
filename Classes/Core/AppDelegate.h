// The game as the phone or the host program starts it.
#pragma once

#include "platform/tovuSDK.h"

class AppDelegate : public GameApplication {
public:
    bool launched() override;
    void toBackground() override;
    void toForeground() override;
    void enterGameScene() override;        // the phone is ready
    void exitGameScene() override;
};
