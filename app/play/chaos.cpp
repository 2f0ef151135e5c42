// The step that plays without any sense: it taps, drags, types and presses keys at random, while the server sends whatever comes
// to its mind, the line breaks, and the phone rings.
//
//     chaos 3600 7                # seconds of game time, and the seed; the log says which it was
//
// Whatever happened, the player must find back to the city each minute. He only never quits the game.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "app/play/OwnServer.h"
#include "app/play/WayHome.h"
#include "base/Machine.h"
#include "platform/PlayScript.h"
#include "platform/tovuSDK.h"
#include "protocol/eventstate.h"
#include "protocol/role.h"
#include "server/Server.h"
#include "server/goods.h"
#include "server/mail.h"
#include "stage/Director.h"
#include "stage/EditBox.h"
#include "stage/Node.h"

#include <atomic>
#include <random>

using namespace play;
using stage::Point;

namespace {

// Its clock runs with the game, and what the game draws by lot hangs on the seed, too.
class Device : public Machine {
public:
    // Both clocks are the real ones plus the same lead, which is kept in milliseconds; hence the
    // factor 1000 here.
    int64_t microseconds() override { return Machine::microseconds() + 1000 * ahead_; }
    int64_t steadyMs() override { return Machine::steadyMs() + ahead_; }
    long random() override { return std::uniform_int_distribution<long>(0, 0x7fffffff)(dice_); }
    void seed(unsigned s) { dice_.seed(s); }
    // Cut to whole milliseconds: a frame of 1/60 second adds 16.
    void pass(double seconds) { ahead_ += int64_t(1000 * seconds); }

private:
    std::atomic<int64_t> ahead_ = 0;
    std::mt19937 dice_;
};

Device& device() {
    // It is never deleted, because machine still points to it when the step is over. Its lead
    // stays as well, so a second chaos doesn't set the clock back.
    static Device& one = *new Device;
    return one;
}

class Chaos {
public:
    explicit Chaos(unsigned seed) : dice_(seed) {}
    void act();

private:
    // Both ends are included: upTo(4) has five results.
    int upTo(int most) { return std::uniform_int_distribution(0, most)(dice_); }
    // True one time in so many; it needs at least 1, or the range would be empty.
    bool once(int in) { return upTo(in - 1) == 0; }
    Point somewhere() { return {float(upTo(640)), float(upTo(1136))}; }
    template<class Table> int rowOf() {
        const auto& rows = Table::dataMap;
        return rows.empty() ? 0 : int(std::next(rows.begin(), upTo(int(rows.size()) - 1))->first);
    }

    void tapButton();
    void tapAt(const stage::Node& button);
    void typeText();
    void serverSays();
    void lineBreaks();
    void phoneRings();

