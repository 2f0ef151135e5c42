/*
 * Restores a lost game connection step by step: server list, socket, account check, role request,
 * role choice, ready message. Each reply handler sends the next request, so the order is fixed by
 * the replies. trying_ tells whether this is under way or the player has the buttons; a timeout, a
 * failed role reply or a freeze goes back to the buttons through giveUp(). Both buttons first ask
 * for a newer client, and if there is one, the ReStart screen takes this layer's place. The static
 * methods share one weak pointer to the layer that is shown.
 */
#include "Classes/Shell/ReconnectLayer.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Shell.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/Login/AccountScene.h"
#include "Classes/Login/Handshake.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/Login/PlayerSetUpLayer.h"
#include "Classes/Login/ServerList.h"
#include "Classes/Shell/ReStart.h"
#include "Classes/public/AccountData.h"
#include "base/Machine.h"
#include "platform/tovuSDK.h"
#include "stage/Director.h"
#include "stage/Http.h"

SCREEN(ReconnectLayer, "Reconnect")

using stage::director;

void ReconnectLayer::describe(Spec& s) {
    s.file("Reconnect")
        .modal(-1000)
        .listens()
        .click("menuCallbackOK", &Self::menuCallbackOK, "miOK")
        .click("menuCallbackLogout", &Self::menuCallbackLogout, "miLogout")
        .reply(&Self::validated<STRUCT_NS_LOGIN_VALIDATE>)
        .reply(&Self::validated<STRUCT_NCS_LOGIN_VALIDATE_TENCENT_RET>)
        .reply(&Self::validated<STRUCT_NCS_LOGIN_VALIDATE_CHANNEL10_RESPONSE>)
        .reply(&Self::validated<STRUCT_NCS_LOGIN_VALIDATE_CHANNEL11_RESPONSE>)
        .reply(&Self::validated<STRUCT_NCS_LOGIN_VALIDATE_CHANNEL12_RESPONSE>)
        .reply(&Self::validated<STRUCT_NCS_LOGIN_VALIDATE_TOVU_RESPONSE>)
        .reply(&Self::roleCame)
        .reply(&Self::roleChosen)
        .reply(&Self::frozen);
}

// ---- Above everything

static constexpr int aboveAll = 2147483646;

// Allocated once and not deleted, so it can still be used while other statics are being destroyed
// at the end of the program.
static Weak<ReconnectLayer>& shownLayer() {
    static auto& layer = *new Weak<ReconnectLayer>;
    return layer;
}
static Weak<ReStart>& shownRestart() {
    static auto& tip = *new Weak<ReStart>;
    return tip;
}

ReconnectLayer* ReconnectLayer::getInstance() { return shownLayer().get(); }
bool calls::isReconnecting() { return ReconnectLayer::isShow(); }

ReconnectLayer* ReconnectLayer::ShowReconnectLayer(Node* over, bool visible) {
    CloseReconnectLayer();
    ReconnectLayer* layer = createInstance();
    if (!over) over = director().next();
    // While the ReStart tip is up no layer is registered: the caller gets an object, but
    // getInstance() stays null.
    if (!over || shownRestart()) return layer;    // on no stage it goes with this frame
    shownLayer() = layer;
    layer->setVisible(visible);
    over->addChild(layer, aboveAll);
    stage::TouchLock::endAll();
    StringManager::PopStringOnceEnd();
    role<RoleHeroes>().heroComments.clear();
    // Nobody can press a button on an unseen layer, so it starts by itself.
    if (!visible) layer->ReconnectServer();
    return layer;
}

void ReconnectLayer::CloseReconnectLayer() {
    // The shared pointer is emptied before the removal, so getInstance() already answers null
    // while the layer goes; the Ref keeps it alive until then.
    if (const Ref<ReconnectLayer> layer = std::exchange(shownLayer(), nullptr).get()) layer->removeFromParent();
}

// The variable exists so that the lambda runs during static initialisation and installs the hook.
static const bool listening = [] {
    MessagePump::GetInstance()->hooks.closedUnhandled = [](SOCKET_TAG) { ReconnectLayer::ShowReconnectLayer(); };
    return true;
}();

// ---- What the player sees

void ReconnectLayer::loaded() {
    lblTrying->setVisible(false);
    // The layout's own text, put back when the server list gives no reason for a closed server.
    lineBroke_ = lblTips->getString();
}

