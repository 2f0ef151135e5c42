// For whoever works on the line to the server: connects to any address, and shows what comes back.
#pragma once

#include "Classes/Core/net/MessageHandlerInterface.h"
#include "stage/EditBox.h"

// Takes every message, so the game hears none meanwhile.
class HelloWorld : public stage::Layer, public MessageHandlerInterface {
public:
    static stage::Scene* scene();
    bool init() override;

    bool ccTouchBegan(stage::Touch&) override { return true; }
    void ccTouchEnded(stage::Touch&) override;

    bool onMessage(NetworkMsg&) override;
    bool onConnectSucceed(SOCKET_TAG) override;
    bool onConnectFailed(SOCKET_TAG) override;
    bool onSocketClose(SOCKET_TAG) override;

private:
    stage::TextField* addField(const char* placeholder, const char* text, float y);
    void addCloseButton();
    void menuConnectCallback();
    void menuSendCallback() {}
    void menuCloseCallback();
    void onClickTrackNode(bool attach, stage::TextField&);

    Ref<stage::TextField> address_, port_, message_;
    Ref<stage::Label> received_;
};
