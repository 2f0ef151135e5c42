// The server as a program of its own.
#include "Classes/public/StaticData/TableLoader.h"
#include "server/Orders.h"
#include "server/Server.h"
#include "server/events.h"
#include "server/payments.h"

#include <charconv>
#include <csignal>
#include <cstdio>

static int usage(FILE* to, int status) {
    std::fprintf(to,
                 "wrux-server [--do ORDER]... [GAME PORT [WEB PORT]]\n"
                 "It listens on this machine only, by default on 8101 and 8100; port 0 is any free one.\n"
                 "All is kept in players.db, in the folder that WRUX_HOME names or else in the game's.\n"
                 "It takes payments only with WRUX_PAY_KEY, which phones must have as PAY_KEY. Orders:%s\n",
                 server::Orders::list().c_str());
    return status;
}

// The word must be a number to its last character: "80a" stops early and is refused, as is an
// empty word. 65536 doesn't fit into the 16 bits and comes back as an error instead of wrapping to
// 0.
static bool readPort(std::string_view word, uint16_t& port) {
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), port);
    return error == std::errc() && end == word.data() + word.size();
}

static int fail(const std::string& why, int status) {
    std::fprintf(stderr, "%s\n", why.c_str());
    return status;
}

int main(int count, char** arguments) {
    uint16_t ports[] = {8101, 8100};
    std::vector<std::string> orders;
    for (int i = 1, portsGiven = 0; i < count; ++i) {
        const std::string word = arguments[i];
        if (word == "--help") return usage(stdout, 0);
        // A --do that stands last has no order behind it. It falls through to the next test and
        // shows the usage.
        if (word == "--do" && i + 1 < count) orders.push_back(arguments[++i]);
        else if (word.starts_with("--") || portsGiven == 2) return usage(stderr, 2);
        else if (!readPort(word, ports[portsGiven++])) return fail(word + " is no port: those go from 0 to 65535.", 2);
    }

    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    // It must come before the server is made, as a new thread inherits the mask of the one that
    // starts it. Unblocked, either signal would by default end the process at once, and sigwait()
    // below would never see it.
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);    // the server's thread leaves them to this one

    loadStaticData();
    server::followsCalendar = true;
    if (const char* key = std::getenv("WRUX_PAY_KEY")) server::paymentKey = key;
    server::Server server({"players", ports[0], ports[1]});
    if (!server.trouble().empty()) return fail(server.trouble(), 1);
    for (const std::string& order : orders)
        if (const std::string wrong = server.order(order); !wrong.empty()) return fail(wrong, 2);
    std::printf("game on port %d, server list at http://127.0.0.1:%d/servers\n", server.port(), server.webPort());
    // Into a pipe or a file the line would otherwise stay in the buffer for as long as sigwait()
    // sleeps.
    std::fflush(stdout);
    int signal = 0;
    // Sleeps until one of the two signals comes. Then main returns, which destroys the server in
    // the ordinary way.
    sigwait(&ends, &signal);
}
