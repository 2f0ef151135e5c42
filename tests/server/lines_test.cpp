// Callers who misbehave.
#include "protocol/Frame.h"
#include "protocol/login.h"
#include "protocol/mail.h"
#include "server/Hooks.h"
#include "tests/FullDisk.h"
#include "tests/OnServer.h"

#include <arpa/inet.h>
#include <sys/resource.h>
#include <sys/socket.h>

using namespace server;

namespace {

// The count lives in the kept world, not in the test, so it shows whether a midnight outlasts a
// failed save and a restart.
struct Midnights {
    int32_t count{};
    FIELDS(count)
};
KEPT(Midnights, "midnights")
HOOKS(onZoneNewDay([](Answer& a) { ++a.world.kept<Midnights>().count; }))

struct Caller {
    // Each new caller takes the lowest free descriptor, on which the last test of these relies.
    const int s = socket(AF_INET, SOCK_STREAM, 0);
    ~Caller() { close(s); }

    // Without the ten seconds' limit a server that never answers would hang the test, where now
    // recv gives -1 and the expectation fails.
    bool call(uint16_t port) const {
        const timeval patience{10, 0};
        setsockopt(s, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        const sockaddr_in at{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        return connect(s, reinterpret_cast<const sockaddr*>(&at), sizeof at) == 0;
    }
    uint16_t port() const {
        sockaddr_in own{};
        socklen_t size = sizeof own;
        getsockname(s, reinterpret_cast<sockaddr*>(&own), &size);
        return ntohs(own.sin_port);
    }
    // So many in one go, each without a body.
    bool ask(uint32_t id, uint32_t count) const {
        std::string all;
        for (uint32_t number = 1; number <= count; ++number) {
            // Five words of four bytes: the length of the whole frame, the message, its number
            // counted from 1, a zero, and the checksum. The last covers the 16 bytes before it, so
            // it is worked out after they are filled.
            uint32_t words[] = {frame::head + frame::trailer, id, number, 0, 0};
            words[4] = frame::checksum(reinterpret_cast<unsigned char*>(words), 16);
            all.append(reinterpret_cast<char*>(words), sizeof words);
        }
        // Without MSG_NOSIGNAL a line that the server has closed would end the whole test program
        // by SIGPIPE.
        return send(s, all.data(), all.size(), MSG_NOSIGNAL) == ssize_t(all.size());
    }
    bool firstPingReturns() const {
        char reply[frame::head];
        return ask(frame::ping, 1) && recv(s, reply, sizeof reply, MSG_WAITALL) == sizeof reply;
    }
};

using Lines = OnServer;

// The ping proves that the server knows the line before 64 mails of 1 MiB each are pushed to it
// while nobody reads.
TEST_F(Lines, OneThatReadsNothingIsDropped) {
    const Caller deaf;
    ASSERT_TRUE(deaf.call(server().port()) && deaf.firstPingReturns());
    std::string bytes(1 << 20, 'x');
    for (int i = 0; i < 64; ++i)
        server().push(5000070, wire::field(*std::make_unique<ROLE_MAIL_INFO>(ROLE_MAIL_INFO{.content = bytes})));
    size_t all = 0;
    ssize_t count;
    while ((count = recv(deaf.s, bytes.data(), bytes.size(), 0)) > 0) all += size_t(count);
    // Zero means that the server closed the line after what was already under way; a timeout would
    // give -1. Less than half of the 64 MiB may have got out.
    EXPECT_EQ(count, 0);
    EXPECT_LT(all, 32u << 20);
}

// Two thousand requests of a millisecond each keep the server busy for two seconds or more. The
// ping of the other caller has to come back within that time, which the count below 2000 shows.
TEST_F(Lines, OneThatAsksWithoutEndKeepsNobodyWaiting) {
    constexpr uint32_t asked = 2000;
    std::atomic<uint32_t> answered = 0;
    server().answer([&](const STRUCT_NCS_LOGIN_REQUEST_ROLE&, server::Answer&) { usleep(1000), ++answered; });
    const Caller modest;
    ASSERT_TRUE(modest.call(server().port()));
    uint16_t port = 0;
    {
        const Caller greedy;
        ASSERT_TRUE(greedy.call(server().port()) && greedy.ask(STRUCT_NCS_LOGIN_REQUEST_ROLE::message_id_, asked));
        while (answered == 0) usleep(100);
        EXPECT_TRUE(modest.firstPingReturns());
        EXPECT_LT(answered, asked);
        // Kept because the socket closes with this block, and the server is asked for the line by
        // its caller's port.
        port = greedy.port();
    }
    while (server().hasLine(port)) usleep(1000);
    EXPECT_EQ(answered, asked) << "whoever has gone";
}

TEST_F(Lines, AServerThatCannotSaveIsUnderMaintenance) {
    // Counts the servers that the web page shows as stopped, or gives -1 if the page can't be
    // asked for. It reads until the server closes the line.
    const auto closed = [&] {
        const Caller reader;
        const std::string get = "GET /servers HTTP/1.1\r\n\r\n";
        if (!reader.call(server().webPort()) || send(reader.s, get.data(), get.size(), MSG_NOSIGNAL) < 0) return -1;
        std::string page, bytes(1 << 16, 0);
        for (ssize_t count; (count = recv(reader.s, bytes.data(), bytes.size(), 0)) > 0;) page.append(bytes, 0, size_t(count));
        int found = 0;
        for (size_t at = 0; (at = page.find("\"is_stop\":\"1\"", at)) != page.npos; ++at) ++found;
        return found;
    };
    server::BareLine& player = line("veteran");
    const auto midnights = [&] {
        int32_t count = 0;
        server().happen([&](Answer& a) { count = a.world.kept<Midnights>().count; });
        return count;
    };
    const int32_t before = midnights();
    {
        const FullDisk full;
        passTime(86400);
        player.send(STRUCT_NC_ROLE_MAIL_TAKE{1});
        // One is shown as stopped even when the disk has room again, so 24 of the 25 are due to
        // the failed save.
        EXPECT_EQ(closed(), 25);
    }
    EXPECT_EQ(closed(), 1);
    restart();
    // The midnight that fell into the full disk counts once: neither lost nor repeated.
    EXPECT_EQ(midnights(), before + 1);
}

TEST_F(Lines, OutOfDescriptorsTheServerWaitsAndThenGoesOn) {
    // The sanitizer needs a descriptor to check a class that it meets first, so it meets them all beforehand.
    const uint16_t port = server().port();
    const Caller first;
    ASSERT_TRUE(first.call(port) && first.firstPingReturns());

    const Caller caller;
    rlimit usual{};
    getrlimit(RLIMIT_NOFILE, &usual);
    // The limit is one more than the highest number allowed. If the caller has 12, then 0 to 11
    // are taken and 12 is forbidden, so the server can open nothing for him, while what is open
    // stays open.
    const rlimit none{rlim_t(caller.s), usual.rlim_max};    // it has got the lowest free one
    setrlimit(RLIMIT_NOFILE, &none);
    // This succeeds without the server's accept, as the system itself completes connections that
    // wait in the queue.
    const bool called = caller.call(port);
    // This clock counts the processor time of the whole process, the server's threads included.
    // One that tried again without a pause would use up about 0.3 seconds during the sleep.
    const std::clock_t before = std::clock();
    usleep(300000);
    const double busySeconds = double(std::clock() - before) / CLOCKS_PER_SEC;
    setrlimit(RLIMIT_NOFILE, &usual);
    EXPECT_LT(busySeconds, 0.05);
    EXPECT_TRUE(called && caller.firstPingReturns());
}

}    // namespace
