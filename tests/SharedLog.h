// Keeps the log where the network thread writes, too: it goes on between tests, so this one is never taken away.
#pragma once

#include "base/Complaints.h"
#include "base/Machine.h"

#include <atomic>
#include <mutex>
#include <string>
#include <utility>

struct SharedLog : Machine {
    static SharedLog& get() {
        static SharedLog& log = *new SharedLog;
        machine = &log;
        return log;
    }

    void log(Level level, const char* tag, std::string_view line) override {
        if (level == Level::Error) complaints::note(tag, line);
        if (level < least) return;
        const std::lock_guard guard(lock_);
        lines_.append(tag).append(": ").append(line) += '\n';
    }
    int64_t steadyMs() override { return Machine::steadyMs() + skippedMs; }

    std::string take() {    // what came since the last call
        const std::lock_guard guard(lock_);
        return std::exchange(lines_, {});
    }
    bool has(std::string_view words) {
        const std::lock_guard guard(lock_);
        return lines_.find(words) != lines_.npos;
    }

    std::atomic<Level> least = Level::Error;
    std::atomic<int64_t> skippedMs = 0;

private:
    std::mutex lock_;
    std::string lines_;
};
