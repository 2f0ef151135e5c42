#include "Classes/Core/net/ClientNetwork.h"

#include "Classes/Core/net/MessagePump.h"
#include "base/Lookup.h"
#include "protocol/Frame.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netinet/tcp.h>
#include <sys/select.h>
#include <sys/socket.h>
#include <unistd.h>
#include <cerrno>
#include <deque>
#include <map>
#include <mutex>
#include <system_error>
#include <thread>

namespace {
enum State { Closed, Connecting, Connected };
}

// One connection after another. Every field is read and written under the lock.
struct SocketObj {
    explicit SocketObj(SOCKET_TAG t) : tag(t) {}

    std::mutex lock;
    int descriptor = -1;
    const SOCKET_TAG tag;
    csv::Buffer received{frame::longestMessage};    // pos: received so far; end: already cut into messages
    std::deque<csv::Buffer> sending;                // frames, the first perhaps without what has gone out
    int state = Closed;
    uint64_t sequence = 0;    // of the last frame
    uint8_t key = 0;
    uint64_t cut = 0;           // messages of this connection
    uint32_t connection = 0;    // its number: what the thread saw of an earlier one means nothing
};

std::atomic<int> ClientNetwork::lastSendPtl = 0;
std::atomic<int> ClientNetwork::lastRcvPtl = 0;
int ClientNetwork::crashPopNode = 0;
std::string ClientNetwork::crashFuncTrace;

namespace {

// Never destroyed, since the network thread runs to the end. Locks are taken in this order: the map's, one socket's,
// the queue's.
struct Shared {
    std::mutex socketsLock;
    std::map<SOCKET_TAG, std::shared_ptr<SocketObj>> sockets;
    int highest = -1;    // descriptor opened so far
    std::mutex queueLock;
    std::deque<NetworkMsg> queue;
    int wakes = -1, wake = -1;    // the two ends of a pipe: a byte ends the thread's sleep
};
Shared& shared() {
    static Shared& s = *new Shared;
    return s;
}

void wakeThread() {
    [[maybe_unused]] const auto sent = write(shared().wake, "", 1);    // a full pipe wakes it too
}

void enqueue(NetworkMsg msg) {
    const std::lock_guard lock(shared().queueLock);
    shared().queue.push_back(std::move(msg));
}

// What a connection brought means nothing to the next one, nor to a player who has logged out. True: there was something.
bool forget(SOCKET_TAG tag) {
    const std::lock_guard lock(shared().queueLock);
    return std::erase_if(shared().queue, [&](const NetworkMsg& m) { return m.tag == tag; }) > 0;
}

constexpr int mostAtOnce = 65536;    // bytes, so that a pass adds little to it

bool wouldBlock() { return errno == EAGAIN || errno == EINPROGRESS || errno == EINTR; }

// Puts what isn't cut yet at the start of storage that no queued message views.
void moveToStart(csv::Buffer& b) {
    const csv::Buffer old(b);
    const int rest = b.pos - b.end;
    if (b.storage.use_count() > 2) b = csv::Buffer(frame::longestMessage);
    else std::atomic_thread_fence(std::memory_order_acquire);    // whoever let go of it has done reading
    std::memmove(b.base, old.base + old.end, size_t(rest));
    b.pos = rest;
    b.end = 0;
}

}    // namespace

bool ClientNetwork::init() {
    static bool running = false;
    if (running) return true;
    int ends[2];
    if (pipe2(ends, O_NONBLOCK | O_CLOEXEC) != 0) {
        logError("net", "pipe failed!: %d", errno);
        return false;
    }
    shared().wakes = ends[0];
    shared().wake = ends[1];
    createSocketObj(SOCKET_GAME);
    try {
        std::thread(NetworkThreadFunc).detach();
    } catch (const std::system_error& e) {
        logError("net", "pthread_create failed!: %d", e.code().value());
        return false;
    }
    MessagePump::GetInstance()->StartUpdate();
    return running = true;
}

void ClientNetwork::createSocketObj(SOCKET_TAG tag) {
    const std::lock_guard lock(shared().socketsLock);
    shared().sockets.emplace(tag, std::make_shared<SocketObj>(tag));
}

std::shared_ptr<SocketObj> ClientNetwork::GetSocketObjByTag(SOCKET_TAG tag) {
    const std::lock_guard lock(shared().socketsLock);
    return valueIn(shared().sockets, tag);
}

