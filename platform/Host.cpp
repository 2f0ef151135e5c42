#include "platform/Host.h"

#include "platform/PlayScript.h"

#include "base/Clock.h"
#include "base/Complaints.h"
#include "base/Machine.h"
#include "base/UserDefaults.h"
#include "stage/Texture.h"
#include "stage/Window.h"

#include <chrono>
#include <csignal>
#include <cstdio>
#include <thread>

using stage::director;

// Libraries of window systems leak, and a checked build would blame the game.
static bool windowSystemAsked;
extern "C" int __lsan_is_turned_off() { return windowSystemAsked; }

// Blocked in all threads, the signals reach no handler, and wait until a frame asks for them.
static sigset_t endingSignals;

void endOnSignals() {
    sigemptyset(&endingSignals);
    for (const int signal : {SIGINT, SIGTERM}) sigaddset(&endingSignals, signal);
    pthread_sigmask(SIG_BLOCK, &endingSignals, nullptr);
}

static bool signalCame() {
    const timespec atOnce{};
    return sigtimedwait(&endingSignals, nullptr, &atOnce) > 0;
}

namespace {

class Host {
public:
    Host(stage::Application& game, const HostOptions& options) : game_(game), options_(options) {
        if (!options.headless) {
            windowSystemAsked = true;
            window_ = stage::Window::open("Wrux", 540, 958);
            if (!window_)
                std::fputs("There is no display: the game plays on without a window. Ctrl+C ends it, and so does --frames N.\n",
                           stderr);
            else if (const auto seal = stage::Image::load("UI/Login/seal.png")) window_->setIcon(*seal);
        }
        stage::setView(window_.get());
        // A script has a clock of its own, and each of its frames waits for the server. A player sees real time.
        driven_ = !options.realTime && (!options.play.empty() || (!window_ && options.frames > 0));
        director().setAwaiting(driven_);
        play::nextFrame = [this] { frame(); };
    }

    int run() {
        if (!options_.play.empty()) complaints::watch();
        if (!game_.launched()) return 1;
        last_ = machine->steadyMs();
        int status = 0;
        if (options_.play.empty()) {
            while (!director().ended()) frame();
            status = director().status();
        } else if (const std::string fault = play::playScript(options_.play); !fault.empty()) {
            std::fprintf(stderr, "%s\n", fault.c_str());
            status = 1;
        } else {
            std::printf("%s: all went well\n", options_.play.c_str());
        }
        if (!options_.shot.empty() && !stage::takeShot(true)->save(options_.shot)) {
            std::fprintf(stderr, "%s can't be written\n", options_.shot.c_str());
            status = 1;
        }
        return status;
    }

private:
    void frame() {
        if (signalCame() || (window_ && !window_->handleEvents(game_))) director().end();
        const int64_t now = machine->steadyMs();
        const double interval = director().animationInterval();
        if (driven_ && (!window_ || clockIsDriven())) passTime(interval);
        director().step(float(driven_ ? interval : double(now - last_) / 1000));
        last_ = now;
        if (++frames_ == options_.frames) director().end();
        if (window_ || !driven_) pace(interval);
    }

    // The next frame is due a whole interval after this one was; a late one doesn't hurry those behind it.
    void pace(double interval) {
        using namespace std::chrono;
        const auto now = steady_clock::now();
        due_ = std::max(due_ + duration_cast<steady_clock::duration>(duration<double>(interval)), now);
        std::this_thread::sleep_until(due_);
    }

    stage::Application& game_;
    const HostOptions& options_;
    std::unique_ptr<stage::Window> window_;
    bool driven_;
    int frames_ = 0;
    int64_t last_ = 0;
    std::chrono::steady_clock::time_point due_ = std::chrono::steady_clock::now();
};

}    // namespace

int runGame(stage::Application& game, const HostOptions& options) {
    Host host(game, options);
    const int status = host.run();
    director().reset();       // while the window still stands: scenes leave the stage as usual
    userDefaults().save();    // a game in the background has had no frame for it
    return status;
}
