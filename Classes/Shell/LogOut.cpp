// Out of the game and back to the login. The next account finds nothing of the last one.
#include "Classes/GameMain/services/GameUtils.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/GamePause.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/public/AccountData.h"
#include "base/Machine.h"
#include "platform/tovuSDK.h"
#include "stage/Director.h"

using stage::director;

static void forgetAccount() {
    Servers::clear();
    tovuSDK::s_UserID.clear();
    tovuSDK::s_Data.clear();
    AccountData::reset();
}

static void showLogin() {
    director().popToRoot();
    director().replace(LoginScene::scene());
}

static void endPause() {
    for (const GamePauseState reason : {PausedByPlayer, BattleOverlay}) {
        GamePause::delGamePauseState(reason);
        GamePause::delSoundPauseState(reason);
    }
}

static void logOut(const char* why) {
    logInfo("login", "#######%s--------------", why);
    endPause();
    GameUtils::PlayVideo("movie.mp4");
    mainScene().dealLoginOut();    // ends the line first: nothing more arrives for the old account
    Role::delSelf();
    mainScene().reloginCleanup();
    forgetAccount();
    showLogin();
    ClientNetwork::disconnectServer(SOCKET_GAME);    // what was sent meanwhile must not lead the next connection
}

void GameUtils::ZhuXiao(bool switchAccount) {
    logOut("ZhuXiao");
    if (switchAccount) tovuSDK::SwitchLogin(LoginScene::tovusdk_login_callback, 1);
}

void GameUtils::ReLogin() {
    logOut("ReLogin");
    tovuSDK::SwitchLogin(LoginScene::tovusdk_login_callback, 1);
}
