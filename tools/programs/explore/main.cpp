// The explorer as a program: see app/play/explorer/Explorer.h.
#include "Classes/GameMain/widgets/Screen.h"
#include "app/heap.h"
#include "app/play/Sources.h"
#include "app/play/explorer/Explorer.h"
#include "base/Cells.h"
#include "base/Files.h"
#include "base/Format.h"
#include "server/Sample.h"

#include <cstdio>
#include <fstream>
#include <random>
#include <sstream>
#include <thread>

using namespace explorer;
namespace fs = std::filesystem;

// Runs the explorer from the command line and turns its findings into files, a report and an exit
// code. readArguments fills the Options and a few globals, main adds the starting points and hands
// all to explore(), which calls back with what it has so far. After that a run with --times only
// judges how long pages took to open, while any other run lists gaps, writes a script for each way
// to a fault and checks that enough screens were reached. The exit code is 0 for success, 1 for
// findings or unfinished work, and 2 for wrong arguments.
static constexpr char usage[] =
    R"(explore [OPTION...] [FOLDER...]: tries everything in these rooms or features (Social, Ranking), or in all.
    --gallery      saves a picture of each screen, and sheets of them
    --starts       begins only at the starting points, and saves the way through the city
    --seed N       1 unless told
    --later 7h     begins so much later than Wednesday, 10:00
    --twists N     of each message: 6 unless told, 0 for none and no interruptions
    --full         a new seed, and 40 twists
    --dead         also finds buttons that do nothing: taps take twice as long
    --times        only names the pages that take longest to open, within two taps of a starting point, on half the cores, and
                   fails when one is over its limit; for a release build
    --jobs N       processes side by side: 2 unless told, 0 for one on each core
    --rounds N     goes only so many taps deep
    --minutes N    ends by then, at the latest, and has failed if anything was left
    --fresh        a new process for each visit: slow, and must find the same
What it finds and its pictures go to the folder "explored" beside it; the file "faults" there is renewed after each round, and
"reached" lists all screens that it has seen. A run of all rooms fails when there is one that neither it nor a play script meets.
)";

// A hang ends by abort(), and shall tell where.
extern "C" const char* __asan_default_options() { return "handle_abort=1:" SANITIZED_HEAP; }
extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1:print_summary=1"; }

static const fs::path results = play::buildFolder() / "explored";

// Cleared by --starts. It also decides whether the run can be blamed for screens that it never
// reached.
static bool fromTheCity = true;

// Options apply in the order given, so a later one wins: "--full --seed 7" keeps seed 7 with 40
// twists, "--seed 7 --full" draws a new seed. False means that the usage is to be shown.
static bool readArguments(int count, char** arguments, Options& options) {
    for (int i = 1; i < count; ++i) {
        const std::string name = arguments[i];
        // Looks at the first character only, so that "7h" passes for --later. An option whose
        // number is absent or negative matches none of the branches that need one, and ends at the
        // test for '-' as unknown. The cast is needed because isdigit takes no negative values.
        const bool hasNumber = i + 1 < count && std::isdigit(static_cast<unsigned char>(arguments[i + 1][0]));
        if (name == "--gallery") {
            options.gallery = results / "gallery";
        } else if (name == "--starts") {
            fromTheCity = false;
        } else if (name == "--times") {
            // Later options can still change these three numbers. On a single core the half is 0,
            // which the end of this function turns into 1.
            Openings::wanted = true;
            options.twists = 0;
            options.rounds = 2;
            options.jobs.count = int(std::thread::hardware_concurrency() / 2);
        } else if (name == "--dead") {
            deadTapsCount = true;
        } else if (name == "--fresh") {
            options.jobs.each = 1;
        } else if (name == "--full") {
            // Kept below a million, so that it is short to type when a run is to be repeated with
            // --seed.
            options.seed = std::random_device()() % 1000000;
            options.twists = 40;
        } else if (name == "--seed" && hasNumber) options.seed = unsigned(csv::toInt(arguments[++i]));
        else if (name == "--later" && hasNumber) options.later = arguments[++i];
        else if (name == "--twists" && hasNumber) options.twists = csv::toInt(arguments[++i]);
        else if (name == "--jobs" && hasNumber) options.jobs.count = csv::toInt(arguments[++i]);
        else if (name == "--rounds" && hasNumber) options.rounds = csv::toInt(arguments[++i]);
        else if (name == "--minutes" && hasNumber)
            options.jobs.end = std::chrono::steady_clock::now() + std::chrono::minutes(csv::toInt(arguments[++i]));
        else if (name.starts_with('-')) return false;
        else options.choice.names.push_back(name);
    }
    // Also covers a machine that doesn't tell its cores, for which hardware_concurrency() is 0.
    if (options.jobs.count < 1) options.jobs.count = int(std::max(std::thread::hardware_concurrency(), 1u));
    return true;
}

