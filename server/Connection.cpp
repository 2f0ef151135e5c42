/*
 * Carries bytes between a socket and the server. One pass() reads into in, lets answer() take what
 * is whole there, and sends from out; false ends the line. A web line gives one page and ends once
 * that is sent. A game line unmasks and checks its numbered messages and hands them to the server,
 * whose replies come back through session.send into give(). When left reaches 0 the line ends,
 * whatever out still holds.
 */
#include "server/Connection.h"

#include "base/Lookup.h"
#include "protocol/Frame.h"
#include "server/Exchange.h"

#include <sys/socket.h>
#include <unistd.h>
#include <cerrno>

namespace server {

// ---- Bytes

Connection::~Connection() { close(socket); }

bool Connection::pass(bool readable) {
    open_ = open_ && (!readable || receive());
    hasMore = false;
    if (!answer()) return false;
    const bool sent = send();
    // While whole requests still wait in the buffer the line lives on, even if the other end has
    // closed; open_ counts only once they are answered.
    return hasMore ? left > 0 : sent && open_;    // whoever has gone still gets what he asked for
}

bool Connection::receive() {
    char bytes[65536];
    const ssize_t count = recv(socket, bytes, sizeof bytes, 0);
    if (count > 0) in.append(bytes, size_t(count));
    return count > 0 || (count < 0 && (errno == EAGAIN || errno == EINTR));
}

bool Connection::send() {
    const size_t now = std::min(out.size(), left);
    // The socket may accept only a part; the rest stays in out for a later pass. With left at 100
    // and 250 bytes waiting, at most 100 are offered, and once they have gone the line ends.
    const ssize_t count = now ? ::send(socket, out.data(), now, MSG_NOSIGNAL) : 0;
    if (count < 0) return errno == EAGAIN || errno == EINTR;
    out.erase(0, size_t(count));
    if (left != std::string::npos) left -= size_t(count);
    return left > 0 && !(lastWords && out.empty());
}

// ---- Web

bool WebLine::answer() {
    Query query;
    if (lastWords || parse(in, query) == 0) return in.size() < 1 << 20;
    query.gamePort = server.port();
    query.canSave = server.worlds_.canSave();
    query.transact = [this](const std::function<void(Answer&)>& f) {
        return server.transact([&](Exchange& exchange) {
            Answer a(exchange, server.worlds_.zone(1), nullptr);
            f(a);
        });
    };
    const PageMaker* page = findIn(server.replacedPages_, query.path);
    if (!page) page = Pages::find(query.path);
    if (!page) server.fault(format("no page %s", query.path));
    out = print(page ? (*page)(query) : Page{"", 404});
    return lastWords = true;
}

// ---- Game

GameLine::GameLine(Server& s, int socket, uint16_t port) : Connection(s, socket, port) {
    session.send = [this](std::string_view bytes) { give(bytes); };
    server.worlds_.sessions.push_back(&session);
}

GameLine::~GameLine() { std::erase(server.worlds_.sessions, &session); }

bool GameLine::answer() {
    constexpr int inOneTurn = 8;
    size_t at = 0;
    bool whole = true;
    for (int answered = 0; whole && in.size() - at >= frame::head; ++answered) {
        auto* const bytes = reinterpret_cast<unsigned char*>(in.data()) + at;
        const uint32_t length = frame::peek<uint32_t>(bytes);
        if (length < frame::head + frame::trailer || length > frame::longestRequest) {
            server.fault(format("message %u: wrong length %u", frame::peek<uint32_t>(bytes + 4), length));
            return false;
        }
        if (in.size() - at < length) break;
        // Asked only after the message is known to be whole, so that hasMore never stands for half
        // a message. With ten waiting, this turn answers eight and the next one two.
        if ((hasMore = answered == inOneTurn)) break;
        whole = take(bytes, length);
        at += length;
    }
    in.erase(0, at);
    return whole;
}

bool GameLine::take(unsigned char* bytes, uint32_t length) {
    const auto signedWell = [&] { return frame::checksum(bytes, length - 4) == frame::peek<uint32_t>(bytes + length - 4); };
    const uint32_t id = frame::peek<uint32_t>(bytes + 4);
    frame::mask(bytes + frame::head, length - frame::head, key_);
    if (key_ != session.key && !signedWell()) {    // from here on the game has read the reply to its login
        // Takes off the old key and puts on the new one in a single pass: after unmasking with 5,
        // a new key of 9 needs 5 ^ 9 = 12.
        frame::mask(bytes + frame::head, length - frame::head, key_ ^ session.key);
        key_ = session.key;
    }
    // The number must be exactly one higher than the last: after 6 only 7 is accepted, neither a
    // repeat nor a gap.
    const bool whole = signedWell(), next = frame::peek<uint64_t>(bytes + length - frame::trailer) == taken + 1;
    if (!whole || !next) {
        server.fault(format("message %u: wrong %s", id, whole ? "sequence number" : "checksum"));
        return false;
    }

    ++taken;
    const std::string_view body(reinterpret_cast<char*>(bytes) + frame::head, length - frame::head - frame::trailer);
    if (server.silent_) return true;
    // The body is copied, because answer() erases these bytes from in at the end of its turn.
    if (server.held_.contains(id)) held_.emplace_back(id, body);
    else return answer(id, csv::Buffer::view(body));
    return true;
}

bool GameLine::release() {
    const auto held = std::exchange(held_, {});
    return std::ranges::all_of(held, [&](const auto& h) { return answer(h.first, csv::Buffer::view(h.second)); });
}

bool GameLine::answer(uint32_t id, csv::Buffer body) {
    if (id == frame::ping) {
        None nothing;
        give(frameOf(id, wire::field(nothing)));
    } else {
        if (!server.handle(session, id, body)) return false;
        // Comes after handle(), which may just have brought the player online; before that the
        // orders go on waiting.
        server.carryOutWaitingOrders(session);
    }
    return left > 0;
}

void GameLine::give(std::string_view bytes) {
    constexpr size_t longestQueue = 16 << 20;
    if (out.size() + bytes.size() > longestQueue) {
        // left is nonzero only the first time, so the log gets one line; waking the server lets
        // pass() end the connection.
        if (std::exchange(left, 0)) logInfo("server", "a line that reads nothing is dropped");
        return server.wake();
    }
    if (out.empty()) server.wake();
    out += bytes;
    ++given;
}

}    // namespace server
