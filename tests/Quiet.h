// Keeps the log's lines for a test to read, instead of printing them.
#pragma once

#include "base/Machine.h"

#include <mutex>
#include <string>
#include <utility>
#include <vector>

struct Quiet : Machine {
    Machine* before = std::exchange(machine, this);
    ~Quiet() override { machine = before; }
    void log(Level, const char*, std::string_view line) override {
        const std::lock_guard guard(lock);    // other threads log too
        lines.emplace_back(line);
    }
    std::vector<std::string> lines;
    std::mutex lock;
};