// Asks a Choice of this one folder, the same test that neverReached makes, so a name passes just
// when it selects some screen.
static bool hasScreens(const std::string& folder) {
    return std::ranges::any_of(ScreenClass::all(),
                               [&](const ScreenClass* c) { return Choice{{folder}}.has(play::folderOf(c->name)); });
}

static void printList(const std::string& title, const std::set<std::string>& names) {
    std::string line;
    for (const std::string& name : names) line += (line.empty() ? "" : ", ") + name;
    if (!line.empty()) std::printf("%s: %s\n", title.c_str(), line.c_str());
}

// Layouts name menus and lists, too.
static bool isScreenOfTheGame(const ScreenClass& c) { return roomOf(c.name) != "app" && files::exists(c.layout() + ".xml"); }

// Those that a play script meets: it taps or reads something there, or shows a piece that no page holds.
static std::set<std::string> screensOfScripts() {
    // Only lines that begin with one of these words count, and need a second word. From "tap
    // Shop.buy" the part before the dot, Shop, is kept; a target without a dot is kept whole.
    static const std::set<std::string> steps{"shown", "see", "tap", "layout"};
    std::set<std::string> found;
    for (const fs::path& file : play::sourceFiles("tests/play")) {
        std::ifstream script(file);
        for (std::string line, step, target; std::getline(script, line);)
            if (std::istringstream(line) >> step >> target && steps.contains(step))
                found.insert(target.substr(0, target.find('.')));
    }
    return found;
}

// Groups by room the chosen screens that neither this run nor a script met. Scripts may name a
// screen by its class or by its layout, so both are looked up.
static std::map<std::string, std::set<std::string>> neverReached(const Findings& found, const Choice& choice) {
    const std::set<std::string> met = screensOfScripts();
    std::map<std::string, std::set<std::string>> rooms;
    for (const ScreenClass* screen : ScreenClass::all())
        if (isScreenOfTheGame(*screen) && choice.has(play::folderOf(screen->name)) && !found.reached.contains(screen->name) &&
            !met.contains(screen->name) && !met.contains(screen->layout()))
            rooms[roomOf(screen->name)].insert(screen->name);
    return rooms;
}

// These lines are for information: none of them changes the exit code.
static void printGaps(const Findings& found) {
    printList("Nobody answers yet", found.unanswered);
    for (const std::string& fault : found.unconfirmed) std::printf("Only after other players: %s\n", fault.c_str());
    for (const auto& [button, why] : found.untapped) std::printf("Never tapped %s: %s\n", button.c_str(), why.c_str());
}

// Writes their scripts, and returns what there is to say about them.
static std::string saveFaults(const Findings& found, unsigned seed) {
    constexpr size_t shortScript = 40;
    std::map<Script, std::string> byScript;
    for (const auto& [first, fault] : found.faults) byScript[fault.script] += "FAULT " + fault.text + '\n';
    std::string report;
    int number = 0;
    for (const auto& [script, faults] : byScript) {
        // Relative to the current folder, so the printed command works where the explorer was
        // started.
        const fs::path file = fs::relative(results / format("fault-%d", ++number));
        std::ofstream out(file);
        out << "# Found with the seed " << seed << '\n';
        report += format("\n%s  WRUX_HOME=$(mktemp -d) %s --headless --play %s\n", faults,
                         fs::relative(play::buildFolder() / "wrux").string(), file.string());
        for (const std::string& line : script) {
            out << line << '\n';
            // A script of up to 40 lines is also shown in the report; a longer one stands only in
            // its file.
            if (script.size() <= shortScript) report += "    | " + line + '\n';
        }
    }
    std::ofstream(results / "faults") << report;
    return report;
}

