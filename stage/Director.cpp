/*
 * Drives the program frame by frame and owns the stack of scenes. Calls such as replace(), push()
 * and pop() only change lists in the shared Show; step() carries the switch out later, after
 * posted jobs, actions and timers, and before drawing. A fade keeps the old scene alive beside the
 * new one until its time has passed. Other threads reach the frame through post(), whose list has
 * its own lock; Show has none and belongs to the main thread. At the end the file keeps a plain
 * list of observers for named notices.
 */
#include "stage/Director.h"

#include "stage/Layer.h"
#include "stage/Scheduler.h"
#include "stage/Sprite.h"
#include "stage/Window.h"

#include "base/Clock.h"
#include "base/Machine.h"
#include "base/UserDefaults.h"

#include <algorithm>
#include <cmath>
#include <mutex>
#include <thread>
#include <vector>

namespace stage {

namespace {

// A fade is going on just while old is set. Both times are in unscaled seconds.
struct Fade {
    float length = 0, passed = 0;
    Ref<Scene> old;
};

struct Show {
    std::vector<Ref<Scene>> scenes;    // the last one is shown, or comes next
    std::vector<Ref<Scene>> left;      // have gone from the list: cleaned up at the switch
    Ref<Scene> running;
    float wantedFade = 0;
    Fade fade;

