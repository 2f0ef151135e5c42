// Frames, connections and their ends, over a real socket.
#include "tests/net/Line.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "protocol/analytics.h"

#include "protocol/Catalogue.h"
#include "protocol/Frame.h"

#include <fcntl.h>
#include <netinet/in.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

// Takes 12 bytes plus the text: 8 for the number, 4 for the text's length. The tests of the
// longest messages subtract these.
struct Numbered {
    uint64_t number{};
    std::string filling;
    MESSAGE(77)
};
WALK(Numbered) { w(number, filling); }
// One type serves both ways under one id, so a server can send back the very request it got, and
// the reply to 77 is awaited as 77.
ID(TestNumbered, 77, Numbered, Numbered)

// Hears everything, and keeps it.
struct Ear : MessageHandlerInterface {
    bool onMessage(NetworkMsg& m) override {
        if (Numbered n; m.id == 77 && m.read(n)) {
            // One gap, double or swap leaves this false for good, though last goes on with
            // whatever number came. A test that sets last back to 0 must therefore number from 1
            // again.
            inOrder &= n.number == last + 1;
            last = n.number;
            longest = std::max(longest, n.filling.size());
        }
        return true;
    }
    bool onConnectSucceed(SOCKET_TAG) override { return events += "connected ", true; }
    bool onConnectFailed(SOCKET_TAG) override { return events += "failed ", true; }
    bool onSocketClose(SOCKET_TAG) override { return events += "closed ", true; }

    uint64_t last = 0;
    size_t longest = 0;
    bool inOrder = true;
    std::string events;
};

// The length counts the 8 bytes of the head too. What the server sends has no sequence number or
// checksum behind it, unlike a request. numbered(1) gives 8 + 13 = 21 bytes.
std::string frameOf(uint32_t id, std::string_view body) {
    const uint32_t head[] = {uint32_t(frame::head + body.size()), id};
    return std::string(reinterpret_cast<const char*>(head), sizeof head).append(body);
}
std::string numbered(uint64_t number) {
    Numbered n{number, "x"};
    csv::Buffer b(64);
    n.write(b);
    return frameOf(77, {reinterpret_cast<char*>(b.base), size_t(b.end)});
}

}    // namespace

