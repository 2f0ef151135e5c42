/*
 * Leads the player from the server list into the game. The list is fetched first, its arrival
 * starts the firm's login, and entering then connects to the chosen server; once the line stands,
 * the account is sent there, and the answers come in through onMessage(). listAsked_, loginAsked_
 * and entering_ tell which answer is awaited, so that late timers and broken lines act only during
 * their own step. The firm's callbacks are static and reach the scene through s_pLoginScene, which
 * can be null.
 */
#include "Classes/Login/LoginScene.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/ChangeAccount.h"
#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/Login/AccountScene.h"
#include "Classes/Login/GameEnter.h"
#include "Classes/Login/GameReconnectionTip.h"
#include "Classes/Login/Handshake.h"
#include "Classes/Login/ServerList.h"
#include "Classes/Shell/ResourceLoaderLayer.h"
#include "Classes/public/AccountData.h"
#include "base/Machine.h"
#include "platform/tovuSDK.h"
#include "stage/Director.h"
#include "stage/Http.h"

using stage::director;

LoginScene* LoginScene::s_pLoginScene = nullptr;

// The newest scene takes the pointer over, even while the one before it still lives.
LoginScene::LoginScene() { s_pLoginScene = this; }
LoginScene::~LoginScene() {
    if (s_pLoginScene == this) s_pLoginScene = nullptr;    // after a log-out there is a newer one
}

stage::Scene* LoginScene::scene() { return stage::Scene::create(stage::create<LoginScene>()); }

// False while another scene is pushed above, and before this layer has a parent.
bool LoginScene::isRunning() const { return getParent() && getParent() == director().running(); }

bool LoginScene::init() {
    if (!ExitLayer::init()) return false;
    enter_ = GameEnter::createInstance();
    addChild(enter_.get());
    showVersion();
    return true;
}

void LoginScene::showVersion() {
    Label* version = Label::create(textOr("CLIENT_VERSION", "res%d", GameUtils::getClientVersion()),
                                   {.font = FontsManager::DEAFAULT_FONT, .size = 24});
    version->setAnchorPoint({1, 0});
    version->setPosition(635, 1100);
    addChild(version);
    FontsManager::addOutline(version, 2, black, 130);
}

void LoginScene::onEnterTransitionDidFinish() {
    Sound::playMusic("Sound/denglu.ogg", true);
    ExitLayer::onEnterTransitionDidFinish();
    // This runs again when the scene above is closed, but the list is asked for only the first
    // time.
    if (!std::exchange(entered_, true)) requestServerList();
}

// ---- The list of servers

std::string LoginScene::getServerListURL(bool refresh) {
    constexpr int platform = 19;
    return format("%s?platform=%d&servergroupid=%d%s", GameUtils::getMetaData("SERVER_LIST_URL"), platform, tovuSDK::getKpid(),
                  refresh ? "&refresh=1" : "");
}

void LoginScene::requestServerList(float) {
    if (std::exchange(listAsked_, true)) return;
    // logOut() can call this while a retry is waiting, and that timer is then no longer needed.
    unschedule(&LoginScene::requestServerList);
    touchesOff_ = stage::TouchLock(this);
    StringManager::PopStringOnce(textOf("GET_SERVER_LIST"));
    stage::http().setReadTimeout(15);
    stage::http().send({.url = getServerListURL(false)}, {this, &LoginScene::onRequestServerCompleted});
}

void LoginScene::onRequestServerCompleted(const stage::HttpReply& reply) {
    listAsked_ = false;
    if (!reply.success) logInfo("login", "Request Server Failed : %d %s", reply.status, reply.error);
    // A reply that yields no list becomes an empty vector, and takes the same way to a retry as a
    // list without servers.
    Servers::s_vecInfo = readServerList(reply.success ? reply.body : "").value_or(std::vector<ServerInfo>());
    if (Servers::s_vecInfo.empty()) {
        StringManager::PopStringOnce(textOf("GET_SERVER_LIST_FAILED"));
        // Touches stay locked until then. listAsked_ was reset above, so the retry isn't turned
        // away.
        return scheduleOnce(&LoginScene::requestServerList, 1.5f);
    }
    touchesOff_.release();
    StringManager::PopStringOnceEnd();
    // Set before the broadcast, because GameEnterCCB rebuilds its rows on that message and
    // compares them with this index.
    Servers::s_iRecommendIndex = recommendedServer();
    broadcast(serverListLoaded);
    scheduleOnce(&LoginScene::onRefreshServer, 15);
    menuLoginCallback();
}

