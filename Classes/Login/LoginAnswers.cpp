// What a server answers to a login. Each channel has a record of its own: the game sends two of them, and takes them all.
#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/Login/AccountScene.h"
#include "Classes/Login/GameEnter.h"
#include "Classes/Login/Handshake.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/Login/PlayerSetUpLayer.h"
#include "Classes/public/AccountData.h"
#include "base/Machine.h"
#include "platform/Analytics.h"
#include "platform/MessageBox.h"
#include "platform/tovuSDK.h"
#include "stage/Director.h"

// LoginScene::onMessage() makes one of these for a single message, and it works on that scene as a
// friend. There is a take() for each record. A valid account usually goes through enter() to
// requestRole(), a refused one through again() back to the firm; the answer about the role then
// leads into the game or to creating a role.
struct LoginAnswers {
    LoginScene& scene;

    // ---- The account. True: the message is dealt with.

    bool take(const STRUCT_NS_LOGIN_VALIDATE& r) {
        // Set before requestRole() below, so that the request goes out with the new key in place.
        ClientNetwork::setKey(SOCKET_GAME, r.maskKey);
        if (r.success) {
            TimeOffSetManager::ProofTime(r.serverTime);
            count(1, &ServerInfo::newzoneid);
            return requestRole();
        }
        scene.stopEntering();
        // The login scene stays underneath. While the form runs above it, isRunning() is false and
        // onMessage() takes nothing.
        stage::director().push(AccountScene::scene());
        showMessageBox("Msg", "username or password error, login fail！");    // above the form
        return true;
    }

    // Stops at the valid account: the report and the role request of enter() don't follow here.
    bool take(const STRUCT_NCS_LOGIN_VALIDATE_UC_RET& r) {
        if (!r.success) return again();
        AccountData::setAccountName(r.account);
        valid(r.serverTime);
        StringManager::PopStringOnceEnd();
        toast("GAME_LOGIN_SUCCESS");
        return true;
    }

    bool take(const STRUCT_NCS_LOGIN_VALIDATE_TENCENT_RET& r) {
        // The key is taken from a refusal as well, and so is the server's time, in
        // againAfterText().
        ClientNetwork::setKey(SOCKET_GAME, r.maskKey);
        return r.success ? enter(r.serverTime, 3, &ServerInfo::newzoneid) : againAfterText(r.serverTime);
    }
    bool take(const STRUCT_NCS_LOGIN_VALIDATE_CHANNEL10_RESPONSE& r) {
        ClientNetwork::setKey(SOCKET_GAME, r.maskKey);
        // Type 0 makes count() leave the account type alone.
        return r.success ? enter(r.serverTime, 0, &ServerInfo::name) : againAfterText(r.serverTime);
    }

    bool take(const STRUCT_NCS_LOGIN_VALIDATE_360_RET& r) { return takeNamed(r); }
    bool take(const STRUCT_NCS_LOGIN_VALIDATE_BAIDU_RET& r) { return takeNamed(r); }
    // For records that bring the account's name. It has to be stored before enter(), because
    // count() reads it back from AccountData.
    template<class R> bool takeNamed(const R& r) {
        if (!r.success) return again();
        AccountData::setAccountName(r.account);
        return enter(r.serverTime, 1, &ServerInfo::name);
    }

    bool take(const STRUCT_NCS_LOGIN_VALIDATE_CHANNEL11_RESPONSE& r) { return takeVersioned(r); }
    bool take(const STRUCT_NCS_LOGIN_VALIDATE_CHANNEL12_RESPONSE& r) { return takeVersioned(r); }
    bool take(const STRUCT_NCS_LOGIN_VALIDATE_TOVU_RESPONSE& r) {
        // The id kept by noteAccount() serves as the name, and must be in place before count()
        // reads it.
        if (r.success) AccountData::setAccountName(tovuSDK::s_UserID);
        return takeVersioned(r);
    }
    template<class R> bool takeVersioned(const R& r) {
        if (r.success) {
            ClientNetwork::setKey(SOCKET_GAME, r.maskKey);
            return enter(r.serverTime, 1, &ServerInfo::newzoneid);
        }
        if (!r.versionRefused) return again();
        // There is no new login here, since that wouldn't change the client's version. The false
        // passes through takeOneOf(), so onMessage() returns false too.
        toast("LOJIN_VERSION_NOTMATCH");
        return false;
    }

    bool take(const STRUCT_NS_LOGIN_FREEZED_INFO& r) {
        // Takes off the timers as well as the line, so no further try starts behind the text.
        scene.leaveServer();
        StringManager::PopString(freezeText(r));
        return true;
    }

