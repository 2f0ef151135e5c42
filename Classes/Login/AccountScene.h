// The game server's own accounts: a form for a name and a password.
#pragma once

#include "Classes/Core/net/MessageHandlerInterface.h"
#include "Classes/GameMain/widgets/ExitLayer.h"

class NewEditBox;

class AccountScene : public ExitLayer, public MessageHandlerInterface {
public:
    static stage::Scene* scene();
    // To the chosen server. False when it is full or under maintenance, which the player reads.
    static bool connectToSever();

    bool init() override;
    bool onMessage(NetworkMsg&) override;
    bool onConnectSucceed(SOCKET_TAG) override;
    bool onConnectFailed(SOCKET_TAG) override;
    bool onSocketClose(SOCKET_TAG) override;

private:
    void addPictures();
    void addNotices();
    Ref<NewEditBox> addBox(stage::Point at, const char* label, const std::string& text);
    void setBoxesEnabled(bool);
    void menuLoginCallback();
    void toLoginScene(float = 0);

    Ref<NewEditBox> account_, password_;
};
