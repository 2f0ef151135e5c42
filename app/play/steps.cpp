// Steps of play scripts that reach into the whole game.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/Login/ServerList.h"
#include "Classes/Shell/HelloWorld.h"
#include "app/play/BareLogin.h"
#include "app/play/OwnServer.h"
#include "app/play/askToPay.h"
#include "platform/Phone.h"
#include "platform/PlayScript.h"
#include "platform/tovuSDK.h"
#include "server/Server.h"
#include "server/mail.h"
#include "stage/Director.h"
#include "stage/Layer.h"

using namespace play;

// Any layout file on an empty stage, to look at it.
static void layout(const Words& w) {
    stage::Node* root = stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read(w.text(0));
    if (!root) throw Trouble("there is no such layout");
    stage::director().replace(stage::Scene::create(root));
    wait(rest);
}

// Our own, else the first of the list that the login asks for.
static std::pair<std::string, uint16_t> gameServer() {
    if (OwnServer::get()) return {"127.0.0.1", OwnServer::get()->port()};
    for (int second = 0; second < 5 && Servers::s_vecInfo.empty(); ++second) wait(1);
    if (Servers::s_vecInfo.empty()) throw Trouble("no server answers");
    return {Servers::s_vecInfo.front().ip, portOf(Servers::s_vecInfo.front())};
}

// Straight into the city, without the login's screens.
static void enter(const Words& w) {
    const auto [address, port] = gameServer();
    Role::delSelf();                   // as after a log-out
    if (!mainScene().isOnStage()) {    // the login scene would take the answers
        stage::director().replace(stage::Scene::create());
        wait(rest);
    }
    enterGame(address, port, w.count() ? w.text(0) : simulatedPhone().account);
    wait(2 * rest);
    if (!reachCity()) throw Trouble("the city doesn't open");
}

// Another world, in which nobody has played yet, has its own time.
static void startServer(const Words& w) {
    if (w.count() < 2) return OwnServer::start();
    OwnServer::start(w.text(1));
    TimeOffSetManager::s_ServerClientTimeOffset = 0;
}

// What our server does to the game's line.
static void serverDoes(const Words& w) {
    const std::string& what = w.text(0);
    if (what == "stop") OwnServer::stop();
    else if (what == "start") startServer(w);
    else if (what == "cut" && OwnServer::get()) OwnServer::get()->cut();
    else throw Trouble("it can't do this");
    wait(rest);
}

static void owns(const Words& w) {
    const int64_t count = Role::self()->GetItemCountByItemId(int(w.number(1)));
    if (count != int64_t(w.number(0))) throw Trouble(format("the player has %d", count));
}

// A new one for whoever plays.
static void mail(const Words& w) {
    if (!OwnServer::get()) throw Trouble("our server doesn't run");
    ROLE_MAIL_INFO mail{.title = w.text(0), .content = w.text(1), .sender = w.text(2)};
    for (size_t i = 3; i < w.count(); i += 2) mail.annexes.push_back({.count = int(w.number(i)), .itemId = int(w.number(i + 1))});
    OwnServer::get()->happen([&](server::Player& p, server::Answer& a) { server::deliver(p, mail, a); });
    wait(rest);
}

static SimulatedPhone::Answer answerCalled(const std::string& word) {
    const std::pair<const char*, SimulatedPhone::Answer> answers[] = {{"accept", SimulatedPhone::Success},
                                                                      {"refuse", SimulatedPhone::Refusal},
                                                                      {"cancel", SimulatedPhone::Cancel},
                                                                      {"ignore", SimulatedPhone::Silence}};
    for (const auto& [name, answer] : answers)
        if (word == name) return answer;
    throw Trouble("they can't do this");
}

// How the distribution firm answers from now on when an account logs in; and its own log-out.
static void accounts(const Words& w) {
    if (w.text(0) == "logout") {
        tovuSDK::nativeLoginOutGameScene();
        return wait(rest);
    }
    simulatedPhone().login = answerCalled(w.text(0));
    if (w.count() > 1) simulatedPhone().account = w.text(1);
}

// How it answers a payment.
static void payments(const Words& w) {
    if (w.text(0) == "ask") askBeforePayments();
    else simulatedPhone().payment = answerCalled(w.text(0));
}

// The scene in which a developer tries the line by hand.
static void line(const Words&) {
    stage::director().push(HelloWorld::scene());
    wait(rest);
}

static const Steps steps{
    {"enter", "[ACCOUNT]", enter},
    {"layout", "UI/NAME", layout},
    {"line", "", line},
    {"mail", "TITLE TEXT SENDER [COUNT ITEM]...", mail},
    {"owns", "COUNT ITEM", owns},
    {"server", "stop, start [ANOTHER WORLD] or cut", serverDoes},
    {"accounts", "accept [NAME], refuse, cancel, ignore or logout", accounts},
    {"payments", "accept, refuse, cancel, ignore, or ask the player", payments},
};
