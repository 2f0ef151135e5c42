// City, login and common dialogs with the longest texts that it can show: buttons that lie over each other, and texts that leave
// their panel, are cut or too small to be read, are faults.
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/Login/AccountScene.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/Login/PlayerSetUpLayer.h"
#include "Classes/Shell/ResourceLoaderLayer.h"
#include "base/UserDefaults.h"
#include "protocol/eventstate.h"
#include "stage/Layout.h"
#include "tests/Looks.h"

using stage::Node;

// Looks at the city of the first login, then logs out and enters as the veteran. Every look judges
// the scene as it stands, so each change of state is followed by another one.
TEST_F(Looks, TheCity) {
    look("Scene");
    mainScene().dealLoginOut();
    enter("veteran");
    for (const std::string& name : {longName, longChineseName}) {
        becomeGreat(name);
        look("Scene");
    }
    // Events and the boss name are added after both player names have been tried, so the last name
    // set stays on screen beside them.
    for (const int event : {301, 370, 371}) server().push(STRUCT_NS_ACTIVITY_REFRESH{event, true, 1000, 1 << 30});
    role<RoleBosses>().demonGodBossName = {.name = longName, .roleId = 9};
    look("Scene");
    // The ways add up to 600, 0 and -600, which shows the city towards one side, back near the
    // start and towards the other side.
    for (const float way : {600.f, -600.f, -600.f}) {
        play::drag({320, 200}, {way, 0});
        look("Scene");
    }
    tap("qiehuanBtn");
    look("Scene");
}

// The quit and reconnect dialogs are brought up by the running game, so they come first: the loop
// below replaces its scene.
TEST_F(Looks, Dialogs) {
    play::key("back");
    look("GameQuitTip");
    tap("CancelClick");
    server().cut();
    look("ReconnectLayer");
    stage::LayoutReader layouts(*NodeLoaderLibrary::getInstance());
    for (const char* dialog :
         {"ReStart", "ChangeAccount", "GameNotice", "GameReconnectionTip", "GameEnterOther", "GameEnterVisitor"}) {
        Node* page = layouts.read(std::string("UI/") + dialog);
        // No game code opens these pages, so the test itself makes them visible, each alone in a
        // new scene.
        page->setVisible(true);
        stage::director().replace(stage::Scene::create(page));
        look(dialog);
    }
}

// All that comes before the city.
class Entrance : public Looks {
protected:
    Entrance() : Looks(false) {}
    // The wait gives the new scene time to enter and lay itself out before anybody looks at it.
    static void open(stage::Scene* scene) {
        stage::director().replace(scene);
        play::wait(0.5f);
    }
};

TEST_F(Entrance, IsEasyToRead) {
    std::string servers;
    // Odd zones get the long name and even ones the Chinese name, and every third is stopped. So
    // both names occur in both states: zone 3 is long and stopped, zone 6 Chinese and stopped.
    for (int zone = 1; zone <= 45; ++zone)
        servers += format(
            R"(%s{"prename":"S%d","name":"%s","ip":"127.0.0.1","newzoneid":"1","zone":"%d","status":"3","is_stop":"%d","online_num":"1","max_online":"9"})",
            servers.empty() ? "" : ",", 1000 + zone, zone % 2 ? longName : longChineseName, zone, zone % 3 == 0);
    // Must be in place before the login scene opens. The handler keeps its own copy of the text.
    server().page("/servers", [=](const server::Query&) { return server::Page{R"({"ret":0,"servers":[)" + servers + "]}"}; });
    open(LoginScene::scene());
    look("Scene");
    // Stored before the server list is opened, under the key that GameUtils builds, so that the
    // list has the highest level to show for all 45 zones.
    for (int zone = 1; zone <= 45; ++zone)
        userDefaults().setText(GameUtils::getHeadLevelSvrKey(std::to_string(zone)), format("1_%d", highest));
    tap("miServer");
    look("GameEnterCCB");

    open(PlayerSetUpLayer::scene());
    play::type("name", longName);
    look("Scene");
    tap("WC");
    look("Scene");
    open(AccountScene::scene());
    look("Scene");
    open(ResourceLoaderLayer::scene(0));
    look("Scene", 0);
}
