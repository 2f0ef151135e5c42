// From the list of servers into the game: the player's account, the line to a server, and his role. GameEnter is its face.
#pragma once

#include "Classes/Core/net/MessageHandlerInterface.h"
#include "Classes/GameMain/widgets/ExitLayer.h"

namespace stage {
struct HttpReply;
}
class GameEnter;
class GameReconnectionTip;

class LoginScene : public ExitLayer, public MessageHandlerInterface {
public:
    static LoginScene* s_pLoginScene;    // the live one, or null
    static stage::Scene* scene();
    static void goOn(stage::Scene* next);    // the login is over
    static void enterGame();                 // the role is chosen: loads what belongs to it, and shows the city

    LoginScene();
    ~LoginScene() override;
    bool init() override;
    void onEnterTransitionDidFinish() override;

    // ---- The list of servers
    static std::string getServerListURL(bool refresh);
    void requestServerList(float = 0);

    // ---- The account
    static void tovusdk_login_callback(int code, const char* userId, const char* data);    // what the distribution firm says
    static void tovu_SwitchAccount_callback();    // the player logged out in the firm's own screens
    void menuLoginCallback();                     // the firm logs him in
    void accountIsValid();                        // he may enter, by default the server that he knows
    void logOut();                                // for another account

    // ---- The chosen server
    void menuEnterCallback();
    void reconnectServer(float = 0);
    void closeTip();       // the player does something else than to try again
    void leaveServer();    // no try goes on, and the line ends

    bool onMessage(NetworkMsg&) override;
    bool onConnectSucceed(SOCKET_TAG) override;
    bool onConnectFailed(SOCKET_TAG) override;
    bool onSocketClose(SOCKET_TAG) override;
    void onLocalMessage(LOCAL_MESSAGE, const void* payload) override;

private:
    friend struct LoginAnswers;
    bool isRunning() const;
    void showVersion();

    void onRequestServerCompleted(const stage::HttpReply&);
    void onRefreshServer(float);
    void onRefreshServerCompleted(const stage::HttpReply&);

    void initRecentServer();
    void resetAccount(const char* why);
    void onCancelLogin(float);

    void connect(const char* notice);
    void noAnswer(float);
    void stopEntering();

    Ref<GameEnter> enter_;
    Weak<GameReconnectionTip> tip_;
    stage::TouchLock touchesOff_;    // until the list or the firm answers; the quit dialog works all the same
    bool entered_ = false;           // once, and not only after the form that can lie above
    bool listAsked_ = false;
    bool loginAsked_ = false;    // the firm
    bool entering_ = false;      // from the first try to connect to the city, or to a refusal
};