TEST(Frame, LiesOnTheLineAsTheServerExpects) {
    // length 20, id 1001, sequence number 1, checksum
    unsigned char ping[] = {0x14, 0, 0, 0, 0xE9, 3, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0xAA, 0x66, 0xD9, 0x5E};
    EXPECT_EQ(frame::checksum(ping, 16), 0x5ED966AAu);

    SharedLog::get();
    ASSERT_TRUE(ClientNetwork::init());
    const int listening = socket(AF_INET, SOCK_STREAM, 0);
    // The port is left at 0, so bind() picks a free one and getsockname() reads it back for the
    // client.
    sockaddr_in at{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof at;
    ASSERT_EQ(bind(listening, reinterpret_cast<sockaddr*>(&at), size), 0);
    listen(listening, 1);
    getsockname(listening, reinterpret_cast<sockaddr*>(&at), &size);
    // Key 0 leaves the frame as it is; 0x5A must change bytes 8 to 19 and leave length and id
    // readable. The checksum is taken before masking. Both rounds expect sequence number 1, since
    // each connection counts from the start.
    for (const int key : {0, 0x5A}) {
        ClientNetwork::connectServer(SOCKET_GAME, "127.0.0.1", ntohs(at.sin_port));
        ClientNetwork::setKey(SOCKET_GAME, uint8_t(key));
        ClientNetwork::SendPing();
        // Accepting after the ping was sent is fine: the backlog of listen() lets the connection
        // complete before anybody accepts it.
        const int line = accept(listening, nullptr, nullptr);
        unsigned char got[20] = {};
        EXPECT_EQ(recv(line, got, sizeof got, MSG_WAITALL), 20);
        for (int i = 0; i < 20; ++i) EXPECT_EQ(got[i], i < 8 ? ping[i] : ping[i] ^ key) << i;
        close(line);
    }
    ClientNetwork::disconnectServer(SOCKET_GAME);
    close(listening);
}

// A release build carries some 100,000 a second each way. The limit leaves room for sanitizers; it is the
// processor's time, which a busy machine doesn't stretch.
TEST_F(Line, LosesDoublesAndSwapsNothingAtFullSpeed) {
    constexpr uint64_t count = 20000;
    const std::string filling(250, 'x');    // so that the storage for what arrives is used up twice
    server->answer([](const Numbered& n, server::Answer& a) { a.reply(n); });
    connect();
    // Keeps the log's work for 20,000 messages each way out of the measured time.
    log.least = Level::Error;
    Ear ear;
    const std::clock_t start = std::clock();
    for (uint64_t i = 1; i <= count; ++i) {
        ASSERT_TRUE(ClientNetwork::SendData(SOCKET_GAME, 77, Numbered{i, filling}));
        // Takes in replies along the way, a hundred times in all, instead of letting them pile up
        // until the last request is out.
        if (i % 200 == 0) pump.update(0);
    }
    EXPECT_TRUE(until([&] { return ear.last == count; }));
    // Needed beside the check of last, which would also reach count if messages before it were
    // lost or came twice.
    EXPECT_TRUE(ear.inOrder);
    EXPECT_LT(std::clock() - start, 10 * CLOCKS_PER_SEC);
}

TEST_F(Line, TakesMessagesInPiecesAndUpToTwoMebibytes) {
    connect();
    Ear ear;
    for (uint64_t i = 1; i <= 20; ++i)
        for (const char byte : numbered(i)) {
            server->send({&byte, 1});
            if (i > 18) std::this_thread::sleep_for(std::chrono::microseconds(300));    // each byte on its own
        }
    EXPECT_TRUE(until([&] { return ear.last == 20; }));
    // With this text the whole frame is exactly frame::longestMessage long, the most that is still
    // taken.
    constexpr size_t most = frame::longestMessage - frame::head - 12;    // 8 for the number, 4 for the text's length
    server->push(Numbered{21, std::string(most, 'x')});
    // Arrives only if the reader finds the next head right behind the longest body.
    server->push(Numbered{22, "x"});
    EXPECT_TRUE(until([&] { return ear.last == 22; }));
    EXPECT_TRUE(ear.inOrder);
    EXPECT_EQ(ear.longest, most);
}

TEST_F(Line, RefusesWhatIsTooLongForARequest) {
    connect();
    Ear ear;
    int waits = 0;
    pump.hooks.playerWaits = [&] { ++waits; };
    server->answer([](const Numbered& n, server::Answer& a) { a.reply(n); });
    // A request also carries the trailer, so its text has to be shorter by that much. This length
    // just fits, and one character more is refused below.
    constexpr size_t most = frame::longestRequest - frame::head - frame::trailer - 12;
    EXPECT_FALSE(ear.request(Numbered{1, std::string(most + 1, 'x')}, {.wait = true, .log = "too long"}));
    // A refused request must leave no trace: no reply is due, and the player isn't made to wait
    // for one that can't come.
    EXPECT_FALSE(pump.awaited.isDue(77));
    EXPECT_TRUE(log.has("too long"));
    // Here no text for the log is given, so the failure is reported under the message's own name.
    EXPECT_FALSE(ear.request(STRUCT_NC_ROLE_CLIENT_TLOG_REQUEST{.values = {std::string(most, 'x') + "and more than that"}}));
    EXPECT_TRUE(log.has("SendData NC_ROLE_CLIENT_TLOG Error!"));
    EXPECT_EQ(waits, 0);
    EXPECT_TRUE(ear.request(Numbered{1, std::string(most, 'x')}, {.wait = true}));
    EXPECT_EQ(waits, 1);
    settle();
    EXPECT_EQ(ear.longest, most);
}

// However a line ends: what had arrived is delivered, one event tells of the end, and the next connection works.
TEST_F(Line, EndsOnceAndIsFollowedByTheNext) {
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"the server is killed", [&] { server.reset(); }},
        {"it cuts the line inside a message", [&] { server->cut(30), server->send(numbered(2) + numbered(3)); }},
        {"a length below 8", [&] { server->send(std::string("\7\0\0\0\0\0\0\0", 8)); }},
        {"a length above 2 MiB", [&] { server->send(std::string("\1\0\x20\0\0\0\0\0", 8)); }},
    };
    // One Ear hears all four rounds, so inOrder covers them together. Only last and events begin
    // anew in each, after connect() has added its own "connected ".
    Ear ear;
    for (const auto& [what, end] : ends) {
        SCOPED_TRACE(what);
        connect();
        ear.last = 0;
        ear.events.clear();
        server->send(numbered(1));
        end();
        EXPECT_TRUE(until([&] { return !ear.events.empty(); }));
        // Not exactly 1, because the round with the cut may deliver message 2 before the line
        // ends.
        EXPECT_GE(ear.last, 1u);
        // One more update, so that a second event for the same end would show up in the
        // comparison.
        pump.update(0);
        EXPECT_EQ(ear.events, "closed ");
        EXPECT_EQ(ClientNetwork::GetSocketStatus(SOCKET_GAME), 0);
        // Only the first round destroys the server. The new one gets the same players, and
        // connect() in the next round needs it.
        if (!server) {
            server = std::make_unique<server::Server>(server::Settings{players});
        }
    }
    EXPECT_TRUE(ear.inOrder);
}