void LoginScene::onRefreshServer(float) {
    stage::http().send({.url = getServerListURL(true)}, {this, &LoginScene::onRefreshServerCompleted});
}

void LoginScene::onRefreshServerCompleted(const stage::HttpReply& reply) {
    if (reply.success) refreshLoads(reply.body);
    else logInfo("login", "Refresh Server Failed : %d %s", reply.status, reply.error);
    // Scheduled after the answer, good or bad, so a slow reply puts the next request off.
    scheduleOnce(&LoginScene::onRefreshServer, 15);
}

// ---- The account

void LoginScene::menuLoginCallback() {
    leaveServer();
    loginAsked_ = true;
    touchesOff_ = stage::TouchLock(this);
    // Has to follow leaveServer(), which takes the notice of a running try off the screen.
    StringManager::PopStringOnce(textOf("LOGIN_NORMAL"));
    tovuSDK::Login(tovusdk_login_callback, 100);
}

void LoginScene::tovusdk_login_callback(int code, const char* userId, const char* data) {
    constexpr int loggedIn = 1;
    LoginScene* const self = s_pLoginScene;
    if (code != loggedIn) {
        if (self) self->resetAccount("GAME_LOGIN_FAILED");
        return;
    }
    // Noted even when no login scene is live.
    noteAccount(userId, data);
    StringManager::PopStringOnceEnd();
    if (self) self->accountIsValid();
    // Read after accountIsValid(), which may just have switched to the player's usual server.
    const ServerInfo* server = Servers::getCurrentServer();
    tovuSDK::recordUserRole(1, {server ? std::to_string(server->zone) : ""});
}

void LoginScene::accountIsValid() {
    leaveServer();    // the firm may say so again, and for another account
    loginAsked_ = false;
    touchesOff_.release();
    enter_->initData(true);
    initRecentServer();
}

void LoginScene::initRecentServer() { enter_->setServer(usualServer()); }

void LoginScene::resetAccount(const char* why) {
    leaveServer();
    loginAsked_ = false;
    touchesOff_.release();
    StringManager::PopStringOnceEnd();
    toast(why);
    AccountData::setAccountName("");
    AccountData::s_bAccountValidate = false;
    enter_->initData(false);
    initRecentServer();    // the next try needs the buttons
}

void LoginScene::logOut() {
    // While the firm's answer is awaited, a log-out is ignored.
    if (loginAsked_) return;
    leaveServer();
    AccountData::s_bAccountValidate = false;
    enter_->initData(false);
    Servers::clear();
    enter_->setServer(0);
    // The new list also starts the next login, because onRequestServerCompleted() ends in
    // menuLoginCallback().
    requestServerList();
}

// The firm's screens still close. Whatever scene runs then, the log-out must not be lost.
void LoginScene::tovu_SwitchAccount_callback() {
    if (s_pLoginScene) return s_pLoginScene->logOut();
    // Lives as long as the program, so the delayed call keeps its target through a change of
    // scene.
    static Counted& always = *new Counted;
    director().scheduleCall(&always, stage::CallKey(&GameUtils::ZhuXiao), {&always, [](Counted*) { GameUtils::ZhuXiao(false); }},
                            {.repeat = 0, .delay = 1});
}

// The firm's screen may have been left without an answer.
void LoginScene::onCancelLogin(float) {
    if (loginAsked_) resetAccount("LOGIN_CANCEL");
}

