/*
 * Starts the game, takes it to the background and back, and brings up the login scene. launched()
 * sets the search path, checks the font, loads the data and builds the login scene, but runs an
 * empty scene at first. The login scene waits in login_ until the phone answers with
 * enterGameScene(), which swaps it in.
 */
#include "Classes/Shell/AppDelegate.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/TlogManager.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/FightResources.h"
#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/GamePause.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/Shell/PvpFightResultManager.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "base/Files.h"
#include "base/Machine.h"
#include "base/Table.h"
#include "platform/MessageBox.h"
#include "platform/Phone.h"
#include "stage/Font.h"
#include "stage/Layer.h"
#include "stage/Texture.h"

#include <csignal>

using stage::director;

// A write to a closed connection gives an error. Ending the game is left to the phone, or to the program in its place.
static void SignalHandler(int) {}

static void ignoreSignals() {
    // The braces zero sa_flags, so SA_RESTART is off, and a blocking call that one of these
    // signals interrupts can fail with EINTR.
    struct sigaction action{};
    action.sa_handler = SignalHandler;
    for (const int signal : {SIGPIPE, SIGINT, SIGHUP, SIGTERM}) sigaction(signal, &action, nullptr);
}

static void loadData() {
    loadStaticData();
    StringManager::init();
    FightResources::LoadoutFightSound();
    Sound::initVolumeMusic();
    Sound::initVolumeSound();
    for (const char* picture : {"account_login_bg", "UIAccoun_b5_17", "orange_edit", "UIAccoun_b5_17_press", "login_log"})
        stage::textures().add(format("UI/Login/tmp/%s.png", picture));
}

// Every page would open empty, and none could say why: even its texts are data.
static void tellWhatIsMissing() {
    // One table with a row is enough here. If no table has rows, the message blames the tables; if
    // some do but GAME_ENTER_ING is missing, it blames the texts. The wording stands in the code
    // because the game's own texts may be what is missing.
    const bool tables = std::ranges::any_of(TableInfo::all(), [](const TableInfo* table) { return !table->rows.empty(); });
    if (tables && StringManager::hasString("GAME_ENTER_ING")) return;
    const std::string what = format("%s can't be read. Please install the game again.", tables ? "Its texts" : "Its tables");
    logError("start", "The game is incomplete. %s", what);
    showMessageBox("The game is incomplete", what);
}

bool AppDelegate::launched() {
    logInfo("start", "launched");
    const std::string downloaded = files::writablePath() + "updates/assets/";    // wins over the package
    logInfo("start", "updatesDir: %s", downloaded);
    // Comes before the font and the data are loaded, so that downloaded files can take the place
    // of the packaged ones.
    files::setSearchPaths({downloaded});
    if (PvpFightResultManager::testPvpFight()) return false;
    if (!stage::Font::get(FontsManager::DEAFAULT_FONT, 24).isUsable()) {
        logError("start", "The game can't start without its font. tools/install brings it.");
        return false;
    }
    ClientNetwork::init();
    TlogManager::s_getMetaData = GameUtils::getMetaData;
    FontsManager::init();
    director().setDesignResolutionSize(640, 1136);
    director().setAnimationInterval(1.0 / 45);
    loadData();
    director().setBackgroundImage("Background/app_background.png");

    // Must be set before the phone is called below: enterGameScene() returns at once while login_
    // is empty, so an earlier answer would be lost. The empty scene gives the director something
    // to show and replace until then.
    login_ = LoginScene::scene();
    director().run(stage::Scene::create());
    phone().call(gameClient::setLayout);    // answers with enterGameScene()
    logInfo("start", "ClientVersion :%d", GameUtils::getClientVersion());
    logInfo("start", "MaxTextureSize :%d x %d", director().maxTextureSize(), director().maxTextureSize());
    ignoreSignals();
    return true;
}

void AppDelegate::toBackground() {
    director().stopAnimation();
    // InBackground is the same reason that toForeground() takes away again, for sound and game
    // alike. The broadcast comes last, after the calls that stop animation, sound and game.
    GamePause::AddSoundPauseState(InBackground);
    GamePause::AddGamePauseState(InBackground);
    director().pause();
    broadcast(wentToBackground);
}

// The director goes on even when the player had paused a battle.
void AppDelegate::toForeground() {
    logInfo("start", "back in the foreground");
    director().startAnimation();
    GamePause::delSoundPauseState(InBackground);
    GamePause::delGamePauseState(InBackground);
    director().resume();
    broadcast(backInForeground);
}

void AppDelegate::enterGameScene() {
    if (!login_) return;    // the phone may say it again
    // The exchange empties login_ before the scene is replaced, so a repeated call stops at the
    // check above. The value it returns holds the scene until replace() is done.
    director().replace(std::exchange(login_, nullptr).get());
    tellWhatIsMissing();
}

void AppDelegate::exitGameScene() { LoginScene::tovu_SwitchAccount_callback(); }