// ---- Opening and closing

// A socket that connects without waiting, or -1. select() can't watch descriptors from FD_SETSIZE on.
static int openSocket() {
    const int s = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    csv::Assert(s >= 0, "create socket ERROR!! :%d", errno);
    if (s < 0) return -1;
    if (s >= FD_SETSIZE) {
        logError("net", "too many open files: socket=%d", s);
        close(s);
        return -1;
    }
    const int flags = fcntl(s, F_GETFL);
    if (flags < 0) logError("net", "fcntl F_GETFL failed!!: %d", errno);
    else if (fcntl(s, F_SETFL, flags | O_NONBLOCK) < 0) logError("net", "fcntl O_NONBLOCK failed!!: %d", errno);
    else logInfo("net", "O_NONBLOCK succeed!");
    const int on = 1;
    setsockopt(s, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);    // a request is small and waits for nothing
    return s;
}

bool ClientNetwork::connectServer(SOCKET_TAG tag, const std::string& address, unsigned short port) {
    logInfo("net", "connectServer %s:%d", address, port);
    const auto s = GetSocketObjByTag(tag);
    if (!s) return false;
    // After an end that was heard, what was asked since waits for this connection, and stays awaited.
    if (GetSocketStatus(tag) != Closed) disconnectServer(tag);
    else if (forget(tag)) MessagePump::GetInstance()->endLine();

    const std::lock_guard lock(s->lock);
    s->descriptor = openSocket();
    shared().highest = std::max(shared().highest, s->descriptor);
    logInfo("net", "s_iMaxFd=%d, socket=%d", shared().highest, s->descriptor);

    sockaddr_in to{};
    to.sin_family = AF_INET;
    to.sin_port = htons(port);
    int error = s->descriptor < 0 ? EBADF : inet_pton(AF_INET, address.c_str(), &to.sin_addr) == 1 ? 0 : EINVAL;
    if (!error && connect(s->descriptor, reinterpret_cast<sockaddr*>(&to), sizeof to) != 0) error = errno;
    if (error == 0) {
        s->state = Connected;
        logInfo("net", "connect succeed");
        AddExtraMsg(tag, EXTRA_CONNECTED);
    } else if (error == EINPROGRESS || error == EAGAIN) {
        s->state = Connecting;
        logInfo("net", "connecting...");
    } else {
        logInfo("net", "connect faild %d", error);    // as for all that breaks a line: no fault of the game
        CloseSocket(*s);
        AddExtraMsg(tag, EXTRA_CONNECT_FAILED);
        return false;
    }
    wakeThread();
    return true;
}

bool ClientNetwork::disconnectServer(SOCKET_TAG tag) {
    const auto s = GetSocketObjByTag(tag);
    if (!s) return false;
    {
        const std::lock_guard lock(s->lock);
        CloseSocket(*s);
        forget(tag);
    }
    MessagePump::GetInstance()->endLine();
    return true;
}

void ClientNetwork::giveUp(SOCKET_TAG tag) {
    disconnectServer(tag);
    AddExtraMsg(tag, EXTRA_CLOSED);
}

// The caller holds the lock.
void ClientNetwork::CloseSocket(SocketObj& s) {
    logInfo("net", "CloseSocket %d", s.descriptor);
    if (s.descriptor >= 0) {
        shutdown(s.descriptor, SHUT_RDWR);    // while the thread sleeps on the socket, close() alone tells nobody
        close(s.descriptor);
    }
    s.descriptor = -1;
    s.received.end = s.received.pos;
    moveToStart(s.received);
    s.sending.clear();
    s.state = Closed;
    s.sequence = s.cut = 0;
    s.key = 0;
    ++s.connection;
}

void ClientNetwork::setKey(SOCKET_TAG tag, unsigned char key) {
    const auto s = GetSocketObjByTag(tag);
    if (!s) return;
    const std::lock_guard lock(s->lock);
    if (s->state != Closed) s->key = key;    // the reply may be read after its line has ended
}

int ClientNetwork::GetSocketStatus(SOCKET_TAG tag) {
    const auto s = GetSocketObjByTag(tag);
    if (!s) return Closed;
    const std::lock_guard lock(s->lock);
    return s->state;
}

