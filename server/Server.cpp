// The server's thread and its sockets. Dispatch.cpp has what it does with a request.
#include "server/Server.h"

#include "base/Clock.h"
#include "base/Machine.h"
#include "server/BareLine.h"
#include "server/Connection.h"
#include "server/Exchange.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace server {

// ---- The thread

// A socket that listens on this machine only. The port becomes the one it got; 0 when it got none.
static int listenOn(uint16_t& port) {
    // Not blocking, so that `accept4` returns at once if a caller has gone between `poll` and the
    // call.
    const int s = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0), on = 1;
    // Lets a restarted server take its port again while old connections still linger in the
    // system.
    setsockopt(s, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in at{};
    at.sin_family = AF_INET;
    at.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    at.sin_port = htons(port);
    socklen_t size = sizeof at;
    auto* const address = reinterpret_cast<sockaddr*>(&at);
    // Port 0 asks the system for a free one, and `getsockname` then tells which. If there was no
    // socket, `bind` fails on -1 and ends here too.
    if (bind(s, address, size) != 0 || listen(s, 64) != 0 || getsockname(s, address, &size) != 0) {
        logError("server", "can't listen on port %d: %d", port, errno);
        at.sin_port = 0;
    }
    port = ntohs(at.sin_port);
    return s;
}

// The thread starts last, when the store, both ports and the pipe are there. After any failure it
// doesn't start, and `trouble_` holds the reason.
Server::Server(const Settings& s) : worlds_(s.store + ".db"), tellPerson_(s.tellPerson), trouble_(worlds_.trouble()) {
    if (!trouble_.empty()) return;
    game_ = listenOn(port_ = s.port);
    web_ = listenOn(webPort_ = s.webPort);
    if (!port_ || !webPort_) trouble_ = format("The server can't listen on port %d.", port_ ? s.webPort : s.port);
    else if (pipe2(wakes_, O_NONBLOCK | O_CLOEXEC) != 0) trouble_ = "The server is out of file descriptors.";
    else thread_ = std::thread(&Server::run, this);
}

Server::~Server() {
    {
        const std::lock_guard lock(lock_);
        stopping_ = true;
    }
    // The thread may be in a `poll` without a time limit and would not see the flag. It must be
    // joined before connections and sockets go, because it uses them.
    wake();
    if (thread_.joinable()) thread_.join();
    connections_.clear();
    for (const int s : {game_, web_, wakes_[0], wakes_[1]})
        if (s >= 0) close(s);
}

// A full pipe refuses the byte, which does no harm: those already in it wake the thread just as
// well.
void Server::wake() { [[maybe_unused]] const auto sent = write(wakes_[1], "", 1); }

void Server::run() {
    constexpr int tickMs = 200;
    // The lock is held all through the loop except during `poll`. So the methods called from other
    // threads run between two rounds and never in the middle of one.
    std::unique_lock lock(lock_);
    while (!stopping_) {
        // Without a descriptor for him, a caller would end every wait at once: he is left for the next round.
        const bool resting = std::exchange(outOfDescriptors_, false), ticking = !clockIsDriven();
        const short callers = resting ? 0 : POLLIN;
        std::vector<pollfd> polled = {{wakes_[0], POLLIN, 0}, {game_, callers, 0}, {web_, callers, 0}};
        // A connection's entry is at its index plus 3, after the pipe and the two listening
        // sockets. One that still has more to do isn't asked for new input, and `poll` then
        // doesn't wait at all.
        for (const auto& c : connections_)
            polled.push_back({c->socket, short((c->hasMore ? 0 : POLLIN) | (c->out.empty() ? 0 : POLLOUT)), 0});
        const bool busy = std::ranges::any_of(connections_, &Connection::hasMore);
        lock.unlock();
        // It waits 200 ms when the clock has to be kept or descriptors ran out. Otherwise it
        // sleeps until a socket or `wake` stirs it.
        poll(polled.data(), polled.size(), busy ? 0 : resting || ticking ? tickMs : -1);
        lock.lock();

        char bytes[64];
        // Empties the pipe, as one byte left in it would end the next `poll` at once. The pipe
        // doesn't block, so the last `read` fails and ends the loop.
        while (polled[0].revents && read(wakes_[0], bytes, sizeof bytes) > 0) {}
        if (ticking) keepTime();
        // Backwards, so that erasing one leaves the indexes of those still to come in step with
        // `polled`. Each connection gets its `pass` in every round, with or without events.
        for (size_t i = connections_.size(); i-- > 0;) {
            if (connections_[i]->pass(polled[i + 3].revents & ~POLLOUT)) continue;
            if (auto* line = dynamic_cast<GameLine*>(connections_[i].get())) logOut(line->session);
            connections_.erase(connections_.begin() + ptrdiff_t(i));
        }
        // After the loop, because a new connection has no entry in `polled` yet. One caller is
        // taken per round, and `poll` reports the others again.
        if (polled[1].revents) welcome<GameLine>(game_);
        if (polled[2].revents) welcome<WebLine>(web_);
    }
}