    bool paused = false, stopped = false, ended = false, awaiting = true;
    int status = 0;
    float scale = 1, delta = 0, longestFrame = 0;
    double now = 0, interval = 1.0 / 45;
    Size design{640, 1136}, frame{640, 1136};
    std::string background;
    Ref<Sprite> backgroundSprite;
    Ref<Node> notification;
    std::vector<std::function<bool()>> conditions;
};
Show& show() {
    static auto& one = *new Show;
    return one;
}

std::vector<Ref<const Counted>>& lent() {
    static auto& list = *new std::vector<Ref<const Counted>>;
    return list;
}

struct Posted {
    std::mutex mutex;
    std::vector<std::function<void()>> jobs;
};
Posted& posted() {
    static auto& one = *new Posted;
    return one;
}

// The list is swapped out under the lock and run without it, so a job may itself call post(). What
// it posts waits for the next frame.
void runPosted() {
    std::vector<std::function<void()>> jobs;
    {
        const std::lock_guard lock(posted().mutex);
        jobs.swap(posted().jobs);
    }
    for (const auto& job : jobs) job();
}

void leave(const Ref<Scene>& scene, bool cleanup) {
    scene->leaveStage();
    if (cleanup) scene->cleanup();
}

// The fade is taken out of Show first, so a nested call finds none. The old scene is cleaned up
// before the running one hears that its entry is complete.
void endFade() {
    Fade fade = std::exchange(show().fade, {});
    if (!fade.old) return;
    fade.old->setDeaf(false);
    leave(fade.old, true);
    if (show().running && show().running->isOnStage()) show().running->onEnterTransitionDidFinish();
}

// Brings the stage in line with the list. All requests of a frame meet here: with A running,
// replace(B) and replace(C) clean B up without its ever entering, and C follows A.
void switchScene() {
    Show& s = show();
    const Ref<Scene> next = s.scenes.empty() ? nullptr : s.scenes.back();
    // Taken out before any scene is told, since its reaction may pop or replace again; that then
    // waits for the next switch.
    std::vector<Ref<Scene>> left = std::exchange(s.left, {});
    std::erase_if(
        left, [&](const auto& scene) { return std::ranges::find(s.scenes, scene) != s.scenes.end(); });    // came back at once
    const float length = std::exchange(s.wantedFade, 0.f);
    // The top is the same after all, as when a push and a pop fall into one frame. Only the scenes
    // dropped in between need cleaning up.
    if (next == s.running) {
        for (const auto& scene : left) leave(scene, true);
        return;
    }
    // There is room for one old scene only. If A still fades to B when C comes, A is cleaned up
    // and B's entry completed before B becomes the old one.
    endFade();
    const Ref<Scene> old = std::exchange(s.running, next);
    const bool fades = length > 0 && old && next;
    for (const auto& scene : left)
        if (scene != old) leave(scene, true);
    if (fades) {
        old->setDeaf(true);
        s.fade = {length, 0, old};
    } else if (old) {
        // A scene that is still in the list lies under a pushed one and will come back, so it
        // isn't cleaned up.
        leave(old, std::ranges::find(s.scenes, old) == s.scenes.end());
    }
    if (!next) return;
    next->enterStage();
    // With a fade, endFade() makes this call later. A scene that has already left the stage during
    // its entry doesn't get it.
    if (!fades && next->isOnStage()) next->onEnterTransitionDidFinish();
}

// The window may have any shape: where the picture ends, mirrored copies of it go on.
void drawBackground(Canvas& canvas) {
    Show& s = show();
    if (s.background.empty()) return;
    if (!s.backgroundSprite) {
        s.backgroundSprite = Sprite::create(s.background);
        // Forgetting the name keeps a missing picture from being tried again in each frame.
        if (!s.backgroundSprite) return s.background.clear();
    }
    Sprite& picture = *s.backgroundSprite;
    const Size size = picture.getContentSize();
    const float scale = director().viewScale();
    // Copies on each side of the middle one. A frame 1280 wide at scale 1 with a picture 640 wide
    // gives (2 - 1) / 2, rounded up to 1, so x runs from -1 to 1. A picture that is wide enough
    // gives 0.
    const int aside = int(std::ceil((s.frame.width / scale / size.width - 1) / 2)),
              above = int(std::ceil((s.frame.height / scale / size.height - 1) / 2));
    for (int x = -aside; x <= aside; ++x) {
        for (int y = -above; y <= above; ++y) {
            picture.setFlipX(x % 2 != 0);
            picture.setFlipY(y % 2 != 0);
            picture.setPosition(s.design.width / 2 + float(x) * size.width, s.design.height / 2 + float(y) * size.height);
            picture.visit(canvas);
        }
    }
}

void draw(const Ref<Node> last) {
    Show& s = show();
    Canvas& canvas = view().begin();
    canvas.transform = {};
    drawBackground(canvas);    // may fill the bars beside the design
    canvas.pushClip({{}, s.design});
    // The first half of a fade shows the old scene, the second half the new one, so they change
    // places under full black.
    const bool before = s.fade.old && s.fade.passed < s.fade.length / 2;
    if (const Ref<Scene> scene = before ? s.fade.old : s.running) scene->visit(canvas);
    canvas.transform = {};
    if (s.fade.old) {    // to black, and back
        // For a fade of 1 s, 0.25 s gives a share of 0.5 and opacity 127, 0.5 s gives 0 and 255,
        // and the end gives 1 and 0.
        const float share = std::abs(2 * s.fade.passed / s.fade.length - 1);
        canvas.quad(nullptr, {}, {{}, s.design}, {black, int(255 * (1 - std::min(share, 1.f)))});
    }
    if (last) last->visit(canvas);
    canvas.popClip();
    view().end();
}

// Holds a headless frame until every condition is true at once. The first 21 turns only yield,
// later ones nap; 5 s of 100 microseconds make 50000 naps, after which it logs and goes on.
void awaitOthers() {
    Show& s = show();
    if (!s.awaiting || s.conditions.empty() || dynamic_cast<Window*>(&view())) return;
    // Only its own naps count: on a busy machine a condition may stand at a lock for as long as the other thread works.
    constexpr std::chrono::microseconds nap{100};
    constexpr auto mostNaps = std::chrono::seconds(5) / nap;
    for (int turn = 0; !std::ranges::all_of(s.conditions, [](const auto& settled) { return settled(); }); ++turn) {
        if (turn > mostNaps) return logError("stage", "a frame waited five seconds for others");
        if (turn > 20) std::this_thread::sleep_for(nap);
        else std::this_thread::yield();
    }
}

}    // namespace

// Keeps an object alive until the end of the frame, for callers that hand out a bare pointer. Null
// is ignored.
void lendToFrame(const Counted* object) {
    if (object) lent().emplace_back(object);
}

Director& director() {
    static auto& one = *new Director;
    return one;
}

// ---- Scenes

void Director::run(Scene* scene) { replace(scene); }

// Only the top scene gives way; those below stay. If several calls fall into one frame, the last
// one's fade counts.
void Director::replace(Scene* scene, float fade) {
    if (!scene) return;
    Show& s = show();
    if (!s.scenes.empty()) {
        s.left.push_back(s.scenes.back());
        s.scenes.pop_back();
    }
    s.scenes.emplace_back(scene);
    s.wantedFade = fade;
}

// The covered scene isn't put into left, which is why the switch spares it the clean-up.
void Director::push(Scene* scene) {
    if (scene) show().scenes.emplace_back(scene);
}

// The last scene can't be popped; that is only logged.
void Director::pop() {
    Show& s = show();
    if (s.scenes.size() < 2) return logError("stage", "there is no scene below");
    s.left.push_back(s.scenes.back());
    s.scenes.pop_back();
}

void Director::popToRoot() {
    while (show().scenes.size() > 1) pop();
}

void Director::end(int status) {
    show().ended = true;
    show().status = status;
}

bool Director::ended() const { return show().ended; }
int Director::status() const { return show().status; }
Scene* Director::running() const { return show().running.get(); }
Scene* Director::next() const { return show().scenes.empty() ? show().running.get() : show().scenes.back().get(); }

Scene* Director::below() const {
    const auto& scenes = show().scenes;
    return scenes.size() < 2 ? nullptr : scenes[scenes.size() - 2].get();
}

// ---- Time

void Director::pause() { show().paused = true; }
void Director::resume() { show().paused = false; }
bool Director::isPaused() const { return show().paused; }
void Director::stopAnimation() { show().stopped = true; }
void Director::startAnimation() { show().stopped = false; }
bool Director::isStopped() const { return show().stopped; }
void Director::setTimeScale(float scale) { show().scale = scale; }
void Director::setLongestFrame(float seconds) { show().longestFrame = seconds; }
float Director::getTimeScale() const { return show().scale; }
float Director::deltaTime() const { return show().delta; }
double Director::now() const { return show().now; }
void Director::setAnimationInterval(double seconds) { show().interval = seconds; }
double Director::animationInterval() const { return show().interval; }

void Director::step(float dt) {
    Show& s = show();
    // While stopped nothing moves: posted jobs wait, the clock stands and lent objects stay held.
    if (s.stopped) return;
    ++scheduler().frame;
    s.delta = dt;
    s.now += dt;
    runPosted();
    if (!s.paused) {
        // The limit and the scale touch the scheduler alone. With dt 0.5, a limit of 0.1 and scale
        // 2 it gets 0.2, while delta and now take the full 0.5.
        const float counted = s.longestFrame > 0 ? std::min(dt, s.longestFrame) : dt;
        scheduler().runActions(counted * s.scale);
        scheduler().runTimers(counted * s.scale);
    }
    switchScene();
    // Fades count the plain dt, so they go on while paused and ignore the time scale.
    if (s.fade.old && (s.fade.passed += dt) >= s.fade.length) endFade();
    awaitOthers();    // what this frame has asked for is read in it, however busy the machine is
    draw(s.notification);
    // The list is emptied before its objects die, so a destructor may lend again without
    // disturbing it.
    std::exchange(lent(), {}).clear();
    userDefaults().save();
    awaitOthers();
}

void Director::advance(float seconds) {
    constexpr float frame = 1.f / 45;
    // 0.1 s makes four full steps and a shorter fifth. The small bound keeps a rounding rest from
    // becoming a step of its own.
    for (float left = seconds; left > 1e-4f && !isStopped() && !ended(); left -= frame) {
        passTime(std::min(left, frame));
        step(std::min(left, frame));
    }
}

void Director::awaitEachFrame(std::function<bool()> settled) { show().conditions.push_back(std::move(settled)); }
void Director::setAwaiting(bool on) { show().awaiting = on; }

void Director::post(std::function<void()> job) {
    const std::lock_guard lock(posted().mutex);
    posted().jobs.push_back(std::move(job));
}

void Director::scheduleCall(Counted* target, const CallKey& key, const Callback<float>& call, const Beat& beat) {
    scheduler().schedule(scheduler().workOf(target), nullptr, key, call, beat);
}
void Director::unscheduleCall(Counted* target, const CallKey& key) { scheduler().unschedule(scheduler().workOf(target), key); }
void Director::unscheduleAll(Counted* target) { scheduler().unscheduleAll(scheduler().workOf(target)); }

// ---- Window

void Director::setDesignResolutionSize(float width, float height) { show().design = {width, height}; }
void Director::setFrameSize(float width, float height) { show().frame = {width, height}; }
Size Director::getFrameSize() const { return show().frame; }
Size Director::getWinSize() const { return show().design; }
Size Director::getVisibleSize() const { return show().design; }
Point Director::getVisibleOrigin() const { return {}; }

// The smaller ratio lets the whole design fit: 640 by 1136 in a frame of 1280 by 1136 gives 1, not
// 2, and leaves bars of 320 on both sides.
float Director::viewScale() const {
    const Show& s = show();
    return std::min(s.frame.width / s.design.width, s.frame.height / s.design.height);
}

void Director::setBackgroundImage(const std::string& file) {
    show().background = file;
    show().backgroundSprite = nullptr;
}

void Director::redraw() { draw(nullptr); }
int Director::maxTextureSize() const { return 4096; }
void Director::setNotificationNode(Node* node) { show().notification = node; }

// Scenes go first, while the scheduler and Show still stand for their clean-up. The conditions and
// the notification node outlive the reset; everything else in Show, the design size and the
// background too, returns to its default.
void Director::reset() {
    Show& s = show();
    endFade();
    s.scenes.clear();
    for (const auto& scene : std::exchange(s.left, {})) leave(scene, true);
    if (const Ref<Scene> last = std::exchange(s.running, nullptr)) leave(last, true);
    scheduler().reset();
    {
        const std::lock_guard lock(posted().mutex);
        posted().jobs.clear();
    }
    const auto conditions = std::move(s.conditions);
    const auto notification = s.notification;
    s = Show();
    s.conditions = conditions;
    s.notification = notification;
    std::exchange(lent(), {}).clear();
}

// ---- Notices

namespace {
std::vector<std::pair<std::string, Callback<>>>& observers() {
    static auto& list = *new std::vector<std::pair<std::string, Callback<>>>;
    return list;
}
}    // namespace

void observe(const std::string& notice, const Callback<>& call) {
    std::erase_if(observers(), [](const auto& o) { return !o.second; });
    observers().emplace_back(notice, call);
}

void notify(const std::string& notice) {
    // A copy, since a callback may call observe() and change the list. An observer added that way
    // hears only later notices.
    const auto all = observers();
    for (const auto& [name, call] : all)
        if (name == notice) call();
}

}    // namespace stage