ClientNetwork::Traffic ClientNetwork::traffic(SOCKET_TAG tag) {
    const auto s = GetSocketObjByTag(tag);
    if (!s) return {};
    const std::lock_guard lock(s->lock);
    sockaddr_in own{};
    socklen_t size = sizeof own;
    if (s->descriptor >= 0) getsockname(s->descriptor, reinterpret_cast<sockaddr*>(&own), &size);
    return {s->state, ntohs(own.sin_port), s->sequence, s->cut};
}

// ---- Sending

bool ClientNetwork::SendData(SOCKET_TAG tag, uint32_t id, const wire::Field& record, std::string* body) {
    csv::Buffer b(frame::longestRequest);
    b.advance(frame::head);
    wire::write(record, b);
    if (b.overflowed || b.pos + frame::trailer > b.cap) {
        logError("net", "request %u is too long", id);
        return false;
    }
    if (body) body->assign(reinterpret_cast<char*>(b.base) + frame::head, size_t(b.pos - frame::head));
    b.end = b.pos + frame::trailer;
    b.pos = 0;
    csv::Writer::WriteBinBase<int>(b, b.end);
    csv::Writer::WriteBinBase<unsigned int>(b, id);
    logInfo("net", "client SendData nptl[%d]", int(id));
    lastSendPtl = int(id);
    return SendData(tag, &b);
}

bool ClientNetwork::SendData(SOCKET_TAG tag, csv::Buffer* frame) { return AddSendData(GetSocketObjByTag(tag).get(), frame); }

bool ClientNetwork::SendPing() {
    csv::Buffer b(frame::longestRequest);
    csv::Writer::WriteBinBase<int>(b, frame::head + frame::trailer);
    csv::Writer::WriteBinBase(b, frame::ping);
    b.end = frame::head + frame::trailer;
    return SendData(SOCKET_GAME, &b);
}

// Numbers, signs and masks the frame in its own storage, and queues it.
bool ClientNetwork::AddSendData(SocketObj* s, csv::Buffer* b) {
    if (!s) return false;
    const std::lock_guard lock(s->lock);
    logInfo("net", "AddSendData... %d", s->descriptor);
    if (!b) return true;
    b->pos = b->end - frame::trailer;
    csv::Writer::WriteBinBase<uint64_t>(*b, ++s->sequence);
    csv::Writer::WriteBinBase<uint32_t>(*b, frame::checksum(b->base, size_t(b->pos)));
    if (s->key) frame::mask(b->base + frame::head, size_t(b->end - frame::head), s->key);
    s->sending.push_back(*b);
    RealySendData(*s);
    if (!s->sending.empty()) wakeThread();    // it sends the rest, or finds the line broken
    return true;
}

// The caller holds the lock. False when the line is broken.
bool ClientNetwork::RealySendData(SocketObj& s) {
    logInfo("net", "RealySendData... %d", s.descriptor);
    if (s.state != Connected) return true;
    while (!s.sending.empty()) {
        csv::Buffer& b = s.sending.front();
        const ssize_t sent = send(s.descriptor, b.base, size_t(b.end), MSG_NOSIGNAL);
        if (sent < 0 && wouldBlock()) return true;
        if (sent < 0) {
            logInfo("net", "send faild!: %d", errno);
            return false;
        }
        b.base += sent;
        b.end -= int(sent);
        b.cap -= int(sent);
        if (b.end == 0) s.sending.pop_front();
    }
    return true;
}

// ---- Receiving, on the network thread; the caller holds the lock. False ends the connection.

bool ClientNetwork::ReadData(SocketObj& s) {
    logInfo("net", "ReadData... %d", s.descriptor);
    while (s.state == Connected && queued() < mostQueued) {
        csv::Buffer& b = s.received;
        const ssize_t count = recv(s.descriptor, b.base + b.pos, size_t(std::min(b.cap - b.pos, mostAtOnce)), 0);
        if (count < 0 && wouldBlock()) return true;
        if (count < 0) logInfo("net", "recv faild!: %d", errno);
        if (count <= 0) return false;
        b.pos += int(count);
        if (!Unpack(s)) return false;
    }
    return true;
}

