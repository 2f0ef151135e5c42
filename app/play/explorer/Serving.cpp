// Inside of a process that makes visits: the game starts anew for each, with a server and a device that know nobody.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/FightResources.h"
#include "Classes/Shell/AppDelegate.h"
#include "app/play/OwnServer.h"
#include "app/play/explorer/Processes.h"
#include "base/Clock.h"
#include "base/Files.h"
#include "base/UserDefaults.h"
#include "platform/Host.h"
#include "platform/MessageBox.h"
#include "platform/Phone.h"
#include "platform/PlayScript.h"

#include <fcntl.h>
#include <sys/resource.h>
#include <unistd.h>
#include <atomic>
#include <csignal>
#include <fstream>
#include <thread>

using namespace explorer;
namespace fs = std::filesystem;

extern "C" __attribute__((weak)) int __lsan_do_recoverable_leak_check();    // null without the sanitizer

// ---- Hangs

static std::atomic<uint64_t> linesBegun = 0;
static std::atomic<bool> visiting = false;

static long megabytesUsed() {
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    return used.ru_maxrss / 1024;
}

// A loop without end, or one that fills the memory, ends with the place where it runs. It is the processor's time that counts,
// which a busy machine doesn't stretch; only threads that wait for each other take none.
static void watchForHangs() {
    std::thread([game = pthread_self()] {
        using namespace std::chrono;
        constexpr std::clock_t longestWork = 60 * CLOCKS_PER_SEC;
        constexpr auto longestWait = 5min;
        constexpr long mostMegabytes = 1500;
        uint64_t line = 0;
        std::clock_t workedBefore = std::clock();
        auto begin = steady_clock::now();
        while (std::clock() - workedBefore < longestWork && steady_clock::now() - begin < longestWait &&
               megabytesUsed() < mostMegabytes) {
            std::this_thread::sleep_for(200ms);
            if (visiting && line == linesBegun) continue;
            line = linesBegun;
            workedBefore = std::clock();
            begin = steady_clock::now();
        }
        std::fputs("ERROR: the game hangs, or takes all memory\n", stderr);
        pthread_kill(game, SIGABRT);
    }).detach();
}

// ---- One player after another

static void beginLog(const fs::path& file) {
    const int log = open(file.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_APPEND, 0600);
    if (log < 0 || dup2(log, STDERR_FILENO) < 0 || dup2(log, STDOUT_FILENO) < 0) std::_Exit(1);
    close(log);
}

static Visit readVisit(const fs::path& file) {
    const std::string bytes = files::read(file).value();
    csv::Buffer b = csv::Buffer::view(bytes);
    Visit visit;
    if (!visit.read(b)) std::abort();
    return visit;
}

// While no server runs: what its thread has just allocated may be known to a register only, and would pass for a leak.
static void lookForLeaks() {
    if (__lsan_do_recoverable_leak_check && __lsan_do_recoverable_leak_check()) std::_Exit(1);
}

// What belongs to the account goes with its log-out. The rest is the device's and the server's.
static void forgetPlayer() {
    GameMainScene::delParentScene();
    stage::TouchLock::endAll();
    FightResources::clearFightResources();
    removeUnUsedFrameAndTexture(true);
    TimeOffSetManager::s_ServerClientTimeOffset = 0;

    OwnServer::stop();
    for (const auto& entry : fs::directory_iterator(files::writablePath())) fs::remove_all(entry);
    userDefaults() = UserDefaults("defaults.txt");
    simulatedPhone().reset();
    driveClock();
    lookForLeaks();
    OwnServer::start();
}

// The line to the explorer: he sends a byte when a visit stands in the folder, and gets one when it has been made. It tells
// whether by a fresh player.
static bool awaitVisit(int line) {
    char byte;
    visiting = read(line, &byte, 1) == 1;
    return visiting;
}
static bool reportVisit(int line, bool wasFresh) {
    visiting = false;
    return write(line, &wasFresh, 1) == 1;
}

// The host runs it as it runs any script, so that the one which is written down plays the same. False: the player has quit,
// or met a notice that comes only once in a process.
static bool servePlayer(const Choice& choice, const fs::path& folder, int line, bool& wasFresh) {
    static std::function<void()> stay;
    static const play::Steps steps{{"visit", "", [](const play::Words&) { stay(); }}};
    bool goesOn = false;
    stay = [&] {
        for (wasFresh = true;; wasFresh = false) {
            beginLog(folder / "log");
            const Visit visit = readVisit(folder / "visit");
            const bool fit = tryEverything(visit, !wasFresh, choice, folder, [] { ++linesBegun; });
            goesOn = !stage::director().ended() && !isMessageBoxOpen();
            if (!goesOn) return;
            if (!fit || !visit.staysOn || !reportVisit(line, wasFresh) || !awaitVisit(line)) break;
        }
        std::ofstream(folder / "script", std::ios::app) << "accounts logout\nwait 2\n";    // should this be what crashes
        GameUtils::ZhuXiao(false);
    };
    AppDelegate game;
    runGame(game, {.headless = true, .play = folder / "play"});
    if (goesOn) forgetPlayer();
    return goesOn;
}

void explorer::serveVisits(const Choice& choice, const fs::path& folder, int line) {
    constexpr long wornOut = 750;    // megabytes
    std::ofstream(folder / "play") << "visit\n";
    setenv("WRUX_HOME", (folder / "home").c_str(), 1);
    beginLog(folder / "log");
    driveClock();
    watchForHangs();
    OwnServer::start();

    while (awaitVisit(line)) {
        beginLog(folder / "log");
        bool wasFresh = true;
        if (!servePlayer(choice, folder, line, wasFresh) || megabytesUsed() > wornOut) break;
        if (!reportVisit(line, wasFresh)) break;
    }
    OwnServer::stop();
    std::exit(0);    // the sanitizer looks for leaks
}