// He waits, for a while, or has the choice.
void ReconnectLayer::setTrying(bool on) {
    // A call that changes nothing ends here, so a second setTrying(true) does not start the 15
    // seconds afresh.
    if (std::exchange(trying_, on) == on) return;
    for (Node* choice : std::initializer_list<Node*>{&*lblTips, &*lblOk, &*lblLogout, &*miOK, &*miLogout})
        choice->setVisible(!on);
    lblTrying->setVisible(on);
    // Only a visible layer gets the time limit; an unseen one goes on until something calls
    // giveUp().
    if (on && isVisible()) scheduleOnce(&ReconnectLayer::onTimeout, 15);
    else unschedule(&ReconnectLayer::onTimeout);
}

void ReconnectLayer::onTimeout(float) {
    // The line is cut before the buttons return, so the old attempt does not go on behind them.
    ClientNetwork::disconnectServer(SOCKET_GAME);
    giveUp();
}

// The choice is the player's. An unseen layer has to say so, too.
void ReconnectLayer::giveUp() {
    setVisible(true);
    setTrying(false);
}

// ---- The buttons

void ReconnectLayer::menuCallbackOK() { checkUpdate(&ReconnectLayer::ReconnectServer); }
void ReconnectLayer::menuCallbackLogout() { checkUpdate(&ReconnectLayer::logOut); }

void ReconnectLayer::logOut() {
    CloseReconnectLayer();
    GameUtils::ReLogin();
}

// An old game has to be replaced first. Without an answer it counts as new.
void ReconnectLayer::checkUpdate(void (ReconnectLayer::*then)()) {
    setTrying(true);
    stage::http().setReadTimeout(5);
    stage::http().send({.url = format("%s?version=%d", GameUtils::getMetaData("UPDATE_URL"), GameUtils::getClientVersion())},
                       {this, [then](ReconnectLayer* layer, const stage::HttpReply& reply) {
                            // Only a successful reply that does not begin with "NoData" means a
                            // newer game. trying_ is asked again because the timeout may have
                            // given the buttons back while the request was on its way.
                            if (reply.success && !reply.body.starts_with("NoData")) layer->qiangTui();
                            else if (layer->trying_) (layer->*then)();
                        }});
}

void ReconnectLayer::qiangTui() {
    CloseReconnectLayer();
    ReStart* tip = ReStart::createInstance();
    director().next()->addChild(tip, aboveAll);
    // As long as this tip lives, ShowReconnectLayer() puts no layer over it.
    shownRestart() = tip;
}

// ---- The line

void ReconnectLayer::ReconnectServer() {
    constexpr int closed = 0;
    // Any other status means the socket is in use or on its way, and a second attempt would
    // disturb it.
    if (ClientNetwork::GetSocketStatus(SOCKET_GAME) != closed) return;
    setTrying(true);
    reconnectRequestServerList();
}

// The server may have moved meanwhile.
void ReconnectLayer::reconnectRequestServerList(float) {
    // Allows one list request at a time; the reply clears the flag, so the retry can ask again.
    if (std::exchange(listAsked_, true)) return;
    stage::http().setReadTimeout(15);
    stage::http().send({.url = LoginScene::getServerListURL(false)}, {this, &ReconnectLayer::onReconnectRequestServerCompleted});
}

void ReconnectLayer::onReconnectRequestServerCompleted(const stage::HttpReply& reply) {
    listAsked_ = false;
    if (!reply.success) logInfo("login", "Reconnect Request Server Failed : %d %s", reply.status, reply.error);
    const auto servers = readServerList(reply.success ? reply.body : "");
    // Without a readable list it asks again 1.5 seconds later.
    if (!servers) return scheduleOnce(&ReconnectLayer::reconnectRequestServerList, 1.5f);
    if (ServerInfo* chosen = Servers::getCurrentServer()) {
        // The zone is the key. Only what may have changed is copied into the chosen entry; a zone
        // that is no longer listed keeps its old data.
        const auto now = std::ranges::find(*servers, chosen->zone, &ServerInfo::zone);
        if (now != servers->end()) {
            chosen->newzoneid = now->newzoneid;
            chosen->is_stop = now->is_stop;
            chosen->notice = now->notice;
        }
        const std::string why = closedBecause(*chosen);    // a notice would lie below this layer
        // A reason is only shown: the connection is tried all the same.
        lblTips->setString(why.empty() ? lineBroke_ : why);
    }
    if (!AccountScene::connectToSever()) giveUp();
}

bool ReconnectLayer::onConnectSucceed(SOCKET_TAG) {
    request(validateRequest(), {.log = "SendData NCS_LOGIN_VALIDATE_ZOLT Error!"});
    return true;
}

