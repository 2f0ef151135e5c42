// Our server without a game: for tests of its rules, by players on bare lines (server/BareLine.h).
#pragma once

#include "Classes/public/StaticData/TableLoader.h"
#include "base/Clock.h"
#include "server/BareLine.h"
#include "server/Sample.h"
#include "tests/SharedLog.h"
#include "tests/Slots.h"

#include <gtest/gtest.h>

// Holds one server on a driven clock. Tests act through order(), line() and wait(), and the
// destructor then checks that the server has nothing out of place and no faults.
class OnServer : public testing::Test {
protected:
    OnServer() {
        driveClock();
        server::sampleOfStrangers = "graduate";
        log.take();
        // A static, so the tables are loaded once for the whole run, before the first server
        // starts.
        static const bool once = (loadStaticData(), true);
        EXPECT_TRUE(once);
        restart();
    }
    ~OnServer() override {
        // A test may have ended the server itself.
        if (!running) return;
        EXPECT_EQ(server::outOfPlace(*running), "");
        EXPECT_EQ(running->faults(), std::vector<std::string>());
    }

    server::Server& server() { return *running; }
    server::BareLine& line(const std::string& account) { return running->bareLine(account); }
    void order(const std::string& text) { EXPECT_EQ(running->order(text), ""); }
    void wait(double seconds) {
        passTime(seconds);
        running->keepTime();
    }
    // The old server is gone before the new one opens the same store, and the time off passes
    // while none runs.
    void restart(double secondsOff = 0) {    // the bare lines end with it
        running.reset();
        passTime(secondsOff);
        running = std::make_unique<server::Server>(
            server::Settings{.store = store, .tellPerson = [](const std::string& why) { told = why; }});
    }

    SharedLog& log = SharedLog::get();
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    // Needs test, so it must stay declared after it. Each test gets a store of its own.
    const std::string store = std::string(test.test_suite_name()) + '.' + test.name();
    std::unique_ptr<server::Server> running;
    static inline std::string told;    // to the person at the machine
};
