// Our server as a thread of the game: for players without another one, for play scripts and for tests.
#pragma once

#include <string>

namespace server {
class Server;
}

// Frames that a script or test drives end when it has answered all that it was sent.
struct OwnServer {
    static void start(const std::string& players = "players");    // their store in the writable one; again on the same ports
    static void stop();                                           // as if it was killed
    static server::Server* get();                                 // null while it is stopped
};

// Leads the game to our server, wherever it runs: "http://127.0.0.1:8100".
void usePagesAt(const std::string& root);
