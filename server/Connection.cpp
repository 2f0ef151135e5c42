#include "server/Connection.h"

#include "base/Lookup.h"
#include "protocol/Frame.h"

#include <sys/socket.h>
#include <unistd.h>
#include <cerrno>

namespace server {

// ---- Bytes

Connection::~Connection() { close(socket); }

bool Connection::pass(bool readable) {
    const bool open = !readable || receive();
    return answer() && send() && open;
}

bool Connection::receive() {
    char bytes[65536];
    const ssize_t count = recv(socket, bytes, sizeof bytes, 0);
    if (count > 0) in.append(bytes, size_t(count));
    return count > 0 || (count < 0 && (errno == EAGAIN || errno == EINTR));
}

bool Connection::send() {
    const size_t now = std::min(out.size(), left);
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
    const PageMaker* page = findIn(server.replacedPages_, query.path);
    if (!page) page = Pages::find(query.path);
    if (!page) server.fault(format("no page %s", query.path));
    out = print(page ? (*page)(query) : Page{"", 404});
    return lastWords = true;
}

// ---- Game

bool GameLine::answer() {
    size_t at = 0;
    bool whole = true;
    while (whole && in.size() - at >= frame::head) {
        auto* const bytes = reinterpret_cast<unsigned char*>(in.data()) + at;
        const uint32_t length = frame::peek<uint32_t>(bytes);
        if (length < frame::head + frame::trailer || length > frame::longestRequest) {
            server.fault(format("message %u: wrong length %u", frame::peek<uint32_t>(bytes + 4), length));
            return false;
        }
        if (in.size() - at < length) break;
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
        frame::mask(bytes + frame::head, length - frame::head, key_ ^ session.key);
        key_ = session.key;
    }
    const bool whole = signedWell(), next = frame::peek<uint64_t>(bytes + length - frame::trailer) == taken + 1;
    if (!whole || !next) {
        server.fault(format("message %u: wrong %s", id, whole ? "sequence number" : "checksum"));
        return false;
    }

    ++taken;
    const std::string_view body(reinterpret_cast<char*>(bytes) + frame::head, length - frame::head - frame::trailer);
    if (server.silent_) return true;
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
        give(id, wire::field(nothing));
        return true;
    }

    const catalogue::Message* message = catalogue::message(id);
    const AnswerRow* row = message ? server.findAnswer(message->sent) : nullptr;
    const std::string name = format("%s (%u)", message ? message->name : "unknown", id);
    if (!row) return server.fault(name + ": nobody answers it yet"), true;
    if (row->needsPlayer && !session.player) {    // it waited on the closed line, and led this connection
        logInfo("server", "%s came before the login", name);
        return true;
    }
    const Answer::Send send = [this](uint32_t as, const wire::Field& record) { give(as, record); };
    Answer a(id, session, server.players_, send);
    if (!row->call(body, a)) return server.fault(name + ": can't be read"), true;
    return !row->changesPlayer || server.players_.save(*session.player);    // before the answer leaves
}

void GameLine::give(uint32_t id, const wire::Field& record) {
    csv::Buffer b(256, csv::Buffer::Growing);
    csv::Writer::WriteBinBase<uint32_t>(b, 0);
    csv::Writer::WriteBinBase(b, id);
    wire::write(record, b);
    const int length = std::exchange(b.pos, 0);
    csv::Writer::WriteBinBase(b, length);
    out.append(reinterpret_cast<char*>(b.base), size_t(length));
    ++given;
}

}    // namespace server
