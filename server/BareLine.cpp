/*
 * Plays a client inside the server's own process. A request is packed into a frame, stripped of
 * its head and handed straight to the server; what the server sends to the session is cut up again
 * and kept in heard_, where the queries look for it by id. These calls take the server's lock and
 * nest, as bareLine() does with logIn() and logOut(), so that lock must be one that a thread can
 * take again.
 */
#include "server/BareLine.h"

#include "base/Format.h"
#include "protocol/Frame.h"
#include "protocol/login.h"
#include "server/Exchange.h"

namespace server {

BareLine& Server::bareLine(const std::string& account, int32_t zone) {
    const std::lock_guard lock(lock_);
    // The map owns the line through a pointer, so the reference that is returned stays good when
    // other lines are added.
    std::unique_ptr<BareLine>& line = bareLines_[{zone, account}];
    if (!line) {
        line = std::make_unique<BareLine>(*this, account, zone);
        line->logIn();
    }
    return *line;
}

BareLine::BareLine(Server& server, std::string account, int32_t zone)
    : server_(server), account_(std::move(account)), zone_(zone) {
    // The id is read at byte 4 of the frame. The body is copied into a string, so it doesn't
    // depend on the sender's bytes.
    session_.send = [this](std::string_view bytes) {
        heard_.emplace_back(frame::peek<uint32_t>(reinterpret_cast<const unsigned char*>(bytes.data()) + 4),
                            bytes.substr(frame::head));
    };
    // The server now holds the address of a member, and the function above holds this: a line must
    // not be moved, and its destructor takes the address out again.
    server_.worlds_.sessions.push_back(&session_);
}

BareLine::~BareLine() { std::erase(server_.worlds_.sessions, &session_); }

void BareLine::logIn() {
    logOut();
    const std::lock_guard lock(server_.lock_);
    Player* const p = session_.account = server_.worlds_.open(account_, zone_);
    if (!p) throw std::runtime_error(format("\"%s\" can't log in", account_));
    // An empty name marks an account without a role. The role must exist before it can be chosen
    // in the next step.
    if (p->name().empty()) send(STRUCT_NCS_LOGIN_CREATE_ROLE{account_, false, 1});
    send(STRUCT_NCS_LOGIN_CHOOSE_ROLE{p->id});
    // Drops the replies to creating and choosing, so that afterwards heard_ begins with what the
    // last request brings.
    forget();
    send(STRUCT_NC_ROLE_LOGIN_READY{});
}

void BareLine::logOut() {
    const std::lock_guard lock(server_.lock_);
    server_.logOut(session_);
}

void BareLine::sendField(uint32_t id, const wire::Field& request) {
    const std::lock_guard lock(server_.lock_);
    // The buffer below is only a view, so the bytes need a name that outlives handle().
    const std::string bytes = frameOf(id, request);
    server_.handle(session_, id, csv::Buffer::view(std::string_view(bytes).substr(frame::head)));
}

std::string BareLine::order(const std::string& text) {
    const std::lock_guard lock(server_.lock_);
    return server_.carryOut(text, {session_.player});
}

void BareLine::happen(const std::function<void(Player&, Answer&)>& f) {
    const std::lock_guard lock(server_.lock_);
    server_.transact([&](Exchange& exchange) {
        // There is no session and no request id here: f can push to the player, but has no request
        // to reply to. He must be logged in, as his pointer is used unchecked.
        Answer a(exchange, session_.player->world, session_.player);
        f(*session_.player, a);
    });
}

// ---- What he has been told

std::vector<uint32_t> BareLine::ids(const std::set<uint32_t>& among) const {
    const std::lock_guard lock(server_.lock_);
    std::vector<uint32_t> found;
    for (const auto& [id, body] : heard_)
        if (among.empty() || among.contains(id)) found.push_back(id);
    return found;
}

std::vector<std::string> BareLine::bodies(uint32_t wanted) const {
    const std::lock_guard lock(server_.lock_);
    std::vector<std::string> found;
    for (const auto& [id, body] : heard_)
        if (id == wanted) found.push_back(body);
    return found;
}

std::string BareLine::lastBody(uint32_t id) const {
    const std::vector<std::string> all = bodies(id);
    if (all.empty()) throw std::runtime_error(format("%s has not been sent message %u", account_, id));
    return all.back();
}

void BareLine::readInto(const std::string& body, const wire::Field& record) {
    csv::Buffer bytes = csv::Buffer::view(body);
    if (!wire::read(record, bytes, wire::newest)) throw std::runtime_error("the message is another record");
}

void BareLine::forget() {
    const std::lock_guard lock(server_.lock_);
    heard_.clear();
}

}    // namespace server