// Cuts whole messages out of what was received. Their bodies view the same bytes.
bool ClientNetwork::Unpack(SocketObj& s) {
    csv::Buffer& b = s.received;
    uint32_t needed = frame::head;    // for the next message, whole
    while (b.pos - b.end >= frame::head) {
        unsigned char* from = b.base + b.end;
        const uint32_t length = frame::peek<uint32_t>(from);
        if (length < frame::head || length > frame::longestMessage) return false;
        if (uint32_t(b.pos - b.end) < length) {
            needed = length;
            break;
        }
        const int id = frame::peek<int>(from + 4);
        logInfo("net", "recv ptl: %d", id);
        enqueue({id, 0, s.tag, csv::Buffer(b.storage, from + frame::head, int(length) - frame::head)});
        ++s.cut;
        b.end += int(length);
    }
    if (b.end + int(needed) > b.cap) moveToStart(b);
    return true;
}

void ClientNetwork::AddExtraMsg(SOCKET_TAG tag, EXTRA_MSG kind) { enqueue({-1, kind, tag}); }

size_t ClientNetwork::queued() {
    const std::lock_guard lock(shared().queueLock);
    return shared().queue.size();
}

bool ClientNetwork::GetClientMsg(NetworkMsg& out) {
    const std::lock_guard lock(shared().queueLock);
    if (shared().queue.empty()) return false;
    if (shared().queue.size() == mostQueued) wakeThread();    // it may read on
    out = std::move(shared().queue.front());
    shared().queue.pop_front();
    return true;
}

// ---- The network thread

void ClientNetwork::NetworkThreadFunc() {
    logInfo("net", "NetworkThreadFunc...");
    while (true) pass();
}

void ClientNetwork::pass() {
    struct Watched {
        std::shared_ptr<SocketObj> socket;
        int descriptor;
        uint32_t connection;
    };
    std::vector<Watched> watched;
    fd_set reading, writing, failing;
    for (fd_set* all : {&reading, &writing, &failing}) FD_ZERO(all);
    FD_SET(shared().wakes, &reading);
    int highest = shared().wakes;
    const bool reads = queued() < mostQueued;
    {
        const std::lock_guard mapLock(shared().socketsLock);
        for (const auto& [tag, s] : shared().sockets) {
            const std::lock_guard lock(s->lock);
            if (s->descriptor < 0) continue;
            if (reads) FD_SET(s->descriptor, &reading);
            FD_SET(s->descriptor, &failing);
            if (s->state != Connected || !s->sending.empty()) FD_SET(s->descriptor, &writing);
            highest = std::max(highest, s->descriptor);
            watched.push_back({s, s->descriptor, s->connection});
        }
    }

    timeval limit{0, 100000};
    const int ready = select(highest + 1, &reading, &writing, &failing, &limit);
    if (ready < 0 && errno != EBADF && errno != EINVAL) logError("net", "select ERROR: %d", errno);
    if (ready < 0) std::this_thread::sleep_for(std::chrono::milliseconds(100));
    if (ready <= 0) return;

    char bytes[64];
    while (FD_ISSET(shared().wakes, &reading) && read(shared().wakes, bytes, sizeof bytes) > 0) {}
    for (const Watched& w : watched) {
        const std::lock_guard lock(w.socket->lock);
        if (w.socket->connection != w.connection) continue;
        const int d = w.descriptor;
        serve(*w.socket, FD_ISSET(d, &failing), FD_ISSET(d, &writing), FD_ISSET(d, &reading));
    }
}

// The caller holds the lock.
void ClientNetwork::serve(SocketObj& s, bool failed, bool writable, bool readable) {
    if (failed) {
        int error = 0;
        socklen_t size = sizeof error;
        getsockopt(s.descriptor, SOL_SOCKET, SO_ERROR, &error, &size);
        logInfo("net", "Connect Error tag:%d, ErrCode:%d", s.tag, error);
        CloseSocket(s);
        return AddExtraMsg(s.tag, EXTRA_CONNECT_FAILED);
    }
    if (writable && s.state != Connected) {
        s.state = Connected;
        logInfo("net", "Connect Succeed !!");
        AddExtraMsg(s.tag, EXTRA_CONNECTED);
    }
    if ((writable && !RealySendData(s)) || (readable && !ReadData(s))) {
        CloseSocket(s);
        AddExtraMsg(s.tag, EXTRA_CLOSED);
    }
}
