// Callers who misbehave.
#include "protocol/Frame.h"
#include "tests/OnServer.h"

#include <arpa/inet.h>
#include <sys/resource.h>
#include <sys/socket.h>

namespace {

struct Caller {
    const int s = socket(AF_INET, SOCK_STREAM, 0);
    ~Caller() { close(s); }

    bool call(uint16_t port) const {
        const timeval patience{10, 0};
        setsockopt(s, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        const sockaddr_in at{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        return connect(s, reinterpret_cast<const sockaddr*>(&at), sizeof at) == 0;
    }
    bool firstPingReturns() const {
        uint32_t words[] = {frame::head + frame::trailer, frame::ping, 1, 0, 0};
        words[4] = frame::checksum(reinterpret_cast<unsigned char*>(words), 16);
        return send(s, words, sizeof words, MSG_NOSIGNAL) > 0 && recv(s, words, frame::head, MSG_WAITALL) == frame::head;
    }
};

using Lines = OnServer;

TEST_F(Lines, OneThatReadsNothingIsDropped) {
    const Caller deaf;
    ASSERT_TRUE(deaf.call(server().port()) && deaf.firstPingReturns());
    std::string bytes(1 << 20, 'x');
    for (int i = 0; i < 64; ++i)
        server().push(5000070, wire::field(*std::make_unique<ROLE_MAIL_INFO>(ROLE_MAIL_INFO{.content = bytes})));
    size_t all = 0;
    ssize_t count;
    while ((count = recv(deaf.s, bytes.data(), bytes.size(), 0)) > 0) all += size_t(count);
    EXPECT_EQ(count, 0);
    EXPECT_LT(all, 32u << 20);
}

TEST_F(Lines, OutOfDescriptorsTheServerWaitsAndThenGoesOn) {
    // The sanitizer needs a descriptor to check a class that it meets first, so it meets them all beforehand.
    const uint16_t port = server().port();
    const Caller first;
    ASSERT_TRUE(first.call(port) && first.firstPingReturns());

    const Caller caller;
    rlimit usual{};
    getrlimit(RLIMIT_NOFILE, &usual);
    const rlimit none{rlim_t(caller.s), usual.rlim_max};    // it has got the lowest free one
    setrlimit(RLIMIT_NOFILE, &none);
    const bool called = caller.call(port);
    const std::clock_t before = std::clock();
    usleep(300000);
    const double busySeconds = double(std::clock() - before) / CLOCKS_PER_SEC;
    setrlimit(RLIMIT_NOFILE, &usual);
    EXPECT_LT(busySeconds, 0.05);
    EXPECT_TRUE(called && caller.firstPingReturns());
}

}    // namespace
