// What the player waits for on the way into the city, and in it.
#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/Shell/ResourceLoaderLayer.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "Classes/public/names/FightType.h"
#include "app/play/BareLogin.h"
#include "app/play/Duel.h"
#include "app/play/MemoryView.h"
#include "app/play/OwnServer.h"
#include "platform/Driver.h"
#include "protocol/bag.h"
#include "protocol/chat.h"
#include "protocol/role.h"
#include "server/Server.h"
#include "stage/Director.h"
#include "tools/programs/bench/Bench.h"

#include <thread>

using stage::director;

// Signs a player in to a server of the program's own and times what he then waits for: the longest
// frame of a loading, the opening of a screen, or the step that takes in a queue of pushed
// messages. enterCity comes before whatever needs the city, here and in the other files that
// measure screens. longestFrame puts a version that times itself into play::nextFrame, so it has
// to be called before the loading it is to watch. A check that fails throws, which ends the
// figure's child process, and main then reports that it can't be measured.
static PointWindow& window() {
    // Never deleted, so no destructor runs for it at exit.
    static PointWindow& one = *new PointWindow;
    return one;
}

void enterCity() {
    window();
    loadStaticData();
    StringManager::init();
    ClientNetwork::init();
    director().run(stage::Scene::create());
    OwnServer::start();
    enterGame("127.0.0.1", OwnServer::get()->port(), "veteran");
    if (!reachCity()) throw std::runtime_error("the city doesn't open");
    play::wait(1);
}

static constexpr float frame = 1.f / 45;

// Counts the call and the one frame after it, so what open() leaves to the next step is in the
// figure too.
double opening(const std::function<void()>& open) {
    stage::setView(&window().view);
    play::wait(0.2f);    // what was there before has its pictures
    const double took = milliseconds(1, [&] {
        open();
        director().step(frame);
    });
    stage::setView(nullptr);
    return took;
}

namespace {

// From now on frames come as in a window, waiting for nobody, and the longest is noted.
const double& longestFrame() {
    // Static, because the function put into play::nextFrame still uses it after this one has
    // returned. The caller holds a reference and reads it at its own return, when the loading is
    // over.
    static double longest;
    longest = 0;
    director().setAwaiting(false);
    play::nextFrame = [] {
        longest = std::max(longest, milliseconds(1, [] { director().step(frame); }));
        // Outside the timing: this pause of 1/45 second, about 22 ms, sets the pace but isn't part
        // of the figure.
        std::this_thread::sleep_for(std::chrono::duration<float>(frame));
    };
    return longest;
}

double loadingCity() {
    const double& longest = longestFrame();
    enterCity();
    return longest;
}

double loadingBattle() {
    enterCity();
    role<RoleCampaign>().pveCampaignId = 6;    // the gate with most kinds of enemies
    role<RoleCampaign>().pveGateIndex = 3;
    // Asked for after enterCity, so that the frames of loading the city don't count. loadingCity
    // asks before it, as those are the frames it wants.
    const double& longest = longestFrame();
    director().push(ResourceLoaderLayer::scene(3));
    play::wait(4);
    return longest;
}

double loadingDuel() {
    enterCity();
    const std::vector<PVPFightInfo> fight = play::sampleDuel(FightType::Arena);
    const double& longest = longestFrame();
    play::startDuel(fight);
    return longest;
}

void enterCityOfSomeYears() {
    enterCity();
    fillUpTables();
    fillUpBag(2000);
}

double signs() {
    enterCityOfSomeYears();
    return milliseconds(200, [] {
        mainScene().refreshMenuTips();
        ScreenCore::refreshAllDots();
    });
}

template<class R> double flood(const R& update, size_t messages = 1000) {
    director().setAwaiting(false);
    double best = 1e9;
    for (int round = 0; round < 5; ++round) {
        for (size_t i = 0; i < messages; ++i) OwnServer::get()->push(update);
        // No step runs between the pushes and the timed one, so the messages pile up until all are
        // queued, and a single step takes them in. After some 5,000 waits of at least a
        // millisecond it gives up.
        for (int waited = 0; ClientNetwork::queued() < messages; ++waited) {
            if (waited > 5000) throw std::runtime_error("the updates don't arrive");
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        best = std::min(best, milliseconds(1, [] { director().step(frame); }));
    }
    return best;
}

double chatMessage() {
    enterCity();
    const STRUCT_NS_ROLE_CHAT_BROADCAST line{
        .text = "Put your archers where the road bends twice.", .roleId = 7, .name = "Ma Su", .headId = 1};
    for (int i = 0; i < 30; ++i) OwnServer::get()->push(line);
    play::tap("NoticeNode");
    play::wait(1);
    play::find("ScrollBarInfo", 30);
    return flood(line, 1);
}

double floodOfValues() {
    enterCityOfSomeYears();
    return flood(STRUCT_NS_ROLE_VALUE{uint8_t(int(RV_SILVER)), 5000});
}

// After each of these the player's fight point is worked out anew.
double floodOfHeroes() {
    enterCityOfSomeYears();
    return flood(STRUCT_NS_ROLE_ITEM_UPDATE{{Role::self()->lineup.at(0).get()->info}});
}

const Bench rows[] = {
    {"loading the city: the longest frame", 90, loadingCity},
    {"loading a battle: the longest frame", 90, loadingBattle},
    {"loading a duel: the longest frame", 90, loadingDuel},    // the last one builds its scene
    {"signs of the city and the menu, with 2,000 things", 0.08, signs},
    {"a frame with 1,000 updates of a value", 3, floodOfValues},
    {"a frame with 1,000 updates of a hero who fights", 300, floodOfHeroes},
    {"a frame with a message for an open chat of 30 lines", 10, chatMessage},
};

}    // namespace