template<class Line> void Server::welcome(int listening) {
    sockaddr_in from{};
    socklen_t size = sizeof from;
    const int s = accept4(listening, reinterpret_cast<sockaddr*>(&from), &size, SOCK_NONBLOCK | SOCK_CLOEXEC), on = 1;
    if (s < 0) {
        // Only a lack of descriptors or memory calls for a rest. Other errors, such as a caller
        // who has left, are passed over.
        outOfDescriptors_ |= errno == EMFILE || errno == ENFILE || errno == ENOBUFS || errno == ENOMEM;
        return;
    }
    // Small answers go out at once instead of waiting to be joined with later ones.
    setsockopt(s, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    connections_.push_back(std::make_unique<Line>(*this, s, ntohs(from.sin_port)));
}

// Takes no lock itself, while `faults` empties the same list under `lock_`, so the caller must
// hold it.
void Server::fault(const std::string& what) {
    constexpr size_t mostKept = 100;    // a server that plays for people is never asked for them
    logError("server", "%s", what);
    if (faults_.size() < mostKept) faults_.push_back(what);
}

// ---- For tests

std::vector<GameLine*> Server::lines() const {
    // The callers hold `lock_`, and must keep it as long as they use the pointers: the thread
    // destroys lines that end.
    std::vector<GameLine*> found;
    for (const auto& c : connections_)
        if (auto* line = dynamic_cast<GameLine*>(c.get())) found.push_back(line);
    return found;
}

void Server::page(const std::string& path, PageMaker maker) {
    const std::lock_guard lock(lock_);
    replacedPages_[path] = std::move(maker);
}

void Server::hold(uint32_t id) {
    const std::lock_guard lock(lock_);
    held_.insert(id);
}

void Server::release() {
    const std::lock_guard lock(lock_);
    held_.clear();
    // Setting `left` to 0 marks a line as ending, which `agrees` goes by. The thread is woken to
    // act on it.
    for (GameLine* line : lines())
        if (!line->release()) line->left = 0;
    wake();
}

void Server::setSilent(bool silent) {
    const std::lock_guard lock(lock_);
    silent_ = silent;
}

void Server::push(uint32_t id, const wire::Field& record) {
    const std::lock_guard lock(lock_);
    for (GameLine* line : lines()) line->give(frameOf(id, record));
}

void Server::send(std::string_view bytes) {
    const std::lock_guard lock(lock_);
    for (GameLine* line : lines()) line->out += bytes;
    wake();
}

void Server::cut(size_t after) {
    const std::lock_guard lock(lock_);
    for (GameLine* line : lines()) line->left = after;
    wake();
}

std::vector<std::string> Server::faults() {
    const std::lock_guard lock(lock_);
    // Hands over the list and leaves an empty one, so each fault is reported once.
    return std::exchange(faults_, {});
}

// True when the server has taken all that the client sent and the client has all that it was
// given. With 300 given, a client that has received 250 gets false and has to ask again. The
// client's port tells which line is his.
bool Server::agrees(uint16_t clientPort, uint64_t sent, uint64_t received) {
    const std::lock_guard lock(lock_);
    const auto all = lines();
    const auto line = std::ranges::find(all, clientPort, &GameLine::port);
    if (line == all.end() || (*line)->left == 0) return false;    // its end is under way
    return (*line)->taken == sent && (*line)->given <= received;
}

bool Server::hasLine(uint16_t clientPort) {
    const std::lock_guard lock(lock_);
    return std::ranges::count(lines(), clientPort, &GameLine::port) > 0;
}

}    // namespace server
