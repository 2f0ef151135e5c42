// wrux-server [GAME PORT] [WEB PORT]: the server as a program of its own.
#include "Classes/public/StaticData/TableLoader.h"
#include "base/Cells.h"
#include "server/Server.h"

#include <csignal>
#include <cstdio>

int main(int count, char** arguments) {
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);    // the server's thread leaves them to this one

    loadStaticData();
    const auto port = [&](int i, int usual) { return uint16_t(count > i ? csv::toInt(arguments[i]) : usual); };
    const server::Server server({"players", port(1, 8101), port(2, 8100)});
    if (!server.port() || !server.webPort()) return 1;
    std::printf("game on port %d, server list at http://127.0.0.1:%d/servers\n", server.port(), server.webPort());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&ends, &signal);
}