// A server that is down refuses at once: the next try waits a little.
bool ReconnectLayer::onConnectFailed(SOCKET_TAG) {
    scheduleOnce(&ReconnectLayer::tryAgain, 1);
    return true;
}

bool ReconnectLayer::onSocketClose(SOCKET_TAG) {
    scheduleOnce(&ReconnectLayer::tryAgain, 1);
    return true;
}

void ReconnectLayer::tryAgain(float) {
    // A refusal or a close can come after giveUp(); trying_ is false by then and the scheduled try
    // does nothing.
    if (trying_) ReconnectServer();
}

// ---- The login, once more

void ReconnectLayer::tovuSdk_login_callback(int code, const char* userId, const char* data) {
    constexpr int loggedIn = 1;
    logInfo("login", "tovuSdk_login_callbackReconnectLayer iCode=%d, userid = %s", code, userId);
    // The callback is static and the answer may come late, so the layer is looked up again and can
    // be null. The account is noted even then.
    ReconnectLayer* layer = getInstance();
    if (code != loggedIn) {
        if (layer) layer->giveUp();
        return;
    }
    noteAccount(userId, data);
    // Starts again from the update check, as a press on the button would, unless the player has
    // the choice by now.
    if (layer && layer->trying_) layer->menuCallbackOK();
}

// One body for the login replies of all channels. The requires test leaves the version check out
// for reply types that have no such field.
template<class R> bool ReconnectLayer::validated(const R& r) {
    // Set before the role request below is sent.
    ClientNetwork::setKey(SOCKET_GAME, r.maskKey);    // whatever the answer is
    if (r.success) {
        logInfo("login", "reconnectLayer Login success");
        request(STRUCT_NCS_LOGIN_REQUEST_ROLE{}, {.log = "SendData NC_LOGIN_VALIDATE Error!"});
        TimeOffSetManager::ProofTime(r.serverTime);
        return true;
    }
    logInfo("login", "param.ret = false");
    if constexpr (requires { r.versionRefused; }) {
        if (r.versionRefused) return toast("LOJIN_VERSION_NOTMATCH"), false;
    }
    // This reply type alone asks the SDK for a new login, whose callback starts the chain again.
    if constexpr (std::is_same_v<R, STRUCT_NCS_LOGIN_VALIDATE_TOVU_RESPONSE>) tovuSDK::Login(tovuSdk_login_callback, 0);
    ClientNetwork::disconnectServer(SOCKET_GAME);
    return true;
}

// True when the line broke while the player was making a role, since the layer then lies over that
// screen.
static bool isCreatingRole(const Node& layer) { return dynamic_cast<const PlayerSetUpLayer*>(layer.getParent()); }

void ReconnectLayer::roleCame(const STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT& r) {
    TimeOffSetManager::ProofTime(r.serverTime);
    // With role 7 remembered and 9 in the reply, the old session is dropped and the player logs in
    // anew. During role creation the remembered id does not count.
    if (r.roleId > 0 && r.roleId != AccountData::s_iRoleID && !isCreatingRole(*this)) {
        logInfo("login", "another account has been logged in meanwhile");
        CloseReconnectLayer();
        GameUtils::ZhuXiao(false);
    } else if (r.roleId > 0) {
        if (isCreatingRole(*this)) playRole(r.roleId, r.name, r.female, r.level, true);    // the server had made it already
        request(STRUCT_NCS_LOGIN_CHOOSE_ROLE{r.roleId}, {.log = "SendData NC_LOGIN_VALIDATE Error!"});
    } else if (isCreatingRole(*this)) {
        CloseReconnectLayer();    // he goes on with it
    } else {
        logInfo("login", "param.roleId <= 0");
        // No role, and none being made: the line is closed and the buttons come back.
        onTimeout(0);
    }
}

void ReconnectLayer::roleChosen(const STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT& r) {
    TimeOffSetManager::ProofTime(r.serverTime);
    if (!r.success) return onTimeout(0);
    // A new role enters the game by the usual way. One that was already playing reports ready, and
    // the layer stays until the message that its state is complete closes it.
    if (isCreatingRole(*this)) return LoginScene::enterGame();
    request(loginReady(), {.log = "SendData STRUCT_NC_ROLE_LOGIN_READY Error!"});
    GuideManager::getInstance()->dropOverlays();
}

// The reason is set before giveUp() brings the label back. The line is closed last, when trying_
// is already false, so the close starts no new attempt.
void ReconnectLayer::frozen(const STRUCT_NS_LOGIN_FREEZED_INFO& r) {
    lblTips->setString(freezeText(r));
    giveUp();
    ClientNetwork::disconnectServer(SOCKET_GAME);
}