TEST_F(Line, TellsWhenNobodyAnswers) {
    Ear ear;
    // Read while the server still exists; afterwards nobody listens on this port.
    const uint16_t port = server->port();
    server.reset();
    ClientNetwork::connectServer(SOCKET_GAME, "127.0.0.1", port);
    // An event alone isn't enough: after "connected " the end may still be to come, so the status
    // must have fallen to 0 as well.
    EXPECT_TRUE(until([&] { return !ear.events.empty() && ClientNetwork::GetSocketStatus(SOCKET_GAME) == 0; }));
    pump.update(0);
    EXPECT_TRUE(ear.events == "failed " || ear.events == "connected closed ") << ear.events;
    ear.events.clear();
    // A name instead of a numeric address is refused at once. The caller gets false, and the
    // handlers still hear "failed " from the next update, as with any other failure.
    EXPECT_FALSE(ClientNetwork::connectServer(SOCKET_GAME, "localhost", port));
    pump.update(0);
    EXPECT_EQ(ear.events, "failed ");
}

// The thread waits by select(), which can't watch them.
TEST_F(Line, RefusesDescriptorsFrom1024On) {
    rlimit limit;
    getrlimit(RLIMIT_NOFILE, &limit);
    // The soft limit is often 1024, which would keep descriptor 1024 out of reach. It can be
    // raised up to the hard limit without privileges.
    limit.rlim_cur = std::min<rlim_t>(limit.rlim_max, 2048);
    ASSERT_EQ(setrlimit(RLIMIT_NOFILE, &limit), 0);
    std::vector<int> files;
    // open() returns the lowest free descriptor. Once it has returned 1024, all below are taken,
    // and the next socket must lie above. A failed open ends the loop too.
    for (int file = 0; file >= 0 && file < 1024; files.push_back(file)) file = open("/dev/null", O_RDONLY);
    Ear ear;
    EXPECT_FALSE(ClientNetwork::connectServer(SOCKET_GAME, "127.0.0.1", server->port()));
    for (const int file : files) close(file);
    pump.update(0);
    EXPECT_EQ(ear.events, "failed ");
    // With the low descriptors free again, the refusal must not have spoiled later connections.
    connect();
}

// The game opens a new line before it has heard that the old one ended: no reply of that one is due any more.
TEST_F(Line, AwaitsNothingOfALineThatBroke) {
    connect();
    server->setSilent(true);
    Ear ear;
    EXPECT_TRUE(ear.request(Numbered{1}));
    server->cut();
    while (ClientNetwork::GetSocketStatus(SOCKET_GAME) != 0) std::this_thread::yield();
    ASSERT_TRUE(ClientNetwork::connectServer(SOCKET_GAME, "127.0.0.1", server->port()));
    EXPECT_FALSE(pump.awaited.isDue(77));
    settle();
    EXPECT_EQ(ear.events, "connected ");
}