    void valid(int serverTime) {
        AccountData::s_bAccountValidate = true;
        scene.enter_->initData(true);
        TimeOffSetManager::ProofTime(serverTime);
    }
    // Whose play is reported from now on.
    void count(int accountType, std::string ServerInfo::* nameOfServer) {
        const std::string& name = AccountData::getAccountName();
        logInfo("login", "TalkingData account=%s", name);
        TDCCAccount* account = TDCCAccount::setAccount(name);
        if (accountType) account->setAccountType(accountType);
        // The member pointer selects the field that names the server in the report: newzoneid for
        // some channels, name for others.
        if (const ServerInfo* server = Servers::getCurrentServer()) account->setGameServer(server->*nameOfServer);
    }
    bool requestRole() {
        logInfo("login", "send request role");
        // The result isn't looked at. While a try is running, the 15-second timer of LoginScene
        // deals with a missing answer.
        scene.request(STRUCT_NCS_LOGIN_REQUEST_ROLE{}, {.log = "SendData NC_LOGIN_VALIDATE Error!"});
        return true;
    }
    bool enter(int serverTime, int accountType, std::string ServerInfo::* nameOfServer) {
        valid(serverTime);
        count(accountType, nameOfServer);
        return requestRole();
    }

    // Refused: the distribution firm logs the player in anew.
    bool again() {
        // This also ends the try and the line, so the player has to enter again after the new
        // login.
        scene.menuLoginCallback();
        return true;
    }
    bool againAfterText(int serverTime) {
        TimeOffSetManager::ProofTime(serverTime);
        toast("GAME_LOGIN_FAIL");
        return again();
    }

    // ---- The role

    bool take(const STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT& r) {
        constexpr int crowded = 2;    // such a server takes no new roles
        const ServerInfo* server = Servers::getCurrentServer();
        AccountData::s_AccountPasswd = r.password;
        if (r.roleId > 0) {
            choose(r);
        } else if (!server || server->status <= crowded) {
            // Status 2 or lower ends the try here, while 3 goes on to creating a role. Only the
            // notice and the timers end; unlike leaveServer(), this keeps the line.
            scene.stopEntering();
            toast("SERVER_ENUFF");
            return true;
        } else {
            logInfo("login", "recv request role, no role");
            LoginScene::goOn(PlayerSetUpLayer::scene());
        }
        TimeOffSetManager::ProofTime(r.serverTime);
        GameUtils::reportDeviceActivated();
        return true;
    }

    void choose(const STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT& r) {
        logInfo("login", "recv request role, has role, send choose role");
        if (!scene.request(STRUCT_NCS_LOGIN_CHOOSE_ROLE{r.roleId}, {.log = "SendData NC_LOGIN_VALIDATE Error!"}))
            ClientNetwork::disconnectServer(SOCKET_GAME);
        // The role is noted and reported right after the request, before the server has confirmed
        // the choice.
        playRole(r.roleId, r.name, r.female, r.level, false);
    }

    bool take(const STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT& r) {
        // The try is over with either answer. After a refusal the buttons work again.
        scene.stopEntering();
        TimeOffSetManager::ProofTime(r.serverTime);
        if (r.success) LoginScene::enterGame();
        else toast("CHOOSE_ROLE_FAIL");
        return true;
    }

    // ---- Which of them it is

    template<class... R> bool takeOneOf(NetworkMsg& msg) {
        // Stops at the first record whose id fits and whose take() returns true. A message that
        // can't be read, or that take() turns down, makes the result false.
        return ((uint32_t(msg.id) == R::message_id_ && readAndTake<R>(msg)) || ...);
    }
    template<class R> bool readAndTake(NetworkMsg& msg) {
        R r;
        return msg.read(r) && take(r);
    }
};

bool LoginScene::onMessage(NetworkMsg& msg) {
    if (!isRunning()) return false;
    return LoginAnswers{*this}
        .takeOneOf<STRUCT_NS_LOGIN_VALIDATE, STRUCT_NCS_LOGIN_VALIDATE_UC_RET, STRUCT_NCS_LOGIN_VALIDATE_TENCENT_RET,
                   STRUCT_NCS_LOGIN_VALIDATE_360_RET, STRUCT_NCS_LOGIN_VALIDATE_BAIDU_RET,
                   STRUCT_NCS_LOGIN_VALIDATE_CHANNEL10_RESPONSE, STRUCT_NCS_LOGIN_VALIDATE_CHANNEL11_RESPONSE,
                   STRUCT_NCS_LOGIN_VALIDATE_CHANNEL12_RESPONSE, STRUCT_NCS_LOGIN_VALIDATE_TOVU_RESPONSE,
                   STRUCT_NS_LOGIN_FREEZED_INFO, STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT, STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT>(msg);
}
