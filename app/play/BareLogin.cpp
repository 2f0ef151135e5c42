/*
 * Logs an account into a game server without login screens and plays on until the city shows.
 * enterGame() sets the account and a server list of one entry, then connects; from there each
 * answer of the server leads to the next request: validate, ask for the role, create one if there
 * is none, choose it, show the loading scene. A refusal only ends this chain, at most with a line
 * in the log, so it is reachCity(), called afterwards, that tells whether the player arrived.
 */
#include "app/play/BareLogin.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/Shell/ResourceLoaderLayer.h"
#include "Classes/public/AccountData.h"
#include "base/Machine.h"
#include "platform/Driver.h"
#include "platform/tovuSDK.h"
#include "protocol/MessageId.h"
#include "protocol/login.h"
#include "stage/Director.h"

namespace {

constexpr int zone = 1;

struct BareLogin : Counted, MessageHandlerInterface {
    bool onConnectSucceed(SOCKET_TAG) override {
        request(STRUCT_NC_LOGIN_VALIDATE{AccountData::s_AccountName, {}, zone});
        return true;
    }

    bool onMessage(NetworkMsg& msg) override {
        switch (msg.id) {
            case MessageId::LoginAccount:
                return next<STRUCT_NS_LOGIN_VALIDATE>(msg, [this](const auto& r) {
                    // Key and time are set before the next request goes out, and even when the
                    // account is refused.
                    ClientNetwork::setKey(SOCKET_GAME, r.maskKey);
                    TimeOffSetManager::ProofTime(r.serverTime);
                    if (r.success) request(STRUCT_NCS_LOGIN_REQUEST_ROLE{});
                    else logError("play", "the server refuses the account \"%s\"", AccountData::s_AccountName);
                });
            case MessageId::LoginRole:
                return next<STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT>(msg, [this](const auto& r) {
                    // Role id 0 means that the account has none yet; the new one is named after
                    // the account.
                    if (r.roleId == 0) request(STRUCT_NCS_LOGIN_CREATE_ROLE{AccountData::s_AccountName, false, 1});
                    else choose(r.roleId, r.name);
                });
            case MessageId::LoginCreateRole:
                return next<STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT>(msg, [this](const auto& r) {
                    // Here 0 means success, where validation and choice have a flag.
                    if (r.result == 0) choose(r.roleId, r.name);
                    else logError("play", "the server refuses a lord of the name \"%s\"", AccountData::s_AccountName);
                });
            case MessageId::LoginChooseRole:
                return next<STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT>(msg, [this](const auto& r) {
                    if (!r.success) return;
                    detachLater();
                    showLoading();
                });
            default: return false;
        }
    }

private:
    // The main scene may be there already, from a player before.
    static void showLoading() {
        stage::Scene* loading = ResourceLoaderLayer::scene(0);
        if (stage::director().next() == GameMainScene::scene()) stage::director().push(loading);
        else stage::director().replace(loading);
    }
    // An answer that can't be read still counts as handled: f doesn't run, no further request goes
    // out, and the login stops there.
    template<class R, class F> bool next(const NetworkMsg& msg, F f) {
        if (R r; msg.read(r)) f(r);
        return true;
    }
    void choose(int roleId, const std::string& name) {
        AccountData::s_iRoleID = roleId;
        AccountData::s_strRoleName = name;
        request(STRUCT_NCS_LOGIN_CHOOSE_ROLE{roleId});
    }
};

}    // namespace

void enterGame(const std::string& address, uint16_t port, const std::string& account) {
    static Ref<BareLogin> login;    // one at a time
    login = make<BareLogin>();
    mainScene();    // hears from the first message on
    AccountData::s_AccountName = tovuSDK::s_UserID = account;
    constexpr int firstMergedPort = 3100;    // what the numbers of merged servers lack to their ports
    // Port 8100 gives the id "5000". The zone is the same constant that the login request carries.
    Servers::s_vecInfo = {{.name = "Peach Garden",
                           .ip = address,
                           .newzoneid = std::to_string(port - firstMergedPort),
                           .zone = zone,
                           .status = 3,
                           .max_online = 1000}};
    Servers::s_iCurrentIndex = 0;
    // Comes last, because onConnectSucceed() sends the account name set above.
    ClientNetwork::connectServer(SOCKET_GAME, address, port);
}

bool reachCity() {
    constexpr float step = 0.25f;
    // At most 40 waits: 10 / 0.25, and both are exact as floats, so left ends at precisely 0.
    for (float left = 10; left > 0 && !mainScene().isOnStage(); left -= step) play::wait(step);
    constexpr const char* closing = "ActBigBannerLayer.menuCallbackClose";
    // Looks again after each tap, as another banner may follow the closed one.
    while (play::shown("ActBigBannerLayer")) {    // events that run
        while (play::find(closing).nodeToWorldTransform().apply(stage::Rect{{}, {1, 1}}).size.width <= 0)
            play::nextFrame();    // it opens just now, and has no size yet
        play::tap(closing);
    }
    return mainScene().isOnStage();
}