TEST_F(Line, SendsFirstWhatWaitedAndForgetsTheConnectionBefore) {
    server->answer([](const Numbered& n, server::Answer& a) { a.reply(n); });
    Ear ear;
    // Accepted and kept although there is no line. It goes out when connect() opens one, and its
    // reply is the 1 checked below.
    EXPECT_TRUE(ear.request(Numbered{1}));    // while the line is closed
    connect();
    EXPECT_EQ(ear.last, 1u);

    server->push(Numbered{7});
    // Two messages have come by then, the reply and this 7. Without an update the 7 stays in the
    // queue, where the new connection must discard it.
    for (auto t = ClientNetwork::traffic(SOCKET_GAME); t.received < 2;) t = ClientNetwork::traffic(SOCKET_GAME);
    ear.events.clear();
    connect();    // nothing of the first connection is offered any more
    EXPECT_EQ(ear.last, 1u);
    EXPECT_EQ(ear.events, "connected ");
    EXPECT_TRUE(ear.request(Numbered{2}));
    // An end that the game brings about itself clears what is awaited at once and gives no "closed
    // " event.
    ClientNetwork::disconnectServer(SOCKET_GAME);
    EXPECT_FALSE(pump.awaited.isDue(77));
    pump.update(0);
    EXPECT_EQ(ear.events, "connected ");
}

// The server tells every wrong frame by its id.
TEST_F(Line, IsCheckedFrameByFrame) {
    // Each call opens a line of its own, so 1 is the right sequence number every time. Always 20
    // bytes go out; only what they say is altered.
    const auto send = [&](int lengthError, uint64_t sequence, uint32_t signatureError) {
        const int line = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in to{.sin_family = AF_INET, .sin_port = htons(server->port()), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        EXPECT_EQ(::connect(line, reinterpret_cast<sockaddr*>(&to), sizeof to), 0);
        csv::Buffer b(20);
        csv::Writer::WriteBinBase<int>(b, 20 + lengthError);
        csv::Writer::WriteBinBase<int>(b, 1001);
        csv::Writer::WriteBinBase(b, sequence);
        // Taken over the altered fields, so a wrong length or sequence number doesn't also make
        // the checksum wrong. Each case has a single fault.
        csv::Writer::WriteBinBase(b, frame::checksum(b.base, 16) + signatureError);
        ::send(line, b.base, 20, 0);
        char byte;
        // Blocks until the server either answers the ping or closes the line. Only in the second
        // case are its faults asked for.
        const bool answered = recv(line, &byte, 1, 0) == 1;
        close(line);
        return answered ? std::vector<std::string>() : server->faults();
    };
    EXPECT_EQ(send(0, 1, 0), std::vector<std::string>());
    EXPECT_EQ(send(-1, 1, 0), std::vector<std::string>{"message 1001: wrong length 19"});
    EXPECT_EQ(send(0, 2, 0), std::vector<std::string>{"message 1001: wrong sequence number"});
    EXPECT_EQ(send(0, 1, 1), std::vector<std::string>{"message 1001: wrong checksum"});
}

TEST_F(Line, TellsTheTimeAnewAfterTheClockWasSetWithoutOne) {
    constexpr int64_t ahead = 100;
    pump.update(0);
    const int64_t before = nowSeconds() + ahead;
    TimeOffSetManager::ProofTime(before);
    passTime(3600);    // by hand: the server's clock stays
    pump.update(0);
    // The first offset was 100. This one is 105 - 3600 = -3495, and as a rule only a larger offset
    // replaces the old one. It counts here because the jump of the clock made the old one void.
    TimeOffSetManager::ProofTime(before + 5);
    EXPECT_EQ(TimeOffSetManager::getServerUTCSecond(), before + 5);
    // The offset is static and would shift the server's time in later tests.
    TimeOffSetManager::s_ServerClientTimeOffset = 0;
}