// Prints the table for first or repeated openings and tells whether the slowest page keeps the
// limit. Without any page it returns false, since then nothing was measured.
static bool holds(const Slowness& slowness, bool first) {
    constexpr int shown = 15;
    const float limit = Slowness::limit(first);
    const std::vector<Opening> pages = slowness.slowestFirst(first);
    std::printf("\nThe slowest of %zu pages, opened %s (limit %g ms):\n", pages.size(), first ? "for the first time" : "again",
                limit);
    // At least 15 pages are shown if there are so many, and beyond that all over the limit: with
    // 20 too slow, 20 lines. As the slowest come first, these are in one block.
    int left = shown;
    for (const Opening& o : pages)
        if (left-- > 0 || o.milliseconds > limit)
            std::printf("%6.1f ms  %-32s %s%s\n", o.milliseconds, o.page.c_str(), o.by.c_str(),
                        o.milliseconds > limit ? "    OVER" : "");
    return !pages.empty() && pages.front().milliseconds <= limit;
}

int main(int count, char** arguments) {
    Options options;
    if (!readArguments(count, arguments, options)) return std::fputs(usage, stderr), 2;
    // Checked before the old results are removed, so a mistyped folder doesn't cost them.
    for (const std::string& folder : options.choice.names)
        if (!hasScreens(folder)) return std::fprintf(stderr, "No screen stands in a folder %s.\n", folder.c_str()), 2;
    options.starts = readStarts(options.choice);
    if (Openings::wanted) keepFreedMemory();    // as the game does
    if (fromTheCity) options.starts.insert(options.starts.begin(), {.name = "the city"});
    server::sampleOfStrangers = "graduate";    // whom no tutorial leads away, as in the scripts that it writes
    // Clears the pictures too, as the gallery lies inside. This must come before explore(), whose
    // callback already writes here.
    fs::remove_all(results);
    fs::create_directories(results);

    // A long run that is stopped has told its seed, and leaves what it has found.
    const Findings found = explore(options, [&](const Findings& soFar, size_t visitsAhead) {
        // With nothing ahead the final report below does this work.
        if (visitsAhead == 0) return;
        saveFaults(soFar, options.seed);
        std::fprintf(stderr, "Seed %u so far: %zu screens, %zu faults; %d visits made, %zu in the next round\n", options.seed,
                     soFar.reached.size(), soFar.faults.size(), soFar.visits, visitsAhead);
    });
    if (Openings::wanted) {
        // Both are computed before they are combined, so the second table is printed even when the
        // first is over its limit. Visits left unmade fail the run, too, as slow pages may hide
        // among them.
        const bool first = holds(found.slowness, true), again = holds(found.slowness, false);
        return first && again && found.unmade == 0 ? 0 : 1;
    }
    std::ofstream reached(results / "reached");
    for (const std::string& screen : found.reached) reached << screen << '\n';
    printGaps(found);
    const std::map<std::string, std::set<std::string>> unreached = neverReached(found, options.choice);
    for (const auto& [room, screens] : unreached) printList("Never reached in " + room, screens);
    if (found.ahead > 0) std::printf("%zu visits lie one tap deeper: without --rounds they are made.\n", found.ahead);
    if (options.twists == 0) std::puts("No reply was twisted or interrupted: --twists N and --full do that.");
    std::fputs(saveFaults(found, options.seed).c_str(), stdout);
    if (!options.gallery.empty()) {
        makeSheets(options.gallery);
        std::printf("The gallery: %s\n", fs::relative(options.gallery).c_str());
    }
    // Only a run of everything, from the city and not cut short by the time, can be expected to
    // reach all screens.
    const bool tooFew = !unreached.empty() && options.choice.names.empty() && fromTheCity && found.unmade == 0;
    if (tooFew)
        std::puts("\nFAULT Some screens were never reached: they need starting points, or a play script that shows them.");
    // When the time was up, a folder may be missing for that reason alone, so it isn't reported.
    const std::vector<std::string> missed = found.unmade > 0 ? std::vector<std::string>() : found.missedOf(options.choice);
    for (const std::string& folder : missed)
        std::printf("\nFAULT No screen of %s was reached: it needs a starting point.\n", folder.c_str());
    if (found.unmade > 0)
        std::printf("\nFAULT The time was up before %d visits of this round, and whatever lies behind them.\n", found.unmade);
    std::printf("\nSeed %u: %zu screens, %d visits, %d taps, %d twists, %d interruptions, %zu faults\n", options.seed,
                found.reached.size(), found.visits, found.taps, found.twists, found.interruptions, found.faults.size());
    return found.faults.empty() && missed.empty() && !tooFew && found.unmade == 0 ? 0 : 1;
}
