// A game without screens, and a server for it.
#pragma once

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/MessagePump.h"
#include "base/Clock.h"
#include "base/Files.h"
#include "server/Server.h"
#include "tests/SharedLog.h"

#include <gtest/gtest.h>
#include <algorithm>
#include <chrono>
#include <thread>

class Line : public testing::Test {
protected:
    Line() {
        driveClock();
        log.least = Level::Debug;
        log.take();
        EXPECT_TRUE(ClientNetwork::init());
        start();
    }
    ~Line() override {
        ClientNetwork::disconnectServer(SOCKET_GAME);
        pump.hooks = {};
        pump.update(0);
        if (server) {
            EXPECT_EQ(server->faults(), std::vector<std::string>());
        }
    }

    void start() {    // again on the same port, with the same players
        const uint16_t port = server ? server->port() : 0;
        server.reset();
        server = std::make_unique<server::Server>(server::Settings{players, port});
        ASSERT_NE(server->port(), 0);
    }
    void connect() {
        ASSERT_TRUE(ClientNetwork::connectServer(SOCKET_GAME, "127.0.0.1", server->port()));
        settle();
        ASSERT_EQ(ClientNetwork::GetSocketStatus(SOCKET_GAME), 2);
    }

    // Frame steps until something holds. A minute only passes when it never will.
    template<class F> bool until(F holds) {
        for (const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
             std::chrono::steady_clock::now() < end;) {
            pump.update(0);
            if (holds()) return true;
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
        return false;
    }
    // Until all that was sent is answered, and all answers are delivered.
    void settle() {
        EXPECT_TRUE(until([&] {
            const auto t = ClientNetwork::traffic(SOCKET_GAME);
            const bool quiet = t.state == 0 || (t.state == 2 && server && server->agrees(t.port, t.sent, t.received));
            if (quiet) pump.update(0);    // what came before the numbers agreed
            return quiet;
        }));
    }

    SharedLog& log = SharedLog::get();
    MessagePump& pump = *MessagePump::GetInstance();
    const std::string players = std::string("players-") + testing::UnitTest::GetInstance()->current_test_info()->name();
    std::unique_ptr<server::Server> server;
};
