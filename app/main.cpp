// The game as a desktop program. It stands in for the phone, and brings a server of its own.
#include "Classes/Shell/AppDelegate.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "app/heap.h"
#include "app/play/OwnServer.h"
#include "app/play/askToPay.h"
#include "base/Cells.h"
#include "base/Clock.h"
#include "base/Machine.h"
#include "platform/Host.h"
#include "platform/Phone.h"
#include "server/Sample.h"
#include "server/Server.h"
#include "server/events.h"

#include <unistd.h>
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <optional>

extern "C" const char* __asan_default_options() { return SANITIZED_HEAP; }

namespace {

// A player reads what goes wrong. All else is for whoever looks for the reason.
struct Terminal : Machine {
    bool everything = false;
    void log(Level level, const char* tag, std::string_view line) override {
        if (everything || level >= Level::Warning) Machine::log(level, tag, line);
    }
};
Terminal terminal;

HostOptions options;
std::vector<std::string> orders;
std::string account, pages;    // empty: as the phone has it

// "127.0.0.1:8100", or the whole address of the list that wrux-server prints.
bool useServer(const std::string& address) {
    const std::string url = address.find("://") == address.npos ? "http://" + address : address;
    const size_t host = url.find("://") + 3;
    pages = url.substr(0, url.find('/', host));
    return host < url.size();
}

// ./run prints the same file, before it builds anything.
constexpr std::string_view help =
#include "app/help.inc"
    ;

struct Argument {
    std::string_view name;
    bool hasValue;
    bool (*take)(const std::string& value);    // false: it makes no sense
};
constexpr Argument arguments[] = {
    {"--account", true, [](const std::string& name) { return account = name, true; }},
    {"--server", true, useServer},
    {"--do", true, [](const std::string& order) { return orders.push_back(order), true; }},
    {"--headless", false, [](const std::string&) { return options.headless = true; }},
    {"--play", true, [](const std::string& file) { return options.play = file, true; }},
    {"--frames", true, [](const std::string& n) { return (options.frames = csv::toInt(n)) > 0; }},
    {"--shot", true, [](const std::string& file) { return options.shot = file, true; }},
    {"--log", false, [](const std::string&) { return terminal.everything = true; }},
};
static_assert(std::ranges::all_of(arguments, [](const Argument& a) { return help.find(a.name) != help.npos; }));

void printHelp(std::FILE* out) { std::fwrite(help.data(), 1, help.size(), out); }

// An exit status when the game shall not start.
std::optional<int> readArguments(char** words) {
    for (; *words; ++words) {
        const std::string_view name = *words;
        if (name == "--help") return printHelp(stdout), 0;
        const Argument* known = std::ranges::find(arguments, name, &Argument::name);
        const char* value = known == std::end(arguments) ? nullptr : known->hasValue ? *++words : "";
        if (value && known->take(value)) continue;
        std::fprintf(stderr, "%s is unknown, or lacks a value that it can use.\n\n", name.data());
        return printHelp(stderr), 2;
    }
    return {};
}

bool hasOwnClock() { return !options.play.empty() || (options.headless && options.frames > 0); }

// Such a game is none of the player's: it would take his world to another time. It begins anew, in a folder of its own that goes
// with it. Only a script whose first step is "again" finds what it left.
class HomeOfScript {
public:
    HomeOfScript() {
        if (!hasOwnClock()) return;
        const char *const named = std::getenv("WRUX_HOME"), *const home = std::getenv("HOME");
        std::string folder =
            named && *named ? std::string(named) + "/scripts" : std::string(home ? home : ".") + "/.local/share/wrux-scripts";
        if (!goesOn()) {
            std::error_code ignored;    // whoever writes there reports that he can't
            std::filesystem::create_directories(folder, ignored);
            folder += "/XXXXXX";
            passing_ = folder = mkdtemp(folder.data()) ? folder : folder + "/nowhere";
        }
        setenv("WRUX_HOME", folder.c_str(), 1);
    }
    ~HomeOfScript() {
        std::error_code ignored;
        if (!passing_.empty()) std::filesystem::remove_all(passing_, ignored);
    }
    HomeOfScript(const HomeOfScript&) = delete;
    HomeOfScript& operator=(const HomeOfScript&) = delete;

private:
    static bool goesOn() {
        std::error_code ignored;
        if (!std::filesystem::is_regular_file(options.play, ignored)) return false;    // a pipe can be read only once
        std::ifstream script(options.play);
        std::string line;
        while (std::getline(script, line) && (line.empty() || line[0] == '#')) {}
        return line == "again";
    }
    std::string passing_;
};

// Why the game can't go on; empty when it can.
std::string startOwnServer() {
    if (hasOwnClock()) driveClock();
    server::followsCalendar = options.play.empty();
    if (!options.play.empty()) server::sampleOfStrangers = "graduate";
    OwnServer::start();
    server::Server& server = *OwnServer::get();
    if (!server.trouble().empty()) return server.trouble();
    if (!orders.empty()) loadStaticData();
    for (const std::string& order : orders)
        if (std::string wrong = server.order(order); !wrong.empty()) return wrong;
    return "";
}

}    // namespace

int main(int, char** words) {
    machine = &terminal;
    if (const std::optional<int> status = readArguments(words + 1)) return *status;
    const HomeOfScript home;
    if (!account.empty()) simulatedPhone().account = account;
    if (!pages.empty()) usePagesAt(pages);
    keepFreedMemory();
    endOnSignals();
    const bool serverElsewhere = simulatedPhone().metaData.contains("SERVER_LIST_URL");
    options.realTime = serverElsewhere;
    const std::string trouble = !serverElsewhere ? startOwnServer() : orders.empty() ? "" : "Only our own server takes orders.";
    if (!trouble.empty()) {
        std::fprintf(stderr, "%s\n", trouble.c_str());
        OwnServer::stop();
        return 1;
    }
    if (!hasOwnClock() && !options.headless) askBeforePayments();
    AppDelegate game;
    const int status = runGame(game, options);
    OwnServer::stop();
    return status;
}
