#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "app/play/BareLogin.h"
#include "app/play/OwnServer.h"
#include "server/Server.h"
#include "stage/Director.h"
#include "tools/programs/bench/Bench.h"

// What every message of the server costs besides: all signs of the city, the menu and the side panel.
static double signs() {
    loadStaticData();
    StringManager::init();
    ClientNetwork::init();
    stage::director().setAwaiting(true);
    stage::director().run(stage::Scene::create());
    OwnServer::start("bench");
    enterGame("127.0.0.1", OwnServer::get()->port(), "veteran");
    return !reachCity() ? 1e9 : milliseconds(200, [] {
        mainScene().refreshMenuTips();
        ScreenCore::refreshAllDots();
    });
}

static const Bench row{"signs of the city and the menu, worked out anew", 0.2, signs};