void LoginScene::onLocalMessage(LOCAL_MESSAGE id, const void* payload) {
    // An answer within these six seconds clears loginAsked_, and the timer then does nothing.
    // Going to the background again takes the timer off.
    if (id == backInForeground.id) scheduleOnce(&LoginScene::onCancelLogin, 6);
    if (id == wentToBackground.id) unschedule(&LoginScene::onCancelLogin);
    if (id == accountSwitchAsked.id && isRunning())
        ChangeAccount::Show({}, payloadOf(accountSwitchAsked, payload), this);    // there is no account to leave
}

// ---- The chosen server

void LoginScene::menuEnterCallback() {
    if (!AccountData::s_bAccountValidate) return menuLoginCallback();
    connect("GAME_ENTER_ING");
    // The zone is remembered with the try itself, whether or not it succeeds.
    if (const ServerInfo* server = Servers::getCurrentServer()) rememberServer(server->zone);
}

void LoginScene::reconnectServer(float) { connect("GAME_RE_CONNECT_SERVER"); }

// Tries go on each second. Whatever was reached after 15 of them, the player may choose another server.
void LoginScene::connect(const char* notice) {
    closeTip();
    StringManager::PopStringOnce(textOf(notice));
    enter_->setMenuEnable(false);
    // Retries pass through here too and find entering_ set, so the 15 seconds count from the first
    // try.
    if (!std::exchange(entering_, true)) scheduleOnce(&LoginScene::noAnswer, 15);
    // False means a full server or maintenance, so the try ends at once instead of being repeated.
    if (!AccountScene::connectToSever()) stopEntering();
}

void LoginScene::noAnswer(float) {
    // Resets entering_, so the prompt's button starts a fresh try with 15 seconds of its own.
    leaveServer();
    GameReconnectionTip* tip = GameReconnectionTip::createInstance();
    tip->again = {this, [](LoginScene* s) { s->reconnectServer(); }};
    addChild(tip, 2);
    tip_ = tip;
}

void LoginScene::stopEntering() {
    // Without a running try nothing happens, so a notice that belongs to another step stays on the
    // screen.
    if (!std::exchange(entering_, false)) return;
    unschedule(&LoginScene::noAnswer);
    unschedule(&LoginScene::reconnectServer);
    StringManager::PopStringOnceEnd();
    enter_->setMenuEnable(true);
}

void LoginScene::closeTip() {
    if (tip_) tip_->removeFromParent();
}

void LoginScene::leaveServer() {
    closeTip();
    stopEntering();
    // Comes last: entering_ is false by now, so a close reported to onSocketClose() schedules no
    // retry.
    ClientNetwork::disconnectServer(SOCKET_GAME);
}

bool LoginScene::onConnectSucceed(SOCKET_TAG tag) {
    if (tag != SOCKET_GAME || !isRunning()) return false;
    // Built at this moment, so it carries the account and the server that are current when the
    // line stands.
    request(validateRequest(), {.log = "SendData NCS_LOGIN_VALIDATE_TOVU Error!"});
    return true;
}

bool LoginScene::onConnectFailed(SOCKET_TAG tag) {
    if (tag != SOCKET_GAME || !isRunning()) return false;
    if (entering_) scheduleOnce(&LoginScene::reconnectServer, 1);
    return true;
}

bool LoginScene::onSocketClose(SOCKET_TAG) {
    if (!isRunning()) return false;
    // A line that breaks while entering counts as a failed try. Outside of one, nothing is
    // scheduled.
    if (entering_) scheduleOnce(&LoginScene::reconnectServer, 1);
    return true;
}

// It still takes taps until the next frame. None of them may end the line then.
void LoginScene::goOn(stage::Scene* next) {
    director().replace(next);
    // GameEnter's buttons test this pointer, so late taps do nothing. The destructor then finds a
    // different value and leaves it alone.
    s_pLoginScene = nullptr;
}

void LoginScene::enterGame() { goOn(ResourceLoaderLayer::scene(0)); }
