// Each visit has a process of its own: its player is fresh, and a crash or a hang ends nothing else.
#include "Classes/Shell/AppDelegate.h"
#include "app/play/OwnServer.h"
#include "app/play/explorer/Visit.h"
#include "base/Clock.h"
#include "base/Files.h"
#include "platform/Host.h"
#include "platform/PlayScript.h"

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>
#include <atomic>
#include <csignal>
#include <fstream>
#include <sstream>
#include <thread>

using namespace explorer;
namespace fs = std::filesystem;

// ---- Inside

static std::atomic<int> quietTicks = 0;

// A loop without end, or one that fills the memory, ends with the place where it runs.
static void watchForHangs() {
    std::thread([game = pthread_self()] {
        constexpr int ticksPerSecond = 5, longestLine = 60, mostKilobytes = 1500 * 1024;
        for (rusage used{}; ++quietTicks < longestLine * ticksPerSecond && used.ru_maxrss < mostKilobytes;
             getrusage(RUSAGE_SELF, &used))
            std::this_thread::sleep_for(std::chrono::milliseconds(1000 / ticksPerSecond));
        std::fputs("ERROR: the game hangs, or takes all memory\n", stderr);
        pthread_kill(game, SIGABRT);
    }).detach();
}

// The host runs it as it runs any script, so that the one which is written down plays the same.
[[noreturn]] static void becomeVisitor(const Visit& visit, const Choice& choice, const fs::path& folder) {
    static const std::function<void()> stay = [&] { tryEverything(visit, choice, folder, [] { quietTicks = 0; }); };
    const play::Steps steps{{"visit", "", [](const play::Words&) { stay(); }}};
    std::ofstream(folder / "play") << "visit\n";
    setenv("WRUX_HOME", (folder / "home").c_str(), 1);
    if (!std::freopen((folder / "log").c_str(), "w", stderr)) std::_Exit(1);
    std::setvbuf(stderr, nullptr, _IONBF, 0);
    watchForHangs();

    driveClock();
    OwnServer::start();
    {
        AppDelegate game;
        runGame(game, {.headless = true, .play = folder / "play"});
        OwnServer::stop();
    }
    std::exit(0);    // the sanitizer looks for leaks
}

// ---- Outside

static std::string contentOf(const fs::path& file) { return files::read(file).value_or(""); }

// The head of a sanitizer's report, with its summary first: addresses differ from run to run.
static std::string crashIn(const std::string& log, int status) {
    std::string summary = WIFSIGNALED(status) ? format("ended by signal %d", WTERMSIG(status)) : "ended with an error", head;
    std::istringstream lines(log);
    int taken = 0;
    for (std::string line; std::getline(lines, line);) {
        if (line.starts_with("SUMMARY: ")) summary = line.substr(9);
        const bool begins =
            line.find("ERROR: ") != line.npos || line.find("runtime error: ") != line.npos || line.starts_with("terminate");
        if ((taken || begins) && ++taken <= 14) head += "\n    " + line.substr(0, 200);
    }
    return summary + head;
}

static Report readReport(const fs::path& folder, int status) {
    Report report;
    std::istringstream lines(contentOf(folder / "script"));
    for (std::string line; std::getline(lines, line);)
        if (line == inVain) report.script.back().insert(0, "try ");
        else report.script.push_back(line);

    const std::string bytes = contentOf(folder / "outcomes");
    csv::Buffer b = csv::Buffer::view(bytes);
    Outcome last{.trial = -1};
    for (Outcome outcome; b.left() > 0 && outcome.read(b); outcome = {}) {
        last = outcome;
        if (outcome.state != Outcome::Begun) report.outcomes.push_back(std::move(outcome));
    }
    if (status != 0)
        report.outcomes.push_back({.trial = last.state == Outcome::Begun ? last.trial : -1,
                                   .state = Outcome::Failed,
                                   .lines = int(report.script.size()),
                                   .faults = {crashIn(contentOf(folder / "log"), status)}});
    return report;
}

std::vector<Report> explorer::visitAll(const std::vector<Visit>& visits, const Choice& choice, int jobs) {
    std::string root = fs::temp_directory_path() / "wrux-explore-XXXXXX";
    if (!mkdtemp(root.data())) throw std::system_error(errno, std::generic_category(), root);
    const auto folderFor = [&](size_t i) { return fs::path(root) / std::to_string(i); };

    std::vector<Report> reports(visits.size());
    std::map<pid_t, size_t> running;
    for (size_t next = 0; next < visits.size() || !running.empty();) {
        if (next < visits.size() && std::ssize(running) < jobs) {
            fs::create_directory(folderFor(next));
            std::fflush(nullptr);
            const pid_t child = fork();
            if (child < 0) throw std::system_error(errno, std::generic_category(), "fork");
            if (child == 0) becomeVisitor(visits[next], choice, folderFor(next));
            running[child] = next++;
            continue;
        }
        int status = 0;
        if (const auto ended = running.extract(::wait(&status))) {
            reports[ended.mapped()] = readReport(folderFor(ended.mapped()), status);
            fs::remove_all(folderFor(ended.mapped()));
        }
    }
    fs::remove_all(root);
    return reports;
}
