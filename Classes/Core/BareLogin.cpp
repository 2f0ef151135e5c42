/*
 * Takes an account from an address to the city through two message handlers in turn. enterGame()
 * connects, and BareLogin sends each request only once the reply before it has come: validation,
 * the role's lookup, its creation if need be, its choice. Then loadGame() reports ready, and
 * Loading waits for the message that opens the city. A refusal on the way sends nothing further.
 */
#include "Classes/Core/BareLogin.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/GameUtils.h"
#include "Classes/public/AccountData.h"
#include "protocol/login.h"
#include "stage/Director.h"

namespace {

struct BareLogin : Counted, MessageHandlerInterface {
    bool onConnectSucceed(SOCKET_TAG) override {
        request(STRUCT_NC_LOGIN_VALIDATE{AccountData::s_AccountName, {}}, nullptr);
        return true;
    }

    bool onMessage(NetworkMsg& msg) override {
        switch (msg.id) {
            case 2000001: return next<STRUCT_NS_LOGIN_VALIDATE>(msg, [this](const auto& r) {
                // Before the next request, which is masked with this key as it is queued.
                ClientNetwork::setKey(SOCKET_GAME, r.maskKey);
                if (r.success) request(STRUCT_NCS_LOGIN_REQUEST_ROLE{}, nullptr);
            });
            case 2000002: return next<STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT>(msg, [this](const auto& r) {
                // Role 0 means there is none yet: one is created, and result 0 then leads to the
                // same choose() as an id found here.
                if (r.roleId == 0) request(STRUCT_NCS_LOGIN_CREATE_ROLE{AccountData::s_AccountName, false, 1}, nullptr);
                else choose(r.roleId, r.name);
            });
            case 2000003: return next<STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT>(msg, [this](const auto& r) {
                if (r.result == 0) choose(r.roleId, r.name);
            });
            case 2000004: return next<STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT>(msg, [this](const auto& r) {
                if (!r.success) return;
                detachLater();
                loadGame();
            });
            default: return false;
        }
    }

private:
    // A message that can't be read still counts as handled, but f doesn't run, so the login stops
    // there.
    template<class R, class F> bool next(const NetworkMsg& msg, F f) {
        if (R r; msg.read(r)) f(r);
        return true;
    }
    void choose(int roleId, const std::string& name) {
        AccountData::s_iRoleID = roleId;
        AccountData::s_strRoleName = name;
        request(STRUCT_NCS_LOGIN_CHOOSE_ROLE{roleId}, nullptr);
    }
};

struct Loading : Counted, MessageHandlerInterface {
    bool onMessage(NetworkMsg& msg) override {
        if (msg.id != 5000203) return false;
        showCity();
        detachLater();
        // False although it was acted on, the same answer as for messages unknown here.
        return false;
    }

private:
    static void showCity() {
        GameMainScene& scene = mainScene();
        // Both are repeated until they return true, all within this one message, so the main page
        // opens on finished interfaces.
        while (!scene.initBaseMainInterface()) {}
        while (!scene.initNoReleaseItemInterface()) {}
        if (stage::director().next() != GameMainScene::scene()) stage::director().replace(GameMainScene::scene());
        scene.enterMainPage(false, true, false);
    }
};

}        // namespace

void enterGame(const std::string& address, uint16_t port, const std::string& account) {
    static Ref<BareLogin> login;        // one at a time
    login = make<BareLogin>();
    mainScene();        // hears from the first message on
    AccountData::s_AccountName = account;
    ClientNetwork::connectServer(SOCKET_GAME, address, port);
}

void loadGame() {
    static Ref<Loading> loading;
    mainScene();        // hears from the first message on
    // In place before its request leaves, so it is there to meet 5000203.
    loading = make<Loading>();
    STRUCT_NC_ROLE_LOGIN_READY ready;
    GameUtils::setLoginReadyProtocol(ready);
    loading->request(ready, "SendData STRUCT_NC_ROLE_LOGIN_READY Error!");
}
