#include "Classes/Core/AppDelegate.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "base/Files.h"
#include "platform/Phone.h"
#include "stage/Layer.h"

#include <csignal>

using stage::director;

// A write to a closed connection gives an error. The program ends by its window, a limit of frames, or SIGKILL.
static void SignalHandler(int) {}

bool AppDelegate::launched() {
    files::setSearchPaths({files::writablePath() + "updates/assets/"});        // downloaded files win over the package's
    ClientNetwork::init();
    director().setDesignResolutionSize(640, 1136);
    director().setAnimationInterval(1.0 / 45);
    loadStaticData();
    director().run(stage::Scene::create());
    phone().call(gameClient::setLayout);        // answers with enterGameScene()
    struct sigaction action {};
    action.sa_handler = SignalHandler;
    for (const int signal : {SIGPIPE, SIGINT, SIGHUP, SIGTERM}) sigaction(signal, &action, nullptr);
    return true;
}

void AppDelegate::toBackground() {
    director().stopAnimation();
    director().pause();
    broadcast(wentToBackground);
}

void AppDelegate::toForeground() {
    director().startAnimation();
    director().resume();
    broadcast(backInForeground);
}

// Until there is a login, the piece that shows what the 2D layer can do.
void AppDelegate::enterGameScene() {
    if (stage::Node* root = stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read("UI/Showcase")) director().replace(stage::Scene::create(root));
}

void AppDelegate::exitGameScene() {}