    std::mt19937 dice_;
};

void Chaos::act() {
    // A new pace for each act, from 0 to 0.5 seconds in steps of 0.05. chaos() puts the usual one
    // back.
    rest = float(upTo(10)) / 20;
    // This comes before all else, so a dialog with such a button, like the one that asks whether
    // to quit, is answered by cancelling.
    if (const auto stay = buttons("CancelClick"); !stay.empty()) return tapAt(*stay.front());
    if (stage::keyboard().isOpen()) return typeText();
    // Of 100 acts about 60 tap a button, 14 tap anywhere, 14 drag, 2 press a key, 8 let the server
    // speak, and 2 break the line or ring the phone. A drag goes up to half a screen each way, as
    // half of it is taken from a random point.
    const int what = upTo(99);
    if (what < 60) tapButton();
    else if (what < 74) tap(somewhere());
    else if (what < 88) drag(somewhere(), somewhere() - Point{320, 568});
    else if (what < 90) key(once(3) ? "menu" : "back");
    else if (what < 98) serverSays();
    else if (once(2)) lineBreaks();
    else phoneRings();
}

void Chaos::tapButton() {
    const auto all = buttons("Scene");
    if (all.empty()) return wait(rest);
    tapAt(*all[size_t(upTo(int(all.size()) - 1))]);
}

// Whatever may lie over it by now: dialogs that pop in or out take touches, too.
void Chaos::tapAt(const stage::Node& button) {
    const stage::Size size = button.getContentSize();
    // The middle of a button in a scrolled list may lie off the screen: an x of 700 is tapped at
    // 640.
    const Point at = button.convertToWorldSpace({size.width / 2, size.height / 2});
    tap(Point{std::clamp(at.x, 0.f, 640.f), std::clamp(at.y, 0.f, 1136.f)});
}

void Chaos::typeText() {
    static constexpr const char* texts[] = {"",     " ",     "Zhao Yun", "赵云", "A name much too long for anybody",
                                            "%s%d", "\"<>&", "😀"};
    stage::keyboard().type(texts[upTo(int(std::size(texts)) - 1)]);
    // act() does nothing but type while the keyboard is open, so each text is also entered.
    stage::keyboard().enter();
    wait(rest);
}

void Chaos::serverSays() {
    OwnServer::get()->happen([&](server::Player& p, server::Answer& a) {
        // Three and four both reach the default, so a changed value comes twice as often as each
        // of the others.
        switch (upTo(4)) {
            case 0:
                return server::deliver(
                    p, {.title = "News", .content = "Again.", .sender = "The court", .annexes = {{.count = 1, .itemId = 98}}}, a);
            case 1: server::give(p, {server::inBag(rowOf<ItemTableData>(), 1 + upTo(3))}, a); return;
            case 2: return a.push(STRUCT_NS_ACTIVITY_REFRESH{rowOf<ActivityTableData>(), once(2), int32_t(nowSeconds()), 600});
            default:
                static constexpr struct {
                    uint8_t kind;
                    int most;
                } values[] = {{0, 150}, {1, 1000000}, {2, 99999999}, {3, 99999999},
                              {5, 200}, {6, 10},      {32, 30},      {34, 30}};    // level, experience, ...
                const auto& value = values[upTo(int(std::size(values)) - 1)];
                p.value(ROLE_ATTR_VALUES(value.kind)) = upTo(value.most);
        }
    });
    wait(rest);
}

void Chaos::lineBreaks() {
    // Each kind of trouble has a chance of one in three: a third here, then half of what is left.
    // The first two put the server back in order before they return, as the other acts count on a
    // server that runs and speaks.
    if (once(3)) {
        OwnServer::stop();
        wait(float(upTo(20)));
        OwnServer::start();
    } else if (once(2)) {
        OwnServer::get()->setSilent(true);
        wait(float(upTo(15)));
        OwnServer::get()->setSilent(false);
    } else {
        OwnServer::get()->cut(size_t(upTo(200)));
    }
    wait(rest);
}

// The game goes to the background; or the distribution firm logs the player out.
void Chaos::phoneRings() {
    if (once(5)) {
        tovuSDK::nativeLoginOutGameScene();
    } else if (GameApplication* game = GameApplication::s_pApp) {
        game->toBackground();
        // The time away passes on the clocks alone, without a frame being run.
        device().pass(upTo(90));
        game->toForeground();
    }
    wait(rest);
}

}    // namespace

static void chaos(const Words& w) {
    if (!OwnServer::get()) throw Trouble("our server doesn't run");
    // A seed that isn't given is drawn from the machine in use, before the seeded device takes its
    // place.
    const unsigned seed = w.count() > 1 ? unsigned(w.number(1)) : unsigned(machine->random()) % 1000000;
    logInfo("play", "chaos with the seed %d", seed);
    device().seed(seed);
    machine = &device();

    const auto frame = nextFrame;
    const float usual = rest;
    // Moves the device's clocks by the game time that each frame took. The function refers to the
    // local frame, so it must be replaced before this step returns; asBefore does that on success
    // and on Trouble.
    nextFrame = [&frame] {
        const double before = stage::director().now();
        frame();
        device().pass(stage::director().now() - before);
    };
    const auto asBefore = [&] { nextFrame = frame, rest = usual; };
    try {
        Chaos chaos(seed);
        const double start = stage::director().now(), minute = 60;
        // The way home is demanded at fixed marks: 150 seconds are checked soon after 60 and 120.
        // A long act doesn't shift the later marks, and the time spent on the way home counts,
        // too.
        for (double end = start + w.number(0), next = start + minute; stage::director().now() < end;) {
            chaos.act();
            if (stage::director().now() < next) continue;
            next += minute;
            goHome();
            // Only the first fault is thrown, as it ends the step.
            for (const std::string& fault : OwnServer::get()->faults()) throw Trouble(fault);
        }
    } catch (const Trouble& trouble) {
        asBefore();
        // With the seed in its message the run can be started again.
        throw Trouble(format("%s (seed %d)", trouble.what(), seed));
    }
    asBefore();
}

static const Steps steps{{"chaos", "SECONDS [SEED]", chaos}};
