#include "server/Server.h"

#include "base/Lookup.h"
#include "server/Connection.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace server {

// ---- Who answers what

static std::map<const wire::Type*, AnswerRow>& answers() {
    static std::map<const wire::Type*, AnswerRow> all;
    return all;
}

Answers::Answers(std::initializer_list<AnswerRow> rows) {
    for (const AnswerRow& row : rows) {
        if (answers().emplace(row.request, row).second) continue;
        const catalogue::Record* record = catalogue::record(row.request);
        logError("server", "two answers for %s", record ? record->name : "one request");
        std::abort();
    }
}

const AnswerRow* Answers::find(const wire::Type* request) { return findIn(answers(), request); }

const AnswerRow* Server::findAnswer(const wire::Type* request) const {
    const AnswerRow* row = findIn(replaced_, request);
    return row ? row : Answers::find(request);
}

// ---- The thread

// A socket that listens on this machine only. The port becomes the one it got; 0 when it got none.
static int listenOn(uint16_t& port) {
    const int s = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0), on = 1;
    setsockopt(s, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in at{};
    at.sin_family = AF_INET;
    at.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    at.sin_port = htons(port);
    socklen_t size = sizeof at;
    auto* const address = reinterpret_cast<sockaddr*>(&at);
    if (bind(s, address, size) != 0 || listen(s, 64) != 0 || getsockname(s, address, &size) != 0) {
        logError("server", "can't listen on port %d: %d", port, errno);
        at.sin_port = 0;
    }
    port = ntohs(at.sin_port);
    return s;
}

Server::Server(const Settings& s) : players_(s.players), port_(s.port), webPort_(s.webPort) {
    game_ = listenOn(port_);
    web_ = listenOn(webPort_);
    if (pipe2(wakes_, O_NONBLOCK | O_CLOEXEC) != 0) logError("server", "no pipe: %d", errno);
    thread_ = std::thread(&Server::run, this);
}

Server::~Server() {
    {
        const std::lock_guard lock(lock_);
        stopping_ = true;
    }
    wake();
    thread_.join();
    connections_.clear();
    for (const int s : {game_, web_, wakes_[0], wakes_[1]}) close(s);
}

void Server::wake() { [[maybe_unused]] const auto sent = write(wakes_[1], "", 1); }

void Server::run() {
    std::unique_lock lock(lock_);
    while (!stopping_) {
        std::vector<pollfd> polled = {{wakes_[0], POLLIN, 0}, {game_, POLLIN, 0}, {web_, POLLIN, 0}};
        for (const auto& c : connections_) polled.push_back({c->socket, short(c->out.empty() ? POLLIN : POLLIN | POLLOUT), 0});
        lock.unlock();
        poll(polled.data(), polled.size(), -1);
        lock.lock();

        char bytes[64];
        while (polled[0].revents && read(wakes_[0], bytes, sizeof bytes) > 0) {}
        for (size_t i = connections_.size(); i-- > 0;)
            if (!connections_[i]->pass(polled[i + 3].revents & ~POLLOUT)) connections_.erase(connections_.begin() + ptrdiff_t(i));
        if (polled[1].revents) welcome<GameLine>(game_);
        if (polled[2].revents) welcome<WebLine>(web_);
    }
}

template<class Line> void Server::welcome(int listening) {
    sockaddr_in from{};
    socklen_t size = sizeof from;
    const int s = accept4(listening, reinterpret_cast<sockaddr*>(&from), &size, SOCK_NONBLOCK | SOCK_CLOEXEC), on = 1;
    if (s < 0) return;
    setsockopt(s, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    connections_.push_back(std::make_unique<Line>(*this, s, ntohs(from.sin_port)));
}

void Server::fault(const std::string& what) {
    logError("server", "%s", what);
    faults_.push_back(what);
}

void Server::happen(const std::function<void(Player&, Answer&)>& f) {
    const std::lock_guard lock(lock_);
    for (GameLine* line : lines())
        if (Player* player = line->session.player) {
            const Answer::Send send = [line](uint32_t id, const wire::Field& record) { line->give(id, record); };
            Answer a(0, line->session, players_, send);
            f(*player, a);
            if (!players_.save(*player)) line->left = 0;
        }
    wake();
}

// ---- For tests

std::vector<GameLine*> Server::lines() const {
    std::vector<GameLine*> found;
    for (const auto& c : connections_)
        if (auto* line = dynamic_cast<GameLine*>(c.get())) found.push_back(line);
    return found;
}

void Server::replace(AnswerRow row) {
    const std::lock_guard lock(lock_);
    replaced_.insert_or_assign(row.request, std::move(row));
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
    for (GameLine* line : lines()) line->give(id, record);
    wake();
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
    return std::exchange(faults_, {});
}

bool Server::agrees(uint16_t clientPort, uint64_t sent, uint64_t received) {
    const std::lock_guard lock(lock_);
    const auto all = lines();
    const auto line = std::ranges::find(all, clientPort, &GameLine::port);
    return line != all.end() && (*line)->taken == sent && (*line)->given <= received;
}

}    // namespace server
