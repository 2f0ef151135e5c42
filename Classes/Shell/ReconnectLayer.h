// Takes over when the line to the game server is lost: above everything it offers to connect again or to log out, and
// repeats the login without its screens.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

namespace protocol {
struct STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT;
struct STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT;
struct STRUCT_NS_LOGIN_FREEZED_INFO;
}    // namespace protocol
namespace stage {
struct HttpReply;
}

class ReconnectLayer : public Screen<ReconnectLayer> {
public:
    static void describe(Spec&);

    // Over a scene or a screen in it, by default the running scene. There is one at a time. An unseen one lets touches
    // through, and tries at once.
    static ReconnectLayer* ShowReconnectLayer(Node* over = nullptr, bool visible = true);
    static ReconnectLayer* getInstance();    // null: the line stands, or nobody takes care
    static bool isShow() { return getInstance(); }
    static void CloseReconnectLayer();

    void menuCallbackOK();    // as if the player wanted to connect again
    // Hears that the player's state is there again.
    void SetReconnectSucceedCallback(const Callback<>& succeeded) { succeeded_ = succeeded; }
    void onSync() const { succeeded_(); }

private:
    void loaded() override;
    void setTrying(bool);
    void onTimeout(float);
    void giveUp();

    void menuCallbackLogout();
    void logOut();
    void checkUpdate(void (ReconnectLayer::*then)());
    void qiangTui();

    void ReconnectServer();
    void tryAgain(float);
    void reconnectRequestServerList(float = 0);
    void onReconnectRequestServerCompleted(const stage::HttpReply&);
    Standing standing() const override { return Standing::Shown; }
    bool onConnectSucceed(SOCKET_TAG) override;
    bool onConnectFailed(SOCKET_TAG) override;
    bool onSocketClose(SOCKET_TAG) override;

    static void tovuSdk_login_callback(int code, const char* userId, const char* data);    // the account was logged in again
    template<class R> bool validated(const R&);
    void roleCame(const protocol::STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT&);
    void roleChosen(const protocol::STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT&);
    void frozen(const protocol::STRUCT_NS_LOGIN_FREEZED_INFO&);

    Callback<> succeeded_;
    std::string lineBroke_;    // what it says as long as the server gives no reason
    bool trying_ = false;      // else the choice is the player's
    bool listAsked_ = false;
    BIND(Label, lblTips, lblTrying, lblOk, lblLogout)
    BIND(MenuItem, miOK, miLogout)
};
